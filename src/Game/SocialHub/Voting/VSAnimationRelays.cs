namespace Purlpaws;

/// <summary>The banner that opens a round.</summary>
public sealed class VSRoundPartUI : Component
{
    public event Action? roundShowEnd;

    public required TextProxy _roundText { get; init; }

    public void SetText(string text) => _roundText.text = text;

    /// <summary>Called by its clip.</summary>
    public void RoundShowEnd() => roundShowEnd.SafeInvoke();
}

/// <summary>Tells the screen what the clips of the podium have come to.</summary>
public sealed class VSCatSpotsUI : Component
{
    public event Action? OnCatsAppear, OnFadeOutLeft, OnFadeOutRight, OnFadeOutAMiddle;
    public event Action? OnBgStart, OnBgStop, OnBgIdle, OnVoteComplete;

    public void ShowCats() => OnCatsAppear?.Invoke();
    public void FadeOutLeft() => OnFadeOutLeft?.Invoke();
    public void FadeOutRight() => OnFadeOutRight?.Invoke();
    public void FadeOutMiddle() => OnFadeOutAMiddle?.Invoke();
    public void BgStart() => OnBgStart?.Invoke();
    public void BgStop() => OnBgStop?.Invoke();
    public void BgIdle() => OnBgIdle?.Invoke();
    public void CompleteVote() => OnVoteComplete.SafeInvoke();
}
