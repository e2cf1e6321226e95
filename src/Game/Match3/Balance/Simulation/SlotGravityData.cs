namespace Sorrel;

/// <summary>What a cell of a <see cref="FieldState"/> holds that doesn't move with its chip.</summary>
public record struct SlotGravityData
{
    /// <summary>No obstacle holds the chip in its cell.</summary>
    public bool canMove;
    public bool hasBlock;

    /// <summary>Nothing comes from straight above, see <see cref="FieldState.Reshade()"/>.</summary>
    public bool shadow;

    /// <summary>Held by soap or by a vine.</summary>
    public bool locked;
    public bool isTakenTarget;
    public BlockType blockType;

    /// <summary>The vine in this cell: the <see cref="Side"/> of its section, and its place in it.</summary>
    public int blockSectionId, blockId;

    /// <summary>The cuts that scissors still need to open their bag; for a bag, those that it takes in all.</summary>
    public int blockClosenessValue;
    public int bonusFrameSpawnCount, lastBonusSpawnEvent;
    public bool sugarDropSlot, hiddenObject;

    /// <summary>The pillow and the bubble, and the board events in which they take no hit.</summary>
    public int jellyLevel, jellySpawnEvent, bubbleLevel, bubbleSpawnEvent;
    public WallData topWallData, rightWallData, bottomWallData, leftWallData;

    /// <summary>What the obstacle still wants: colours, or for the main part of a firework, specials.</summary>
    public SmallList<ChipColor> colors;
    public SmallList<ChipType> types;

    /// <summary>The colour of a pyramid, or of a carpet at its root.</summary>
    public ChipColor extraColor;

    /// <summary>
    /// Which part of a cake or a firework; the chips that a basket throws, or that a carpet still wants.
    /// </summary>
    public int extraAmount;

    public SlotGravityData(LevelSlotData slot, LevelProfile level)
    {
        var coord = slot.coord;
        // An obstacle that lives in a chip leaves with it.
        blockType = slot.GetLayerSlot(0) is { isChipBlock: false } top ? top.blockIdentity.blockType : BlockType.None;
        hasBlock = blockType != BlockType.None;
        canMove = !BlockHelper.BlocksGravity(blockType);
        locked = blockType == BlockType.Vine && slot.spawnSettings[0].spawnChip;
        bonusFrameSpawnCount = slot.bonusGenerateCount;
        (jellyLevel, bubbleLevel) = (slot.pillowLevel, slot.bubbleLevel);
        sugarDropSlot = level.IsToyDrop(slot);
        hiddenObject = level.hiddenObjectRootDatas.Exists(hidden => hidden.Contains(coord));
        (topWallData, rightWallData) = (level.GetWallData(coord, Side.Top), level.GetWallData(coord, Side.Right));
        (bottomWallData, leftWallData) = (level.GetWallData(coord, Side.Bottom), level.GetWallData(coord, Side.Left));
        extraColor = ChipColor.None;
        if (hasBlock) ReadBlock(slot.spawnSettings[0].spawnBlockData, coord, level);
    }

    public SlotGravityData(Slot slot)
    {
        (canMove, shadow, locked) = (slot.slotGravity.CanMove, slot.GetShadow(), slot.vineLocked || slot.soapLocked);
        if (slot.slotGenerator is { } generator)
            (bonusFrameSpawnCount, lastBonusSpawnEvent) =
                (generator.bonusFrameSpawnCount, generator.lastBonusSpawnEvent);
        if (slot.jelly is { level: > 0 } jelly) (jellyLevel, jellySpawnEvent) = (jelly.level, jelly.birth);
        if (slot.soapBubble is { Level: > 0 } bubble) (bubbleLevel, bubbleSpawnEvent) = (bubble.Level, bubble.birth);
        sugarDropSlot = slot.sugarDropSlot;
        hiddenObject = slot.hiddenObject.hiddenObjectType != HiddenObjectType.None;
        (topWallData, rightWallData) = (slot.GetWall(Side.Top), slot.GetWall(Side.Right));
        (bottomWallData, leftWallData) = (slot.GetWall(Side.Bottom), slot.GetWall(Side.Left));
        extraColor = ChipColor.None;
        if (slot.block is { } block) ReadBlock(block);
    }

