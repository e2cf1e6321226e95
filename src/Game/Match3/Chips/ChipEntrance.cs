namespace Purlpaws;

/// <summary>
/// The border over which a new chip comes in from beyond the ground. The chip is seen only as far as it lies on the
/// ground.
/// </summary>
sealed class ChipEntrance(Chip chip, Node art)
{
    /// <summary>Farther than any board reaches.</summary>
    const float Far = 5000;

    static readonly List<Drawable> parts = new();

    /// <summary>The cell that the border belongs to; null while the chip isn't coming in.</summary>
    Slot? cell;

    /// <summary>Some part of the chip is on the ground already.</summary>
    public bool IsReached => cell == null || DepthIn(cell) > -HalfCell;

    static float HalfCell => ProjectParameters.SlotOffset / 2f;

    /// <summary>Lets the chip come in over the upper border of that cell, as its gravity sees it.</summary>
    public void Begin(Slot slot)
    {
        cell = slot;
        Cut();
    }

    /// <summary>Hides whatever isn't in yet; to be called in each frame.</summary>
    public void Cut()
    {
        if (cell == null) return;
        if (chip.destroying || DepthIn(cell) >= HalfCell - 1)
        {
            End();
            return;
        }
        art.Active = IsReached;
        if (!art.Active) return;

        var (border, down) = BorderOf(cell);
        var aside = Far * Vector2.Abs(new Vector2(down.Y, down.X));
        art.CollectBelow(parts, inactive: true);
        foreach (var part in parts)
            part.Clip = Area.Between(part.Node.ToLocal(border - aside), part.Node.ToLocal(border + aside + Far * down));
        parts.Clear();
    }

    /// <summary>Shows all of the chip.</summary>
    public void End()
    {
        if (cell == null) return;
        cell = null;
        art.Active = true;
        art.CollectBelow(parts, inactive: true);
        foreach (var part in parts) part.Clip = null;
        parts.Clear();
    }

    /// <summary>How far the chip's middle is beyond the border.</summary>
    float DepthIn(Slot slot)
    {
        var (border, down) = BorderOf(slot);
        return Vector2.Dot(chip.Node.Position - border, down);
    }

    static (Vector2 Border, Vector2 Down) BorderOf(Slot slot)
    {
        var down = slot.slotGravity.gravityDirection.Step();
        return (slot.Node.Position - HalfCell * down, down);
    }
}
