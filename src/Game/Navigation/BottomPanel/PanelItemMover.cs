using System.Collections;

namespace Purlpaws;

/// <summary>Flies a garment into a tab of the bar: it swells, turns, hops, and shrinks on its way.</summary>
/// <param name="parent">Takes the item in when the flight starts.</param>
/// <param name="moveTo">In the world.</param>
/// <param name="callbacks">
/// By moment: "beforeStart", "flyPrepare", "startFlying", "midFlying", "beforeEnd", "end". Any may be left out.
/// </param>
public sealed class PanelItemMover(
    Node item, Node? parent, Vector2 moveTo, IReadOnlyDictionary<string, Action>? callbacks = null)
{
    static readonly Vector2 hop = new(-16, 72);

    /// <summary>The flight, for the caller to run. The item stays the caller's.</summary>
    public IEnumerator PlayItemMoveWithScale()
    {
        Callback("beforeStart");
        item.SetParent(parent, keepWorld: true);
        var size = item.LocalScale;
        // With its lower edge ahead.
        float heading = Helpers.Vector2Angle(item.Position, moveTo) + 90;
        yield return Stretch(1.5f, 1.5f, 0.25f);

        Callback("flyPrepare");
        item.TurnTo(heading, 0.25f);
        yield return Stretch(1.5f, 1, 0.17f);
        item.MoveTo(item.Position + hop, 0.1f).WithEase(Ease.Linear);
        yield return Stretch(1.07f, 1.03f, 0.1f);

        Callback("startFlying");
        var shrinking = Stretch(0.49f, 0.74f, 0.35f);
        var flying = item.MoveTo(moveTo, 0.5f).WithEase(Ease.Linear);
        yield return Wait.Seconds(0.1f);
        Callback("midFlying");
        yield return shrinking;

        item.ScaleTo(size * 0.4f, 0.15f);
        Callback("beforeEnd");
        yield return flying;
        Callback("end");

        Tween Stretch(float x, float y, float seconds) =>
            item.ScaleTo(size * new Vector2(x, y), seconds).WithEase(Ease.Linear);
    }

    public void Callback(string key) => callbacks?.GetValueOrDefault(key)?.Invoke();
}
