namespace Purlpaws;

/// <summary>One logic of each kind for questions about chips that aren't there.</summary>
public sealed class LogicPool : SingleCoreController
{
    readonly Dictionary<ChipType, IChipLogic> all = new IChipLogic[]
    {
        new SimpleChip(), new SimpleBomb(), new Bird(), new CrossBomb(), new MultiColorBomb(), new Thimble(),
        new SugarChip(), new Duck(), new Chick(), new ExtraMoves(), new HorBomb(), new VertBomb(),
    }.ToDictionary(static logic => logic.GetChipType());

    /// <summary>For a kind without one, the simple chip's; that is logged.</summary>
    public IChipLogic GetLogic(ChipType chipType)
    {
        if (all.TryGetValue(chipType, out var logic)) return logic;
        GameLogger.Match3.Error("There is no logic for chips of type {0}", Types.ChipTypeToName(chipType));
        return all[ChipType.SimpleChip];
    }
}
