namespace Shell;

/// <summary>For "main": the level to play.</summary>
public sealed class GameSceneContext : SceneContext
{
    /// <summary>The level waits until the player has chosen a pet.</summary>
    public bool WaitForTutorial { get; init; }

    public LevelProfileAsset? LevelProfileAsset { get; init; }
    public bool isUnlimitedLevel { get; init; }
}

/// <summary>For "knitting": what to knit, and where to go afterwards.</summary>
public sealed class KnittingSceneContext : SceneContext
{
    public Item? PatternItem { get; init; }
    public string PreviousScene { get; init; } = "";
    public Vector2 ScrollPosition { get; init; }
    public string InventoryReferenceGuid { get; init; } = "";
    public bool WasAccelerated { get; init; }
    public bool IsFirstTime { get; init; }
    public string NextItemGuid { get; init; } = "";
    public string MapQuestGuid { get; init; } = "";
    public int MapLevel { get; init; }
    public bool CanShowAchievementsAndQuests { get; init; } = true;
    public string wardrobeReturnScene { get; set; } = "";
}

/// <summary>For "mainmenu": what to point out.</summary>
public sealed class MainMenuSceneContext : SceneContext
{
    public bool ShowPhotoPopup { get; init; }
    public bool ShowPhotoArrow { get; init; }
    public bool ShowShareArrow { get; init; }
}

/// <summary>For "map": the quest or level to scroll to.</summary>
public sealed class MapSceneContext : SceneContext
{
    public MapSceneContext() { }

    public MapSceneContext(string guid) => this.guid = guid;

    public MapSceneContext(int level, bool withArrow, bool scrollDown) =>
        (this.level, this.withArrow, this.scrollDown) = (level, withArrow, scrollDown);

    public MapSceneContext(string guid, int level) => (this.guid, this.level) = (guid, level);

    public string guid { get; init; } = "";
    public int level { get; init; }
    public bool withArrow { get; init; } = true;
    public bool scrollDown { get; init; }
    public bool previousLevelWasWin { get; init; }
    public int previousLevel { get; init; }
}

/// <summary>For "wardrobe": the tab to open.</summary>
public sealed class WardrobeSceneContext : SceneContext
{
    public Vector2 nPos { get; init; }
    public WardrobeScreen.WardrobeTabType TabType { get; init; } = WardrobeScreen.WardrobeTabType.FashionPower;
    public QuestTargetType TargetType { get; init; }
    public string returnScene { get; init; } = "";
}

/// <summary>For "mapEvent": the quest whose event it is.</summary>
public sealed class EventSceneContext : SceneContext
{
    public string QuestGuid { get; init; } = "";
    public string MapQuestGuid { get; init; } = "";
}
