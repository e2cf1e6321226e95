/*
 * Places the arrow beside its target, gives the base class the end of its swing, and tells the Map
 * when it is shown and when its tween completes.
 */
namespace Purlpaws;

/// <summary>Points at a place on the map from the side that has more room.</summary>
public sealed class MapViewArrowBehaviour : MainMenuArrowBehaviour
{
    const float OFFSET_Y = 10, Distance = 200, Swing = 30;

    public override void Show()
    {
        // A goal at X 300 gives -1: the arrow starts at X 100 and swings to 70. A goal at X 0 or
        // less has it on the right.
        float side = TargetPosition.X > 0 ? -1 : 1;
        if (side < 0) MapObject?.Rotation = 90;
        var start = TargetPosition + new Vector2(side * Distance, OFFSET_Y);
        MapObject?.Position = start;
        TargetPosition = start + new Vector2(side * Swing, 0);
        base.Show();
        Core.GetOrDefault<Map>()?.OnMapArrowShow();
    }

    protected override void OnSubTweenComplete()
    {
        Core.GetOrDefault<Map>()?.OnMapArrowHide();
        base.OnSubTweenComplete();
    }
}
