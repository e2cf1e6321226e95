/*
 * Holds the members through which other code talks to the win screen and to the envelope popup.
 * The methods of GameWinUI in this part change no state, and its queries give fixed answers. Tasks
 * come back already completed, so a caller that awaits them goes straight on. Both classes are
 * partial and share no state here.
 */
using System.Collections;
#pragma warning disable CS0067

namespace Purlpaws;

/// <summary>The screen after a won level.</summary>
// TODO(level-flow): all that it shows
public sealed partial class GameWinUI : AnimatedUI
{
    /// <summary>The path of its object template.</summary>
    public const string Template = nameof(GameWinUI);

    public const int MaxStarsCount = 3;

    /// <summary>
    /// Nothing in this part raises these events, hence the disabled warning CS0067. As events, they
    /// can be raised only from inside this class, while other code can just subscribe.
    /// </summary>
    public event Action? replayOnClick, nextOnClick, rewardOnClick, crossOnClick;
    public event Action<InventoryItem>? onKnitComplete;
    public event Action<string>? OnInvitationCollectPatternClick;
    public event Action<Item, string>? OnInvitationKnittingItemClick;
    public event Action<Quest, string>? OnInvitationGoClick;

    /// <summary>
    /// With this and the next two members, callers always see that no milestone has just been
    /// claimed.
    /// </summary>
    public bool HasJustClaimedMilestone => false;
    public bool HasJustClaimedMilestoneKnitCloth => false;
    public Item? GetJustClaimedMilestoneKnitItem() => null;
    public void AddCoin(int count) { }
    public void AddExtraCoin(int count) { }
    public void ApplyDailyCoins(int count) { }
    public void ApplyDailyYarn(int count, ChipColor color) { }
    public void SetEnvelopeReward(bool state) { }
    public void HideCrossBtn() { }
    public void RemoveReplay() { }
    public void SetNextLevelText(int levelNumber, bool disable, bool isUnlimitedLevel) { }
    public void RenameNextToKnit(string locKey) { }
    public void SetBg() { }
    public void SetJustClaimedMilestone(
        MilestoneRewardsConfig.MilestoneReward? milestone, List<MilestoneRewardsConfig.GrantedRewardItem>? items) { }
    /// <summary>
    /// An entry of coilRewards may be null, which the type allows for each inner list.
    /// </summary>
    public void Setup(int starsCount, IReadOnlyList<IReadOnlyList<LevelReward>?> coilRewards, int levelId,
        bool firstTime, bool knittingReady, bool canPlayNext, bool allYarnsClaimed, bool isUnlimitedLevel) { }
    /// <summary>
    /// An await on this continues at once, without giving up a frame.
    /// </summary>
    public Task SetupCompleteKnitting(bool haveStreak) => Task.CompletedTask;
    public void SetupMacroStreak(int progress) { }
    public void SetupMicroStreak(int currentProgress, Dictionary<string, int> streakRewards) { }
    public void SetupForGoldenFishes(bool isGoldenFishes) { }
    public void FillStars() { }
    public void SetScoreText(bool hasToy, int baseScore, int extraScore) { }
    public void SetupForAchievement() { }
    public void TryHideChainsMask() { }
}

/// <summary>Opens the envelope that a level has brought.</summary>
public sealed partial class EnvelopePopupUI : BaseUI
{
    public Action<CollectBoosterUI, EnvelopePopupUI>? OnFrontOpened { get; set; }
    public bool Pause { get; set; }
    public Task Setup(ItemReward reward, Action? onComplete = null) => Task.CompletedTask;
    /// <summary>
    /// As an iterator, it does nothing when called: cb runs at the first step of the routine, which
    /// then ends without waiting a frame. A null cb is skipped.
    /// </summary>
    public IEnumerator PlayRoutine(Action? cb) { cb?.Invoke(); yield break; }
    public void DisableTittle() { }
    public void EnableEnvelopeGlow() { }
}
