/*
 * Answers the requests that FashionWeekAPI builds, from one JSON file a week in a shared folder. A
 * handler reaches the week's LocalContest through Change, which saves it afterwards, or through
 * Read, which doesn't save what is done to it later. Both lock the folder and open a week that has
 * no file yet. Rankings are worked out anew for the backend's current event time at each request.
 */
using System.Globalization;
using System.Text.Json;

namespace Purlpaws;

/// <summary>The local backend's side of the contest. All of its players meet in the same weeks.</summary>
static class ContestRoutes
{
    /// <summary>
    /// MostRows is the number of rows for a request that gives no limit of its own.
    /// </summary>
    const int WeeksKept = 4, MostRows = 100;

    public static void Map()
    {
        // These paths have to match the templates in FashionWeekAPI.
        LocalBackend.Map("POST", "vote/{week}/participate/{look}", Participate);
        LocalBackend.Map("POST", "vote/{week}/contestants", Show);
        LocalBackend.Map("POST", "vote/{week}/vote", Vote);
        LocalBackend.Map("GET", "vote/{week}/get/{look}", TellPosition);
        // Both range routes share a handler, as Rows applies "min" and "max" just when they are
        // given.
        LocalBackend.Map("GET", "vote/{week}/range", TellRange);
        LocalBackend.Map("GET", "vote/{week}/byscore", TellRange);
        // Public because FashionWeekAPI sends its counts without a token.
        LocalBackend.MapPublic("GET", "vote/{week}/count", TellCount);
    }

    static Answer Participate(BackendCall call) => Change(call, contest =>
    {
        // An entry at the very moment of the end still counts.
        if (call.Backend.EventTime > contest.End) return Answer.Text(410, "This week is over");
        contest.Enter(call.Player, call["look"], call.Backend.EventTime);
        return Answer.Text(200, call["look"]);
    });

    /// <summary>
    /// Goes through Change, so that whatever Show alters in the contest is kept.
    /// </summary>
    static Answer Show(BackendCall call) => Change(call,
        contest => BackendCall.Json(contest.Show(call.Player, Number(call, "limit", 1), call.Backend.EventTime)));

    static Answer Vote(BackendCall call)
    {
        // Read before the lock is taken, so that parsing holds up no other request.
        var votes = call.ReadJson<Dictionary<string, int>>();
        // Grant is tried only after the contest has refused the votes; if it refuses as well, the
        // answer is 403.
        return Change(call, contest => contest.Vote(call.Player, votes) || Grant(contest, call.Player, votes)
            ? Answer.Text(200, "") : Answer.Text(403, "These votes are not this player's to give"));
    }

    /// <summary>Counts votes for the player's own look, which only the cheats of a development build send.</summary>
    static bool Grant(LocalContest contest, string player, Dictionary<string, int> votes)
    {
        if (!PurlpawsEnvironment.IsSwitchable || votes.Count != 1) return false;
        var (look, change) = votes.Single();
        var mine = contest.Entries.Find(entry => entry.Player == player && entry.Look == look);
        // Without an entry of this player with that look nothing changes, and the result is false.
        mine?.Granted += change;
        return mine != null;
    }

    /// <summary>Answers with the place of a look; with an empty text if it isn't in the contest.</summary>
    static Answer TellPosition(BackendCall call)
    {
        var ranking = Read(call).Ranking(call.Backend.EventTime);
        // The ranking starts with the best, so index 0 of 12 rows is told as rank 1 of 12.
        int index = Array.FindIndex(ranking, row => row.Entry.Look == call["look"]);
        return index < 0 ? Answer.Text(200, "") : BackendCall.Json(new CatLookStats
        {
            CatLook = call["look"],
            Voted = ranking[index].Votes,
            Score = ranking[index].Score,
            Rank = index + 1,
            RankOf = ranking.Length,
        });
    }

