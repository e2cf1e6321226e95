namespace Sorrel.M3Helpers;

/// <summary>What the blasts of specials and of some obstacles have in common.</summary>
public static partial class M3PowerupHelper
{
    /// <summary>The longest arm of a blast: from one end of the largest board to the other.</summary>
    internal const int Reach = LevelProfile.maxSize - 1;

    /// <summary>A whole blast along straight arms: lights, chips, obstacles, points, walls.</summary>
    /// <param name="skipsSafeChips">See <see cref="GetCrossDestroyCoords"/>.</param>
    public static void DestroyEntries(Side[] sides, Chip? sender, ChipCrushParams crushParams,
        SlotHighlightData highlightData, bool skipsSafeChips = false)
    {
        if (crushParams.coord == int2.Null || Core.Get<FieldAssistant>() is not { } board) return;
        var arms = GetCrossDestroyCoords(sides, crushParams.coord, freeze: true, skipsSafeChips);
        int destroyed = 0;
        foreach (var arm in arms)
        {
            board.HighlightCoords(arm.coords, highlightData);
            destroyed += Strike(arm, sender, crushParams);
        }

        bool isWanted = LevelInPlay.Profile?.IsTargetColor(crushParams.color) == true;
        int points = isWanted ? ProjectParameters.ScoreForTargetColor : ProjectParameters.ScoreForSimpleChip;
        if (destroyed > 0) Slot.SetScore(M3Helper.GetBonusMultiplier() * destroyed * points, crushParams.position);
        DestroyWalls(arms, crushParams.coord);
    }

    /// <summary>Hits all cells of an arm; how many chips are destroyed.</summary>
    internal static int Strike(CrushCoords arm, Chip? sender, ChipCrushParams crushParams)
    {
        if (Core.Get<FieldAssistant>() is not { } board) return 0;
        int destroyed = 0;
        foreach (var coord in arm.coords)
        {
            if (Crush(crushParams with { coord = coord }, sender))
            {
                destroyed++;
                continue;
            }
            board.JellyCrush(coord);
            board.BubbleCrush(coord);
        }
        foreach (var coord in arm.blockCrushCoords)
            board.BlockCrush(coord, beside: false, byUser: true, color: crushParams.color,
                extraColor: crushParams.extraColor);
        return destroyed;
    }

    /// <summary>What each arm strikes. Holes don't stop it; a thimble does.</summary>
    /// <param name="freeze">Marks the chips, so that nothing else aims at them.</param>
    /// <param name="skipsSafeChips">A chip that can't be destroyed now protects its cell's pillow and bubble.</param>
    public static CrushCoords[] GetCrossDestroyCoords(
        Side[] sides, int2 coord, bool freeze, bool skipsSafeChips = false)
    {
        var arms = new CrushCoords[sides.Length];
        for (int i = 0; i < sides.Length; i++)
            arms[i] = FollowArm(coord, sides[i].SideOffset(), freeze, skipsSafeChips);
        return arms;
    }

    /// <summary>Destroys the chip of the cell, and shoves those around it.</summary>
    public static bool Crush(ChipCrushParams crushParams, object? sender)
    {
        if (Slot.GetSlot(crushParams.coord) is not { chip: { } chip } slot || !chip.CanDestroy()) return false;
        bool isDestroyed = Core.Get<FieldAssistant>()!.ChipCrush(chip, sender, crushParams.extraColor);
        AnimationAssistant.Explode(slot.Node.Position, crushParams.impulseRadius, crushParams.impulsePower,
            crushParams.animTime);
        return isDestroyed;
    }

    /// <summary>Inside the level; a hole counts as inside.</summary>
    public static bool CanCrush(int2 coord) =>
        LevelInPlay.Profile is { } level && (uint)coord.x < (uint)level.width && (uint)coord.y < (uint)level.height;

    /// <summary>Hits the walls between the cells of a blast, its centre among them.</summary>
    public static void DestroyWalls(IEnumerable<CrushCoords> arms, params ReadOnlySpan<int2> centers)
    {
        var struck = new HashSet<int2>();
        foreach (var center in centers)
            if (center != int2.Null) struck.Add(center);
        foreach (var arm in arms)
        {
            struck.UnionWith(arm.coords);
            struck.UnionWith(arm.blockCrushCoords);
        }
        Core.Map<FieldAssistant>(board => board.WallCrush(struck));
    }

