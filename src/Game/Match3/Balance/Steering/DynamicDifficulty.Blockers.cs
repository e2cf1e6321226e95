/*
 * Applies hits to a simulated board and works out what they destroy and set free. DoHit wears down
 * jelly and bubbles, BlockCrush passes the hit to the cell's obstacle and, if asked, to the four
 * cells beside it, HitBlock applies the rules of each kind, and Crush removes what is used up and
 * releases its chip. movementCoords marks cells already dealt with in the event, so the order of
 * marking and hitting matters; hitMarker protects freed chips. While _fillChoice is set, moth
 * flights and chips released by chance are recorded in _choiceData.
 */
namespace Sorrel;

// Hits on the pillows, bubbles and obstacles of a simulated board, and what comes out of those that go.
public sealed partial class DynamicDifficulty
{
    /// <param name="ByUser">By a match or a blast, which is all that most obstacles feel.</param>
    readonly record struct Hit(bool ByUser, ChipColor ColorA, ChipColor ColorB = ChipColor.None);

    /// <summary>Cells whose obstacle has left a chip that has yet to get its balanced colour.</summary>
    readonly List<int> _blockSpawnedChips = new(128);

    /// <summary>
    /// Working list for one moth flight, refilled by each search.
    /// </summary>
    readonly List<int> mothTargets = new(128);

    /// <summary>The hit of the cell's own chip.</summary>
    bool DoHit(FieldState state, int cell, bool checkSides) =>
        DoHit(state, cell, new Hit(state.chipData[cell].byUser, state.ColorAt(cell)), checkSides);

    /// <summary>Hits the obstacles on a cell; true if one was destroyed.</summary>
    bool DoHit(FieldState state, int cell, Hit hit, bool checkSides)
    {
        if (movementCoords[cell]) return false;
        // Asked before the obstacle is hit, so the hit that breaks a shield doesn't also reach the
        // jelly or bubble under it.
        if (!state.IsShielded(cell))
        {
            ref var slot = ref state.slotData[cell];
            if (slot.jellyLevel > 0) slot.jellyLevel--;
            // The board's count falls only when the last layer goes: from 2 to 1 it stays, from 1
            // to 0 it drops by one.
            if (slot.bubbleLevel > 0 && --slot.bubbleLevel == 0) state.match3GameData.currentBubbleCount--;
        }
        return BlockCrush(state, cell, hit, checkSides);
    }

    /// <summary>An obstacle takes one hit in an event. True if one went.</summary>
    bool BlockCrush(FieldState state, int cell, Hit hit, bool checkSides)
    {
        // Noted before the hit, since the obstacle may take the chip with it or leave a new one in
        // its place.
        bool hadChip = state.HasChip(cell), isCrushed = false;
        if (!movementCoords[cell])
        {
            // Marked before the hit is worked out, because cakes and vines read and change these
            // marks on the way.
            movementCoords[cell] = true;
            if (state.HasAnyBlock(cell))
            {
                state.BlockAt(cell).isTakenTarget = false;
                isCrushed = HitBlock(state, cell, hit);
            }
        }
        if (!checkSides) return isCrushed;

        bool sparesThimbles = hadChip && state.chipData[cell].thimbleImmuned;
        // Cells are numbered up each column. With a height of 9, cell 13 is row 4 of column 1 and
        // its neighbours are 14, 22, 12 and 4. The row checks keep cell 8, the top of column 0,
        // from hitting cell 9, the bottom of column 1.
        int row = cell % height;
        // The |= runs the call even if something is already crushed, so no neighbour is skipped.
        if (row + 1 < height) isCrushed |= HitFromBeside(state, cell + 1, hit, sparesThimbles);
        if (cell + height < size) isCrushed |= HitFromBeside(state, cell + height, hit, sparesThimbles);
        if (row > 0) isCrushed |= HitFromBeside(state, cell - 1, hit, sparesThimbles);
        if (cell >= height) isCrushed |= HitFromBeside(state, cell - height, hit, sparesThimbles);
        return isCrushed;
    }

