namespace Sorrel.Utils;

/// <summary>A cell of the board: the column from the left and the row from the bottom.</summary>
public readonly record struct int2(int x, int y)
{
    public static readonly int2 right = new(1, 0);
    public static readonly int2 up = new(0, 1);
    public static readonly int2 left = new(-1, 0);
    public static readonly int2 down = new(0, -1);
    public static readonly int2 topRight = new(1, 1);
    public static readonly int2 topLeft = new(-1, 1);
    public static readonly int2 bottomLeft = new(-1, -1);
    public static readonly int2 bottomRight = new(1, -1);
    public static readonly int2 zero = new(0, 0);
    public static readonly int2 one = new(1, 1);

    /// <summary>Stands for no cell.</summary>
    public static readonly int2 Null = new(int.MinValue, int.MinValue);

    /// <summary>The place in a list of all cells, column by column.</summary>
    public int ToIndex(int height) => x * height + y;

    public static int2 FromIndex(int index, int height) => new(index / height, index % height);

    /// <summary>The cell is inside the box, whose edges are included.</summary>
    public bool IsItHit(int min_x, int min_y, int max_x, int max_y) =>
        min_x <= x && x <= max_x && min_y <= y && y <= max_y;

    public static int2 operator +(int2 a, int2 b) => new(a.x + b.x, a.y + b.y);
    public static int2 operator -(int2 a, int2 b) => new(a.x - b.x, a.y - b.y);
    public static int2 operator +(int2 a, Side side) => a + side.SideOffset();
    public static int2 operator -(int2 a, Side side) => a - side.SideOffset();
    public static int2 operator *(int2 a, int times) => new(a.x * times, a.y * times);
    public static int2 operator *(int times, int2 a) => a * times;

    public override int GetHashCode() => x ^ y << 2;
    public override string ToString() => $"({x}, {y})";
}
