namespace Sorrel;

// Where other colours for at most numRecolors generated chips would bring a special within one swap, or make a match
// at once. The patterns are appended; indexes and recolors are lists to work in. With hl, hlList gets for each pattern
// one with all cells of its shape.
public sealed partial class FieldState
{
    /// <summary>Adds places for a multicolour chip: five in a line.</summary>
    public void AddMulticolorPatterns(RefList<PowerupPattern> patternList, RefList<int> indexes, RefList<int> recolors,
        int numRecolors, bool hl, RefList<PowerupPattern>? hlList) =>
        AddPatterns(PatternShape.Multicolor, [], patternList, indexes, recolors, numRecolors, hl, hlList);

    /// <summary>Adds places for a flower: four in a line.</summary>
    public void AddSimpleBombPatterns(RefList<PowerupPattern> patternList, RefList<int> indexes, RefList<int> recolors,
        int numRecolors, bool hl, RefList<PowerupPattern>? hlList, bool hor, bool vert) =>
        AddPatterns(vert ? PatternShape.UprightBomb : [], hor ? PatternShape.AcrossBomb : [],
            patternList, indexes, recolors, numRecolors, hl, hlList);

    /// <summary>Adds places for a button: five as an L or a T.</summary>
    public void AddCrossBombPatterns(RefList<PowerupPattern> patternList, RefList<int> indexes, RefList<int> recolors,
        int numRecolors, bool hl, RefList<PowerupPattern>? hlList) =>
        AddPatterns(PatternShape.CrossBomb, [], patternList, indexes, recolors, numRecolors, hl, hlList);

    /// <summary>Adds places for a bird: four in a square.</summary>
    public void AddBirdPatterns(RefList<PowerupPattern> patternList, RefList<int> indexes, RefList<int> recolors,
        int numRecolors, bool hl, RefList<PowerupPattern>? hlList) =>
        AddPatterns(PatternShape.Bird, [], patternList, indexes, recolors, numRecolors, hl, hlList);

    /// <summary>Three in a line without a swap, each with its potential.</summary>
    public void AddSimpleAutoMatchPatterns(RefList<PowerupPattern> patternList, RefList<int> indexes,
        RefList<int> recolors, int numRecolors)
    {
        for (int i = 0; i < size; i++)
        {
            if (!IsAutomatchPattern(i, indexes, recolors, numRecolors, out var pattern)) continue;
            pattern.CalcPotential(this);
            patternList.Add(pattern);
        }
    }

    /// <summary>The neighbours of a cell, across or else upright, could take its colour.</summary>
    /// <param name="pattern">The cell, then those that would have to change.</param>
    public bool IsAutomatchPattern(int index, RefList<int> indexes, RefList<int> recolors, int numRecolors,
        out PowerupPattern pattern)
    {
        pattern = new PowerupPattern(index, chipData[index].chipColor);
        if (!(HasLeft(index) && HasRight(index) && IsValid(RIGHT) || HasBelow(index) && HasAbove(index) && IsValid(UP)))
            return false;
        for (int i = 0; i < recolors.Length; i++) pattern.AddIndex(recolors[i]);
        return true;

        bool IsValid(int step)
        {
            indexes.Clear();
            indexes.Add(index);
            indexes.Add(index - step);
            indexes.Add(index + step);
            return IsPatternValid(indexes, numRecolors, recolors);
        }
    }

    /// <summary>All these cells could have the colour of the first, and not all have it yet.</summary>
    /// <param name="recolors">Gets those that would have to change.</param>
    public bool IsPatternValid(RefList<int> indexList, int numRecolors, RefList<int> recolors)
    {
        recolors.Clear();
        if (!ChipExistsAndNotLocked(indexList[0])) return false;
        var color = chipData[indexList[0]].chipColor;
        if (!IsColorValidForRecolor(color)) return false;

        for (int i = 1; i < indexList.Length; i++)
        {
            int cell = indexList[i];
            if (!ChipExistsAndNotLocked(cell)) return false;
            if (chipData[cell].chipColor == color) continue;
            if (!IsFromGenerator(cell)) return false;
            recolors.Add(cell);
        }
        return recolors.Length >= 1 && recolors.Length <= numRecolors;
    }

    /// <summary>Appends a pattern of just the cells that would have to change.</summary>
    public void AddPatternToListIfValid(RefList<PowerupPattern> patternList, int numRecolors, RefList<int> indexes,
        RefList<int> recolors, bool highlight, RefList<PowerupPattern>? highlightList)
    {
        if (!IsPatternValid(indexes, numRecolors, recolors)) return;
        var color = chipData[indexes[0]].chipColor;
        patternList.Add(ToPattern(recolors, color));
        if (highlight) highlightList?.Add(ToPattern(indexes, color));
    }

    public static bool IsColorValidForRecolor(ChipColor color) =>
        color is not (ChipColor.None or ChipColor.Random or ChipColor.Fish or ChipColor.Universal
            or ChipColor.Uncolored);

    static PowerupPattern ToPattern(RefList<int> cells, ChipColor color)
    {
        var pattern = new PowerupPattern(cells[0], color);
        for (int i = 1; i < cells.Length; i++) pattern.AddIndex(cells[i]);
        return pattern;
    }

    void AddPatterns(PatternShape[] shapes, PatternShape[] moreShapes, RefList<PowerupPattern> patternList,
        RefList<int> indexes, RefList<int> recolors, int numRecolors, bool hl, RefList<PowerupPattern>? hlList)
    {
        for (int x = 0; x < width; x++)
        {
            for (int y = 0; y < height; y++)
            {
                foreach (var shape in shapes) Try(shape, new int2(x, y));
                foreach (var shape in moreShapes) Try(shape, new int2(x, y));
            }
        }

        void Try(PatternShape shape, int2 at)
        {
            if (!at.IsItHit(-shape.min.x, -shape.min.y, width - 1 - shape.max.x, height - 1 - shape.max.y)) return;
            if (!MovePossible((at + shape.swapFrom).ToIndex(height), shape.isSwapUp)) return;
            indexes.Clear();
            foreach (var cell in shape.cells) indexes.Add((at + cell).ToIndex(height));
            AddPatternToListIfValid(patternList, numRecolors, indexes, recolors, hl, hlList);
        }
    }
}