    /// <summary>
    /// Hits a neighbour of the cell that was struck. Only obstacles that feel hits from the side
    /// react. A thimble or an extra moves chip taken here doesn't count as a destroyed obstacle in
    /// the result.
    /// </summary>
    bool HitFromBeside(FieldState state, int cell, Hit hit, bool sparesThimbles)
    {
        if (movementCoords[cell]) return false;
        bool isCrushed = false;
        if (state.HasAnyBlock(cell) && BlockHelper.CanCrushByNearSlot(state.BlockAt(cell).blockType))
        {
            movementCoords[cell] = true;
            isCrushed = HitBlock(state, cell, hit);
        }

        var type = state.TypeAt(cell);
        // The "or" belongs to the type pattern, so the conditions after it hold for both types: a
        // user's hit, from a chip that doesn't spare thimbles, and no solid obstacle on top.
        if (type is ChipType.Thimble or ChipType.ExtraMoves && hit.ByUser && !sparesThimbles
            && !state.HasSolidBlock(cell))
        {
            if (type == ChipType.Thimble) state.match3GameData.thimbleActiveCount--;
            state.RemoveChip(cell);
            movementCoords[cell] = true;
        }
        return isCrushed;
    }

    /// <summary>Hits an obstacle by the rules of its kind; true if one was destroyed.</summary>
    bool HitBlock(FieldState state, int cell, Hit hit)
    {
        ref var block = ref state.BlockAt(cell);
        // The order of the cases matters. Nets, branches, scissors and obstacles that anything
        // destroys come before the case that turns away hits not made by the user; the kinds after
        // it can rely on a user's hit.
        switch (block.blockType)
        {
            case BlockType.Net:
                // The chip under a net may move once the last layer is gone.
                if (--block.level < 1) state.slotData[cell].canMove = true;
                break;
            case BlockType.Branch:
                // The moth takes a copy of the branch along, so it must leave before the branch is
                // cleared. The copy has level 1, so a later hit ends it without another flight.
                if (block.level > 1) FlyMoth(state, cell);
                block.level = 0;
                break;
            case BlockType.Scissors:
                return false;
            case var _ when block.destroyType == IBlock.DestroyType.All:
                block.level--;
                break;
            case var _ when block.destroyType != IBlock.DestroyType.UserOnly || !hit.ByUser:
            case BlockType.Soap:
                return false;
            case BlockType.Cake or BlockType.CakePart:
                return block.hasExtraData && HitCake(state, cell, block.linkedBlockIndex, hit);
            case BlockType.CakeSmall:
                // The level stays until the last colour is taken, and then drops to 0 so that the
                // check after the switch crushes the cake.
                if (block.hasExtraData && TakesLastColor(state, cell, hit)) block.level = 0;
                break;
            case BlockType.Basket:
                // Counts up, from 1 to 2 for instance, so the check after the switch leaves the
                // basket standing.
                block.level++;
                break;
            case BlockType.Vine or BlockType.VineRoot:
                return HitVine(state, cell, hit);
            case BlockType.PinCushion:
                if (block.blockColor == hit.ColorA || block.blockColor == hit.ColorB) block.level--;
                break;
            default:
                block.level--;
                break;
        }
        return block.level < 1 && Crush(state, cell);
    }

    /// <summary>A cake loses one colour in an event, however many of its parts are hit.</summary>
    bool HitCake(FieldState state, int cell, int root, Hit hit)
    {
        // The root's mark stands for the whole cake. A hit on the root has just set that mark
        // itself, so it is only tested for other parts. With root 20, a hit on 21 marks 20, and a
        // later one on 20 or 22 takes no more colour.
        if (root != cell && movementCoords[root]) return false;
        movementCoords[root] = true;
        return TakesLastColor(state, root, hit) && Crush(state, root);
    }

    static bool TakesLastColor(FieldState state, int cell, Hit hit) =>
        state.slotData[cell].RemoveColor(hit.ColorA, hit.ColorB) && state.slotData[cell].colors.Count == 0;

