/*
 * Builds the endless-play button out of pictures and a tap area, and passes its taps on to the
 * map. A tap arrives as a named call in OnCall and goes to OnClick, which asks the current map to
 * start. The button holds no state of its own; the map decides whether the tap counts.
 */
namespace Purlpaws;

/// <summary>Starts endless play, at the top of the last world.</summary>
public sealed class InfiniteLevelButton : Component
{
    /// <summary>The avatar stands here.</summary>
    public required Node IconTransform { get; init; }

    /// <summary>The mark of the golden fishes.</summary>
    public required Node _gfObj { get; init; }

    public void OnClick()
    {
        // Comes before the map is asked, so the background is applied even if the tap is then
        // declined.
        Node.GetAbove<MapLocation>()?.ApplyBackground();
        // Without a registered map, or while it takes no input, nothing more happens. The sound
        // waits for true, so a declined tap stays silent.
        if (Core.GetOrDefault<Map>() is { acceptInput: true } map && map.OnInfiniteLevelButtonClick())
            AudioAssistant.Shot("LevelTap");
    }

    internal static Node Build()
    {
        const int order = MapParts.ButtonOrder;
        var root = MapParts.Root("InfiniteLevels");
        root.LocalPosition = new Vector2(0, 170);
        root.AddMapPicture("Glow", "button_glow", order - 1).Node.AddTurning().Node.LocalScale = new Vector2(1.3f);
        root.AddTapArea(new Vector2(320));
        return root.Add(new InfiniteLevelButton
        {
            IconTransform = root.AddMapPicture("Icon", "button_endless", order).Node,
            _gfObj = root.AddMapPicture("Fish", "fish_mark", order, 140, 90).Node,
        }).Node;
    }

    /// <summary>
    /// Read once, at creation; a later change of HasGoldenFishes doesn't reach this mark by itself.
    /// </summary>
    protected override void OnCreate() => _gfObj.Active = LevelButton.HasGoldenFishes;

    protected override void OnCall(string operation, object? with)
    {
        if (operation == MapView.ClickCall) OnClick();
    }
}
