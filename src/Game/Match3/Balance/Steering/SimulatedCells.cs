namespace Sorrel;

/// <summary>What the planner asks of a cell of a simulated board again and again.</summary>
static class SimulatedCells
{
    extension(FieldState state)
    {
        public bool Exists(int cell) => state.slotFixedData[cell].created;
        public bool IsGenerator(int cell) => state.slotFixedData[cell].generator;
        public bool IsTube(int cell) => state.slotFixedData[cell].isTube;
        public bool IsLocked(int cell) => state.slotData[cell].locked;
        public bool HasChip(int cell) => state.slotDynamicData[cell].hasChip;

        /// <summary>An obstacle lies over the cell; one that lives in a chip doesn't count.</summary>
        public bool HasBlock(int cell) => state.slotData[cell].hasBlock;

        public bool HasBlock(int cell, BlockType type) =>
            state.HasBlock(cell) && state.slotData[cell].blockType == type;

        /// <summary>Any obstacle but a moth, which is in nobody's way.</summary>
        public bool HasSolidBlock(int cell) => state.slotData[cell].HasSolidBlock;

        /// <summary>The chip carries an obstacle, such as a pearl.</summary>
        public bool HasChipBlock(int cell) => state.HasChip(cell) && state.chipData[cell].isBlock > 0;

        public bool HasAnyBlock(int cell) => state.HasBlock(cell) || state.HasChipBlock(cell);

        /// <summary>The obstacle that a hit on the cell meets.</summary>
        public ref BlockData BlockAt(int cell) =>
            ref state.HasChipBlock(cell) ? ref state.dynamicBlockers[cell] : ref state.staticBlockers[cell];

        /// <summary>The type of the chip in a cell; None for an empty one.</summary>
        public ChipType TypeAt(int cell) => state.HasChip(cell) ? state.chipData[cell].chipType : ChipType.None;

        public ChipColor ColorAt(int cell) => state.chipData[cell].chipColor;

        /// <summary>The cell is empty, and a chip could come to rest in it.</summary>
        public bool IsOpen(int cell) =>
            !state.HasChip(cell) && state.Exists(cell) && !state.HasSolidBlock(cell) && !state.IsTube(cell);

        /// <summary>An obstacle, a thimble or an extra-moves chip takes a hit in place of the cell.</summary>
        public bool IsShielded(int cell) =>
            state.HasAnyBlock(cell) || state.TypeAt(cell) is ChipType.Thimble or ChipType.ExtraMoves;

        /// <summary>The cell holds a chip that a generator has dropped in this run.</summary>
        public bool HasGeneratedChip(int cell) => state.HasChip(cell) && state.IsFromGenerator(cell);

        /// <summary>
        /// The cell in which a chip of another board of the chain lies on this one; -1 if it isn't there.
        /// </summary>
        public int Find(in ChipGravityData chip)
        {
            for (int cell = 0; cell < state.size; cell++)
            {
                ref readonly var other = ref state.chipData[cell];
                if (other.genIndex == chip.genIndex && other.generationId == chip.generationId && state.HasChip(cell))
                    return cell;
            }
            return -1;
        }

        /// <summary>Gives a chip another colour. For all else it stays the same chip.</summary>
        public void Recolor(int cell, ChipColor color)
        {
            var chip = state.chipData[cell];
            state.SpawnChip(cell, chip.chipType, color, chip.generationId, chip.genIndex);
        }
    }
}