    /// <summary>
    /// Hits a vine, which loses its tip wherever it was hit. Its pot is only hit when no vine is left.
    /// </summary>
    bool HitVine(FieldState state, int cell, Hit hit)
    {
        bool isRoot = state.HasBlock(cell, BlockType.VineRoot);
        int tip = -1;
        for (int other = 0; other < size; other++)
        {
            if (!IsOfSameVine(state, cell, other)) continue;
            // The tip is the part with the highest id in the arm, or among all arms if the pot was
            // hit. It stays -1 when no vine is left.
            if (tip < 0 || state.slotData[other].blockId > state.slotData[tip].blockId) tip = other;
        }
        // Uses up the rest of the arm for this event, so that it loses one part at most. The tip
        // is left out because BlockCrush would refuse a marked cell. With ids 1, 2 and 3, a hit on
        // 1 lands on 3.
        for (int other = 0; other < size && !isRoot; other++)
            if (other != tip && IsOfSameVine(state, cell, other)) movementCoords[other] = true;

        if (tip >= 0 && tip != cell)
        {
            // The pot only passed the hit on and wasn't hit itself, so it can be struck again in
            // this event.
            if (isRoot) movementCoords[cell] = false;
            return BlockCrush(state, tip, hit, checkSides: false);
        }
        // Reached when the cell is itself the tip, or is a pot without vines. A vine's cell is
        // unlocked so that its chip can move again.
        if (!isRoot) (state.slotData[cell].locked, state.slotData[cell].canMove) = (false, true);
        return --state.staticBlockers[cell].level < 1 && Crush(state, cell);
    }

    /// <summary>The other cell has a vine of the same arm, or of any arm if the first cell has the pot.</summary>
    static bool IsOfSameVine(FieldState state, int cell, int other) => state.HasBlock(other, BlockType.Vine)
        && state.staticBlockers[other].linkedBlockIndex == state.staticBlockers[cell].linkedBlockIndex
        && (state.HasBlock(cell, BlockType.VineRoot)
            || state.slotData[other].blockSectionId == state.slotData[cell].blockSectionId);

    void FlyMoth(FieldState state, int from)
    {
        int to = GetBranchFlySlotIndex(state, from);
        // With nowhere to go the moth is lost, but HitBlock still clears its branch.
        if (to < 0) return;
        if (_fillChoice) _choiceData!.mothCoords.Add(new BiIndex(from, to));
        (state.slotData[to].hasBlock, state.slotData[to].blockType) = (true, BlockType.Branch);
        // The new branch is linked to its own cell and no longer to the one it came from.
        state.staticBlockers[to] = state.staticBlockers[from] with { level = 1, linkedBlockIndex = to };
        state.Reshade();
    }

    /// <summary>
    /// Draws evenly among the free cells, or gives -1 if there are none.
    /// </summary>
    int GetBranchFlySlotIndex(FieldState state, int from)
    {
        FillBranchFlySlotIndexes(state, from, mothTargets);
        return mothTargets.Count == 0 ? -1 : mothTargets[_random.Next(mothTargets.Count)];
    }

    void FillBranchFlySlotIndexes(FieldState state, int from, List<int> cells)
    {
        cells.Clear();
        for (int cell = 0; cell < size; cell++)
        {
            // A cell qualifies only without a static obstacle, a tube or a multicolour bomb, and
            // the moth can't land where it started.
            if (cell != from && state.Exists(cell) && !state.HasBlock(cell) && !state.IsTube(cell)
                && state.TypeAt(cell) != ChipType.MultiColorBomb) cells.Add(cell);
        }
        // A moth leaves the way of a vine free.
        for (int root = 0; root < size; root++)
        {
            if (!state.HasBlock(root, BlockType.VineRoot)) continue;
            foreach (int cell in state.staticBlockers[root].coords) cells.Remove(cell);
        }
    }

    /// <summary>
    /// Returns true so that callers can chain it after their level check and report the destruction
    /// in one expression.
    /// </summary>
    bool Crush(FieldState state, int cell)
    {
        OnBlockFullCrush(state, cell);
        state.Reshade();
        return true;
    }

