/*
 * Draws the prizes of a daily gift, pays them out and follows the balls until the popup can close.
 * DrawPrizes runs before the popup exists and fills _rewards; the popup's events then lead to
 * TryCollect, which hands the prizes to the balls one by one. Two counters walk through the same
 * array: _amountCollected steps when a ball is pressed, amountOpened when its opening has ended,
 * and the second one closes the popup.
 */
using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

// The prizes of one showing. The first ball that is opened pays them all and counts the day, in one save.
public sealed partial class DailyRewardController
{
    const float CollectDelay = 0.2f;

    /// <summary>Today's, in the order in which they come out, whichever ball is opened.</summary>
    (DailyConfig.Reward Reward, Item Item)[] _rewards = [];

    /// <summary>
    /// _currentDay is the day shown and sets the number of prizes; dayToSave goes into the save.
    /// They differ when a day is forced from the debug panel: forcing day 5 shows five balls but
    /// still saves the player's own next day.
    /// </summary>
    int _currentDay = 1, dayToSave, _amountCollected, amountOpened;

    public bool CanCollect => _amountCollected < _rewards.Length;

    /// <summary>The item of a daily reward; null if the game has nothing of that kind.</summary>
    public static Item? GenerateItem(DailyRewardType type) => Core.Get<Inventory>() is { } inventory
        ? GenerateItem(type, inventory)
        : null;

    public static void PlayRewardCollectSound(DailyRewardType type) => AudioAssistant.Shot(type switch
    {
        DailyRewardType.PinBooster or DailyRewardType.MulticolorBooster or DailyRewardType.PawBooster =>
            "daily_get_booster",
        DailyRewardType.Gems or DailyRewardType.Coins => "daily_get_premium",
        DailyRewardType.RandomThread or DailyRewardType.RandomDesign => "daily_get_threads",
        _ => "daily_ball_get",
    });

    /// <summary>
    /// The index says which ball opens, not what is in it: if the fourth ball is pressed first, it
    /// gives _rewards[0].
    /// </summary>
    public void TryCollect(int buttonIndex, bool withAnim)
    {
        if (!CanCollect) return;
        // Has to come before the counter steps below, since a count of zero is what marks the
        // first ball.
        if (_amountCollected == 0) TryCollectAllRewards();

        var (reward, item) = _rewards[_amountCollected++];
        GameLogger.Info("Reward: {0} x {1}", reward, _currentDay);
        // With the animation, the popup reports the opened ball later through onPrizeOpened.
        // Without it the ball is counted here, or amountOpened would fall short and the popup
        // would stay open.
        if (withAnim)
        {
            _ui?.Collect(item, reward.Amount, buttonIndex);
            PlayRewardCollectSound(reward.Type);
        }
        else OnUiPrizeOpened();
        if (!CanCollect) _ui?.DisableAndHideCollectAllButton();
    }

    /// <summary>
    /// A type without an arm throws. DrawPrizes lets defined types with a positive amount through
    /// to here, so a new member of DailyRewardType needs its own arm.
    /// </summary>
    static Item? GenerateItem(DailyRewardType type, Inventory inventory) => type switch
    {
        DailyRewardType.Coins => inventory.CoinsItem.item,
        DailyRewardType.Gems => inventory.DiamondsItem.item,
        DailyRewardType.PinBooster => inventory.GetBooster(BoosterType.Pin)?.item,
        DailyRewardType.MulticolorBooster => inventory.GetBooster(BoosterType.Basket)?.item,
        DailyRewardType.PawBooster => inventory.GetBooster(BoosterType.PawBooster)?.item,
        DailyRewardType.RandomThread => AnyOf(inventory.inventoryCoils.Values.Select(static coil => coil.item)),
        DailyRewardType.RandomDesign =>
            AnyOf(Core.Get<ItemDB>()?.allItems.Where(static item => item.itemTag == ItemTag.PatternItem) ?? []),
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };

    static Item? AnyOf(IEnumerable<Item?> items) => items.ToList().GetRandomElement(null);

