namespace Purlpaws.Pooling;

/// <summary>Cuts a blast off at the board's frame, so that it covers neither counters nor buttons.</summary>
sealed class KeptOnBoard : Component
{
    const float Frame = 36;

    readonly List<Drawable> parts = new();

    protected override void OnStart() => Node.CollectBelow(parts, inactive: true);

    protected override void OnFrame()
    {
        if (Slot.AllWidth == 0) return;
        var cells = new Vector2(Slot.AllWidth, Slot.AllHeight);
        var board = Area.Around(Vector2.Zero, cells * ProjectParameters.SlotOffset).Grown(Frame);
        foreach (var part in parts)
            if (Matrix3x2.Invert(part.Node.ToWorld, out var toLocal)) part.Clip = board.Transformed(toLocal);
    }
}