    /// <summary>Shows a needle with its yarn along each arm of a blast.</summary>
    public static void SpawnBumps(Side[] sides, Color color, Vector2 position, float scale = 1)
    {
        foreach (var side in sides)
        {
            if (PoolManager.GetParticles("PowerupBump", position) is not { } bump) continue;
            // The picture points upwards.
            bump.Node.LocalRotation = side.SideToAngle() - 90;
            bump.Node.LocalScale = new Vector2(scale);
            // Only the yarn is coloured: the needle stays gold.
            bump.ColorizeSimple(color, withChildren: false);
        }
    }

    /// <summary>
    /// Burns the outline of a square around a place, holes or not; see <see cref="SquareOutlineFinder"/>.
    /// </summary>
    public static void HighlightRadius(int radius, Vector2 centerPosition)
    {
        float cell = ProjectParameters.SlotOffset;
        for (int along = -radius; along <= radius; along++)
        {
            foreach (var side in Utils.Utils.straightSides)
            {
                var middle = side.Step() * radius + (side.IsVertical() ? Vector2.UnitX : Vector2.UnitY) * along;
                SquareOutlineFinder.Burn(centerPosition + cell * middle, side);
            }
        }
    }

    /// <summary>Square rings, growing from a block of two by two cells, until they have left the board. The n-th
    /// entries of both lists belong together; the corners are in the rows only, and stand as Null in the
    /// columns.</summary>
    public static (List<int2> Rows, List<int2> Columns) FillSquareCrushSlots(int2 topLeftCoord)
    {
        var (rows, columns) = (new List<int2>(), new List<int2>());
        var (left, top) = topLeftCoord;
        var (right, bottom) = (left + 1, top - 1);
        do
        {
            for (int x = left; x <= right; x++) rows.Add(new int2(x, top));
            for (int x = right; x >= left; x--) rows.Add(new int2(x, bottom));
            for (int y = top; y >= bottom; y--) columns.Add(y == top || y == bottom ? int2.Null : new int2(left, y));
            for (int y = bottom; y <= top; y++) columns.Add(y == top || y == bottom ? int2.Null : new int2(right, y));
            (left, top, right, bottom) = (left - 1, top + 1, right + 1, bottom - 1);
        }
        while (left >= 0 || bottom >= 0 || right <= Slot.AllWidth || top <= Slot.AllHeight);
        return (rows, columns);
    }

    /// <summary>
    /// Adds whole lines of the board, which begin at a cell. That cell comes first, and holes are included.
    /// </summary>
    public static void FillExplosionCoords(int2 coord, ReadOnlySpan<Side> sides, List<int2> coords)
    {
        coords.Add(coord);
        foreach (var side in sides)
        {
            var step = side.SideOffset();
            for (var next = coord + step; IsOnGrid(next); next += step) coords.Add(next);
        }
    }

    static bool IsOnGrid(int2 cell) => (uint)cell.x < (uint)Slot.AllWidth && (uint)cell.y < (uint)Slot.AllHeight;

    static CrushCoords FollowArm(int2 center, int2 step, bool freeze, bool skipsSafeChips)
    {
        var arm = new CrushCoords();
        for (int distance = 1; distance <= Reach; distance++)
        {
            if (Slot.GetSlot(center + step * distance) is not { } slot) continue;
            if (IsProtected(slot))
            {
                if (slot.GetBlockLogic() is { } obstacle)
                {
                    obstacle.isTakenTarget = true;
                    arm.blockCrushCoords.Add(slot.coord);
                }
                else
                {
                    arm.coords.Add(slot.coord);
                }
                continue;
            }

            bool isSafe = !slot.chip!.CanDestroy();
            if (!isSafe || !skipsSafeChips) arm.coords.Add(slot.coord);
            if (isSafe) continue;
            if (freeze) slot.chip.willDestroy = true;
            if (M3Helper.BlocksExplosionWave(slot.chip.chipType)) break;
        }
        return arm;
    }

    /// <summary>The chip of the cell, if it has any, is out of a blast's reach.</summary>
    internal static bool IsProtected(Slot slot) => slot.HasSolidBlock || slot.soapLocked || slot.vineLocked
        || slot.chip is not { isBlock: false } chip || chip.chipType == ChipType.Sugar;
}
