using static Purlpaws.SaveData.ShopOfferInstanceData;

namespace Purlpaws;

/// <summary>
/// Opens the deals among the shop's offers, at most one a day. Each runs for its duration and then stays away for its
/// cooldown, both in hours. Of several the one with the highest priority comes, which then makes way for others.
/// </summary>
public sealed class DailyDealsController : SingleCoreController
{
    static ShopOffersConfig Config => Configuration.ShopOffersConfig ?? new();
    static PersistedData? Document => PlayerSave.Find();

    /// <summary>
    /// Whether the player comes from the game's start or from elsewhere. The first visit to the map still belongs to
    /// the start.
    /// </summary>
    public OfferAdditionalPlacement Placement { get; private set; } = OfferAdditionalPlacement.OnStartup;

    public bool IsAnyDue => FindDue() != null;

    /// <summary>Call this when the map is left, whether it had room for a deal or not.</summary>
    public void EndMapVisit() => Placement = OfferAdditionalPlacement.OnMapEnter;

    /// <summary>The package of the running deal, if it is about what this one sells at its usual price.</summary>
    public Package? FindRunning(Package usual) =>
        Document?.commonData.shopOffers is { } saved
        && Array.Find(Config.ShopOffers, offer => offer.giftItem == usual.packageGUID
            && InstanceOf(offer, saved) is { State: OfferState.Active }) is { } running ? Find(running.shopItem) : null;

    /// <summary>Opens a deal's popup if one is due. Call this when nothing else wants the player's attention.</summary>
    /// <returns>The open popup; null if no deal is due, or its popup can't be made.</returns>
    public async Task<DailyDealPopup?> TryOpen()
    {
        if (FindDue() is not var (offer, common)) return null;
        var instance = Begin(offer, common);
        var popup = await Helpers.CreateInstanceAsync<DailyDealPopup>(PopupFor(common.offerBehaviour)!);
        if (popup is DailyDealTimedUI special)
        {
            special.Setup(Find(offer.shopItem)!, instance, offer,
                Array.Find(Config.CommonExtraData, extra => extra.guid == offer.extraDataGuid));
            await special.PrepareToShow();
        }
        (popup as DailyDealUI)?.Setup(offer, instance);
        if (popup == null) return null;

        popup.deliver = () => End(offer);
        popup.onSuccessPurchase = popup.onDeclineClick = () => popup.Alive()?.HideAndDestroy();
        Core.Get<UIManager>()?.ShowPopup(popup);
        return popup;
    }

    (ShopOfferData Offer, ShopOfferCommonData Common)? FindDue()
    {
        var today = UnbiasedTime.Now.Date;
        if (Document?.commonData.shopOffers is not { } saved
            || saved.offerInstances.Any(known => known.lastAppearAt.Date >= today)) return null;

        var due =
            from offer in Config.ShopOffers
            let common = Config.FindCommonData(offer.guid)
            where common != null && common.offerAdditionalPlacement.HasFlag(Placement)
                && PopupFor(common.offerBehaviour) != null
            let known = InstanceOf(offer, saved) ?? new()
            where known.State != OfferState.Cooldown && CanOffer(offer, isRunning: known.State == OfferState.Active)
            // An offer that still runs comes before a new one.
            orderby known.State descending, common.startPriority - known.priorityDecrementDelta descending
            select ((ShopOfferData, ShopOfferCommonData)?)(offer, common);
        return due.FirstOrDefault();
    }

    /// <summary>
    /// The offer's item can be sold to this player: nobody needs a garment or a pet twice. What the shop has on offer
    /// is no deal either, or whoever has just bought there would feel cheated.
    /// </summary>
    static bool CanOffer(ShopOfferData offer, bool isRunning) => Find(offer.shopItem) != null
        && Find(offer.giftItem) is { } usual && (isRunning || !usual.IsOnOffer())
        && usual.GetFirstEntry()?.itemGUID is { } thing
        && Core.Get<ItemDB>()?.GetItemSafe(thing) is { } item && Core.Get<Inventory>() is { } inventory
        && (item.itemTag == ItemTag.BoosterItem || inventory.GetInventoryItemByBaseGUID(thing) == null)
        && offer.conditions.All(condition => condition.IsMet(item));

    static ShopOfferInstanceData Begin(ShopOfferData offer, ShopOfferCommonData common)
    {
        var (document, now) = (Document!, UnbiasedTime.Now);
        var saved = document.commonData.shopOffers;
        if (InstanceOf(offer, saved) is not { } instance)
        {
            instance = new ShopOfferInstanceData { offerDataGuid = offer.guid };
            // Offers that are gone take their times with them.
            saved.offerInstances =
            [
                .. saved.offerInstances.Where(static known =>
                    Array.Exists(Config.ShopOffers, listed => listed.guid == known.offerDataGuid)),
                instance,
            ];
            saved.dataVersion = Config.DataVersion;
        }
        if (instance.State != OfferState.Active)
        {
            (instance.startAt, instance.endAt) = (now, now.AddHours(common.duration));
            instance.cooldownEndAt = instance.endAt.AddHours(common.cooldown);
            instance.additionalParams = [offer.giftItem];
            instance.priorityDecrementDelta += common.priorityDecrement;
            instance.activationsCount++;
            if (common.offerBehaviour == OfferBehaviourType.FashionWeekDailyDeal)
                document.importantData.fashionWeekParticipation?.shownFashionDailyDeals.Add(
                    Find(offer.giftItem)!.GetFirstEntry()!.itemGUID);
        }
        instance.lastAppearAt = now;
        Save();
        return instance;
    }

    /// <summary>Ends a deal because it was bought.</summary>
    static void End(ShopOfferData offer)
    {
        if (Document?.commonData.shopOffers is not { } saved || InstanceOf(offer, saved) is not { } instance) return;
        instance.purchasesCount++;
        instance.endAt = UnbiasedTime.Now;
        Save();
    }

    static void Save()
    {
        SaveGameAssistant.Save(ESaveCaterogy.Common, force: false);
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }

    /// <summary>The popup for an offer; null for an offer that is no deal.</summary>
    static string? PopupFor(OfferBehaviourType behaviour) => behaviour switch
    {
        OfferBehaviourType.DailyDeal => Footprint.PopupDailyDeal,
        OfferBehaviourType.FashionWeekDailyDeal => Footprint.PopupFashionDailyDeal,
        OfferBehaviourType.SpecialOffer => Footprint.PopupDailyDealTimed,
        _ => null,
    };

    static Package? Find(string packageGuid) => Core.Get<StoreDB>()?.FindPackageByGUID(packageGuid);

    static ShopOfferInstanceData? InstanceOf(ShopOfferData offer, ShopOffers saved) =>
        Array.Find(saved.offerInstances, known => known.offerDataGuid == offer.guid);
}
