namespace Purlpaws;

/// <summary>The gift box: opens layer by layer and lets out what is in it.</summary>
public sealed class Block : IBlock
{
    public override void Initialize() => throw new NotImplementedException();
    public override void BlockCrush(bool force, BlockCrushParams args) => throw new NotImplementedException();
    public override void TotalCrush(Action? onComplete) => throw new NotImplementedException();
    public override bool AllowsActivation() => throw new NotImplementedException();
}
