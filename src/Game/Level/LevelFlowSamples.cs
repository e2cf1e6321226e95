/*
 * Brings up the popups around a level in chosen states, so that each can be looked at without
 * playing up to it. Each sample names a template, a variant and an action that runs when the
 * sample is staged. The actions first change the profile, the gems or the session and then open
 * the popup through LevelWay, as the popup shows what it finds at that moment. Some samples also
 * name the level they start in.
 */
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>The popups before a level, and those of a level that isn't won.</summary>
sealed class LevelFlowSamples : SampleSet
{
    /// <summary>
    /// One level past the one that brings win streaks.
    /// </summary>
    const int FishLevel = 8, StreakLevel = WinStreaksController.FEATURE_LEVEL + 1;

    protected override Sample[] Samples =>
    [
        new(GamePopupUI.Template, "", () => LevelWay.Open(2)),
        .. Enum.GetValues<FieldTarget>().Select(static goal =>
            new Sample(GamePopupUI.Template, $"goal-{goal}", () => OpenFirst(goal))),
        new(GamePopupUI.Template, "abilities", () => OpenDressed(attempts: 0)) { Seconds = 3 },
        new(GamePopupUI.Template, "pack", () => OpenDressed(attempts: 1)) { Seconds = 3 },
        new(GamePopupUI.Template, "endless", () => LevelWay.Open(3, isUnlimited: true).SetupForGoldenFishes(true)),
        new(Footprint.AbilityTooltip, "", ShowTooltip),
        new(NoMoreMovesUI.Template, "", OfferHalfway) { Level = "3" },
        new(NoMoreMovesUI.Template, "time", () => LevelWay.RunOutOfMoves()) { Level = "time" },
        new(NoMoreMovesUI.Template, "nearly", OfferWithEverything),
        new(NoMoreMovesUI.Template, "streak",
            () => WithStreak(static () => Tap(LevelWay.RunOutOfMoves().smallBackIcon))),
        new(GameLostUI.Template, "", () => LevelWay.Lose()) { Level = "bubbles" },
        new(GameLostUI.Template, "streak", () => WithStreak(static () => LevelWay.Lose())) { Seconds = 3 },
        new(Footprint.QuitLevel, "", () => WithStreak(PressBack)),
        new(Footprint.ReplayLevel, "", AskForReplay),
    ];

    /// <summary>
    /// Takes the first level in the database with this goal. There must be one for every
    /// FieldTarget, as First throws otherwise.
    /// </summary>
    static void OpenFirst(FieldTarget goal) =>
        LevelWay.Open(Core.Get<LevelDB>()!.LevelInfos.First(level => level.target == goal).levelNumber);

    /// <summary>
    /// The attempts are written to the same level that is then opened, and before it opens. The two
    /// samples differ in nothing but this number.
    /// </summary>
    static void OpenDressed(int attempts)
    {
        LevelWay.GainFashionPower(1000);
        LevelWay.SetGems(20);
        Core.Get<ProfileAssistant>()!.userProfile.GetLevelData(FishLevel).totalAttempts = attempts;
        LevelWay.Open(FishLevel);
    }

    static void ShowTooltip()
    {
        var ability = new Ability { Type = AbilityType.BirdOnBowl, Level = 1 };
        var tooltip = Create<AbilityTooltipUI>(Footprint.AbilityTooltip);
        var card = PowerupUI.Create(ability, tooltip.Node).At(420, 330);
        // The point is given in the card's own space, 180 to its left, and converted, so the panel
        // follows if the card is moved.
        tooltip.SetPanelPos(card.Node.FromLocal(new(-180, 0)));
        tooltip.DoShow(ability);
    }

    /// <summary>Offers moves when one of two colours is done.</summary>
    static void OfferHalfway()
    {
        // The entry is replaced by a changed copy, which has to be written back into the list. The
        // level needs at least one colour to collect.
        var left = Core.Get<SessionAssistant>()!.countOfEachTargetCount;
        left[0] = left[0] with { count = 0 };
        LevelWay.RunOutOfMoves();
    }

    /// <summary>The third offer of a level, with a discount.</summary>
    static void OfferWithEverything()
    {
        LevelWay.GainFashionPower(2000);
        LevelWay.SetGems(40);
        Stage.AwaitSave().importantData.maxPlayedLevel = StreakLevel;
        LevelWay.Enter(1);
        UserStats.Current.SelectedActiveAbility = UserStats.Current.GetAbility(AbilityType.ExtraMovesBonus);
        var session = Core.Get<SessionAssistant>()!;
        // Two purchases of 0 moves make the next offer the third without giving any moves to play.
        session.OnNoMoreMovesAddMoves(0);
        session.OnNoMoreMovesAddMoves(0);
        // Two of each colour are left, which is meant to count as nearly done. This must come
        // before the moves run out, when the popup reads the counts.
        for (int i = 0; i < session.countOfEachTargetCount.Count; i++)
            session.countOfEachTargetCount[i] = session.countOfEachTargetCount[i] with { count = 2 };
        LevelWay.RunOutOfMoves();
    }

    /// <summary>
    /// The streak is set before the level is entered, and only then does the given step run, on a
    /// level with four wins at stake.
    /// </summary>
    static void WithStreak(Action then)
    {
        Core.Get<ProfileAssistant>()!.AddLevel(StreakLevel);
        LevelWay.SetStreak(4);
        LevelWay.Enter(FishLevel);
        then();
    }

    static void AskForReplay()
    {
        LevelWay.Enter(3);
        Tap("Menu");
        Play(1);
        Tap("Replay");
    }
}
