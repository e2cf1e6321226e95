/*
 * Two ways to move the map arrow, each with a tween kept in ActiveTweener, where the base class
 * can kill it. Reset has to come before Show, because the movement starts from the position that
 * Reset sets.
 */
namespace Purlpaws;

/// <summary>Goes to its target and back three times, and shrinks away.</summary>
public class MainMenuArrowBehaviour : TweenerMapArrowBehaviour
{
    const float LegTime = 0.5f, ShrinkTime = 0.2f;
    const int Legs = 6;

    public override void Show()
    {
        base.Show();
        // Six legs of half a second make 3 seconds and end at the start. The shrinking then takes
        // over ActiveTweener, so Hide can stop that as well.
        ActiveTweener = MapObject?.MoveTo(TargetPosition, LegTime).Loops(Legs, yoyo: true).Completed(() =>
            ActiveTweener = MapObject?.ScaleTo(0, ShrinkTime).WithEase(Ease.InBack).Completed(OnSubTweenComplete));
    }

    protected virtual void OnSubTweenComplete() => Hide();
}

/// <summary>Swings sideways over a popup until it is hidden.</summary>
public sealed class StartKnitEntryArrowBehaviour : TweenerMapArrowBehaviour
{
    const int OrderOverPopup = 40;

    float _tweenArrowXOffset, _duration;

    public StartKnitEntryArrowBehaviour SetTargetXOffset(float offset)
    {
        _tweenArrowXOffset = offset;
        return this;
    }

    /// <param name="seconds">One way.</param>
    public StartKnitEntryArrowBehaviour SetDuration(float seconds)
    {
        _duration = seconds;
        return this;
    }

    public override void Reset()
    {
        base.Reset();
        // Must follow the base call, which sets the order to -1.
        Helpers.SetRendererLayerAndOrder(MapObject, DrawLayers.Popup, OrderOverPopup);
    }

    public override void Show()
    {
        base.Show();
        // Loops without end, so only killing the tween stops it.
        ActiveTweener = MapObject?.MoveXTo(MapObject.Position.X + _tweenArrowXOffset, _duration).Loops(-1, yoyo: true);
    }
}
