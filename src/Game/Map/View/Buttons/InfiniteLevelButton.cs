/*
 * Builds the button for endless play and passes a click call on to the map screen, which decides
 * whether play starts.
 */
namespace Purlpaws;

/// <summary>Starts endless play, at the top of the last world.</summary>
public sealed class InfiniteLevelButton : Component
{
    /// <summary>The avatar stands here.</summary>
    public required Node IconTransform { get; init; }

    public void OnClick()
    {
        // Runs before the input check, so the location's background is applied even if the map
        // refuses the tap.
        Node.GetAbove<MapLocation>()?.ApplyBackground();
        // The sound follows the map's answer: a refused start stays silent.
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
        var icon = root.AddMapPicture("Icon", "button_endless", order).Node;
        var fish = root.AddMapPicture("Fish", "fish_mark", order, 140, 90).Node;
        // IsNext is fixed at true here, so the fish depends on the race and on the next level's
        // food colour.
        root.Add(new FishMark { Picture = fish, IsNext = true });
        return root.Add(new InfiniteLevelButton { IconTransform = icon }).Node;
    }

    protected override void OnCall(string operation, object? with)
    {
        if (operation == MapView.ClickCall) OnClick();
    }
}
