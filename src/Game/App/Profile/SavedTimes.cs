using System.Runtime.CompilerServices;

namespace Purlpaws;

/// <summary>
/// The machine's date may have been wrong, and what was saved then would keep a garment on the needles or the next gift
/// away until that date. So at each start no time in the save stays further ahead than it can lie. A new time in the
/// save needs a line here.
/// </summary>
sealed class SavedTimes(List<PaidTime> paidAhead)
{
    /// <summary>The game's clock counts whole seconds, the machine's doesn't: a time may be this far ahead.</summary>
    static readonly TimeSpan Rounding = TimeSpan.FromSeconds(1);

    readonly DateTime now = UnbiasedTime.Now;
    bool hasChanges;

    /// <summary>Corrects the save's times. Call it once the clock is set, before anybody reads them.</summary>
    public static void PutRight(PersistedData save)
    {
        var times = new SavedTimes(save.importantData.paidAhead);
        times.CheckDevice(save.commonData);
        times.CheckPlayer(save.importantData);
        times.CheckEvents(save.importantData);
        times.CheckPet(save.characterData, save.importantData.inventoryData);
        times.CheckQuests(save.questProgressData);
        if (!times.hasChanges) return;

        GameLogger.UserProfile.Warn("Times of the save lay in the future: a date was wrong");
        foreach (var category in Enum.GetValues<ESaveCaterogy>()) SaveGameAssistant.Save(category, force: false);
    }

    void CheckDevice(CommonData device)
    {
        Passed(ref device.rateUsRequestedTime);
        Passed(ref device.rateUsPresentedTime);
        if (device.dailyShopItemsData is { } deals) NotAfter(now.Date.AddDays(1), ref deals.expiresAt);
        foreach (var offer in device.shopOffers.offerInstances)
        {
            var shared = Configuration.ShopOffersConfig?.FindCommonData(offer.offerDataGuid);
            Passed(ref offer.startAt);
            Passed(ref offer.lastAppearAt);
            var latestEnd = now.AddHours(shared?.duration ?? 0);
            NotAfter(latestEnd, ref offer.endAt);
            // Who buys ends an offer early, and the pause stays as it was.
            NotAfter(latestEnd.AddHours(shared?.cooldown ?? 0), ref offer.cooldownEndAt);
        }
    }

    void CheckPlayer(ImportantData player)
    {
        Passed(ref player.lastSave);
        Passed(ref player.profileCreationDate);
        Passed(ref player.gameLaunchTime);
        Passed(ref player.gameLastLaunchTime);
        Passed(ref player.analytics.gameLaunchTime);
        Passed(ref player.analytics.FtueLastEventTime);
        if (player.analytics.orvantaAnalyticsState is { } platform) Passed(ref platform.firstStartTime);
        if (player.playerTrackerData is not { } tracker) return;
        Passed(ref tracker.trackStartTime);
        Passed(ref tracker.trackedDay);
    }

    void CheckEvents(ImportantData player)
    {
        Paid(ref player.dailyRewardLastTime);
        Paid(ref player.dailyCoinsRecivedTime);
        Paid(ref player.dailyYarnRecivedTime);
        Passed(ref player.lastEventNews);
        if (player.fashionWeekParticipation is not { } contest) return;
        Passed(ref contest.lastSubmitTime);
        Passed(ref contest.votingInfo.lastVoteTime);
    }

    void CheckPet(CharacterData pet, List<InventoryItemData> belongings)
    {
        Passed(ref pet.dailyReward);
        foreach (var knitting in pet.timeKnittingItems)
        {
            string? guid = belongings.Find(piece => piece.refItemGUID == knitting.itemRefGuid)?.guid;
            var takes = TimeSpan.FromSeconds(ItemOf(guid)?.KnittingTimeSeconds ?? 0);
            NotAfter(now.Later(takes), ref knitting.finishKnitTime);
        }

        // Each begins when the one before it ends.
        var end = now;
        foreach (var ability in pet.timedAbilities)
        {
            end = end.Later(TimeSpan.FromMinutes(ItemOf(ability.Origin)?.statsLimitMinutes ?? 0));
            NotAfter(end, ref ability.ExpirationTime);
        }
    }

    void CheckQuests(QuestProgressData quests)
    {
        Paid(ref quests.lastDailyQuestsUpdate);
        Passed(ref quests.rewardsCalendarData.lastPresentationTime);
        foreach (var seasonal in quests.seasonalsAside.Concat(quests.seasonalQuests ?? []))
            Passed(ref seasonal.lastUIAppearance);
    }

    static Item? ItemOf(string? guid) => Core.Get<ItemDB>()?.GetItemSafe(guid);

    /// <summary>Corrects the time of something that has happened, if it lies in the future.</summary>
    void Passed(ref DateTime time) => NotAfter(now, ref time);

    /// <summary>
    /// Corrects the time of a payment that comes at most once a day, if it lies in the future. Perhaps only today's
    /// date is wrong, so the time is kept, and counts again as soon as it has passed: that day must not be paid twice.
    /// </summary>
    void Paid(ref DateTime time, [CallerArgumentExpression(nameof(time))] string what = "")
    {
        if (time.Since(now) > Rounding) paidAhead.Add(new() { what = what, time = time });
        Passed(ref time);
        foreach (var paid in paidAhead.FindAll(paid => paid.what == what && paid.time.Since(now) <= Rounding))
        {
            paidAhead.Remove(paid);
            if (paid.time.Since(time) > TimeSpan.Zero) time = paid.time;
            hasChanges = true;
        }
    }

    void NotAfter(DateTime latest, ref DateTime time)
    {
        // Some are kept in UTC.
        if (time.Since(latest) <= Rounding) return;
        time = time.Kind == DateTimeKind.Utc ? latest.ToUniversalTime() : latest;
        hasChanges = true;
    }
}
