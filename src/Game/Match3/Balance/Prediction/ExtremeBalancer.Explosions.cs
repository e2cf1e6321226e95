namespace Sorrel;

// Which cells specials hit, and those that they set off. A cell that is hit already is passed over.
public sealed partial class ExtremeBalancer
{
    static readonly (SideBit Side, int X, int Y)[] directions =
        [(SideBit.Left, -1, 0), (SideBit.Right, 1, 0), (SideBit.Top, 0, 1), (SideBit.Down, 0, -1)];

    /// <summary>Birds that are set off; where they fly is open.</summary>
    int birdHits;

    /// <summary>The first special goes off.</summary>
    void PowerupExplosion(int powerupValue, int px, int py)
    {
        hitValues[px, py] = 1;
        ProcessBombExplosion((ChipType)powerupValue, px, py);
    }

    /// <summary>A special is set off by another one, whose colour it is told.</summary>
    void PowerupExplosion(int x, int y, ChipIntIdentity identity)
    {
        var type = (ChipType)identity.typeValue;
        if (type == ChipType.MultiColorBomb) ProcessMulticolorExplosion(x, y, identity.colorValue);
        else if (type == ChipType.Bird) birdHits++;
        else ProcessBombExplosion(type, x, y);
    }

    /// <summary>
    /// Sets off one of many specials of a colour. They all go off together, and so don't set each other off.
    /// </summary>
    void MultiPowerupExplosion(int powerupValue, int x, int y, int initialColorValue)
    {
        var type = (ChipType)powerupValue;
        if (type == ChipType.SimpleBomb)
            ProcessSimpleBombExplosion(x, y, initialColorValue);
        else if (type == ChipType.CrossBomb)
            ProcessCrossBombExplosion(x, y, initialColorValue, ignoreInitialColor: true, SideBit.Cross);
        else
            ProcessBombExplosion(type, x, y);
    }

    void ProcessBombExplosion(ChipType type, int x, int y)
    {
        var sides = type switch
        {
            ChipType.CrossBomb => SideBit.Cross,
            ChipType.HorBomb => SideBit.Horizontal,
            ChipType.VertBomb => SideBit.Vertical,
            _ => SideBit.None,
        };
        if (type == ChipType.SimpleBomb)
            ProcessSimpleBombExplosion(x, y, colorValues[x, y]);
        else if (sides != SideBit.None)
            ProcessCrossBombExplosion(x, y, colorValues[x, y], ignoreInitialColor: false, sides);
    }

    void ProcessSimpleBombExplosion(int px, int py, int initialColorValue)
    {
        for (int x = px - 1; x <= px + 1; x++)
        {
            for (int y = py - 1; y <= py + 1; y++)
            {
                if (!IsInside(x, y) || IsHit(x, y)) continue;
                hitValues[x, y] = 1;
                ProcessHitCoord(x, y, initialColorValue, ignoreInitialColor: true);
            }
        }
    }

    void ProcessCrossBombExplosion(int px, int py, int initialColorValue, bool ignoreInitialColor, SideBit sides)
    {
        hitValues[px, py] = 1;
        foreach (var step in directions)
        {
            if ((sides & step.Side) == 0) continue;
            for (int x = px + step.X, y = py + step.Y; IsInside(x, y); x += step.X, y += step.Y)
            {
                if (IsHit(x, y)) continue;
                hitValues[x, y] = 1;
                if (explosionBlockers[x, y] > 0) break;
                ProcessHitCoord(x, y, initialColorValue, ignoreInitialColor);
            }
        }
    }

    void ProcessMulticolorExplosion(int px, int py, int colorValue)
    {
        foreach (var (x, y) in cells)
        {
            if (IsHit(x, y) || !HasChipOf(x, y, colorValue)) continue;
            hitValues[x, y] = 1;
            if (IsOpen(x, y) && HasPowerup(x, y))
                PowerupExplosion(x, y, new ChipIntIdentity(powerupValues[x, y], colorValues[px, py]));
        }
    }

    /// <param name="ignoreInitialColor">A special of the blast's own colour stays quiet.</param>
    void ProcessHitCoord(int x, int y, int initialColorValue, bool ignoreInitialColor)
    {
        if (!IsOpen(x, y))
            AddBlockHitColorValue(x, y, initialColorValue);
        else if (HasPowerup(x, y) && !(ignoreInitialColor && colorValues[x, y] == initialColorValue))
            PowerupExplosion(x, y, new ChipIntIdentity(powerupValues[x, y], initialColorValue));
    }

    void ExplodeAllChipsOfColor(int colorValue)
    {
        foreach (var (x, y) in cells)
        {
            if (!IsOpen(x, y) || !HasChipOf(x, y, colorValue)) continue;
            if (!HitUnlessBomb(x, y)) MultiPowerupExplosion(typeValues[x, y], x, y, colorValue);
        }
    }

    /// <summary>Hits a plain chip or a bird; false for any other special, which the caller sets off.</summary>
    bool HitUnlessBomb(int x, int y)
    {
        bool isBird = TypeAt(x, y) == ChipType.Bird;
        if (HasPowerup(x, y) && !isBird) return false;
        hitValues[x, y] = 1;
        if (isBird) birdHits++;
        return true;
    }

    /// <summary>
    /// Lets the birds strike the goal's targets, if there is one for each and some to spare: not every bird looks for
    /// the goal.
    /// </summary>
    void CheckBirdsPotentialWin(int detailedTargetCount)
    {
        int surely = CountClever(birdHits);
        bool areEnough = target switch
        {
            FieldTarget.Jelly or FieldTarget.Color or FieldTarget.Thimble or FieldTarget.Bubbles
                or FieldTarget.Pearls or FieldTarget.PinCushion => surely >= detailedTargetCount,
            // Birds can't tell the pillows that hide something from the others.
            FieldTarget.HiddenObject => surely >= Purlpaws.Slot.GetAll(static slot => slot.jelly != null)
                .Sum(static slot => slot.jelly!.level),
            FieldTarget.SugarDrop => surely >= detailedTargetCount + SugarChip.all.Count,
            FieldTarget.None or FieldTarget.Block or FieldTarget.Bag or FieldTarget.Eggs
                or FieldTarget.Pyramid => false,
        };
        if (!areEnough) return;
        foreach (var (x, y) in cells)
            if (targetValues[x, y] > 0 && !IsInvalidBirdHitSlot(x, y)) hitValues[x, y] = 1;
    }

    /// <summary>
    /// How many of these birds fly to the goal in nearly all cases: two deviations below the average.
    /// </summary>
    static int CountClever(int birds)
    {
        float share = ProjectParameters.AiBirdSmartness / 100f;
        return (int)(birds * share - 2 * MathF.Sqrt(birds * share * (1 - share)));
    }

    bool IsInvalidBirdHitSlot(int x, int y) => !HasChip(x, y) && blockValues[x, y] < 1;

    bool HasChip(int x, int y) => typeValues[x, y] != noneChipTypeValue;
    bool HasChipOf(int x, int y, int colorValue) => HasChip(x, y) && colorValues[x, y] == colorValue;
}
