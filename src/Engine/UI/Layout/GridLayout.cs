namespace Purlpaws.Engine;

/// <summary>Places its items in rows of cells of one size, from the upper left corner.</summary>
public sealed class GridLayout : LayoutGroup
{
    Vector2 cell = new(100), spacing;
    int columns;
    bool centersLastRow, fromRight;

    public Vector2 Cell { get => cell; set => Set(ref cell, value); }
    public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>How many cells a row has; 0 for as many as the width holds.</summary>
    public int Columns { get => columns; set => Set(ref columns, Math.Max(0, value)); }

    /// <summary>A last row that isn't full stands in the middle.</summary>
    public bool CentersLastRow { get => centersLastRow; set => Set(ref centersLastRow, value); }

    /// <summary>Rows begin at the right.</summary>
    public bool FromRight { get => fromRight; set => Set(ref fromRight, value); }

    protected internal override LayoutSize Measure(Axis axis)
    {
        if (axis == Axis.Down)
        {
            float height = LengthOf(Rows, axis) + Padding.Down;
            return new LayoutSize(height, height, 0);
        }
        int least = columns > 0 ? columns : 1;
        int best = columns > 0 ? columns : (int)MathF.Ceiling(MathF.Sqrt(Items.Count));
        return new LayoutSize(LengthOf(least, axis) + Padding.Across, LengthOf(best, axis) + Padding.Across, 0);
    }

    protected internal override void Place(Axis axis)
    {
        int inRow = PerRow, rows = Rows, widest = Math.Min(inRow, Items.Count);
        float step = (cell + spacing).On(axis);
        float start = StartOf(LengthOf(axis == Axis.Across ? widest : rows, axis), axis);
        for (int i = 0; i < Items.Count; i++)
        {
            float cells = axis == Axis.Across ? ColumnOf(i) : i / inRow;
            Put(Items[i], axis, start + cells * step, cell.On(axis));
        }

        float ColumnOf(int item)
        {
            bool isCentered = centersLastRow && rows > 1 && item / inRow == rows - 1;
            float column = item % inRow + (isCentered ? (rows * inRow - Items.Count) / 2f : 0);
            return fromRight ? widest - 1 - column : column;
        }
    }

    int PerRow
    {
        get
        {
            if (columns > 0) return columns;
            float step = cell.X + spacing.X;
            // A little slack, or rounding would send the last cell of a full row to the next one.
            return step <= 0 ? 1 : Math.Max(1, (int)((Rect.Width - Padding.Across + spacing.X + 0.001f) / step));
        }
    }

    int Rows => (Items.Count + PerRow - 1) / PerRow;

    float LengthOf(int cells, Axis axis) => cells == 0 ? 0 : cells * cell.On(axis) + (cells - 1) * spacing.On(axis);
}
