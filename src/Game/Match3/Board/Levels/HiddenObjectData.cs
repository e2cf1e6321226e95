namespace Sorrel;

/// <summary>The shapes of what lies under the pillows.</summary>
public enum HiddenObjectType
{
    None = 0,
    Sock_r = 1,
    Sock_2 = 2,
    Sock_3 = 3,
    Sock_4 = 4,
    Sock_O = 5,
    Sock_L = 6,
    Sock_S = 7,
    Sock_T = 8,
}

/// <summary>The part of a hidden thing that lies under one cell.</summary>
public readonly record struct HiddenObjectData(int2 coord, HiddenObjectType hiddenObjectType, int index);

/// <summary>A hidden thing: where it lies, how it is turned and mirrored, and the cells that it covers.</summary>
public sealed record HiddenObjectRootData(int2 coord, float scale, bool rotate, int2 flip, HiddenObjectData[] parts)
{
    public bool rotate { get; private set; } = rotate;

    public bool Contains(int2 cell) => Array.Exists(parts, part => part.coord == cell);
    public bool Contains(int index) => Array.Exists(parts, part => part.index == index);

    public void SetRotate(bool isRotated) => rotate = isRotated;
}
