using System.Collections;

namespace Purlpaws;

// While the board rests, a light runs from the toy down to where it has to go.
public sealed partial class SugarChip
{
    const float SecondsPerCell = 0.2f, FadeTime = 0.2f, PauseBetween = 2;

    static readonly Color lightColor = Color.Parse("#FFC83D");

    static bool IsBoardAtRest =>
        Core.GetOrDefault<SessionAssistant>() is { m_isGravityAllowed: true, isGravityActive: true };

    SpriteRenderer? light;
    Sequence? run;

    IEnumerator ShowWay()
    {
        while (true)
        {
            while (!chip.IsAtLocalZero || !IsBoardAtRest) yield return null;
            if (FindWay() is not { Cells: > 0 } way) yield break;

            float duration = SecondsPerCell * way.Cells;
            light ??= new Node("Light", Node).Add(new SpriteRenderer
            {
                Sprite = Art.Get("board/fx/glow"), SortingLayer = "Slots", SortingOrder = 30,
            });
            light.Color = lightColor;
            light.Enabled = true;
            light.Node.LocalPosition = Vector2.Zero;
            run = new Sequence()
                .Append(light.Node.MoveTo(way.End, duration))
                .Insert(duration * 0.75f, light.FadeTo(0, FadeTime))
                .LivingWith(light);
            yield return Wait.Seconds(duration);
            HideWay();
            yield return Wait.Seconds(PauseBetween);
        }
    }

    void HideWay()
    {
        run?.Kill();
        run = null;
        if (light != null) light.Enabled = false;
    }

    /// <summary>Straight on as it falls, over holes too.</summary>
    (int Cells, Vector2 End)? FindWay()
    {
        if (chip.slot is not { } slot) return null;
        int cells = 0;
        var (coord, end) = (slot.coord, Vector2.Zero);
        for (int step = 0; step < LevelProfile.maxSize; step++)
        {
            coord += slot.slotGravity.gravityDirection;
            if (Slot.GetSlot(coord) is not { } next || next == slot) continue;
            cells++;
            end = next.Node.Position;
        }
        return (cells, end);
    }
}
