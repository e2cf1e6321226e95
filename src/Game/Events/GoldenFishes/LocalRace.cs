namespace Purlpaws.GoldenFishes;

/// <summary>
/// A player's race against the local backend's rivals. They fish by the clock from its start to its end:
/// when the player joins, and what the player catches, is nothing to them.
/// </summary>
sealed class LocalRace
{
    const int LongestHeadStart = 20, LeastCatch = 15, MostCatch = 80;

    /// <summary>How many levels with fish the idlest rival wins in a day, and the keenest.</summary>
    const float FewestLevels = 0.5f, MostLevels = 4;

    static readonly string[] names =
    [
        "Biscuit", "Marmalade", "Pickle", "Noodle", "Waffles", "Button", "Clementine", "Sprout", "Mochi", "Purl",
        "Bobbin", "Tuna", "Hazel", "Socks", "Fig", "Olive", "Muffin", "Pepper", "Tassel", "Juniper",
    ];

    public string Id { get; set; } = "";
    public int Seed { get; set; }
    public DateTime Start { get; set; }
    public DateTime End { get; set; }
    public LeaderboardParticipantsCat Cat { get; set; } = new();
    public List<LevelProgressRecord> Catches { get; set; } = [];

    /// <summary>A level counts with its best catch, however often that is sent.</summary>
    public void Add(LevelProgressRecord caught)
    {
        var known = Catches.Find(one => one.Level == caught.Level && one.IsLevelUL == caught.IsLevelUL);
        if (known == null) Catches.Add(caught);
        else known.Score = Math.Max(known.Score, caught.Score);
    }

    /// <summary>All players from the first place down; the player of this game wins a tie.</summary>
    public LeaderboardParticipant[] Standings(DateTime now)
    {
        var player = new LeaderboardParticipant { IsMe = true, Cat = Cat, Score = Catches.Sum(one => one.Score) };
        // Before the race's start, the machine's date is or was wrong: the game takes the race to be over.
        double days = ((now >= Start && now < End ? now : End) - Start).TotalDays;
        var deal = new RandomSource(Seed);
        return [.. names.OrderBy(_ => deal.Next()).Select((name, index) => Rival(name, index, days)).Prepend(player)
            .OrderByDescending(static row => row.Score)
            .Select(static (row, index) => row with { Rank = index + 1 })];
    }

    /// <summary>
    /// Each is a little keener than the last, and of the next breed: so neighbours on the board differ.
    /// </summary>
    LeaderboardParticipant Rival(string name, int index, double days)
    {
        var luck = new RandomSource(unchecked(Seed * names.Length + index));
        string pet = FakeCats.All[index % FakeCats.All.Length].CatSkinItemId;
        float levelsADay = float.Lerp(FewestLevels, MostLevels, (index + luck.Next()) / names.Length);
        int score = luck.Range(1, LongestHeadStart);
        for (double day = Pause(); day <= days; day += Pause()) score += luck.Range(LeastCatch, MostCatch);
        return new() { Score = score, Cat = new() { CatName = name, CatSkinItemId = pet } };

        double Pause() => luck.Range(0.2f, 1.8f) / levelsADay;
    }
}

/// <summary>One cat of each breed, for boards without real players.</summary>
static class FakeCats
{
    public static readonly LeaderboardParticipantsCat[] All =
    [
        Cat("Shadow", GuidHelper.BLACK_CAT_GUID),
        Cat("Jam", GuidHelper.BLACK_WHITE_CAT_GUID),
        Cat("George", GuidHelper.BRIT_CAT_GUID),
        Cat("Oliver", GuidHelper.CAT_RED_GUID),
        Cat("Luna", GuidHelper.WHITE_CAT_GUID),
        Cat("Mittens", GuidHelper.EXOT_CAT_GUID),
        Cat("Gizmo", GuidHelper.REX_CAT_GUID),
        Cat("Cleo", GuidHelper.SYAM_CAT_GUID),
        Cat("Tiger", GuidHelper.TABBY_CAT_GUID),
    ];

    static LeaderboardParticipantsCat Cat(string name, string guid) => new() { CatName = name, CatSkinItemId = guid };
}
