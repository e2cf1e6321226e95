namespace Purlpaws;

// A new chip comes in from beyond the ground, and is seen only as far as it lies on it.
public sealed partial class Chip
{
    /// <summary>Farther than any board reaches.</summary>
    const float Far = 5000;

    static readonly List<Drawable> parts = new();

    Slot? entrance;

    static float HalfCell => ProjectParameters.SlotOffset / 2f;

    /// <summary>Lets a new chip come in over the upper border of that cell, as its gravity sees it.</summary>
    internal void ComeInBy(Slot slot)
    {
        entrance = slot;
        CutAtEntrance();
    }

    /// <summary>Some part of the chip is on the board already, so that it has to be drawn.</summary>
    public bool ShouldRenderersBeVisible() => entrance == null || DepthIn(entrance) > -HalfCell;

    public void HideRenderers() => rootArt?.Active = false;
    public void ShowRenderers() => rootArt?.Active = true;

    void CutAtEntrance()
    {
        if (entrance == null || rootArt == null) return;
        if (destroying || DepthIn(entrance) >= HalfCell - 1)
        {
            ForgetEntrance();
            return;
        }
        if (!ShouldRenderersBeVisible())
        {
            HideRenderers();
            return;
        }

        ShowRenderers();
        var (border, down) = BorderOf(entrance);
        var aside = Far * Vector2.Abs(new Vector2(down.Y, down.X));
        rootArt.CollectBelow(parts, inactive: true);
        foreach (var part in parts)
            part.Clip = Area.Between(part.Node.ToLocal(border - aside), part.Node.ToLocal(border + aside + Far * down));
        parts.Clear();
    }

    void ForgetEntrance()
    {
        if (entrance == null || rootArt == null) return;
        entrance = null;
        ShowRenderers();
        rootArt.CollectBelow(parts, inactive: true);
        foreach (var part in parts) part.Clip = null;
        parts.Clear();
    }

    /// <summary>How far the chip's middle is beyond the border.</summary>
    float DepthIn(Slot slot)
    {
        var (border, down) = BorderOf(slot);
        return Vector2.Dot(Node.Position - border, down);
    }

    static (Vector2 Border, Vector2 Down) BorderOf(Slot slot)
    {
        var down = slot.slotGravity.gravityDirection.Step();
        return (slot.Node.Position - HalfCell * down, down);
    }
}
