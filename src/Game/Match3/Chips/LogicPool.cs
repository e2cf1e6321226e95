namespace Purlpaws;

/// <summary>What the balancers think with: one logic of each kind, and spare chips that no one sees. A spare chip
/// becomes any kind through <see cref="Chip.SetLogic"/>.</summary>
public sealed class LogicPool : SingleCoreController
{
    readonly IChipLogic[] allLogic;
    readonly Queue<Chip> spares = new(256);

    public LogicPool() => allLogic =
    [
        simpleChipLogic, simpleBombLogic, birdLogic, crossBombLogic, multiColorBombLogic, thimbleLogic, sugarLogic,
        duckLogic, chickLogic, extraMovesLogic, horBombLogic, vertBombLogic,
    ];

    public SimpleChip simpleChipLogic { get; } = new();
    public SimpleBomb simpleBombLogic { get; } = new();
    public Bird birdLogic { get; } = new();
    public CrossBomb crossBombLogic { get; } = new();
    public MultiColorBomb multiColorBombLogic { get; } = new();
    public Thimble thimbleLogic { get; } = new();
    public SugarChip sugarLogic { get; } = new();
    public Duck duckLogic { get; } = new();
    public Chick chickLogic { get; } = new();
    public ExtraMoves extraMovesLogic { get; } = new();
    public HorBomb horBombLogic { get; } = new();
    public VertBomb vertBombLogic { get; } = new();
    public PyramidRing pyramidRingLogic { get; } = new();

    /// <summary>Stands for the bubble that a duck would leave behind.</summary>
    public SoapBubble bubbleLogic { get; } = new();

    /// <summary>The spare chips that wait.</summary>
    public IReadOnlyCollection<Chip> simpleChips => spares;

    /// <summary>The shared logic for a type. A type without one gets the simple chip's, and that is logged.</summary>
    public IChipLogic GetLogic(ChipType chipType)
    {
        if (chipType == ChipType.PyramidRing) return pyramidRingLogic;
        foreach (var logic in allLogic)
            if (logic.GetChipType() == chipType) return logic;
        GameLogger.Match3.Error("There is no logic for chips of type {0}", Types.ChipTypeToName(chipType));
        return simpleChipLogic;
    }

    public T? GetLogic<T>() where T : class
    {
        foreach (var logic in allLogic)
            if (logic is T found) return found;
        GameLogger.Match3.Error("Couldn't find any logic for type {0}. Returning default (null)", typeof(T).Name);
        return null;
    }

    /// <summary>A spare chip, to be given back with <see cref="ReleaseSimpleChip"/>.</summary>
    public Chip GetSimpleChip(ChipColor color)
    {
        FillSimpleChipsPool(1);
        var chip = spares.Dequeue();
        chip.SetLogic(simpleChipLogic, color);
        return chip;
    }

    /// <summary>Takes a spare chip back: it leaves its cell and becomes a simple chip again.</summary>
    public void ReleaseSimpleChip(Chip? chip)
    {
        if (chip == null) return;
        chip.slot?.chip = null;
        chip.Node.SetParent(Node, keepWorld: false);
        chip.Forget();
        chip.SetLogic(simpleChipLogic);
        spares.Enqueue(chip);
    }

    /// <summary>Makes spare chips ahead, so that none has to be made during a move.</summary>
    public void FillSimpleChipsPool(int size)
    {
        while (spares.Count < size) ReleaseSimpleChip(new Node("Spare Chip", Node) { Active = false }.Add<Chip>());
    }
}
