/*
 * Gives each moment of the calendar's windows its sound, so that a sound can be swapped here
 * without touching the callers. The methods for the moments pass their constants to PlaySound,
 * which hands them to AudioAssistant; nothing is kept between calls.
 */
namespace Purlpaws.RewardsCalendar;

/// <summary>The calendar's sounds. A moment with an empty name is silent.</summary>
public static class RewardsCalendarAudio
{
    const string INFO_OPEN = "gf_info_open", INFO_CLOSE = "gf_info_close";
    const string REWARD_POPUP_APPEAR = "PresentAppear", REWARD_BOX_START_FLY = "MoveAway";
    const string REWARD_BOX_OPENED = "OpenGiftBox", REWARD_BOX_OPENED2 = "UIButton";
    const string REWARD_BOX_START_OPEN = "", REWARD_BOX_CONFETTI = "", REWARD_COLLECT = "", REWARD_ITEM_START_FLY = "";

    public static void InfoOpen() => PlaySound(INFO_OPEN);
    public static void InfoClose() => PlaySound(INFO_CLOSE);
    public static void OnRewardPopupAppear() => PlaySound(REWARD_POPUP_APPEAR);
    public static void OnRewardStartFly() => PlaySound(REWARD_BOX_START_FLY);
    public static void OnRewardBoxStartOpen() => PlaySound(REWARD_BOX_START_OPEN);
    public static void OnRewardBoxConfetti() => PlaySound(REWARD_BOX_CONFETTI);
    public static void OnRewardCollect() => PlaySound(REWARD_COLLECT);
    public static void OnRewardItemStartFly() => PlaySound(REWARD_ITEM_START_FLY);

    /// <summary>
    /// The one moment with two sounds: both shots are asked for in the same call, one right after
    /// the other.
    /// </summary>
    public static void OnRewardBoxOpened()
    {
        PlaySound(REWARD_BOX_OPENED);
        PlaySound(REWARD_BOX_OPENED2);
    }

    public static void PlaySound(string audioName) => AudioAssistant.Shot(audioName);
}
