/*
 * Checks that a wrong device date neither robs nor favours the player in knitting, daily gifts,
 * shop offers, contest weeks and seasonal quests. Tests restart the game under a changed date,
 * usually by SwitchOn, and compare what they find with the state before; two call
 * SavedTimes.PutRight directly on a save instead. After a restart the save or quest has to be
 * awaited and fetched again, because loading takes several steps.
 */
namespace Purlpaws.Tests.Profile;

public class WrongDateTests : GameTest
{
    [Theory]
    [InlineData(8)]
    [InlineData(365 * 24)]
    [InlineData(-50)]
    public void A_garment_takes_and_costs_no_more_than_it_can(double hoursOff)
    {
        var stage = StartGame();
        stage.SkipToMap();
        // The garment is begun under the wrong date and looked at again under the right one.
        stage.Restart(meanwhile: () => SwitchOn(hoursOff));
        Stage.AwaitSave();
        double minutes = Core.Get<ItemDB>()!.GetItemByName(Outfitter.Jumper)!.KnittingTimeSeconds / 60.0;
        string jumper = Outfitter.PutOnNeedles(Outfitter.Jumper, minutes).referenceGUID;
        float price = TimeKnittingManager.GetPriceForItem(jumper).amount;

        stage.Restart(meanwhile: static () => SwitchOn(hoursOff: 0));
        Stage.AwaitSave();
        // Had the date been 8 hours ahead, an uncorrected start would leave the knitting time plus
        // 480 minutes. Upper bounds are enough, since some time may pass during the restart.
        Assert.True(TimeKnittingManager.GetTimeLeft(jumper).TotalMinutes <= minutes);
        Assert.True(TimeKnittingManager.GetPriceForItem(jumper).amount <= price);
    }

    [Fact]
    public void A_start_with_an_earlier_date_brings_no_second_gift_for_today()
    {
        var stage = StartGame();
        stage.SkipToMap();
        var gifts = Stage.AwaitSave().importantData;
        (gifts.dailyRewardDay, gifts.dailyRewardLastTime) = (1, UnbiasedTime.Now);
        // Fifty hours are two days and two hours, so the first round lands on a day before the
        // gift. The recorded gift must then count as that day's, and in the second round as
        // today's again.
        foreach (int hoursOff in (int[])[-50, 0])
        {
            stage.Restart(meanwhile: () => SwitchOn(hoursOff));
            var last = Stage.AwaitSave().importantData.dailyRewardLastTime;
            Assert.Equal(UnbiasedTime.Now.Date, last.Date);
        }
    }

    [Fact]
    public void Nor_does_a_later_gift_come_again_when_the_date_has_reached_that_day()
    {
        var stage = StartGame();
        stage.SkipToMap();
        Stage.AwaitSave().importantData.dailyRewardLastTime = UnbiasedTime.Now;
        stage.Restart(meanwhile: static () => SwitchOn(hoursOff: -50));
        var gifts = Stage.AwaitSave().importantData;
        // Four days are 96 hours, so a clock that is 50 hours behind ends up 46 hours past the
        // first gift. The gift taken at that point must keep its day through the plain restart.
        MoveClock(TimeSpan.FromDays(4));
        GameLoop.Step();
        gifts.dailyRewardLastTime = UnbiasedTime.Now;

        stage.Restart();
        gifts = Stage.AwaitSave().importantData;
        Assert.Equal(UnbiasedTime.Now.Date, gifts.dailyRewardLastTime.Date);
    }