    void OnBlockFullCrush(FieldState state, int cell)
    {
        // Read before the removal below, which replaces the stored data, while the kind and the
        // chip to release are still needed afterwards.
        var block = state.BlockAt(cell);
        if (state.HasChipBlock(cell)) state.RemoveChip(cell);
        else RemoveBlock(state, cell);

        // Only a released chip, or one uncovered by a net or a vine, needs the steps that follow.
        // Other obstacles leave nothing to protect or collect.
        if (block.spawnType != ChipType.None) ReleaseChip(state, cell, block);
        else if (block.blockType is not (BlockType.Net or BlockType.Vine)) return;

        // The event that has freed the chip can't destroy it.
        hitMarker[cell] = true;
        OnChipAppear(state, cell);
    }

    /// <summary>The root of an obstacle with several cells takes its parts with it.</summary>
    void RemoveBlock(FieldState state, int cell)
    {
        ref var slot = ref state.slotData[cell];
        (slot.hasBlock, slot.blockType, slot.blockSectionId) = (false, BlockType.None, default);
        if (!state.staticBlockers[cell].hasExtraData)
        {
            state.staticBlockers[cell] = BlockData.Null;
            return;
        }
        // The root's hasBlock is already false, so the loop can't find it again and recurse
        // without end. Parts go through Crush and can release chips of their own.
        for (int part = 0; part < size; part++)
            if (state.HasBlock(part) && state.staticBlockers[part].linkedBlockIndex == cell) Crush(state, part);
    }

    void ReleaseChip(FieldState state, int cell, in BlockData block)
    {
        if (block.spawnType == ChipType.ExtraMoves)
            state.slotDynamicData[cell].extraValue = block.extraMovesSpawnAmount;

        var type = block.spawnType == ChipType.Random ? ChipType.SimpleChip : block.spawnType;
        bool hasColor = type == ChipType.SimpleChip || Chip.IsPowerup(type);
        bool isByChance = hasColor && (block.spawnType == ChipType.Random || block.spawnColor == ChipColor.Random);
        // A colour is also drawn when the given one doesn't suit the type. That doesn't count as
        // chance, so such a chip isn't recorded.
        var color = isByChance || !Suits(type, block.spawnColor) ? DrawColor(type, isSmart: false) : block.spawnColor;

        // A chip with a fixed colour, or one outside a recorded choice, gets generation index 0,
        // which the search for matches treats as a chip the player has seen.
        if (!isByChance || !_fillChoice)
        {
            state.SpawnChip(cell, type, color, 0, 0);
            return;
        }
        _choiceData!.blockSpawnIdentities.Add(new ChipIndexIdentity(type, color, cell));
        _blockSpawnedChips.Add(cell);
        // The positive index marks the chip as generated, unlike the zero above, and the list
        // entry keeps its cell for the later choice of colour.
        state.SpawnChip(cell, type, color, cell, ++_genIndex);
    }

    /// <summary>A chick is collected at once, a ring by the first pyramid of its colour.</summary>
    void OnChipAppear(FieldState state, int cell)
    {
        if (state.TypeAt(cell) == ChipType.Chick)
        {
            state.RemoveChip(cell);
            state.match3GameData.currentChicksCount++;
        }
        if (state.TypeAt(cell) != ChipType.PyramidRing) return;

        // Takes the first pyramid in cell order whose colour fits. The ring is used up even if the
        // pyramid needs more: at level 2 it falls to 1 and stands, at level 1 it is crushed and
        // counted. Without a fitting pyramid the ring stays on the board.
        for (int pyramid = 0; pyramid < size; pyramid++)
        {
            if (!state.HasBlock(pyramid, BlockType.Pyramid)) continue;
            if (state.slotData[pyramid].extraColor != state.ColorAt(cell)) continue;
            state.RemoveChip(cell);
            if (--state.staticBlockers[pyramid].level > 0) return;
            Crush(state, pyramid);
            state.match3GameData.currentPyramidsCount++;
            return;
        }
    }
}
