using System.Collections;
using Sorrel.M3Helpers;

namespace Purlpaws;

// Two lines make a cross through the cell of the swipe; with a flower or a button it is three cells broad. The kinds
// differ in how the two chips meet and in when the cross strikes.
public abstract partial class LineBomb
{
    /// <summary>The cell to which the player has swiped.</summary>
    protected static int2 MixCenter => Session.swipeCoord;

    protected Vector2 MixPlace => Slot.GetSlot(MixCenter)?.Node.Position ?? chip.Node.Position;

    public virtual void Mix(MixFunction function, Chip secondary) => StartRoutine(DoubleMixCor(secondary));

    /// <summary>Plays the mix from the meeting of the two chips until they may leave.</summary>
    /// <param name="mixed">Their cells.</param>
    protected abstract IEnumerator DestroyCross(Chip secondary, int2[] mixed);

    /// <summary>The cells of a square, as far as it lies inside the level.</summary>
    protected static List<int2> GetDoubleMixCoords(int2 center, int radius)
    {
        var cells = new List<int2>();
        for (int x = center.x - radius; x <= center.x + radius; x++)
            for (int y = center.y - radius; y <= center.y + radius; y++)
                if (M3PowerupHelper.CanCrush(new int2(x, y))) cells.Add(new int2(x, y));
        return cells;
    }

    /// <summary>Finds what the four arms of each centre reach, each cell once, and marks the chips.</summary>
    protected static CrushCoords FindCross(List<int2> centers, int2[] mixed)
    {
        var arms = centers.SelectMany(static center =>
            M3PowerupHelper.GetCrossDestroyCoords(allArms, center, freeze: true, skipsSafeChips: true)).ToList();
        var cross = new CrushCoords();
        cross.coords.AddRange(arms.SelectMany(static arm => arm.coords).Except(mixed));
        cross.blockCrushCoords.AddRange(arms.SelectMany(static arm => arm.blockCrushCoords).Except(mixed));
        return cross;
    }

    /// <summary>The mix's own effect. It shows nothing until its clip is played.</summary>
    protected ClipPlayer? MakeBump(Chip secondary)
    {
        var bump = ShowEffect(LineBombEffects.Bump, MixPlace);
        if (secondary.chipType == ChipType.CrossBomb) bump?.Get<CrossBumpColorizer>()?.DisablePetals();
        return bump?.Get<ClipPlayer>();
    }

    protected void StrikeCross(CrushCoords cross, int2[] mixed, ChipColor extraColor, float pushTime)
    {
        AudioAssistant.Shot("CrossBombCrush");
        var middle = MixCenter;
        var outward = cross.coords.OrderBy(coord =>
            Math.Max(Math.Abs(coord.x - middle.x), Math.Abs(coord.y - middle.y)));
        Board.HighlightCoords([.. outward], LightOf(NextCell / 5));

        int destroyed = M3PowerupHelper.Strike(cross, chip, ParamsFor(middle, pushTime, extraColor));
        int points = WorthOfBomb(chip.color) + WorthOfBomb(extraColor) + destroyed * WorthOf(chip.color);
        Slot.SetScore(M3Helper.GetBonusMultiplier() * points, chip.Node.Position);
        M3PowerupHelper.DestroyWalls([cross], mixed);
    }

    IEnumerator DoubleMixCor(Chip secondary)
    {
        var (home, other) = (chip.slot!.coord, secondary.slot!.coord);
        foreach (var mixed in (Chip[])[chip, secondary])
        {
            mixed.busy = mixed.willDestroy = mixed.destroying = true;
            mixed.SetRenderersLayer(DrawLayers.GameUITop, 1);
        }
        chip.BlockGravity();
        yield return DestroyCross(secondary, [home, other]);

        chip.AllowGravity();
        chip.TellDestroyed(home);
        secondary.TellDestroyed(other);
        secondary.HideChip(collection: true);
        Session.EventCounter();
        Board.OnMixEnd();
        // Last, as it may release this logic and end its routines.
        chip.HideChip(collection: true);
    }
}