    [Fact]
    public void A_right_date_changes_no_time_of_the_save()
    {
        StartGame();
        var (save, now) = (Stage.AwaitSave(), UnbiasedTime.Now);
        // Less than a second ahead must still count as right, so no correction may be logged for
        // it.
        save.importantData.lastSave = now.AddSeconds(0.9);
        var deal = Configuration.ShopOffersConfig!.ShopOffers[0];
        var common = Configuration.ShopOffersConfig.FindCommonData(deal.guid)!;
        // The pause lies a full duration and cooldown ahead although the offer ends now. That must
        // still pass as a possible time and stay untouched.
        var pause = now.AddHours(common.duration + common.cooldown);
        var bought = new ShopOfferInstanceData { offerDataGuid = deal.guid, endAt = now, cooldownEndAt = pause };
        save.commonData.shopOffers.offerInstances = [bought];

        SavedTimes.PutRight(save);
        Assert.Equal(pause, bought.cooldownEndAt);
        Assert.DoesNotContain(Log, static entry => entry.Text.Contains("a date was wrong"));
    }

    [Fact]
    public void A_time_in_UTC_is_put_right_in_UTC()
    {
        // Tokyo is nine hours ahead of UTC, so a local time written into this field would miss the
        // tolerance of two seconds by far.
        LiveIn("Asia/Tokyo");
        StartGame();
        var save = Stage.AwaitSave();
        save.importantData.analytics.FtueLastEventTime = Device.UtcNow.AddDays(1);
        SavedTimes.PutRight(save);
        Assert.Equal(Device.UtcNow, save.importantData.analytics.FtueLastEventTime, TimeSpan.FromSeconds(2));
    }

    [Fact]
    public void Moving_the_date_moves_no_event()
    {
        var stage = StartGame();
        stage.Restart(meanwhile: static () => SwitchOn(hoursOff: 0));
        string[] weeks = AwaitWeeks();
        // Unlike SwitchOn, this changes the date without restarting the machine.
        stage.Restart(meanwhile: static () => FalsifyDate(TimeSpan.FromDays(100)));
        Assert.Equal(weeks, AwaitWeeks());
    }

    [Theory]
    [InlineData(15)]
    [InlineData(-40)]
    [InlineData(365)]
    public void A_seasonal_quest_goes_on_where_it_was(int daysOff)
    {
        var stage = StartGame();
        stage.SkipToMap();
        MapVisit.Reach(25);
        SaveGameAssistant.SaveAll(forceUpload: false);
        // They run from the 18th on.
        var today = UnbiasedTime.Now.Date;
        // Leads to the 20th of the next month: from 5 March to 20 March, then to 20 April, which
        // makes 46 days. Every month has a 20th, so AddMonths never shortens the date.
        stage.Restart(after: today.AddDays(20 - today.Day).AddMonths(1) - today);
        var quest = AwaitSeasonal()!;
        quest.SuccessConditions[0].currentProgress = 200;
        Play(1);

        stage.Restart(meanwhile: () => SwitchOn(daysOff * 24));
        // The result is dropped because no quest need be active at the wrong date. The call still
        // matters: it lets the controller start up and run under that date.
        AwaitSeasonal();
        stage.Restart(meanwhile: static () => SwitchOn(hoursOff: 0));
        var found = AwaitSeasonal()!;
        Assert.Equal((quest.guid, 200), (found.guid, found.currentProgress));
    }

    /// <summary>
    /// Gives null if no seasonal quest is active and throws if there are several.
    /// </summary>
    static Quest? AwaitSeasonal()
    {
        Stage.SkipAchievements();
        StepUntil(static () => Core.GetOrDefault<TimeLimitedEventsController>() is { IsInitialized: true });
        Play(1);
        return Core.Get<TimeLimitedEventsController>()!
            .GetSeasonalQuestsWithState(SeasonalQuestsState.Active).SingleOrDefault();
    }

    static void SwitchOn(double hoursOff)
    {
        RestartMachine();
        FalsifyDate(TimeSpan.FromHours(hoursOff));
    }

    static string[] AwaitWeeks()
    {
        Stage.AwaitSave();
        StepUntil(static () => Core.GetOrDefault<IGlobalConfig>() is { IsRemoteReady: true }, 5);
        // A missing week becomes an empty string, so the comparison also notices a week that
        // appears or vanishes.
        return [.. Entrant.Contest.AllWeeks!.Select(static week => $"{week?.Id}")];
    }
}
