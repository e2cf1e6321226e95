namespace Purlpaws;

// The camera follows the player's hand, and what comes into view is created.
public sealed partial class MapView
{
    public const string ButtonTag = MapParts.ButtonTag, ClickCall = "OnClick";

    const float spawnOffset = 0.1f;

    readonly MapHand hand;

    /// <summary>The player cannot move the map; scrolling by code goes on.</summary>
    public bool blockScroll { get; set; }

    internal float UnitsPerPixel => 2 * MapCamera.Size / Screen.Height;

    /// <returns>1 below the screen, -1 above it, 0 on it.</returns>
    public int IsVisible(Node thing)
    {
        float y = MapCamera.WorldToScreen(thing.Position).Y;
        return y < -spawnOffset ? 1 : y >= Screen.Height + spawnOffset ? -1 : 0;
    }

    public bool IsCurrent(MapLocation location) => location.Bottom < CameraY && CameraY < location.Top;

    protected override void OnFrame() => UpdateMove(hand.Move());

    /// <summary>The map follows the pointer, and then has all that comes into view: no picture shows a gap.</summary>
    void UpdateMove(float pixels)
    {
        if (locationsEntries.Count == 0) return;
        CameraY = WithinBounds(CameraY - pixels * UnitsPerPixel);
        for (int i = 0; i < locationsEntries.Count; i++)
        {
            var template = locationsEntries[i];
            if (IsVisible(template.nextLocationConnector) == 0) GetOrCreate(locationsEntries.ElementAtOrDefault(i + 1));
            if (IsVisible(template.previousLocationConnector) == 0 && i > 0) GetOrCreate(locationsEntries[i - 1]);
            if (!IsCurrent(template) || InstanceOf(template) != null) continue;
            EngineLog.Warning($"ALERT Location {template.Node.Name} required but not created!");
            CreateLocation(template);
        }
        HoldNearScenery();
    }

    /// <summary>Keeps a height within the world. In a world that is lower than the screen, the bottom counts.</summary>
    float WithinBounds(float y) => Math.Max(Math.Min(y, camTopCorner), camBottomCorner);

    void StopMoving()
    {
        hand.Stop();
        Tweens.Kill(MapCamera.Node);
    }
}
