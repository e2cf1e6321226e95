namespace Purlpaws;

/// <summary>What is seen of a cell itself: its ground and the marks of selections and hints.</summary>
public sealed class SlotLook : Component
{
    const float FadeTime = 0.35f;

    static readonly string[] tones = ["board/cell", "board/cell_mid", "board/cell_alt"];

    public required SpriteRenderer Ground { get; init; }
    public required SpriteRenderer SelectionMark { get; init; }
    public required SpriteRenderer HintMark { get; init; }
    public required CellOutline Outline { get; init; }

    /// <summary>Effects that belong to a hint, and end with it.</summary>
    public StoppableBehavior[] Stoppers { get; init; } = [];

    /// <summary>The ground has diagonal stripes.</summary>
    public void ShowGround(int2 coord) => Ground.Sprite = Art.Get(tones[(coord.x + coord.y) % tones.Length]);

    public void HideGround() => Ground.Enabled = false;

    public void Select() => GlowIn(SelectionMark, FadeTime);
    public void Deselect() => GlowOut(SelectionMark, FadeTime);

    /// <summary>Lets the cell's glow pulse once.</summary>
    public void Glow(float halfDuration) =>
        GlowIn(HintMark, halfDuration).Loops(2, yoyo: true).Completed(() => HintMark.Enabled = false);

    public void DisableOutline()
    {
        GlowOut(HintMark, FadeTime);
        Outline.Hide();
        foreach (var stopper in Stoppers) stopper.Stop();
    }

    /// <summary>The ground takes a colour and loses it again, more slowly.</summary>
    /// <param name="hold">Seconds for which it keeps the colour.</param>
    public void LightUp(Color color, float seconds, float hold = 0) =>
        Ground.TintTo(color, seconds).Completed(() => Ground.TintTo(Color.White, 2 * seconds).After(hold));

    /// <summary>Makes the cell look like a new one.</summary>
    public void Reset()
    {
        Tweens.Kill(Ground);
        Tweens.Kill(SelectionMark);
        Tweens.Kill(HintMark);
        Ground.Color = Color.White;
        Ground.Enabled = true;
        SelectionMark.Enabled = HintMark.Enabled = false;
        Outline.Hide();
    }

    static Tween GlowIn(SpriteRenderer mark, float seconds)
    {
        // The end of an earlier fade would switch the mark off.
        Tweens.Kill(mark);
        mark.Alpha = 0;
        mark.Enabled = true;
        return mark.FadeTo(1, seconds);
    }

    static void GlowOut(SpriteRenderer mark, float seconds)
    {
        if (!mark.Enabled) return;
        Tweens.Kill(mark);
        mark.FadeTo(0, seconds).Completed(() => mark.Enabled = false);
    }
}
