/*
 * Takes one player through a contest week in its order: look, dress, submit, vote, wait for the
 * end, collect. The steps build on each other and the clock is moved forward between them, so they
 * can't be rearranged. Ask turns the callbacks of Contest into return values.
 */
using Purlpaws.SaveData;
using static Purlpaws.Tools.Entrant;

namespace Purlpaws.Tests.SocialHub;

public sealed class ContestWeekTests : GameTest
{
    static readonly Action<NetworkErrorType> noFailure = static error => Assert.Fail($"{error}");

    static int Coins => Core.Get<Inventory>()!.CoinsItem.quantity;

    static FashionWeekParticipation Mine => Stage.AwaitSave().importantData.fashionWeekParticipation!;

    [Fact]
    public void A_whole_week_from_the_first_look_to_the_gifts()
    {
        StartGame().SkipToMap();
        var week = AwaitWeek();
        Assert.True(Ask<bool>(static answer => Contest.CheckEarlyBirdStatus(answer, null, skipErrors: false)));
        Dress();
        Submit();
        Assert.True(Contest.IsParticipatedInActive);
        // A new entry is possible an hour after the last; the five seconds allow for the time that
        // passes in the test.
        Assert.Equal(UnbiasedTime.Now.AddHours(1), Contest.GetResubmitCooldownEndTime(), TimeSpan.FromSeconds(5));

        SkipTo(week.Start.AddDays(2));
        Assert.InRange(Ask<int>(static answer => Contest.GetParticipantsCount(answer, null)), 90, 120);
        int[] rewards = [.. Enumerable.Range(0, 6).Select(static _ =>
        {
            // The reward is read before the vote is counted, as the count sets it: 100 for the
            // first, 20 less for each further one, nothing for the sixth.
            Vote();
            int reward = Contest.GetVoteReward()!.Quantity;
            Contest.IncVotesCount();
            return reward;
        })];
        Assert.Equal([100, 80, 60, 40, 20, 0], rewards);

        AwaitEnd();
        Assert.True(Contest.CanCollectRewardsForPreviousWeek);
        int before = Coins;
        var gifts = Ask<WeekRewardsCollection?>(static answer => Contest.CollectRewardsForPreviousWeek(answer, null))!;
        Assert.Equal(before + gifts.Rewards[0].Quantity, Coins);
        // Collecting a second time gives null and must leave the coins as they are.
        Assert.Null(Ask<WeekRewardsCollection?>(static answer => Contest.CollectRewardsForPreviousWeek(answer, null)));
        Assert.Equal(before + gifts.Rewards[0].Quantity, Coins);
    }
}
