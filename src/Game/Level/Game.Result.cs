namespace Purlpaws;

/// <summary>What a win has brought. All of it is paid and in the save; the win screen only shows it.</summary>
public sealed class WinResult
{
    /// <summary>The stars of this win; the points of the feast can add some.</summary>
    public int Stars { get; set; }

    /// <summary>The level's stars before this win; 0 in endless play.</summary>
    public required int PreviousStars { get; init; }

    /// <summary>The level was the furthest that the player had reached, and not an old one.</summary>
    public required bool IsFirstTime { get; init; }

    /// <summary>The coins for three stars.</summary>
    public int WinCoins { get; set; }

    // From the pet's abilities.
    public int ExtraCoins { get; set; }
    public int DailyCoins { get; set; }
    public (int Amount, ChipColor Color) DailyYarn { get; set; }

    /// <summary>The yarn of each star; null for one that is not new.</summary>
    public List<LevelReward>?[] CoilRewards { get; } = new List<LevelReward>?[GameWinUI.MaxStarsCount];

    /// <summary>The small gifts of a win streak: amounts by item GUID.</summary>
    public Dictionary<string, int> StreakGifts { get; set; } = [];

    /// <summary>The level's toy is in the drawer at home.</summary>
    public bool HasToy { get; set; }

    public bool HasEnvelope { get; set; }
    public MilestoneRewardsConfig.MilestoneReward? Milestone { get; set; }
    public List<MilestoneRewardsConfig.GrantedRewardItem> MilestoneItems { get; set; } = [];
    public bool IsMilestoneKnitted { get; set; }
}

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
        var win = new WinResult
        {
            PreviousStars = isUnlimitedLevel ? 0 : Profile.GetStars(CurrentLevelNumber),
            IsFirstTime = IsCurrentLevel,
        };
        TrackWin();
        if (win.PreviousStars == 0) Saved.passedLevelsCount++;

        PayPetsCoins(win);
        PayDailyYarn(win);
        PayNewStars(win);
        if (win.PreviousStars == 0) PayStreakGifts(win);
        if (win.IsFirstTime) AdvanceFrontier();
        win.HasToy = CollectToy();
        win.HasEnvelope = CollectEnvelope();
        // Also for an old level: the milestone may have come with an update, after the player had passed it.
        if (!isUnlimitedLevel && ABHelper.IsRuled(AbRule.MilestoneRewards)) CollectMilestone(win);
        NoteFirstSteps(win);

        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
        SaveProgress();
        return win;
    }

    /// <summary>Records the end of the feast: its points can be worth more stars, and the figures are final.</summary>
    void RecordFeast(WinResult win)
    {
        StopClock();
        PayNewStars(win);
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

    static Payload RewardPayload() => new() { ["event_id"] = "game_reward", [AnalyticHelper.IS_REWARD_KEY] = true };

    static void CountAward(TargetUpdateType what, int amount) =>
        AnalyticCurrencyHelper.UpdateCurrency(AnalyticUpdateType.Increment, CurrencyType.Award, what, amount);

    static void PayCoins(int coins)
    {
        if (coins <= 0) return;
        Inventory.IncCount(Inventory.CoinsItem, coins, RewardPayload());
        CountAward(TargetUpdateType.Coins, coins);
    }

    static void PayPetsCoins(WinResult win)
    {
        var stats = UserStats.Current;
        win.ExtraCoins = stats.ExtraCoins;
        if (stats.EligibleForDailyCoins)
        {
            win.DailyCoins = stats.ExtraCoinsDailyAmount;
            stats.WithdrawDailyExtraCoins();
        }
        PayCoins(win.ExtraCoins + win.DailyCoins);
    }

    static void PayDailyYarn(WinResult win)
    {
        var stats = UserStats.Current;
        if (!stats.EligibleForDailyYarn) return;
        var color = (ChipColor)RandomSource.Shared.Range((int)ChipColor.Red, (int)ChipColor.DarkBlue + 1);
        win.DailyYarn = (stats.ExtraYarnDailyAmount, color);
        stats.WithdrawDailyExtraYarn();
        if (Inventory.GetCoil(color) is { } coil) Inventory.IncCount(coil, win.DailyYarn.Amount, RewardPayload());
    }

    /// <summary>All stars that the score is worth by now and that aren't paid yet.</summary>
    void PayNewStars(WinResult win)
    {
        int earned = Math.Max(1, GetStarsEarned()), best = Math.Max(win.Stars, win.PreviousStars);
        if (earned <= win.Stars) return;

        win.Stars = earned;
        if (win.Stars == GameWinUI.MaxStarsCount)
        {
            bool isEasyRepeat =
                win.PreviousStars == win.Stars && CurrentLevelNumber < ProjectParameters.MinFullRewardLevel;
            win.WinCoins =
                isEasyRepeat ? ProjectParameters.CoinForFirstLevelsRepeat : ProjectParameters.CoinForGameWinAmount;
            PayCoins(win.WinCoins);
        }
        var level = CurrentLevel!;
        List<LevelReward>[] yarn = [level.firstStarRewards, level.secondStarRewards, level.thirdStarRewards];
        for (int star = best + 1; star <= win.Stars; star++)
        {
            Bus.GetStar((StarType)star, UserStats.Current.SelectedActiveAbilityType);
            ApplyLevelRewards(win.CoilRewards[star - 1] = yarn[star - 1]);
        }
        if (win.Stars > best) KeepStars(win);
    }

    static bool HasContent(LevelReward reward) => reward.rewardType != LevelRewardType.None && reward.amount != 0;

    static void ApplyLevelRewards(List<LevelReward> rewards)
    {
        foreach (var reward in rewards.Where(HasContent))
        {
            Inventory.IncCoil(reward.ToColor(), reward.amount);
            CountAward(TargetUpdateType.ColorYarn, reward.amount);
        }
    }

    /// <summary>Quests count the three-star levels in the save, so they are told after it has the stars.</summary>
    void KeepStars(WinResult win)
    {
        if (!isUnlimitedLevel) Profile.SetStars(CurrentLevelNumber, win.Stars);
        if (win.Stars < GameWinUI.MaxStarsCount) return;
        Bus.Win3Stars();
        Bus.Win3StarsFirstTime();
    }

    /// <summary>The streak has counted this win already.</summary>
    static void PayStreakGifts(WinResult win)
    {
        if (Core.GetOrDefault<WinStreaksController>() is not { HaveMicro: true } streaks) return;
        win.StreakGifts = streaks.GetMicroReward();
        if (win.StreakGifts.Count == 0) return;
        var payload = new Payload
        {
            [AnalyticHelper.EVENT_ID_KEY] = AnalyticHelper.WIN_STREAK_REWARD,
            [AnalyticHelper.IS_REWARD_KEY] = true,
        };
        foreach (var (guid, amount) in win.StreakGifts)
            if (RewardPictures.Find(guid) is { } item)
                Inventory.IncCount(Inventory.GetOrCreateInventoryItemByGUID(item.guid), amount, payload);
        Core.GetOrDefault<QuestEventBus>()?.FireWinStreakMicroCollect();
        Core.GetOrDefault<IEconomyAnalyticsLogger>()?.LogCollectWinStreakReward(payload);
        AnalyticHelper.rewardCollectGroupData.Clear();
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

    static void CollectMilestone(WinResult win)
    {
        if (MilestoneRewardsConfig.GetRewardForLevel(CurrentLevelNumber) is not { } milestone
            || Profile.persistedData.mapProgressData.WasMilestoneRewardClaimed(milestone.id)) return;
        var prize = Core.GetOrDefault<ItemDB>()?.GetItem(milestone.PrimaryDisplayItemGuid);
        win.Milestone = milestone;
        win.IsMilestoneKnitted = prize?.knittingSettings is { values.Count: > 0 };
        win.MilestoneItems = MilestoneRewardsConfig.GrantAndClaimMilestoneReward(milestone, !win.IsMilestoneKnitted);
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
