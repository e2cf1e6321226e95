namespace Purlpaws.GoldenFishes;

/// <summary>
/// A player's race against the local backend's rivals. They fish whenever the player does, about as well, and each of
/// them tires after some levels: so the board stays close, and whoever keeps at it climbs.
/// </summary>
sealed class LocalRace
{
    const int LongestHeadStart = 20, LeastStamina = 2, MostStamina = 30;
    const float SlowestPace = 0.6f, FastestPace = 1.35f, TiredPace = 0.55f;

    static readonly string[] names =
    [
        "Biscuit", "Marmalade", "Pickle", "Noodle", "Waffles", "Button", "Clementine", "Sprout", "Mochi", "Purl",
        "Bobbin", "Tuna", "Hazel", "Socks", "Fig", "Olive", "Muffin", "Pepper", "Tassel", "Juniper",
    ];

    public string Id { get; set; } = "";
    public int Seed { get; set; }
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
    public LeaderboardParticipant[] Standings()
    {
        var player = new LeaderboardParticipant { IsMe = true, Cat = Cat, Score = Catches.Sum(one => one.Score) };
        var deal = new RandomSource(Seed);
        return [.. names.OrderBy(_ => deal.Next()).Select(Rival).Prepend(player)
            .OrderByDescending(static row => row.Score)
            .Select(static (row, index) => row with { Rank = index + 1 })];
    }

    /// <summary>Each is a little faster than the last, and of the next breed: so neighbours on the board differ.</summary>
    LeaderboardParticipant Rival(string name, int index)
    {
        var luck = new RandomSource(unchecked(Seed * names.Length + index));
        string pet = FakeCats.All[index % FakeCats.All.Length].CatSkinItemId;
        int stamina = luck.Range(LeastStamina, MostStamina);
        float pace = float.Lerp(SlowestPace, FastestPace, (index + luck.Next()) / names.Length);
        float score = luck.Range(1, LongestHeadStart);
        foreach (var (level, caught) in Catches.Index())
            score += caught.Score * pace * luck.Range(0.6f, 1.4f) * (level < stamina ? 1 : TiredPace);
        return new() { Score = (int)score, Cat = new() { CatName = name, CatSkinItemId = pet } };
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
