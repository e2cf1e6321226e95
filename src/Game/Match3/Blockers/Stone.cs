namespace Purlpaws;

/// <summary>The pearl in its chip, or a seaweed where only some of them are wanted.</summary>
public sealed class Stone : ChipBlockBase, ITappable, IGravityHitListener
{
    public override void Initialize() => throw new NotImplementedException();
    public override void BlockCrush(bool force, BlockCrushParams args) => throw new NotImplementedException();
    public override void TotalCrush(Action? onComplete) => throw new NotImplementedException();
    public override bool AllowsActivation() => throw new NotImplementedException();
    public override void Release() => throw new NotImplementedException();
    public void Tap() => throw new NotImplementedException();
    public void OnGravityHit() => throw new NotImplementedException();
}
