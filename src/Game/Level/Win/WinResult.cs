using static Purlpaws.MilestoneRewardsConfig;

namespace Purlpaws;

/// <summary>
/// What a win has brought. It pays whatever it notes, so that all of it is in the save before the win screen shows it;
/// only the toy and the envelope are paid by <see cref="Game"/>.
/// </summary>
sealed class WinResult
{
    /// <summary>The level's stars before this win; 0 in endless play.</summary>
    public required int PreviousStars { get; init; }

    /// <summary>The level was the furthest that the player had reached, and not an old one.</summary>
    public required bool IsFirstTime { get; init; }

    /// <summary>The stars of this win; the points of the feast can add some.</summary>
    public int Stars { get; private set; }

    /// <summary>The coins for three stars.</summary>
    public int WinCoins { get; private set; }

    // From the pet's abilities.
    public int ExtraCoins { get; private set; }
    public int DailyCoins { get; private set; }
    public (int Amount, ChipColor Color) DailyYarn { get; private set; }

    /// <summary>The yarn of each star; null for one that is not new.</summary>
    public List<LevelReward>?[] CoilRewards { get; } = new List<LevelReward>?[GameWinUI.MaxStarsCount];

    /// <summary>The small gifts of a win streak: amounts by item GUID.</summary>
    public Dictionary<string, int> StreakGifts { get; private set; } = [];

    /// <summary>The level's toy is in the drawer at home.</summary>
    public bool HasToy { get; set; }

    public bool HasEnvelope { get; set; }
    public MilestoneReward? Milestone { get; private set; }
    public List<GrantedRewardItem> MilestoneItems { get; private set; } = [];
    public bool IsMilestoneKnitted { get; private set; }

    static Inventory Inventory => Core.Get<Inventory>()!;

    static Payload RewardPayload => new() { ["event_id"] = "game_reward", [AnalyticHelper.IS_REWARD_KEY] = true };

    /// <summary>Pays what the pet's abilities add to a win.</summary>
    public void PayPetsGifts()
    {
        var stats = UserStats.Current;
        ExtraCoins = stats.ExtraCoins;
        if (stats.EligibleForDailyCoins)
        {
            DailyCoins = stats.ExtraCoinsDailyAmount;
            stats.WithdrawDailyExtraCoins();
        }
        PayCoins(ExtraCoins + DailyCoins);

        if (!stats.EligibleForDailyYarn) return;
        var color = (ChipColor)RandomSource.Shared.Range((int)ChipColor.Red, (int)ChipColor.DarkBlue + 1);
        DailyYarn = (stats.ExtraYarnDailyAmount, color);
        stats.WithdrawDailyExtraYarn();
        if (Inventory.GetCoil(color) is { } coil) Inventory.IncCount(coil, DailyYarn.Amount, RewardPayload);
    }

    /// <summary>Pays the stars that aren't paid yet. A win is worth one at least.</summary>
    /// <param name="earned">All stars that the score is worth by now.</param>
    public void PayStars(int earned)
    {
        earned = Math.Max(1, earned);
        if (earned <= Stars) return;
        int best = Math.Max(Stars, PreviousStars);
        Stars = earned;
        if (Stars == GameWinUI.MaxStarsCount)
        {
            bool isEasyRepeat = PreviousStars == Stars && LevelInPlay.Number < ProjectParameters.MinFullRewardLevel;
            WinCoins =
                isEasyRepeat ? ProjectParameters.CoinForFirstLevelsRepeat : ProjectParameters.CoinForGameWinAmount;
            PayCoins(WinCoins);
        }
        if (Stars <= best) return;

        var (level, bus) = (LevelInPlay.Profile!, Core.Get<SessionEventBus>()!);
        List<LevelReward>[] yarn = [level.firstStarRewards, level.secondStarRewards, level.thirdStarRewards];
        for (int star = best + 1; star <= Stars; star++)
        {
            bus.GetStar((StarType)star, UserStats.Current.SelectedActiveAbilityType);
            Game.ApplyLevelRewards(CoilRewards[star - 1] = yarn[star - 1]);
        }
        // Quests count the three-star levels in the save, so they are told after it has the stars.
        if (!LevelInPlay.IsEndless) Core.Get<ProfileAssistant>()!.userProfile.SetStars(LevelInPlay.Number, Stars);
        if (Stars < GameWinUI.MaxStarsCount) return;
        bus.Win3Stars();
        bus.Win3StarsFirstTime();
    }

    /// <summary>Pays the small gifts of a streak, which has counted this win already.</summary>
    public void PayStreakGifts()
    {
        if (Core.GetOrDefault<WinStreaksController>() is not { HaveMicro: true } streaks) return;
        StreakGifts = streaks.GetMicroReward();
        if (StreakGifts.Count == 0) return;
        var payload = new Payload
        {
            [AnalyticHelper.EVENT_ID_KEY] = AnalyticHelper.WIN_STREAK_REWARD,
            [AnalyticHelper.IS_REWARD_KEY] = true,
        };
        foreach (var (guid, amount) in StreakGifts)
            if (RewardPictures.Find(guid) is { } item)
                Inventory.IncCount(Inventory.GetOrCreateInventoryItemByGUID(item.guid), amount, payload);
        Core.GetOrDefault<QuestEventBus>()?.FireWinStreakMicroCollect();
        Core.GetOrDefault<IEconomyAnalyticsLogger>()?.LogCollectWinStreakReward(payload);
        AnalyticHelper.rewardCollectGroupData.Clear();
    }

    /// <summary>Pays the milestone at this level, if there is one that isn't paid yet.</summary>
    public void PayMilestone()
    {
        if (GetRewardForLevel(LevelInPlay.Number) is not { } milestone
            || PlayerSave.Map.WasMilestoneRewardClaimed(milestone.id)) return;
        var prize = Core.GetOrDefault<ItemDB>()?.GetItem(milestone.PrimaryDisplayItemGuid);
        Milestone = milestone;
        IsMilestoneKnitted = prize?.knittingSettings is { values.Count: > 0 };
        MilestoneItems = GrantAndClaimMilestoneReward(milestone, !IsMilestoneKnitted);
    }

    static void PayCoins(int coins)
    {
        if (coins <= 0) return;
        Inventory.IncCount(Inventory.CoinsItem, coins, RewardPayload);
        AnalyticCurrencyHelper.UpdateCurrency(
            AnalyticUpdateType.Increment, CurrencyType.Award, TargetUpdateType.Coins, coins);
    }
}
