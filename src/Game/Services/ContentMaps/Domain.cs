namespace Purlpaws;

/// <summary>The databases of the game's content.</summary>
public enum Domain
{
    Levels = 0,
    Items = 1,
    Store = 2,
    Stats = 3,
    Quests = 4,
    Locations = 5,
    Worlds = 6,
    Misc = 7,
    ItemViews = 8,
    Achievements = 9,
    Splashes = 10,
    Holidays = 11,
    Parties = 12,
    Surveys = 13,
}

/// <summary>Where loaded content came from.</summary>
public enum ContentLocation
{
    Unknown = 0,
    Builtin = 1,
    Cache = 2,
    Remote = 3,
}

/// <summary>The form in which a piece of content comes.</summary>
public enum ContentType
{
    Unknown = 0,
    Builtin = 1,
    AssetBundle = 2,
    JSON = 3,
}
