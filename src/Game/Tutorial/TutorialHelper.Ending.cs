/*
 * Closes the first-time flow: one method marks it as completed in the quest save, the other pays
 * the opening gems and coins. The payment leaves a mark in the list of paid rewards, and a call
 * that finds the mark there does nothing.
 */
namespace Purlpaws;

// The end of the first hour.
public static partial class TutorialHelper
{
    public static void CompleteFtue()
    {
        PlayerSave.Quests.FTUECompleted = true;
        Core.Get<ITutorialAnalyticsLogger>()?.LogFTUEComplete();
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    }

    /// <summary>Pays once in a player's life.</summary>
    public static void RewardStartBalance()
    {
        // Leaves before the mark is set, so a later call can still pay once there is an inventory.
        if (Core.Get<Inventory>() is not { } inventory) return;
        var paid = PlayerSave.Quests.paidRewards;
        if (paid.Contains(AnalyticHelper.START_BALANCE)) return;
        // Set before any currency is added, so a call that arrives during the payment already
        // returns above.
        paid.Add(AnalyticHelper.START_BALANCE);
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
        var payload = new Payload { ["event_id"] = AnalyticHelper.START_BALANCE, ["is_reward"] = true };
        Give(PriceType.Diamonds, InitialDataSettings.GetGems());
        Give(PriceType.Coins, InitialDataSettings.GetCoins());
        Core.GetOrDefault<IEconomyAnalyticsLogger>()?.LogCollectRewardGroupEvent(payload, AnalyticHelper.START_BALANCE);
        AnalyticHelper.rewardCollectGroupData.Clear();

        PlayerSave.Device.shopImportantBadgeActive = true;
        Core.GetOrDefault<UIBottomPanelManager>()?.UpdateShopBadge();

        void Give(PriceType currency, int amount)
        {
            if (inventory.GetCurrencyItem(currency) is { } purse) inventory.IncCount(purse, amount, payload);
        }
    }
}
