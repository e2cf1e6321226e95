namespace Purlpaws;

/// <summary>Holds a chip in place and takes the hits that are meant for it.</summary>
public sealed class Net : IBlock
{
    public override void Initialize() => throw new NotImplementedException();
    public override void BlockCrush(bool force, BlockCrushParams args) => throw new NotImplementedException();
    public override void TotalCrush(Action? onComplete) => throw new NotImplementedException();
    public override bool AllowsActivation() => throw new NotImplementedException();

    /// <summary>A freed chip is safe for one more frame; this ends it early.</summary>
    public void UnlockChipDestruction() => throw new NotImplementedException();
}
