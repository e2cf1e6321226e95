namespace Sorrel;

// Whether the cells that are marked as hit complete the goal.
public sealed partial class ExtremeBalancer
{
    /// <summary>How many chips of each colour are hit, by the number of the colour.</summary>
    readonly int[] targetColorsCollected = new int[(int)Enum.GetValues<ChipColor>().Max() + 1];

    /// <summary>The colours that have hit a cake, and those that it asks for.</summary>
    readonly List<int> blockHitColorsList = new(16), multiBlockColorsList = new(16);

    /// <summary>
    /// For each colour of carpet: the chips that it takes to clear them, and the targets which that frees.
    /// </summary>
    readonly List<(int Color, int Needed, int Freed)> requiredColorsCollectAmount = new(16);

    public bool DidHitDataLeadToWin()
    {
        // A goal that needs nothing is reached already, or is none that can be counted here.
        if (amountOfTargetToWin < 1) return false;

        Array.Clear(targetColorsCollected);
        FillIntValues(multiblockAccessData, 0);
        requiredColorsCollectAmount.Clear();

        int count = 0;
        foreach (var (x, y) in cells)
        {
            if (targetValues[x, y] > 0 && !IsOpen(x, y))
            {
                count += blockSpawnValues[x, y] > 0 ? TargetsHitInSpawner(x, y) : TargetsHitInBlocker(x, y);
            }
            else if (targetValues[x, y] > 0 && CountsWhenHit(x, y))
            {
                count += hitValues[x, y];
                Collect(x, y);
            }
            else if (targetValues[x, y] < 1 && IsOpen(x, y) && blockerZoneCount > 0
                && (targetIsGravity || targetIsSpawn))
            {
                Collect(x, y);
            }
        }

        if (target == FieldTarget.Color && isDoubleTarget)
            return targetColorsCollected[(int)colorTargets.colorA] >= colorTargetCurrentA
                && targetColorsCollected[(int)colorTargets.colorB] >= colorTargetCurrentB;

        foreach (var (color, needed, freed) in requiredColorsCollectAmount)
            if (targetColorsCollected[color] >= needed) count += freed;
        return count >= amountOfTargetToWin;
    }

    /// <summary>A chip that goes hits what lies beside it.</summary>
    void ProcessNeighborUserOnlyHitData(int x, int y)
    {
        foreach (var side in Utils.Utils.straightSides)
        {
            var (nextX, nextY) = new int2(x, y) + side;
            if (!IsInside(nextX, nextY) || (shieldedSides[x, y] & Bit(side)) != 0) continue;
            userOnlyBlockHitValues[nextX, nextY] = 1;
            AddBlockHitColorValue(nextX, nextY, colorValues[x, y]);
        }
    }

    void AddBlockHitColorValue(int x, int y, int color) => blockHitColorValues[x, y] = color;

    /// <summary>A hit on this open cell takes what the goal counts there; a bubble counts when it bursts.</summary>
    bool CountsWhenHit(int x, int y) =>
        (targetIsGravity || TypeAt(x, y) is not (ChipType.Thimble or ChipType.ExtraMoves))
        && (blockValues[x, y] < 1 || targetCanHitByBlockCrush)
        && (target != FieldTarget.Bubbles || targetValues[x, y] == 1);

    void Collect(int x, int y)
    {
        if (IsHit(x, y) && colorValues[x, y] > 0) targetColorsCollected[colorValues[x, y]]++;
    }

    int TargetsHitInBlocker(int x, int y)
    {
        if (targetIsBlocker)
            return (BlockType)blockTypes[x, y] == BlockType.PinCushion ? LastColorHit(x, y) : HitsOnBlocker(x, y);
        if (!targetIsGravity) return 0;

        // An obstacle is out of the toy's way only if it is destroyed.
        var record = multiBlockValues[x, y];
        if (record.level < 1) return userOnlyBlockers[x, y] == 1 ? HitsOnBlocker(x, y) : 0;
        if (record.blockType == BlockType.Cake) return GetTargetsHitFromCakeAt(x, y);
        if (record.blockType != BlockType.BlockerZone) return LastColorHit(x, y);
        FillBlockerZoneRequiredColorsToCollect(x, y);
        return 0;
    }

