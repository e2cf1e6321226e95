namespace Sorrel;

public enum MovementType
{
    Default = 0,

    /// <summary>The chip jumps to above the cell and falls into it: it leaves a portal.</summary>
    Immediate = 1,
}

/// <summary>One step of a chip's way.</summary>
public readonly record struct MovementData(int2 coord, MovementType type = MovementType.Default);