    static Answer TellRange(BackendCall call)
    {
        int offset = Number(call, "offset", 0);
        // Rows are numbered before the skip: offset 20 and limit 10 give the keys 20 to 29. With
        // "min" or "max", the numbers count within the filtered rows, not the whole ranking.
        return BackendCall.Json(Rows(call).Index().Skip(offset).Take(Number(call, "limit", MostRows)).ToDictionary(
            static row => row.Index,
            static row => new[] { row.Item.Entry.Look, row.Item.Score.ToString(CultureInfo.InvariantCulture) }));
    }

    /// <summary>
    /// An array with one number, the form that DeserializeCount reads.
    /// </summary>
    static Answer TellCount(BackendCall call) => BackendCall.Json(new[] { Rows(call).Length });

    /// <summary>The contest's ranking, limited to scores between "min" and "max" if the request has them.</summary>
    static LocalContest.Standing[] Rows(BackendCall call)
    {
        // Both bounds are inclusive.
        int min = Number(call, "min", int.MinValue), max = Number(call, "max", int.MaxValue);
        return Array.FindAll(Read(call).Ranking(call.Backend.EventTime), row => row.Score >= min && row.Score <= max);
    }

    /// <summary>
    /// An empty value counts as not given; a text that is no number throws.
    /// </summary>
    static int Number(BackendCall call, string name, int otherwise) =>
        call[name] == "" ? otherwise : int.Parse(call[name], CultureInfo.InvariantCulture);

    static string FolderOf(BackendCall call) => call.Backend.Shared("contest");

    static string FileOf(BackendCall call)
    {
        // Escaping turns a slash into %2F but leaves dots, so these are replaced separately. The
        // week "a/b.c" is kept in "a%2Fb%2Ec.json", and ".." can't name the folder above.
        string name = Uri.EscapeDataString(call["week"]).Replace(".", "%2E", StringComparison.Ordinal);
        return Path.Combine(FolderOf(call), $"{name}.json");
    }

    /// <summary>
    /// The lock is held from reading to writing, or two requests at once could lose one's change.
    /// The contest is written even if the answer is a refusal, but not if the change throws.
    /// </summary>
    static Answer Change(BackendCall call, Func<LocalContest, Answer> change)
    {
        using var held = LocalBackend.Lock(FolderOf(call));
        var contest = ReadOrOpen(call);
        var answer = change(contest);
        Write(call, contest);
        return answer;
    }

    /// <summary>
    /// Needs the lock as well, since ReadOrOpen may create or rename the file.
    /// </summary>
    static LocalContest Read(BackendCall call)
    {
        using var held = LocalBackend.Lock(FolderOf(call));
        return ReadOrOpen(call);
    }

    /// <summary>The first to ask for a week opens it.</summary>
    static LocalContest ReadOrOpen(BackendCall call)
    {
        // Callers hold the folder's lock. A file that contains just a JSON null is treated like a
        // missing one.
        string file = FileOf(call);
        try
        {
            if (File.Exists(file) && DotNetJsonParser.Deserialize<LocalContest>(File.ReadAllText(file)) is { } known)
                return known;
        }
        catch (JsonException error)
        {
            // The damaged file is renamed, or nobody could take part in this week any more.
            SafeFile.SetAside(file, error.Message);
        }
        // Saved at once, so that the next request finds this same contest.
        var contest = LocalContest.Open(call["week"], call.Backend.EventTime);
        Write(call, contest);
        return contest;
    }

    static void Write(BackendCall call, LocalContest contest)
    {
        SafeFile.Write(FileOf(call), DotNetJsonParser.Serialize(contest));
        // Sorted after the write, so the week just saved is among the newest. With five files, the
        // one written longest ago goes; merely reading a week doesn't renew it.
        var weeks = Directory.GetFiles(FolderOf(call), "*.json").OrderByDescending(File.GetLastWriteTimeUtc);
        foreach (string old in weeks.Skip(WeeksKept)) SafeFile.Discard(old);
    }
}
