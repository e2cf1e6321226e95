using System.Collections;

namespace Purlpaws;

/// <summary>Goes with a match beside it and pays moves.</summary>
public sealed class ExtraMoves : Component, IChipLogic, IPoolObject, ICounterResetter, ITappable
{
    public Chip chip { get; set; } = null!;
    public ChipType GetChipType() => ChipType.ExtraMoves;
    public int GetPotencial() => throw new NotImplementedException();
    public IEnumerator Destroying(object? sender) => throw new NotImplementedException();

    public int extraMovesAmount { get; private set; } = 1;

    public void SetExtraMovesAmount(int amount) => throw new NotImplementedException();
    public void ResetCounter() => throw new NotImplementedException();
    public void Tap() => throw new NotImplementedException();

    public void OnGet() => throw new NotImplementedException();
    public void Release() => throw new NotImplementedException();
}
