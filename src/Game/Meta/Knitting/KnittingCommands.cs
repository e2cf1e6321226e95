namespace Purlpaws;

/// <summary>What a knit button does to a part of a garment.</summary>
// TODO(knitting): preview, application and sounds
public partial interface IKnittingCommand;

public sealed partial class DrawCommand(ChipColor drawColor) : IKnittingCommand
{
    public ChipColor DrawColor => drawColor;
}

public sealed partial class PatternCommand(string patternGuid) : IKnittingCommand
{
    public string PatternGUID => patternGuid;
}
