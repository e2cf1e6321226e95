using static Purlpaws.ProjectParameters;

namespace Purlpaws;

// Where the paw strikes, and what luck brings. In a level that is made easier it strikes low, where the most falls
// after it; in one that is made harder, high.
public partial class FishBowl
{
    /// <summary>What a paw can aim at.</summary>
    public enum TargetType
    {
        GiftBox = 0,
        Toy = 1,
        Cake = 2,
        Pillow = 3,
        Moth = 4,
        Scissors = 5,
        SimpleChip = 6,
        Bird = 8,
        Flower = 9,
        Button = 10,
        Thimble = 11,
        Net = 12,
        Basket = 13,
        Soap = 14,
        Liana = 15,
        SoapBubble = 16,
        ExtraMoves = 17,
        Stone = 18,
        ClockBlock = 19,
    }

    /// <summary>
    /// The share of the pet's choices that are left to chance, so that players don't see through the steering.
    /// </summary>
    const float UnsteeredShare = 0.3f;

    static readonly ChipType[][] _abilRegular = [[ChipType.CrossBomb]];

    static readonly ChipType[][] _abilMedium =
        [[ChipType.Bird, ChipType.SimpleBomb], [ChipType.Bird, ChipType.CrossBomb], [ChipType.Bird, ChipType.Bird]];

    static readonly ChipType[][] _abilRare =
        [[ChipType.Bird, ChipType.Bird, ChipType.SimpleBomb], [ChipType.Bird, ChipType.Bird, ChipType.Bird]];

    /// <summary>Whether the pet makes the level easier or harder; null leaves it to chance.</summary>
    public static TrackerConditionType? GetConditionMode() =>
        RandomSource.Shared.Next() < UnsteeredShare ? null : Session.GetDDConditionResult()?.type;

    /// <summary>The cell of one strike; null if nothing is left to strike.</summary>
    /// <param name="isTargetCandidate">The level's goal comes first.</param>
    public static Slot? GetCrushCandidate(bool isTargetCandidate, List<int2> ignoreCoords)
    {
        var mode = ChooseMode("Choosing Paw target for DD");
        var slot = isTargetCandidate ? Choose(M3Helper.GetAllSlotsWithTarget(LevelInPlay.Profile!.target)) : null;
        var lots = Enum.GetValues<TargetType>().SelectMany(static type => Enumerable.Repeat(type, GetAiPriority(type)))
            .ToList();
        while (slot == null && lots.Count > 0)
        {
            var type = lots.GetRandomElement(default);
            DebugPanel.Log("Paw will destroy: ", "Session", $"{type}{GetAiPriority(type)}");
            slot = Choose(GetCrushCandidates(type));
            lots.RemoveAll(lot => lot == type);
        }
        return slot;

        Slot? Choose(List<Slot> cells) => GetPawCandidateByMode(cells.FindAll(cell =>
            cell.chip is null or { destroying: false, willDestroy: false } && IsBreakable(cell) && IsStrikable(cell)
            && !ignoreCoords.Contains(cell.coord)), mode);
    }

    /// <summary>How often a kind is aimed at, against the others.</summary>
    public static int GetAiPriority(TargetType type) => type switch
    {
        TargetType.GiftBox => AiCatPawGiftBox,
        TargetType.Toy => AiCatPawDiamond,
        TargetType.Cake => AiCatPawCake,
        TargetType.Pillow => AiCatPawPillow,
        TargetType.Moth => AiCatPawMoth,
        TargetType.Scissors => AiCatPawScissors,
        TargetType.SimpleChip => AiCatPawSimpleChip,
        TargetType.Bird => AiCatPawBird,
        TargetType.Flower => AiCatPawFlower,
        TargetType.Button => AiCatPawButton,
        TargetType.Thimble => AiCatPawThimble,
        TargetType.Net => AiCatPawNet,
        TargetType.Basket => AiCatPawBasket,
        TargetType.Soap => AiCatPawSoap,
        TargetType.Liana => AiCatPawLiana,
        TargetType.SoapBubble => AiCatPawSoapBubble,
        TargetType.ExtraMoves => AiCatPawExtraMoves,
        TargetType.Stone => AiCatPawStone,
        TargetType.ClockBlock => AiCatPawClock,
        _ => 0,
    };

