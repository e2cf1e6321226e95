namespace Sorrel;

// What it is worth for the goal to clear a cell.
public sealed partial class FieldState
{
    /// <summary>A vine and its root are worth so many hits.</summary>
    const int VineHits = 4;

    /// <summary>Cells that a blast has counted already.</summary>
    bool[] _hitMarker;
    bool _shouldClearHitMarker;

    /// <summary>The worth of a cell; with its neighbours, where the goal is reached by hits from beside.</summary>
    public int GetPotential(int index)
    {
        int worth =
            IsTarget(index) ? potential.target * TargetAmount(index) : GetRegularPotential(index, isDirect: true, 0);
        if (IsGoalHitFromBeside)
        {
            if (HasAbove(index)) worth += PotentialAt(index + UP, index);
            if (HasRight(index)) worth += PotentialAt(index + RIGHT, index);
            if (HasBelow(index)) worth += PotentialAt(index + DOWN, index);
            if (HasLeft(index)) worth += PotentialAt(index + LEFT, index);
        }
        return (int)MathF.Round(slotFixedData[index].heightPotentialKoef * worth);
    }

    bool IsGoalHitFromBeside => levelData.fieldTarget switch
    {
        FieldTarget.Block or FieldTarget.Color or FieldTarget.Eggs or FieldTarget.PinCushion or FieldTarget.Thimble
            or FieldTarget.Bag or FieldTarget.Pearls => true,
        FieldTarget.None or FieldTarget.Jelly or FieldTarget.SugarDrop or FieldTarget.Bubbles or FieldTarget.Pyramid
            or FieldTarget.HiddenObject => false,
    };

    /// <summary>The worth of a cell when the one at <paramref name="directIndex"/> beside it is cleared.</summary>
    public int PotentialAt(int index, int directIndex) =>
        IsTarget(index) ? potential.target : GetRegularPotential(index, isDirect: false, directIndex);

    /// <summary>
    /// The worth of a cell's obstacle and chip, whatever the goal. Only what a special would blast counts by the goal.
    /// </summary>
    public int GetRegularPotential(int index, bool isDirect, int directIndex)
    {
        if (!slotFixedData[index].created) return 0;
        int worth = slotData[index].hasBlock ? GetGeneralBlockPotential(index, isDirect, directIndex) : 0;
        if (!slotDynamicData[index].hasChip) return worth;
        return worth + chipData[index].chipType switch
        {
            ChipType.SimpleChip => chipData[index].chipColor == ChipColor.Fish ? potential.fish : potential.chip,
            ChipType.SimpleBomb => GetBombPotentialAt(index, radius: 1),
            ChipType.CrossBomb => GetCrossPotentialAt(index),
            ChipType.MultiColorBomb => potential.multicolor,
            ChipType.Bird => potential.bird,
            ChipType.Duck => potential.duck,
            ChipType.Thimble => potential.thimble,
            ChipType.ExtraMoves => potential.extraMoves,
            ChipType.Stone => potential.stone,
            _ => 0,
        };
    }

    /// <summary>The worth of a hit on the obstacle of a cell.</summary>
    /// <param name="isDirect">The cell itself is cleared; else the one at <paramref name="directIndex"/>.</param>
    public int GetGeneralBlockPotential(int index, bool isDirect, int directIndex)
    {
        ref readonly var block = ref staticBlockers[index];
        int hits = block.level * potential.blockLevel;
        bool isBesideChip = !isDirect && slotDynamicData[directIndex].hasChip;
        var color = chipData[directIndex].chipColor;
        return block.blockType switch
        {
            BlockType.Branch => isDirect ? hits : 0,
            BlockType.Cake or BlockType.CakeSmall or BlockType.CakePart or BlockType.PinCushion when !isBesideChip => 0,
            BlockType.Cake or BlockType.CakeSmall => CakePotential(index),
            BlockType.CakePart => CakePotential(block.linkedBlockIndex),
            BlockType.PinCushion => color == block.blockColor ? potential.pinCushionColor : hits,
            BlockType.Basket => slotData[index].extraAmount * potential.basketSpawnMultiplier,
            BlockType.Vine or BlockType.VineRoot => VineHits * potential.blockLevel,
            _ => block.destroyType == IBlock.DestroyType.None ? 0 : hits,
        };

        int CakePotential(int cake) => slotData[cake].HasColor(color) ? potential.beadboxColor : potential.blockLevel;
    }

    /// <summary>The worth of a blast over the square around a cell; 0 if another blast has counted the cell.</summary>
    public int GetBombPotentialAt(int index, int radius)
    {
        if (_hitMarker[index]) return 0;
        MarkerHit(index);
        var (x, y) = Coord.FromIndex(index, height);
        int sum = 1;
        for (int column = Math.Max(x - radius, 0); column <= Math.Min(x + radius, width - 1); column++)
            for (int row = Math.Max(y - radius, 0); row <= Math.Min(y + radius, height - 1); row++)
                sum += GetHitMarkerPotential(column * height + row);
        return sum;
    }