    int TargetsHitInSpawner(int x, int y)
    {
        if (!targetIsBlocker) return 0;
        var kind = multiBlockValues[x, y] is { level: > 0 } record ? record.blockType : BlockType.None;
        if (targetIsSpawn && kind == BlockType.BlockerZone) FillBlockerZoneRequiredColorsToCollect(x, y);
        // What is baked into a cake comes free with the last of its colours, all at once.
        if (kind == BlockType.Cake) return GetTargetsHitFromCakeAt(x, y);

        if (userOnlyBlockers[x, y] < 1) return valuableBlockValues[x, y] > 0 ? hitValues[x, y] : 0;
        return kind is BlockType.PinCushion or BlockType.CakeSmall ? LastColorHit(x, y) : HitsOnBlocker(x, y);
    }

    int HitsOnBlocker(int x, int y) =>
        userOnlyBlockers[x, y] > 0 ? Math.Max(userOnlyBlockHitValues[x, y], hitValues[x, y]) : hitValues[x, y];

    /// <summary>1 if the obstacle wants only one more colour, and is hit by it.</summary>
    int LastColorHit(int x, int y) =>
        multiBlockValues[x, y] is { level: 1 } record && record.colorValue == blockHitColorValues[x, y] ? 1 : 0;

    /// <summary>How many targets a cake frees if it is hit by all its colours. Each cake is counted once.</summary>
    int GetTargetsHitFromCakeAt(int x, int y)
    {
        if (multiblockAccessData[x, y] > 0) return 0;
        UpdateBlockHitColorsListForMultiblockAt(x, y);
        int missing = multiBlockValues[x, y].level;
        foreach (int color in multiBlockColorsList)
            if (blockHitColorsList.Remove(color)) missing--;
        if (missing > 0) return 0;

        var (start, count) = (new int2(x, y), 0);
        do
        {
            multiblockAccessData[x, y] = 1;
            if (targetValues[x, y] > 0) count++;
        }
        while (NextInRing(ref x, ref y, start));
        return count;
    }

    void UpdateBlockHitColorsListForMultiblockAt(int x, int y)
    {
        blockHitColorsList.Clear();
        multiBlockColorsList.Clear();
        var start = new int2(x, y);
        do
        {
            var (hit, asked) = (blockHitColorValues[x, y], multiBlockValues[x, y].colorValue);
            if (hit != noneColorValue && !blockHitColorsList.Contains(hit)) blockHitColorsList.Add(hit);
            if (asked != noneColorValue) multiBlockColorsList.Add(asked);
        }
        while (NextInRing(ref x, ref y, start));
    }

    /// <summary>Notes what a carpet needs and frees, once; carpets of one colour add up.</summary>
    void FillBlockerZoneRequiredColorsToCollect(int x, int y)
    {
        if (multiblockAccessData[x, y] > 0) return;
        var (start, zone, freed) = (new int2(x, y), multiBlockValues[x, y], 0);
        do
        {
            multiblockAccessData[x, y] = 1;
            if (!targetIsGravity || blockSpawnValues[x, y] < 1) freed += targetValues[x, y];
        }
        while (NextInRing(ref x, ref y, start));

        for (int i = 0; i < requiredColorsCollectAmount.Count; i++)
        {
            var known = requiredColorsCollectAmount[i];
            if (known.Color != zone.colorValue) continue;
            requiredColorsCollectAmount[i] = (known.Color, known.Needed + zone.level, known.Freed + freed);
            return;
        }
        requiredColorsCollectAmount.Add((zone.colorValue, zone.level, freed));
    }
}
