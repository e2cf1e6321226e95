using System.Collections;

namespace Purlpaws;

// During a win streak the screen has a second page: its button sends the stars away, counts the win, opens the small
// gifts and shows the next stage.
public sealed partial class GameWinUI
{
    /// <param name="index">The index of the ball that the gift comes in.</param>
    sealed record RewardEntry(Item item, int amount, int index);

    const float PrizeSize = 190, MacroItemSize = 230, CurrencyGrowth = 1.2f;

    readonly List<RewardEntry> rewardEntries = [];
    Dictionary<string, int> _streakRewards = [];
    int _streakProgress;
    bool _hidingStars, isPetAway;
    Node? lastMacroItem;

    public required Node _streakRoot { get; init; }
    public required TextProxy _streakNumber { get; init; }
    public required Node _streakProgressUpdParticles { get; init; }
    public required Button winStreakNext { get; init; }

    /// <summary>Plays the second page. The clip "collect" calls the steps of a win with small gifts.</summary>
    public required Animator animator { get; init; }

    public required UIRect _prizesRoot { get; init; }

    /// <summary>The balls that the small gifts come in.</summary>
    public required IReadOnlyList<Skeleton> rewards { get; init; }

    /// <summary>The remark on the stars, which disappears with them.</summary>
    public required Node toy { get; init; }

    public required Node macroReward { get; init; }
    public required TextProxy StageTitle { get; init; }
    public required Node macroRewardItemRoot { get; init; }
    public required TextProxy _rewardAmountText { get; init; }
    public required AnimatedSliderMacroWinStreakView animatedSliderMacroWinStreak { get; init; }

    /// <param name="progress">The wins in a row, with this one; the count before it is shown first.</param>
    public void SetupMacroStreak(int progress)
    {
        _streakProgress = progress;
        _streakNumber.text = progress == 1 ? "" : Kit.Digits(progress - 1);
        _streakRoot.Active = winStreakNext.Node.Active = animator.Enabled = true;
    }

    /// <param name="streakRewards">The small gifts' amounts by item GUID. They are paid already.</param>
    public void SetupMicroStreak(int currentProgress, Dictionary<string, int> streakRewards)
    {
        SetupMacroStreak(currentProgress);
        SetupMicroStreakRewards(streakRewards);
    }

    public void SetupMicroStreakRewards(Dictionary<string, int> streakRewards)
    {
        _streakRewards = streakRewards;
        foreach (var (guid, amount) in streakRewards)
        {
            if (RewardPictures.Find(guid) is not { } item) continue;
            int ball = rewardEntries.Count;
            rewardEntries.Add(new RewardEntry(item, amount, ball));
            rewards[ball].Skin = rewards[ball].StartSkin = DailyRewardUI.PrizeColours[ball];
        }
    }

    public void OnAnimationFlightMoveStart() => AudioAssistant.Shot("flight");

    public void IncProgress()
    {
        _streakProgressUpdParticles.Active = true;
        _streakNumber.text = Kit.Digits(_streakProgress);
        _streakNumber.Pop();
    }

    public void HideStars()
    {
        toy.PopOut();
        toyProxy.PopOut();
        LeaveToNext(winStreakNext);
        FadeButtons();
        if (_knittingReady) _winScreenProgressUI.ShowCompleteKnittingButton();
        // Below the streak's next prize, "Collect" would seem to mean that prize, not the milestone.
        if (HasJustClaimedMilestone && !KeepsProgressPanel) nextButtonText.Say("win/next");
        _prizesRoot.Node.Active = rewardEntries.Count > 0;
        ArrangeSecondPage();
        StartRoutine(HideStarRoutine());
        if (MacroStreak != null || PrizesReplacePet) StartRoutine(HideKittenAndShowMacroReward(MacroStreak));
    }

    public void ShowPrize(int index)
    {
        if (index >= rewardEntries.Count) return;
        rewards[index].Node.Active = true;
        rewards[index].Play("appear");
    }

    public void CollectStreakRewards() => StartRoutine(OpenPrizes());

    /// <summary>The button takes a garment to the needles or off them, and that garment has to stay in sight.</summary>
    bool KeepsProgressPanel => _knittingReady || HasJustClaimedMilestoneKnitCloth;

    /// <summary>The streak whose stages are shown; null after the last one.</summary>
    static Streak? MacroStreak => Core.GetOrDefault<WinStreaksController>()?.GetMacroStreak;

    /// <summary>With that panel at the foot, the small gifts find room only where the basket stands.</summary>
    bool PrizesReplacePet => MacroStreak == null && KeepsProgressPanel && rewardEntries.Count > 0;