    public static List<Slot> GetCrushCandidates(TargetType type) => type switch
    {
        TargetType.Toy => M3Helper.GetAllSlotsWithTarget(FieldTarget.SugarDrop),
        TargetType.Pillow => Slot.GetAll(static slot => slot.jelly != null),
        TargetType.SoapBubble => Slot.GetAll(static slot => slot.soapBubble != null),
        TargetType.SimpleChip => CellsWith(ChipType.SimpleChip),
        TargetType.Bird => CellsWith(ChipType.Bird),
        TargetType.Flower => CellsWith(ChipType.SimpleBomb),
        TargetType.Button => CellsWith(ChipType.CrossBomb),
        TargetType.Thimble => CellsWith(ChipType.Thimble),
        TargetType.ExtraMoves => CellsWith(ChipType.ExtraMoves),
        _ => Slot.GetAll(slot => slot.GetBlockLogic() is { } obstacle && BlockHelper.KindOf(obstacle.type).Aim == type),
    };

    /// <summary>Chooses a cell: if steered, in the two lowest or highest rows, and rather without a special.</summary>
    public static Slot? GetPawCandidateByMode(List<Slot> candidates, TrackerConditionType? mode)
    {
        if (candidates.Count > 0 && mode != null)
        {
            var rows = candidates.Select(static slot => slot.coord.y);
            int outermost = mode == TrackerConditionType.Easier ? rows.Min() : rows.Max();
            candidates = candidates.FindAll(slot => Math.Abs(slot.coord.y - outermost) <= 1);
            var plain = candidates.FindAll(static slot => slot.chip == null || !Chip.IsPowerup(slot.chip.chipType));
            if (plain.Count > 0) candidates = plain;
        }
        return candidates.GetRandomElement<Slot?>(null);
    }

    /// <summary>One, two or three specials.</summary>
    public static ChipType[] GetLuckyOnBowlChipTypes()
    {
        var (regular, medium) = BonusGenerator.GetLuckyOnBowlChances();
        float luck = RandomSource.Shared.Next();
        return (luck <= regular ? _abilRegular : luck <= medium ? _abilMedium : _abilRare).GetRandomElement([]);
    }

    /// <summary>Cells for so many specials; where free ones run short, also cells under obstacles.</summary>
    public static HashSet<Slot> GetLuckyOnBowlSlots(ChipType[] types)
    {
        var slots = BonusGenerator.GetSlotsWithMoves(types.Length);
        if (slots.Count >= types.Length) return slots;
        var covered = Slot.GetAll(slot => slot.block?.CanItContainChip() == true && !slots.Contains(slot)
            && slot.chip is { chipType: ChipType.SimpleChip } chip && !Chip.IsFoodColor(chip.color));
        covered.Shuffle();
        slots.UnionWith([.. covered.Take(types.Length - slots.Count)]);
        return slots;
    }

    /// <summary>Draws the mode, and shows it in the debug panel under that name.</summary>
    internal static TrackerConditionType? ChooseMode(string debugEntry)
    {
        var mode = GetConditionMode();
        DebugPanel.Log(debugEntry, "DynamicDifficulty", mode?.ToString() ?? "None");
        return mode;
    }

    static List<Slot> CellsWith(ChipType type) => Slot.GetAll(slot => slot.chip?.chipType == type);

    /// <summary>Spares multicolour chips, and toys unless something other than a moth covers them.</summary>
    static bool IsStrikable(Slot slot) => slot.chip?.chipType switch
    {
        ChipType.MultiColorBomb => false,
        ChipType.Sugar => slot.block is { type: not BlockType.Branch },
        _ => true,
    };

    static bool IsBreakable(Slot slot) => slot.block?.destroyType != IBlock.DestroyType.None;
}
