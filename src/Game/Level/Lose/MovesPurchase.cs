using Purlpaws.Analytic.Data;

namespace Purlpaws;

/// <summary>More moves for a level that has run out of them: what they cost, and how they are paid.</summary>
sealed class MovesPurchase(ExtraMovesReward reward, Package package, int discount)
{
    const string Name = "extraMoves";

    readonly int cost = package.GetPriceWithExternalDiscount(discount);

    /// <summary>The moves, and all that comes with them.</summary>
    public ExtraMovesReward Reward => reward;

    public Package Package => package;

    /// <summary>The pet's, in per cent.</summary>
    public int Discount => discount;

    public bool CanPay => package.CanPay(discount);

    static Inventory Inventory => Core.Get<Inventory>()!;

    /// <summary>Null if the store lacks the offer's package.</summary>
    /// <param name="bought">How often moves were bought in this level.</param>
    public static MovesPurchase? Find(int bought, int maxPlayedLevel)
    {
        var reward = ExtraMovesSettings.GetExtraMovesReward(bought, maxPlayedLevel);
        return Core.Get<StoreDB>()?.FindPackageByGUID(reward.storePackageGUID) is { } package
            ? new(reward, package, UserStats.Current.MovesDiscountAmount) : null;
    }

    /// <summary>The boosters go into the same save as the payment. The moves are the session's.</summary>
    public void Pay()
    {
        Inventory.DecCount(Inventory.DiamondsItem, cost, new Payload { ["packageName"] = Name, ["is_skip"] = true });
        Log();
        foreach (var (type, count) in reward.boosters ?? [])
            if (Inventory.GetBooster(type) is { } owned) Inventory.IncCount(owned, count);
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: true);
    }

    /// <summary>The moves were not played: the payment is the player's again, and the boosters go.</summary>
    public void Undo()
    {
        Inventory.IncCount(Inventory.DiamondsItem, cost);
        foreach (var (type, count) in reward.boosters ?? [])
            if (Inventory.GetBooster(type) is { } owned) Inventory.DecCount(owned, count);
    }

    void Log()
    {
        var (spent, collected) = (new InventorySpendGroupDataBase(), new InventoryCollectGroupDataBase());
        spent.AddPremium(EPryceType.gems, cost);
        collected.LogPowerup(BoosterType.ExtraMoves, 1);
        var logger = Core.GetOrDefault<IEconomyAnalyticsLogger>();
        if (logger == null && Core.Exists<IAnalyticController>())
            EngineLog.Error("IEconomyAnalyticsLogger is missing!");
        logger?.LogPlayerSpendBoosterPowerup(new Payload
        {
            ["locationName"] = AnalyticHelper.GetLocationName(),
            ["powerboostName"] = Name,
            ["powerboostAmount"] = 1,
            ["location_type"] = AnalyticsIapReasons.Init_BuyMoves,
            [AnalyticHelper.TRANSACTION_DATA_KEY] = new Payload
            {
                ["spendData"] = AnalyticHelper.GetInventorySpendData(spent),
                ["collectData"] = AnalyticHelper.GetInventoryCollectData(collected),
            },
        });

        const TargetUpdateType gems = TargetUpdateType.Diamonds;
        if (Game.IsCurrentLevel)
            AnalyticCurrencyHelper.UpdateCurrency(AnalyticUpdateType.Increment, CurrencyType.Spent, gems, cost);
        else
            AnalyticCurrencyHelper.UpdateCurrencyAccumulated(CurrencyType.Spent, gems, cost);
    }
}
