namespace Purlpaws.Analytic;

/// <summary>The shared groups that an event asks for; <see cref="AnalyticHelper.FillPayload"/> builds them.</summary>
[Flags]
public enum PL
{
    None = 0,
    Standart = 1 << 0,
    Location = 1 << 1,
    UserStats = 1 << 2,
    Inventory = 1 << 3,
    FTUE = 1 << 6,
    Achievement = 1 << 10,
    Reward = 1 << 11,
    Score = 1 << 12,
    AbGroup = 1 << 13,
    Board = 1 << 14,
    Netgems = 1 << 15,
    Event = 1 << 16,
    Screen = 1 << 17,
    ClothesData = 1 << 19,
    LevelData = 1 << 20,

    // These add nothing: a logger that wants such a group adds it itself.
    Flags = 1 << 4,
    Character = 1 << 5,
    Transaction = 1 << 7,
    Tutorial = 1 << 8,
    Closseness = 1 << 9,
    SuperProperties = 1 << 18,
}

[Flags]
public enum PlExtra
{
    None = 0,

    /// <summary>The screen group counts real seconds, not the game's.</summary>
    ScreenRealtime = 1,

    /// <summary>The clothes group remembers the pet's look.</summary>
    CheckForClothUserChangeStart = 2,

    /// <summary>The clothes group tells whether the look differs from the remembered one.</summary>
    CheckForClothUserChangeEnd = 4,
}

/// <summary>The sets of groups from which the loggers make their own.</summary>
static class GroupSets
{
    public const PL Basic = PL.Standart | PL.AbGroup | PL.ClothesData;
    public const PL Progress = Basic | PL.Location | PL.UserStats;
    public const PL Balances = Progress | PL.Inventory;
}
