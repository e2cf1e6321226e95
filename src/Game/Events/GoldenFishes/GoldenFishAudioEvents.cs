namespace Purlpaws;

/// <summary>The moments of the golden fishes' popups that have a sound; each event passes the sound's name.</summary>
public static class GoldenFishAudioEvents
{
    public static event Action<string>? OnRewardPopupAppear, OnRewardBoxOpen, OnRewardBoxConfetti, OnRewardCollect,
        OnRewardItemStartFly, OnInfoOpen, OnInfoClose;

    public static void RewardPopupAppear() => OnRewardPopupAppear?.Invoke("PresentAppear");
    public static void RewardBoxOpen() => OnRewardBoxOpen?.Invoke("OpenGiftBox");
    public static void RewardBoxConfetti() => OnRewardBoxConfetti?.Invoke("Confetti2");
    public static void RewardCollect() => OnRewardCollect?.Invoke("CoinsReceived");
    public static void RewardItemStartFly() => OnRewardItemStartFly?.Invoke("MoveAway");
    public static void InfoOpen() => OnInfoOpen?.Invoke("gf_info_open");
    public static void InfoClose() => OnInfoClose?.Invoke("gf_info_close");

    /// <summary>Sets the one listener of all seven events; null removes it.</summary>
    internal static void SetListener(Action<string>? listener) => OnRewardPopupAppear = OnRewardBoxOpen =
        OnRewardBoxConfetti = OnRewardCollect = OnRewardItemStartFly = OnInfoOpen = OnInfoClose = listener;
}

/// <summary>Plays the sounds of the <see cref="GoldenFishAudioEvents"/>.</summary>
public sealed class GoldenFishAudioManager : Component
{
    protected override void OnCreate() => GoldenFishAudioEvents.SetListener(HandleEvent);
    protected override void OnDestroy() => GoldenFishAudioEvents.SetListener(null);

    static void HandleEvent(string sound) => AudioAssistant.Shot(sound);
}
