namespace Sorrel;

/// <summary>Directions from a cell: the four squares that it is a corner of, and four straight ways.</summary>
[Flags]
public enum SideBit
{
    None = 0,
    TopRight = 1,
    RightDown = 2,
    DownLeft = 4,
    TopLeft = 8,
    Top = 16,
    Right = 32,
    Down = 64,
    Left = 128,
    Vertical = Top | Down,
    Horizontal = Right | Left,
    Cross = Vertical | Horizontal,
}
