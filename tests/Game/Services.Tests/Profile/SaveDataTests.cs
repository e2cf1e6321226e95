/*
 * Checks the rules that the parts of the save document keep by themselves, without a running
 * stage: limits and day changes of the contest, lookups in the map's progress, states of an offer,
 * copying, clearing and the text sent to the backend. Each test builds a small part, calls one or
 * a few of its methods and compares the result. The tests share nothing but the clock, which the
 * constructor sets anew for each of them.
 */
namespace Purlpaws.Tests.Profile;

public class SaveDataTests : GameTest
{
    public SaveDataTests() => UnbiasedTime.SyncWithLocalTime();

    [Fact]
    public void The_contest_remembers_the_last_ten_looks()
    {
        var week = new FashionWeekParticipation();
        // Of twelve looks the first two fall out, so "look 3" to "look 12" remain. The day's
        // counter isn't capped with them and reaches 12.
        for (int i = 1; i <= 12; i++) week.SetupCurrentLook("week", $"look {i}");

        Assert.Equal(10, week.ParticipatedInLastWeek!.Length);
        Assert.Equal("look 12", week.MyParticipationLook);
        Assert.False(week.WasParticipated("week", "look 2"));
        Assert.Equal(12, week.currentDaySubmitCount);
    }

    /// <summary>
    /// 01:00 still belongs to the day before, so the count of 4 lasts until 01:59 and drops to 0 at
    /// 02:00. What was submitted at 02:00 still counts at 23:59.
    /// </summary>
    [Theory]
    [InlineData("01:00", "01:59", 4)]
    [InlineData("01:00", "02:00", 0)]
    [InlineData("02:00", "23:59", 4)]
    public void A_day_of_the_contest_begins_at_two(string submitted, string now, int count)
    {
        var today = new DateTime(2026, 5, 6);
        var week = new FashionWeekParticipation
        {
            currentDaySubmitCount = 4, lastSubmitTime = today + TimeSpan.Parse(submitted),
        };
        week.UpdateDailySubmitCounter(today + TimeSpan.Parse(now));
        Assert.Equal(count, week.currentDaySubmitCount);
    }

    /// <summary>
    /// An expected 0 means that there is no such entry. After level 1 comes 7, the next entry in
    /// the list and not the next number; 3 has no entry and finds nothing, while asking for 0 gives
    /// level 1 with none after it.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(1, 1, 7)]
    [InlineData(7, 7, 0)]
    [InlineData(3, 0, 0)]
    public void A_level_is_found_with_the_one_played_after_it(int asked, int level, int next)
    {
        var map = new MapProgressData { levelData = { new() { levelId = 1 }, new() { levelId = 7 } } };
        var found = map.GetTwoLevels(asked);
        Assert.Equal((level, next), (found.Level?.levelId ?? 0, found.Next?.levelId ?? 0));
    }

    [Fact]
    public void Wins_are_counted_over_the_last_ten_attempts()
    {
        var map = new MapProgressData();
        foreach (var (stars, attempts) in new[] { (3, 1), (1, 6), (0, 0), (2, 3), (0, 2) })
            map.levelData.Add(new LevelDataEntry
            {
                levelId = map.levelData.Count + 1, stars = stars, attemps = attempts,
            });
        // Counted from the end, the attempts add up to 2, 5, 5 and 11. The tenth falls within the
        // second level's six, whose win still counts along with the fourth level's; the first
        // level's win lies too far back.
        Assert.Equal(2, map.GetWinsInLastAttempts());
    }

    [Fact]
    public void A_copy_goes_its_own_way()
    {
        var important = GrownProfile.Make(1, 1, 1).importantData;
        var copy = important.GetCopy();
        copy.inventoryData[0].quantity = 99;
        copy.inventoryData[0].viewParams!.partParams.Clear();
        copy.fashionWeekParticipation!.outOfOrderItems!.Clear();
        Assert.Equal(1, important.inventoryData[0].quantity);
        Assert.NotEmpty(important.inventoryData[0].viewParams!.partParams);
        Assert.NotEmpty(important.fashionWeekParticipation!.outOfOrderItems!);
    }

    [Theory]
    [InlineData(1, 2, ShopOfferInstanceData.OfferState.Active, 1)]
    [InlineData(-1, 1, ShopOfferInstanceData.OfferState.Cooldown, 0)]
    [InlineData(-2, -1, ShopOfferInstanceData.OfferState.Idle, 0)]
    public void An_offer_ends_and_then_rests(int end, int rest, ShopOfferInstanceData.OfferState state, int hoursLeft)
    {
        var now = UnbiasedTime.Now;
        var offer = new ShopOfferInstanceData { endAt = now.AddHours(end), cooldownEndAt = now.AddHours(rest) };
        // Rounded, because the clock may have moved on since now was read: a cast alone would turn
        // 0.9999 hours into 0.
        Assert.Equal((state, hoursLeft), (offer.State, (int)Math.Round(offer.TimeToEnd.TotalHours)));
    }

    [Fact]
    public void A_cleared_device_forgets_the_player_but_not_when_it_asked_for_a_review()
    {
        var common = GrownProfile.Make(1, 1, 1).commonData;
        common.rateUsRequestedTime = new DateTime(2026, 1, 1);
        Assert.False(common.IsSyncedVersionsEmpty());
        common.Clear();

        Assert.Equal(2026, common.rateUsRequestedTime.Year);
        Assert.True(common.firstPass);
        // Clearing leaves one entry for importantData, and a list like this still counts as empty.
        Assert.Equal("importantData", common.syncedDataVersions!.Single().key);
        Assert.True(common.IsSyncedVersionsEmpty());
    }

    [Fact]
    public void Parts_for_the_backend_name_no_types_and_take_none()
    {
        var part = GrownProfile.Make(levels: 3, items: 3, quests: 3).importantData;
        string text = part.GetSaveData();
        Assert.DoesNotContain("$type", text);
        Assert.Equal(text, ImportantData.Deserialize(text)!.GetSaveData());

        var read = ImportantData.Deserialize(
            """{ "$type": "System.IO.FileInfo, System.Runtime", "currentLevel": 4 }""")!;
        Assert.Equal(4, read.currentLevel);
        Assert.Null(ImportantData.Deserialize(""));
    }
}
