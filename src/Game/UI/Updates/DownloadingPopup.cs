namespace Purlpaws.DLC;

/// <summary>What the player sees while the start waits for content: a bar and a tip, or after a failure a button to try
/// again. <see cref="ResolverUiService"/> shows and hides it.</summary>
public sealed partial class DownloadingPopup : AnimatedUI
{
    public const string TemplatePath = "UI/ui-downloadingPopup";

    /// <summary>Seconds from one hint to the next.</summary>
    public const float DELTA_BETWEEN_HINTS = 10;

    /// <summary>The bar moves in so many steps.</summary>
    const int BarSteps = 1000;

    readonly AnimatedFloat _progress;
    double lastHintTime = -1;
    bool _isDownloadingUi, _isRandomHint;

    public DownloadingPopup() => _progress = new AnimatedFloat(this, OnProgressUpdate);

    public required ProgressBar fillImage { get; init; }
    public required Node downloadingParent { get; init; }
    public required TextProxy downloadingDescription { get; init; }
    public required Node noConnectionParent { get; init; }
    public required TextProxy Title { get; init; }
    public required PanelPet Pet { get; init; }

    /// <summary>Returns the progress, from 0 to 1. It is called in every frame while the bar is shown.</summary>
    public Func<float>? ControllingMethod { get; set; }

    public float progress { get => _progress.visibleValue; set => _progress.Set(value); }

    /// <param name="isRandomHint">The general tips in place of those for downloads.</param>
    public void SetupDownloading(bool isRandomHint)
    {
        _isDownloadingUi = true;
        progress = _progress.realValue;
        (downloadingParent.Active, noConnectionParent.Active) = (true, false);
        Introduce("download/title", PetMood.Calm);
        _isRandomHint = isRandomHint;
        ShowHint();
    }

    public void SetupNoConnection()
    {
        _isDownloadingUi = false;
        progress = 0;
        (downloadingParent.Active, noConnectionParent.Active) = (false, true);
        Introduce("network/title", PetMood.Worried);
    }

    public void HideUI() => _isDownloadingUi = downloadingParent.Active = noConnectionParent.Active = false;

    public void ShowHint()
    {
        lastHintTime = Time.Now;
        if (_isDownloadingUi && Core.Get<HintController>() is { } hints)
            downloadingDescription.text = _isRandomHint ? hints.randomHint : hints.randomDownloadingHint;
    }

    public void OnRetry() => Core.Get<Resolver>()?.ForceRetry();

    protected override void OnFrame()
    {
        if (!_isDownloadingUi) return;
        if (ControllingMethod?.Invoke() is { } now && now != progress) progress = now;
        if (lastHintTime > 0 && Time.Now - lastHintTime > DELTA_BETWEEN_HINTS) ShowHint();
    }

    void OnProgressUpdate(float value) => fillImage.Show((int)(value * BarSteps), BarSteps);

    void Introduce(string titleKey, PetMood mood)
    {
        Title.Say(titleKey);
        Pet.Mood = mood;
    }
}
