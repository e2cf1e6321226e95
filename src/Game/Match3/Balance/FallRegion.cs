namespace Purlpaws;

/// <summary>
/// The columns that a pass of a fall looks at, and the row from which it looks up. Chips elsewhere stay: that is a rule
/// of the fall, and not just a shortcut.
/// </summary>
record struct FallRegion(int FirstColumn, int EndColumn, int FirstRow)
{
    public void Include(Slot slot) => Include(slot.coord.x, slot.coord.y);

    public void Include(int x, int y)
    {
        FirstColumn = Math.Min(FirstColumn, Math.Max(0, x - 1));
        EndColumn = Math.Max(EndColumn, x + 1);
        FirstRow = Math.Min(FirstRow, Math.Max(0, y - 1));
    }
}