    void UIWinStreakNext()
    {
        // The page turns only once.
        if (!animator.Enabled || animator.Current != null) return;
        AudioAssistant.Shot("EffectRainbow");
        if (_streakRewards.Count > 0)
        {
            animator.Trigger("collect");
            if (!KeepsProgressPanel) _winScreenProgressUI.HideAndDeactivate(1);
            return;
        }
        // One prize at a time: the milestone's panel comes back when the player collects it.
        if (HasJustClaimedMilestone && !KeepsProgressPanel) _winScreenProgressUI.HideAndDeactivate(1);
        HideStars();
        animator.Enabled = false;
        Tweens.After(0.2f, IncProgress).LivingWith(this);
    }

    /// <summary>Fades the button away while "Next" fades in at its place, and leaves the touches to that.</summary>
    static void LeaveToNext(Button button)
    {
        button.Enabled = false;
        var group = button.Node.GetOrAdd<CanvasGroup>();
        group.CatchesTouches = false;
        group.FadeTo(0, FadeInTime);
    }

    IEnumerator HideStarRoutine()
    {
        _hidingStars = true;
        foreach (var art in arts)
            if (art.anim.Current() is { Loop: false } track) track.Time = track.EndTime;
        yield return null;
        BackArt.ClearAll();
        if (_starsEarned is >= 1 and <= MaxStarsCount)
            yield return BackArt.Play($"winstreak_{_starsEarned}_stars_disappear");
        BackArt.Play("winstreak_idle_no_stars", loop: true);
    }

    IEnumerator HideKittenAndShowMacroReward(Streak? streak)
    {
        yield return Wait.Seconds(0.5f);
        envelope.Node.Active = false;
        if (isClaiming) yield break;
        // The pet goes with its basket.
        isPetAway = true;
        foreach (var art in arts) art.anim.Play("winstreak_basket_disappear");
        yield return BackArt.Current();
        // A quick player is being given the milestone by now.
        if (isClaiming || streak == null) yield break;

        macroReward.Active = true;
        macroReward.PopIn();
        InitWinStreackUI(streak);
        animatedSliderMacroWinStreak.Show();
    }

    /// <summary>The stage that was just reached still counts as the next one.</summary>
    void InitWinStreackUI(Streak streak)
    {
        var data = new AnimatedSliderMacroWinStreakData { porgress = streak.CurrentProgress };
        foreach (var stage in streak.Stages) data.points[stage.progress] = !IsPending(stage);
        animatedSliderMacroWinStreak.Init(data, 0, data.points.Keys.Max(), animate: true);

        var next = streak.Stages.Where(IsPending).Reverse().MinBy(static stage => stage.progress) ?? streak.Stages[^1];
        if (next.progress <= streak.CurrentProgress) StageTitle.Say("win/streak_stage_reached");
        ShowQuestReward(next.Reward.Item, next.Reward.Quantity).Forget();

        bool IsPending(WinStreakSettings.StreakSettingsEntry stage) =>
            stage.progress >= streak.CurrentProgress && !streak.IsConsumed(streak.Id, stage.progress);
    }

    async Task ShowQuestReward(string guid, int amount)
    {
        var (mode, size) = GuidHelper.IsCurrency(guid)
            ? (EItemPartViewMode.DailyRewardView, CurrencyGrowth * MacroItemSize)
            : (EItemPartViewMode.WinStreak, MacroItemSize);
        if (await RewardPictures.Place(RewardPictures.Find(guid), mode, macroRewardItemRoot, size, DestroyToken)
            is not { } view) return;
        lastMacroItem = view.Node;
        view.SetTransparency(0);
        view.FadePart(1, 0.6f);
        if (amount > 1) _rewardAmountText.text = $"*{Kit.Digits(amount)}";
        else (macroRewardItemRoot.Rect!.AnchoredPosition, macroRewardItemRoot.LocalScale) = (new(0, 55), new(1.35f));
    }

    IEnumerator OpenPrizes()
    {
        AudioAssistant.Shot("daily_ball_get");
        foreach (var entry in rewardEntries)
        {
            StartRoutine(CollectingAnimationsCor(entry));
            yield return Wait.Seconds(0.1f);
        }
    }

    IEnumerator CollectingAnimationsCor(RewardEntry entry)
    {
        var ball = rewards[entry.index];
        var prize = _prizesRoot.AddRect("Prize").Node;
        prize.LocalScale = Vector2.Zero;
        AddPrizeAmount(prize).Say("win/amount", entry.amount);
        yield return RewardPictures.Place(
            entry.item, EItemPartViewMode.DailyRewardView, prize, PrizeSize, DestroyToken);

        ball.ClearAll();
        ball.ToSetupPose();
        ball.Play(DailyRewardUI.GetBallOpenAnimationName());
        prize.Add(new BoneFollower { Skeleton = ball, Bone = "prize", ScaleFactor = 0.5f });
        Sparkle(ball.Node);
    }
}
