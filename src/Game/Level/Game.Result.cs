namespace Purlpaws;

// The one place where the end of a level is written down: in the frame in which it is decided, and before anything is
// shown. A game that ends at any moment has either all of it in its save or nothing. The feast of a won level can only
// add stars.
public sealed partial class Game
{
    public event Action<int, bool, bool>? onLevelEnd;

    /// <summary>
    /// The stars that the score is worth: perhaps none, but always three in an endless level. The moves that are left
    /// count already.
    /// </summary>
    public int GetStarsEarned()
    {
        if (isUnlimitedLevel) return GameWinUI.MaxStarsCount;
        int[] scores = [CurrentLevel!.firstStarScore, CurrentLevel.secondStarScore, CurrentLevel.thirdStarScore];
        int worth = Session.SureScore;
        return scores.Count(score => worth >= score);
    }

    WinResult RecordWin()
    {
        if (isUnlimitedLevel) LevelsHelper.GetNextUnlimitedLevelNumber();
        CloseTracking(isWin: true);
        var win = new WinResult { PreviousStars = LevelInPlay.StarsSoFar, IsFirstTime = IsCurrentLevel };
        TrackWin();
        if (win.PreviousStars == 0) Saved.passedLevelsCount++;

        win.PayPetsGifts();
        win.PayStars(GetStarsEarned());
        if (win.PreviousStars == 0) win.PayStreakGifts();
        if (win.IsFirstTime) AdvanceFrontier();
        win.HasToy = CollectToy();
        win.HasEnvelope = CollectEnvelope();
        // Also for an old level: the milestone may have come with an update, after the player had passed it.
        if (!isUnlimitedLevel && ABHelper.IsRuled(AbRule.MilestoneRewards)) win.PayMilestone();
        NoteFirstSteps(win);

        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
        SaveProgress();
        return win;
    }

    /// <summary>Records the end of the feast: its points can be worth more stars, and the figures are final.</summary>
    void RecordFeast(WinResult win)
    {
        StopClock();
        win.PayStars(GetStarsEarned());
        foreach (var reward in win.CoilRewards.SelectMany(static rewards => rewards ?? []).Where(HasContent))
            AnalyticHelper.rewardCollectGroupData.LogReq(reward.ToColor(), reward.amount);
        LogLevelEnd(ELevelResultName.complete, win.IsFirstTime);
        onLevelEnd.SafeInvoke(CurrentLevelNumber, isUnlimitedLevel, true);
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
        SaveProgress();
    }

    /// <summary>Records that the level is lost, or that the player leaves it.</summary>
    void RecordLoss()
    {
        StopClock();
        LogLevelEnd(Session.Verdict!.Value, IsCurrentLevel);
        CloseTracking(isWin: false);
        onLevelEnd.SafeInvoke(CurrentLevelNumber, isUnlimitedLevel, false);
        TrackLoss();
        SaveProgress();
    }

    static void CloseTracking(bool isWin)
    {
        PlayerTracker.OnLevelEnd(CurrentLevelNumber, isWin);
        ITelemetryLogger.Logger.LogLevel(CurrentLevelNumber);
    }

    static void SaveProgress()
    {
        SaveGameAssistant.Save(ESaveCaterogy.MapProgress, force: false);
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }

    static bool HasContent(LevelReward reward) => reward.rewardType != LevelRewardType.None && reward.amount != 0;

    internal static void ApplyLevelRewards(List<LevelReward> rewards)
    {
        foreach (var reward in rewards.Where(HasContent))
        {
            Inventory.IncCoil(reward.ToColor(), reward.amount);
            AnalyticCurrencyHelper.UpdateCurrency(
                AnalyticUpdateType.Increment, CurrencyType.Award, TargetUpdateType.ColorYarn, reward.amount);
        }
    }

    static void AdvanceFrontier()
    {
        if (HasLevel(CurrentLevelNumber + 1)) Core.Get<ProfileAssistant>()!.AddLevel(1);
        Saved.LastUsedAbilityType = Abilities.AbilityType.None;
    }

    static bool HasLevel(int number) => Core.GetOrDefault<LevelDB>()?.FindLevelInfo(number) != null;

    static bool CollectToy()
    {
        if (CurrentLevel is not { target: FieldTarget.SugarDrop } level || !Session.reachedTheTarget) return false;
        var toy = (ToysType)level.sugarTypeIndex;
        Inventory.IncToy(toy, 1);
        var owned = Inventory.inventoryToys.Select(static kind => $"{kind.Key}: {kind.Value.quantity}");
        EngineLog.Info($"inc toy {toy}\nTotal:\n- {string.Join("\n- ", owned)}");
        Profile.persistedData.characterData.toysNewCount++;
        SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
        return true;
    }

    bool CollectEnvelope()
    {
        if (!haveActiveQuest || Core.Get<QuestManager>() is not { } quests
            || quests.GetAllQuestsForLevel(CurrentLevelNumber).Find(IsPrizeQuest)
                is not { questType: QuestType.Envelope } envelope) return false;
        // Before the payment: once the player owns the item, its alternative would be due.
        envelopeGift = quests.GetQuestItemRewards(envelope).FirstOrDefault()?.FindDue();
        quests.CollectItemReward(envelope);
        return true;
    }

    /// <summary>Notes where a new player goes on if the game is closed on the win screen.</summary>
    void NoteFirstSteps(WinResult win)
    {
        var profile = Core.Get<ProfileAssistant>()!;
        var next = NextStepAfter(win);
        if (next != NextStep.Claim)
            profile.SetFtueType(next == NextStep.Knit ? FTUEStepType.Knitting : FTUEStepType.Level);
        if (CheckLevel6SpecialFtue()) profile.SetFtueType(FTUEStepType.ScrollMap);
    }
}
