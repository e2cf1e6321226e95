namespace Purlpaws;

/// <summary>Every screen that analytics, music and the loading screen tell apart.</summary>
public enum Scene : ushort
{
    CatScreen = 0,
    Shop = 1,
    Wardrobe = 2,
    QuestScreen = 3,
    Map = 4,
    Game = 5,
    Knitting = 6,
    PhotoAlbum = 7,
    MapEvent = 8,
    SocialMain = 9,
    Selfie = 10,
    Photo = 11,
    Achievements = 12,
    DailyReward = 13,
    Splash = 14,
    Loading = 15,
    PreLevel = 16,
    FashionHut = 17,
    VotingScreen = 18,
    ReservedScreen = 19,
    FashionLeaders = 20,
    BonusGame = 21,
    WinScreen = 22,
    LoseScreen = 23,
    CollectionShop = 24,
}

/// <summary>The engine scenes that screens live on.</summary>
public enum EngineScene
{
    Unknown = 0,
    Splash = 1,
    Menu = 2,
    Main = 3,
    M3Sandbox = 4,

    /// <summary>Stands for the scene that is loaded, whichever that is.</summary>
    Current = int.MaxValue,
}

/// <summary>
/// The tabs of the bar at the bottom of the menu screens. Their numbers are their places, from left to right.
/// </summary>
public enum PanelType
{
    None = -1,
    Shop = 0,
    Cat = 1,
    Play = 2,
    Wardrobe = 3,
    Quest = 4,
}