    /// <summary>
    /// The worth of a blast over the row and the column of a cell; 0 if another blast has counted the cell.
    /// </summary>
    public int GetCrossPotentialAt(int index)
    {
        if (_hitMarker[index]) return 0;
        MarkerHit(index);
        int sum = 1;
        for (int i = index - nearestBottom[index]; i < size; i += RIGHT) sum += GetHitMarkerPotential(i);
        for (int i = nearestBottom[index]; i < nearestTop[index]; i++) sum += GetHitMarkerPotential(i);
        return sum;
    }

    /// <summary>The worth of a cell the first time that a blast reaches it, then 0. A special goes off in turn.
    /// </summary>
    public int GetHitMarkerPotential(int i)
    {
        if (_hitMarker[i]) return 0;
        // A special marks its cell itself; once that is marked, its blast counts for nothing.
        bool goesOff = chipData[i].chipType is ChipType.SimpleBomb or ChipType.CrossBomb && !IsTarget(i);
        if (!goesOff) MarkerHit(i);
        return GetPotential(i);
    }

    public void MarkerHit(int index) => _hitMarker[index] = _shouldClearHitMarker = true;

    public void ClearHitMarker()
    {
        if (_shouldClearHitMarker) Array.Clear(_hitMarker);
        _shouldClearHitMarker = false;
    }

    /// <summary>Clearing or hitting the cell brings the goal nearer.</summary>
    public bool IsTarget(int index) => levelData.fieldTarget switch
    {
        FieldTarget.Jelly => slotData[index].jellyLevel > 0,
        FieldTarget.Block => staticBlockers[index].blockType == BlockType.Block,
        FieldTarget.Color => IsTargetColor(index),
        FieldTarget.SugarDrop => IsSugarAbove(index) || slotData[index].hasBlock && HoldsChip(index, ChipType.Sugar),
        FieldTarget.Thimble => HoldsChip(index, ChipType.Thimble),
        FieldTarget.Bag => staticBlockers[index].blockType == BlockType.Scissors,
        FieldTarget.Bubbles => slotData[index].bubbleLevel > 0 || HoldsChip(index, ChipType.Duck),
        FieldTarget.Eggs => staticBlockers[index] is { blockType: BlockType.Egg } or { spawnType: ChipType.Chick },
        FieldTarget.HiddenObject => slotData[index] is { jellyLevel: > 0, hiddenObject: true },
        FieldTarget.Pearls =>
            dynamicBlockers[index].blockType == BlockType.Stone && slotDynamicData[index].extraValue > 0,
        FieldTarget.PinCushion => staticBlockers[index].blockType == BlockType.PinCushion,
        FieldTarget.None or FieldTarget.Pyramid => false,
    };

    /// <summary>The chip has a wanted colour; without a chip, the obstacle.</summary>
    public bool IsTargetColor(int i) => match3GameData.targetColors.HasColor(
        slotDynamicData[i].hasChip ? chipData[i].chipColor
        : slotData[i].hasBlock ? staticBlockers[i].blockColor
        : ChipColor.None);

    /// <summary>A toy is further up in the column, or would slide into it round a hole.</summary>
    public bool IsSugarAbove(int index)
    {
        int top = nearestTop[index], i = index + UP;
        for (; i < top && slotFixedData[i].created; i++)
            if (HoldsChip(i, ChipType.Sugar)) return true;
        return i + UP < top && (HasRight(i) && IsSugarOverHole(i + RIGHT) || HasLeft(i) && IsSugarOverHole(i + LEFT));

        bool IsSugarOverHole(int beside) => !slotFixedData[beside].created && HoldsChip(beside + UP, ChipType.Sugar);
    }

    /// <summary>
    /// The hits that a target cell still takes. A wanted chip or a duck has no levels, and counts once.
    /// </summary>
    int TargetAmount(int index) => Math.Max(1, levelData.fieldTarget switch
    {
        FieldTarget.Jelly or FieldTarget.HiddenObject => slotData[index].jellyLevel,
        FieldTarget.Block or FieldTarget.Color or FieldTarget.Eggs or FieldTarget.PinCushion =>
            staticBlockers[index].level,
        FieldTarget.Bubbles => slotData[index].bubbleLevel,
        FieldTarget.Pearls => dynamicBlockers[index].level,
        FieldTarget.None or FieldTarget.SugarDrop or FieldTarget.Thimble or FieldTarget.Bag or FieldTarget.Pyramid => 1,
    });
}
