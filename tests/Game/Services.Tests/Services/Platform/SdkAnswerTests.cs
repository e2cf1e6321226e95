/*
 * Checks how the SDK's callbacks turn native answers into typed results. Answer gives the callback
 * a task source, delivers the native object through onResult on another thread and returns the
 * task for the test to await. The small builders below make objects with the fields and methods
 * that the callbacks read.
 */
using Orvanta;
using Purlpaws.Native;

namespace Purlpaws.Tests;

public class SdkAnswerTests : BridgeTest
{
    /// <summary>
    /// The task is handed back unfinished or failed as it may be, so a parsing error surfaces where
    /// the test awaits it.
    /// </summary>
    static Task<OrvantaResult<T>> Answer<T>(
        Func<TaskCompletionSource<OrvantaResult<T>>, AndroidResultCallback<T>> callback, NativeObject result)
    {
        var answer = new TaskCompletionSource<OrvantaResult<T>>();
        CallFromElsewhere(callback(answer), "onResult", result);
        return answer.Task;
    }

    static NativeObject Player(string id) => new() { ["playerId"] = id, ["handle"] = id.ToUpperInvariant() };

    /// <summary>
    /// Offers a list's size and get by index; a null element makes a gap.
    /// </summary>
    static NativeObject List(params object?[] elements) =>
        new NativeObject().Offer("size", () => elements.Length).Offer("get", (int index) => elements[index]);

    static NativeObject Map(params (string Key, NativeObject Value)[] entries)
    {
        // The entries are used up as they are read and entrySet hands out the same iterator, so
        // such a map can be walked once.
        var left = new Queue<(string Key, NativeObject Value)>(entries);
        var iterator = new NativeObject().Offer("hasNext", () => left.Count > 0).Offer("next", () =>
        {
            var (key, value) = left.Dequeue();
            return new NativeObject().Offer("getKey", () => key).Offer("getValue", () => value);
        });
        return new NativeObject().Offer("entrySet", () => new NativeObject().Offer("iterator", () => iterator));
    }

    static NativeObject Blob(string base64) => new() { ["base64String"] = base64, ["serverSyncTimestamp"] = "noon" };

    [Fact]
    public async Task An_error_wins_over_data()
    {
        var both = Error(-3, "Away");
        // With both fields filled, the error must come through and the data stay null.
        both["data"] = NativeObject.Text("de");
        var answer = await Answer<string>(tcs => new AndroidLanguageCallback(tcs), both);
        Assert.Equal((null, new OrvantaError(-3, "Away")), (answer.Data, answer.Error));
    }

    [Fact]
    public async Task Lists_skip_their_gaps_and_maps_keep_each_players_own_error()
    {
        var friends = await Answer<List<Orvanta.Profile>>(
            tcs => new AndroidGetFriendsCallback(tcs), Data(List(Player("a"), null, Player("b"))));
        // Three elements went in, and the null between the players is left out without shifting or
        // failing the rest.
        Assert.Equal([new("a", "A"), new("b", "B")], friends.Data);

        var presence =
            new NativeObject { ["playerId"] = "a", ["status"] = new NativeObject().Offer("ordinal", () => 1) };
        // The answer as a whole succeeds although "b" holds an error; that error stays with its
        // own player and leaves the presence of "a" readable.
        var all = await Answer<Dictionary<string, PresenceInfoResult>>(tcs => new AndroidGetPresenceInfoCallback(tcs),
            Data(Map(("a", new NativeObject { ["presence"] = presence }), ("b", Error(4, "Hidden")))));
        Assert.Equal(new PresenceInfo("a", PresenceStatus.Offline, false), all.Data!["a"].PresenceInfo);
        Assert.Equal(4, all.Data["b"].Error!.code);
    }

    [Fact]
    public async Task A_page_of_a_leaderboard_knows_which_way_there_is_more()
    {
        // A score of 1L << 40 does not fit an int, so it must stay a long all the way. Position
        // and rank differ so that a mix-up would show.
        var entry =
            new NativeObject { ["position"] = 3, ["rank"] = 2, ["score"] = 1L << 40, ["profile"] = Player("a") };
        // Cursors are fields, but the page flags are methods, and their values differ to tell the
        // two directions apart.
        var native =
            new NativeObject { ["leaderboardEntries"] = List(entry), ["startCursor"] = "s", ["endCursor"] = "e" }
            .Offer("getHasPreviousPage", () => true).Offer("getHasNextPage", () => false);
        var page = (await Answer<LeaderboardEntryPage>(
            tcs => new AndroidLeaderboardEntriesCallback(tcs), Data(native))).Data!;
        Assert.Equal(("s", "e", true, false),
            (page.StartCursor, page.EndCursor, page.HasMoreBeforeStart, page.HasMoreAfterEnd));
        Assert.Equal([new LeaderboardEntry(3, 2, 1L << 40, new("a", "A"))], page.LeaderboardEntries);
    }

    [Fact]
    public async Task A_slot_in_conflict_gives_the_conflict_and_one_with_nothing_leaves_nobody_waiting()
    {
        // Both a conflict and a container are given, and the conflict wins: the container is
        // dropped. The missing remote side must not fail the reading.
        var conflict = new NativeObject { ["local"] = Blob("AQI="), ["remote"] = null };
        var read = await Read(new NativeObject { ["conflict"] = conflict, ["blobContainer"] = Blob("Aw==") });
        Assert.Null(read.Data!.BlobContainer);
        Assert.Equal([1, 2], read.Data.Conflict!.Local!.Blob);

        // With neither part present the task has to fail; if the callback just gave up, whoever
        // awaits it would wait forever.
        await Assert.ThrowsAsync<FormatException>(() => Read(new NativeObject()));

        static Task<OrvantaResult<ReadPlayerBlobResult>> Read(NativeObject data) =>
            Answer<ReadPlayerBlobResult>(tcs => new AndroidReadBlobCallback(tcs), Data(data));
    }
}
