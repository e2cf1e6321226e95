using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>
/// A stretch of a world: its scenery between two connectors, and a slot for each level. A template only tells places;
/// an instance gets buttons.
/// </summary>
public sealed partial class MapLocation : Component
{
    const string SlotFolder = "Buttons";

    /// <summary>Raised when the buttons of newly reached levels have opened.</summary>
    public event Action<MapLocation>? OnAvatarJump;

    public required string locationGUID { get; init; }
    public string locationName { get; init; } = "";

    /// <summary>The upper end of the location, where the next one joins.</summary>
    public required Node nextLocationConnector { get; init; }
    public required Node previousLocationConnector { get; init; }

    /// <summary>The location's background. The view gives it a picture while it is near the screen.</summary>
    public required SpriteRenderer Scenery { get; init; }
    public required string SceneryArt { get; init; }

    /// <summary>The location's zeppelins. The only location of a world can have two.</summary>
    public IReadOnlyList<ZeppelinButton> ZeppelinButtons { get; init; } = [];

    public List<LevelButton> levelButtons { get; private set; } = [];

    /// <summary><see cref="Init"/> has finished, even if there are no slots.</summary>
    public bool haveButtons { get; private set; }

    public BlockableObject? blockObject { get; private set; }

    public string guid => locationGUID;
    public float Height => Vector2.Distance(nextLocationConnector.Position, previousLocationConnector.Position);
    public float Top => nextLocationConnector.Position.Y;
    public float Bottom => previousLocationConnector.Position.Y;

    IReadOnlyList<Node> Slots => Node.Find(SlotFolder)?.Children ?? [];

    /// <param name="startLevel">The number of levels before this location, in all worlds.</param>
    public async Task Init(int startLevel)
    {
        if (GetLevelCount() > 0) levelButtons = await CreateButtons(startLevel);
        haveButtons = true;
        blockObject = Node.Get<BlockableObject>();
    }

    public int GetLevelCount() => Slots.Count;

    /// <summary>A level's slot, from 0; the location itself if there is no such slot.</summary>
    public Node GetRawButton(int index) => Slots.ElementAtOrDefault(index) ?? Node;

    public LevelButton? GetLevelButton(int level) => levelButtons.Find(button => button.level == level);
    public bool ContainLevel(int level) => GetLevelButton(level) != null;

    /// <param name="side">Where the zeppelin flies.</param>
    public ZeppelinButton? GetZeppelinButton(ZeppelinController.Side side) =>
        ZeppelinButtons.FirstOrDefault(button => button.movingSide == side);

    public void ReleaseButtons()
    {
        foreach (var button in levelButtons) button.Alive()?.Release();
        levelButtons.Clear();
        StopAllRoutines();
    }

    public static void DisableAllExtraRewards(Node buttons)
    {
        foreach (var reward in buttons.GetAllBelow<LevelRewardView>(inactive: true)) reward.Node.Active = false;
    }

    /// <summary>Lets the map's view fit its camera to the screen again.</summary>
    public void ApplyBackground() => UIAssistant.TellScreenResize();
}