    void DrawPrizes()
    {
        var drawn = DailyRewardSettings.GetShuffledRewardsByWeight();
        DebugPanel.Log(DebugLine, DebugLineCategory, $"\n  {string.Join("\n  ", drawn.AsEnumerable())}");
        // Take comes last, so a reward that is dropped for its type, amount or missing item gives
        // its place to the next one drawn. Day 3 takes up to three prizes, and day 7 is capped at
        // MaxRewardsAmount, five.
        _rewards =
        [
            .. drawn.Where(static reward => Enum.IsDefined(reward.Type) && reward.Amount > 0)
                .Select(static reward => (reward, Item: GenerateItem(reward.Type)!))
                .Where(static prize => prize.Item != null).Take(Math.Min(_currentDay, MaxRewardsAmount)),
        ];
        _amountCollected = amountOpened = 0;
        // Without prizes Open shows no popup. Nothing has been saved, so the gift stays due and is
        // tried again after RetryPause.
        if (_rewards.Length == 0) GameLogger.Error("The daily gift has nothing to give: see DailyConfig");
    }

    void TryCollectAllRewards()
    {
        if (Core.Get<Inventory>() is not { } inventory || Document?.importantData is not { } saved) return;
        // The day is counted here and not when the popup appears, so a gift of which no ball was
        // opened is still due.
        saved.dailyRewardLastTime = Now;
        saved.dailyRewardDay = dayToSave;
        saved.dailyRewardsTotal++;

        var payload = new Payload { ["event_id"] = "daily_reward", ["is_reward"] = true };
        // Pays for the balls that are still closed too, so leaving halfway loses no prize.
        foreach (var (reward, item) in _rewards)
        {
            var owned = inventory.GetOrCreateInventoryItemByGUID(item.guid);
            inventory.IncCount(owned, reward.Amount, payload);
            AnalyticCurrencyHelper.UpdateCurrency(
                AnalyticUpdateType.Increment, CurrencyType.Award, owned, reward.Amount);
        }
        // Comes after the loop, so that the counted day and the prizes are saved together; an
        // earlier save could hold the day without them.
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);

        if (Core.GetOrDefault<IEconomyAnalyticsLogger>() is { } logger) logger.LogCollectDailyReward(payload);
        else GameLogger.Error("IEconomyAnalyticsLogger not found!");
        AnalyticHelper.rewardCollectGroupData.Clear();
    }

    void OnUiCollectClicked(int buttonIndex)
    {
        TryCollect(buttonIndex, withAnim: true);
        AudioAssistant.Shot("UIButton");
    }

    void OnUiCollectAllClicked()
    {
        // CanCollectAll is false until the balls have appeared, and again as soon as the button is
        // disabled below. A second click or a press of back therefore starts no second routine.
        if (_ui is not { CanCollectAll: true } ui) return;
        ui.DisableAndHideCollectAllButton();
        ui.StartRoutine(CollectAllRoutine(ui));
        AudioAssistant.Shot("UIButton");
    }

    /// <summary>
    /// Going back collects what is left instead of closing at once. The press is logged even when
    /// it comes too early to collect.
    /// </summary>
    void OnUiBackClicked()
    {
        AnalyticHelper.LogFtue(FTUEEventType.tap_exit_daily_reward);
        OnUiCollectAllClicked();
    }

    void OnUiPrizeOpened()
    {
        // Counts finished openings rather than presses, so the popup waits for the last ball: with
        // three prizes the third call closes it.
        if (++amountOpened == _rewards.Length) HideUi();
    }

    IEnumerator CollectAllRoutine(DailyRewardUI ui)
    {
        // Asks anew after each pause, because a ball may be pressed by hand meanwhile. Collect
        // turns off the button of its ball, so the search moves on: if the middle one of three is
        // already open, this opens 0 and then 2. The openings overlap, starting CollectDelay
        // apart.
        while (CanCollect && ui.GetNextFreeButtonIndex() is >= 0 and var ball)
        {
            TryCollect(ball, withAnim: true);
            yield return Wait.Seconds(CollectDelay);
        }
    }
}
