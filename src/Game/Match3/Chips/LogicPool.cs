namespace Purlpaws;

/// <summary>One logic of each kind for questions about chips that aren't there.</summary>
public sealed class LogicPool : SingleCoreController
{
    public IChipLogic GetLogic(ChipType chipType) => throw new NotImplementedException();
}
