namespace Purlpaws;

/// <summary>The moth: covers a chip; a strong one flies on to another when hit, a weak one flies away.</summary>
public sealed class Branch : IBlock
{
    public override void Initialize() => throw new NotImplementedException();
    public override void BlockCrush(bool force, BlockCrushParams args) => throw new NotImplementedException();
    public override void TotalCrush(Action? onComplete) => throw new NotImplementedException();
    public override bool AllowsActivation() => throw new NotImplementedException();

    /// <summary>The session lets one moth after another do this.</summary>
    public void PlayIdleAnimation() => throw new NotImplementedException();
}
