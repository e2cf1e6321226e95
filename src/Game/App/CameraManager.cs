namespace Purlpaws;

/// <summary>The cameras that draw one picture together. What is carried from one to another keeps its place in it.</summary>
public sealed partial class CameraManager : SingleCoreController
{
    /// <summary>Shows the screens.</summary>
    public required Camera main { get; init; }

    /// <summary>Shows the match-3 board.</summary>
    public required Camera board { get; init; }
}