    /// <summary>An obstacle that keeps chips out: any but the moth.</summary>
    public readonly bool HasSolidBlock => hasBlock && blockType != BlockType.Branch;

    public readonly bool HasColor(ChipColor color) => colors.Contains(color);

    /// <summary>Removes the first entry that is one of the two; false if there is none.</summary>
    public bool RemoveColor(ChipColor colorA, ChipColor colorB)
    {
        for (int i = 0; i < colors.Count; i++)
        {
            if (colors[i] != colorA && colors[i] != colorB) continue;
            colors.RemoveAt(i);
            return true;
        }
        return false;
    }

    public bool RemoveRandomColor() =>
        colors.Count > 0 && RemoveColor(colors[RandomSource.Shared.Range(0, colors.Count)], ChipColor.None);

    public bool RemoveType(ChipType type)
    {
        int place = types.IndexOf(type);
        if (place >= 0) types.RemoveAt(place);
        return place >= 0;
    }

    /// <summary>Empties both lists.</summary>
    public void Dispose() => (colors, types) = (default, default);

    void ReadBlock(LevelSpawnBlockData block, int2 coord, LevelProfile level)
    {
        colors = new(block.colors);
        switch (blockType)
        {
            case BlockType.Cake or BlockType.CakePart:
                extraAmount = block.childId;
                break;
            case BlockType.Firework:
                extraAmount = block.childId;
                if (block.childId == 0) types = new(M3Helper.ToArray(block.typeFlags));
                break;
            case BlockType.Basket:
                extraAmount = Basket.GetSpawnAmount(block);
                break;
            case BlockType.Vine:
                (blockId, blockSectionId) = (block.childId, (int)BlockHelper.GetSide(block.blockFlags));
                break;
            case BlockType.BlockerZone when block.rootCoord == coord:
                (extraColor, extraAmount) = (block.blockIdentity.color, block.blockIdentity.level);
                break;
            case BlockType.Pyramid:
                extraColor = block.blockIdentity.color;
                break;
            case BlockType.Bag:
                blockClosenessValue = block.coords.Count + 1;
                break;
            case BlockType.Scissors when level.GetSlotDataAt(block.rootCoord)?.GetBag() is { } bag:
                blockClosenessValue = (bag.coords.IndexOf(coord) is >= 0 and var place ? place : bag.coords.Count) + 1;
                break;
            case BlockType.Scissors:
                GameLogger.Match3.Error("Unable to find Bag at {0}", block.rootCoord);
                break;
        }
    }

    void ReadBlock(IBlock block)
    {
        (hasBlock, blockType, isTakenTarget) = (true, block.type, block.isTakenTarget);
        colors = new(block.colors);
        switch (block)
        {
            case Cake cake:
                extraAmount = cake.cakePartIndex;
                break;
            case BlockerZone { isRoot: true } carpet:
                (extraColor, extraAmount) = (carpet.zoneColor, carpet.chipsCount - carpet.collectedColor);
                break;
            case Pyramid pyramid:
                extraColor = pyramid.selfColor;
                break;
            case Firework firework:
                extraAmount = firework.slotIndex;
                if (firework.isMain) types = new(firework.types);
                break;
            case Basket basket:
                extraAmount = basket.spawnAmount;
                break;
            case Vine vine:
                (blockId, blockSectionId) = (vine.index, (int)vine.currentSide);
                break;
            case BagController bag:
                // The whole tape: measured against what is left of it, the scissors would never come nearer.
                blockClosenessValue = bag.tapeCoords.Count + 1;
                break;
            case Scissors { Controller: { } bag }:
                blockClosenessValue = bag.PlaceOnTape(block.slot.coord) + 1;
                break;
        }
    }
}
