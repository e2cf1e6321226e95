namespace Purlpaws;

/// <summary>Cracks hit by hit and shows, then frees, what is in it.</summary>
public sealed class Egg : IBlock
{
    public override void Initialize() => throw new NotImplementedException();
    public override void BlockCrush(bool force, BlockCrushParams args) => throw new NotImplementedException();
    public override void TotalCrush(Action? onComplete) => throw new NotImplementedException();
    public override bool AllowsActivation() => throw new NotImplementedException();

    /// <summary>Later ones are drawn behind earlier ones.</summary>
    public void Reorder(int positionIndex) => throw new NotImplementedException();
}
