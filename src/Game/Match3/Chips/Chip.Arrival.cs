namespace Purlpaws;

// A new chip comes in from beyond the ground, and is seen only as far as it lies on it.
public sealed partial class Chip
{
    /// <summary>Farther than any board reaches.</summary>
    const float Far = 5000;

    static readonly List<Drawable> parts = new();

    Slot? entrance;

    /// <summary>It will come over the upper border of that cell, wherever its gravity has that.</summary>
    internal void ComeInBy(Slot slot)
    {
        entrance = slot;
        CutAtEntrance();
    }

    void CutAtEntrance()
    {
        if (entrance == null || rootArt == null) return;
        float half = ProjectParameters.SlotOffset / 2f;
        var down = entrance.slotGravity.gravityDirection.Step();
        var border = entrance.Node.Position - half * down;
        float depth = Vector2.Dot(Node.Position - border, down);
        if (destroying || depth >= half - 1)
        {
            ForgetEntrance();
            return;
        }

        rootArt.Active = depth > -half;
        if (!rootArt.Active) return;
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
}
