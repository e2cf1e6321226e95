namespace Sorrel;

// How much good a special would do on each cell.
public sealed partial class ExtremeBalancer
{
    const int blockerPotentialValue = 10, targetPotentialValue = 200;
    const float neighborPotentialMultiplier = 0.2f;

    static readonly Side[] corners = [Side.TopLeft, Side.TopRight, Side.BottomRight, Side.BottomLeft];

    /// <summary>Reads the board for the level's own goal, with what each chip is worth.</summary>
    public void CacheInitialData(int pins, int multis)
    {
        CleanupArrayValues();
        UpdateTargetData(levelTargetData.target);
        FillFieldArrayValues(target, pins, multis, out _, out _, calcPotentials: true);
    }

    public int GetPotentialAtCoord(int x, int y) => potentialValues[x, y];

    /// <summary>
    /// Adds up the worth of each chip, of the obstacles and targets on its cell and beside it, and of what its blast,
    /// if it has one, would hit.
    /// </summary>
    public void CalcPotentials()
    {
        foreach (var (x, y) in cells)
        {
            potentialValues[x, y] = logicPotentialValues[x, y] + Worth(blockValues, x, y)
                + GetNeighborPotential(x, y, neighborPotentialMultiplier);
            if (TypeAt(x, y) is not (ChipType.SimpleBomb or ChipType.CrossBomb or ChipType.HorBomb
                or ChipType.VertBomb)) continue;

            PowerupExplosion(typeValues[x, y], x, y);
            foreach (var hit in cells)
            {
                if (hit == (x, y) || !IsHit(hit.X, hit.Y)) continue;
                potentialValues[x, y] += Worth(blockValues, hit.X, hit.Y);
                hitValues[hit.X, hit.Y] = 0;
            }
        }
    }

    /// <summary>
    /// Works out what hits are worth, counting only obstacles and the goal's targets, on each cell and around it.
    /// </summary>
    public void CalcPotentialsForBlockersAndTargetsOnly()
    {
        foreach (var (x, y) in cells)
            potentialValues[x, y] =
                Worth(valuableBlockValues, x, y) + GetWideNeighborPotential(x, y, neighborPotentialMultiplier);
    }

    int GetNeighborPotential(int x, int y, float multiplier) =>
        (int)(WorthAround(x, y, Utils.Utils.straightSides) * multiplier);

    int GetWideNeighborPotential(int x, int y, float multiplier) =>
        GetNeighborPotential(x, y, multiplier) + (int)(WorthAround(x, y, corners) * multiplier);

    int WorthAround(int x, int y, Side[] sides)
    {
        int worth = 0;
        foreach (var side in sides)
        {
            var next = new int2(x, y) + side;
            if (IsInside(next.x, next.y)) worth += Worth(valuableBlockValues, next.x, next.y);
        }
        return worth;
    }

    int Worth(int[,] blocks, int x, int y) =>
        blocks[x, y] * blockerPotentialValue + targetValues[x, y] * targetPotentialValue;
}
