/*
 * Turns a payment, a gain, a reward or a finished piece of knitting into one economy event. The
 * public methods lead into Try, choose a bundle name and a reason, and hand over to Spend, to
 * LogEconomyEventWithReward, or to LogExchange where no caller's payload is used. These gather the
 * groups through AnalyticHelper, add what was paid and gained, and end in LogEconomyEvent, which
 * sets the reason and sends. AnalyticHelper's shared rewardCollectGroupData decides the form of
 * many events, so it has to be filled before the call.
 */
using System.Runtime.CompilerServices;
using Purlpaws.MonthlyCollection;
using static Purlpaws.AnalyticHelper;

namespace Purlpaws.Analytic;

/// <summary>Reports what the player gets and pays. All events are called "economy"; "typeName" is the reason.</summary>
public sealed class EconomyAnalyticsLogger(IAnalyticController controller)
    : TopicLogger(controller), IEconomyAnalyticsLogger
{
    const string TYPE_NAME_PARAM = "typeName";
    const string COINS_PACK_NAME = "coins", PREM_CURRENCY_NAME = "gems";
    const string SOFT_CURRENCY_NAME = "soft", COUPON_CURRENCY_NAME = "coupons";
    const PL CollectFlags = GroupSets.Balances | PL.Achievement;
    const PL CURRENCY_SPEND_FLAGS = CollectFlags | PL.Flags | PL.Reward | PL.Event;

    /// <summary>Reason and bundle are those of a caller who names none.</summary>
    sealed record Currency(EPryceType Kind, string AmountKey, string Reason, string Bundle);

    /// <summary>
    /// AmountKey is where Spend finds the amount in the caller's payload. With gems and a caller
    /// who names nothing, the bundle is "gems" and the reason "premium".
    /// </summary>
    static readonly Currency gems = new(EPryceType.gems, "premiumAmount", "premium", PREM_CURRENCY_NAME);
    static readonly Currency coins = new(EPryceType.coins, "softAmount", SOFT_CURRENCY_NAME, COINS_PACK_NAME);
    static readonly Currency coupons =
        new(EPryceType.coupons, "couponAmount", COUPON_CURRENCY_NAME, COUPON_CURRENCY_NAME);

    public void LogPlayerCollectPremiumCurrency(Payload? eventData) => Try(eventData, data => Collect(data, gems));
    public void LogPlayerSpendPremiumCurrency(Payload? eventData) => Try(eventData, data => Spend(data, gems));
    public void LogPlayerCollectSoftCurrency(Payload? eventData) => Try(eventData, data => Collect(data, coins));
    public void LogPlayerSpendSoftCurrency(Payload? eventData) => Try(eventData, data => Spend(data, coins));
    public void LogPlayerCollectCouponCurrency(Payload? eventData) => Try(eventData, data => Collect(data, coupons));
    public void LogPlayerSpendCouponCurrency(Payload? eventData) => Try(eventData, data => Spend(data, coupons));

    public void LogPlayerCollectBoosterPowerup(Payload? eventData) => Try(eventData, data =>
        LogEconomyEventWithReward(data, Text(data, PACKAGE_NAME_PARAM, ItemName(data)), "booster"));

    /// <summary>
    /// Unlike collecting a booster, where the reason is fixed, the caller's location type is the
    /// reason here, and Init_Use_Boost only stands in when it is missing.
    /// </summary>
    public void LogPlayerSpendBoosterPowerup(Payload? eventData) => Try(eventData, data =>
        LogEconomyEventWithReward(data, data.GetStringUnsafe("powerboostName") ?? "",
            Text(data, LOCATION_TYPE_PARAM, AnalyticsIapReasons.Init_Use_Boost)));

    public void LogPlayerCollectApparelItem(Payload? eventData) =>
        Try(eventData, data => LogEconomyEventWithReward(data, ItemName(data), "apparel"));

    public void LogPlayerCollectCat(Payload? eventData) =>
        Try(eventData, data => LogEconomyEventWithReward(data, ItemName(data), "kitten"));

    public void LogCollectAchievement(Payload? eventData) =>
        Try(eventData, data => LogEconomyEventWithReward(data, Text(data, "bundle", ""), "achievement"));

    public void LogCollectGoldenFishReward(Payload? eventData) =>
        LogCollectRewardGroupEvent(eventData, GOLDEN_FISH_REWARD);

    public void LogCollectDailyReward(Payload? eventData) => LogCollectRewardGroupEvent(eventData, DAILY_REWARD);
    public void LogCollectSurveyReward(Payload? eventData) => LogCollectRewardGroupEvent(eventData, SURVEY_REWARD);
    public void LogCollectFashionWeekRewards(Payload? eventData) => LogCollectRewardGroupEvent(eventData, FW_REWARDS);

    public void LogCollectQuestReward(Payload? eventData) =>
        LogCollectRewardGroupEvent(eventData, Text(eventData, LOCATION_TYPE_PARAM, "quest_reward"));

    public void LogCollectWinStreakReward(Payload? eventData) =>
        LogCollectRewardGroupEvent(eventData, WIN_STREAK_REWARD);

    public void LogCollectMonthlyCollectionReward(Payload? eventData)
    {
        // WithCallersKeys takes the location from the caller's payload, so it has to be written
        // there first. With a null payload this is skipped, and the event goes out with an empty
        // location.
        eventData?[LOCATION_NAME_EVENT] = GetLocationName();
        eventData?.AddMonthlyCollectionId(Core.GetOrDefault<MonthlyCollectionLogicInstaller>()
            ?.CollectionLogic?.Model.CollectionId);
        LogCollectRewardGroupEvent(eventData, MC_REWARD);
    }

    public void LogCollectRewardsCalendarReward(Payload? eventData)
    {
        eventData?[LOCATION_NAME_EVENT] = GetLocationName();
        LogCollectRewardGroupEvent(eventData, REWARDS_CALENDAR);
    }

    /// <summary>
    /// The bundle name is empty, which matters only if no rewards are waiting. The operation is
    /// passed by hand so that the log names the reward rather than this shared method.
    /// </summary>
    public void LogCollectRewardGroupEvent(Payload? eventData, string eventName) =>
        Try(eventData, data => LogEconomyEventWithReward(data, "", eventName), $"Log {eventName}");

    public void LogPreBoosterCollect(ChipType chipType, int number) => Try(null, _ =>
    {
        // The chip type is part of the key and the number its value; the spent side of this
        // exchange stays empty.
        var powerups = new Payload { [$"prelevel_{chipType.ToString().ToSnakeCasePattern()}"] = number };
        LogExchange(Payload.Empty, new Payload { ["powerups"] = powerups }, AnalyticsIapReasons.Init_BuyPreBooster);
    });

    public void LogKnittingCompleted(InventoryItem? inventoryItem) => Try(null, _ =>
    {
        // A null entry, or an item that isn't for knitting, ends here without an event.
        if (inventoryItem?.item is not { itemTag: ItemTag.KnittingItem } item) return;
        var knitted = new InventoryCollectGroupDataBase();
        knitted.LogClothByName(item, 1);
        LogExchange(GetInventorySpendData(YarnIn(item, inventoryItem.itemViewParams.partParams)),
            GetInventoryCollectData(knitted), AnalyticsIapReasons.Init_Knit);
    });

    /// <summary>
    /// Works out the yarn that the garment took from its parts. Back parts and parts whose layer
    /// index is below zero are left out.
    /// </summary>
    static InventorySpendGroupDataBase YarnIn(Item item, List<ItemPartParams> parts)
    {
        var yarn = new InventorySpendGroupDataBase();
        int lowest = ItemHelper.GetLowestPartIndex(parts);
        foreach (var part in parts)
        {
            string name = part.ItemPartNameTrimmed;
            if (name.EndsWith(ItemPartParams.BackSuffix, StringComparison.Ordinal)
                || part.GetLayerIndex(withBack: false, lowest) < 0)
                continue;
            // A part without an entry in the knitting settings is logged with a price of 0.
            int price = item.knittingSettings.Find(name)?.layerCost ?? 0;
            // Colour goes before pattern: a part with both counts as yarn of its colour only, and
            // a part with neither adds nothing.
            if (part.color != ChipColor.None) yarn.LogReq(part.color, price);
            else if (!string.IsNullOrEmpty(part.patternGUID)) yarn.LogReq(part.patternGUID, price);
        }
        return yarn;
    }

    void Collect(Payload data, Currency currency) => LogEconomyEventWithReward(
        data, Text(data, PACKAGE_NAME_PARAM, currency.Bundle), Text(data, LOCATION_TYPE_PARAM, currency.Reason));

    /// <summary>The spend and collect groups stand beside the transaction here, and inside it elsewhere.</summary>
    void Spend(Payload data, Currency currency)
    {
        var spent = new InventorySpendGroupDataBase();
        // Only the amount under this currency's own key is read, so a gems payment looks at
        // "premiumAmount" and ignores "softAmount".
        spent.AddPremium(currency.Kind, data.GetIntUnsafe(currency.AmountKey));
        var payload = GetPayload(CURRENCY_SPEND_FLAGS);
        payload[TRANSACTION_GROUP_DATA_NAME] = GetTransactionData(Text(data, PACKAGE_NAME_PARAM, currency.Bundle));
        payload[INVENTORY_COLLECT_GROUP_DATA_NAME] = GetInventoryCollectData(data);
        payload[INVENTORY_SPEND_GROUP_DATA_NAME] = GetInventorySpendData(spent);
        LogEconomyEvent(WithCallersKeys(payload, data), Text(data, LOCATION_TYPE_PARAM, currency.Reason));
    }

    /// <summary>
    /// Builds one of two forms. If rewards are waiting, they go in as the reward group, and there
    /// is no transaction, so bundleName is unused. Otherwise the event has a transaction with its
    /// spend and collect groups inside.
    /// </summary>
    void LogEconomyEventWithReward(Payload data, string bundleName, string type)
    {
        bool isReward = !rewardCollectGroupData.IsEmpty();
        var payload = GetPayload(isReward ? CollectFlags | PL.Reward : CollectFlags);
        if (!isReward)
        {
            // A transaction that the caller brings is taken whole, and nothing is added to it.
            // Without one, a new one is built, in which the caller's ready spend group goes before
            // one worked out from the data.
            payload[TRANSACTION_GROUP_DATA_NAME] = data[TRANSACTION_DATA_KEY] ?? GetTransactionData(bundleName)
                .Add(INVENTORY_SPEND_GROUP_DATA_NAME, data[SPEND_GROUP_DATA_KEY] ?? GetInventorySpendData(data))
                .Add(INVENTORY_COLLECT_GROUP_DATA_NAME, GetInventoryCollectData(data));
        }
        LogEconomyEvent(WithCallersKeys(payload, data), type);
    }

    /// <summary>A transaction without a bundle.</summary>
    void LogExchange(Payload spent, Payload collected, string type)
    {
        // There is no caller's payload to copy keys from, so the location is set here directly.
        var payload = FillPayload(new Payload { [LOCATION_NAME_EVENT] = GetLocationName() }, CollectFlags);
        payload[TRANSACTION_GROUP_DATA_NAME] = new Payload
        {
            [INVENTORY_SPEND_GROUP_DATA_NAME] = spent,
            [INVENTORY_COLLECT_GROUP_DATA_NAME] = collected,
        };
        LogEconomyEvent(payload, type);
    }

    /// <summary>
    /// For a pre-booster bought in the game popup, or with no SessionAssistant at all, attempts of
    /// 2 is reported as 3. A payload without location data, or whose attempts isn't an int, stays
    /// as it is.
    /// </summary>
    void LogEconomyEvent(Payload payload, string type)
    {
        // What is bought before a level belongs to the attempt that is about to be counted.
        if (type == AnalyticsIapReasons.Init_BuyPreBooster
            && Core.GetOrDefault<SessionAssistant>() is null or { currentState: SessionAssistant.State.PopupGame }
            && payload["locationData"] is Payload location && location["attempts"] is int attempts)
            location["attempts"] = attempts + 1;
        // Set last, so that no key filled in earlier can replace the reason.
        payload[TYPE_NAME_PARAM] = type;
        Send("economy", payload);
    }

    static Payload WithCallersKeys(Payload payload, Payload data)
    {
        // Overwrites any location already in the payload, with an empty text if the caller gives
        // none.
        payload[LOCATION_NAME_EVENT] = Text(data, LOCATION_NAME_EVENT, "");
        payload.FillExtraParams(data);
        return payload;
    }

    /// <summary>
    /// The fallback serves for a null payload and a missing or null value; an empty text counts as
    /// given and is kept.
    /// </summary>
    static string Text(Payload? data, string key, string otherwise) => data?[key]?.ToString() ?? otherwise;
    static string ItemName(Payload data) => data.GetValueUnsafe<Item?>(ITEM_KEY)?.name ?? "";

    /// <summary>The callers are in the middle of a payment: nothing that goes wrong here may reach them.</summary>
    static void Try(Payload? eventData, Action<Payload> log, [CallerMemberName] string operation = "")
    {
        try
        {
            // A null payload becomes a new empty one, so the actions never have to check for null.
            log(eventData ?? Payload.Empty);
        }
        catch (Exception error)
        {
            // The operation is the name of the calling method, filled in by the compiler unless
            // the caller passes its own.
            GameLogger.Error("{0} exception: {1}\n{2}", operation, error.Message, error.StackTrace);
        }
    }
}
