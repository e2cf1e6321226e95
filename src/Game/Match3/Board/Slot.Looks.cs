/*
 * Shows hints, group outlines and flashes of colour on a cell. The marks are switched on only
 * while needed: a fade in enables the renderer, and the end of a fade out disables it. Fades and
 * tints first stop the tweens of their renderer, so that two never pull at the same value.
 */
namespace Purlpaws;

public sealed partial class Slot
{
    const float FadeTime = 0.35f;

    /// <summary>The background of the cell.</summary>
    public required SpriteRenderer Ground { get; init; }

    public required SpriteRenderer SelectionMark { get; init; }
    public required SpriteRenderer HintMark { get; init; }
    public required CellOutline Outline { get; init; }

    /// <summary>Pulses once for a hint.</summary>
    public void Glow(float halfDuration)
    {
        FadeIn(HintMark, halfDuration);
        // Has to come after FadeIn, which kills the mark's tweens. With 0.5 the mark is full at
        // 0.5 s and gone at 1 s.
        HintMark.FadeTo(0, halfDuration).After(halfDuration).Completed(() => HintMark.Enabled = false);
    }

    /// <summary>Draws the cell's share of the line around a group of cells.</summary>
    public void DrawOutline(IReadOnlyList<Slot> surroundingSlots)
    {
        // A side gets a line where a hole, the board's edge or a cell outside the group lies
        // beyond it.
        foreach (var side in Utils.straightSides)
            Outline.Show(side, this[side] is not { } next || !surroundingSlots.Contains(next));
    }

    public void DisableOutline()
    {
        FadeOut(HintMark);
        Outline.Hide();
    }

    /// <summary>Shows a hint until the board changes.</summary>
    public void Flashing(int eventCount)
    {
        chip?.Flashing(eventCount);
        soapBubble?.Flashing(eventCount);
    }

    public void StopFlashing()
    {
        Outline.Hide();
        chip?.StopFlashing();
    }

    /// <summary>The ground takes a colour and loses it again, more slowly.</summary>
    internal void LightUp(Color color, float seconds)
    {
        Tweens.Kill(Ground);
        // The way back takes twice as long, so 0.1 gives 0.3 s in all, and ends at white, the
        // ground's resting colour.
        Ground.TintTo(color, seconds).Completed(() => Ground.TintTo(Color.White, 2 * seconds));
    }

    static void FadeIn(SpriteRenderer mark, float seconds)
    {
        Tweens.Kill(mark);
        mark.Alpha = 0;
        mark.Enabled = true;
        mark.FadeTo(1, seconds);
    }

    static void FadeOut(SpriteRenderer mark)
    {
        // A mark that is off has nothing to fade.
        if (!mark.Enabled) return;
        Tweens.Kill(mark);
        mark.FadeTo(0, FadeTime).Completed(() => mark.Enabled = false);
    }

    void ResetLooks()
    {
        // Tweens go first, or one still running could change the colours and marks set below.
        Tweens.Kill(Ground);
        Tweens.Kill(SelectionMark);
        Tweens.Kill(HintMark);
        Ground.Color = Color.White;
        Ground.Enabled = true;
        // Alpha may stay as it is, since FadeIn starts from 0 itself.
        SelectionMark.Enabled = HintMark.Enabled = false;
        Outline.Hide();
    }
}
