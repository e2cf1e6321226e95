using System.Collections;
using Sorrel.M3Helpers;

namespace Purlpaws;

public abstract partial class LineBomb
{
    /// <summary>Two lines make a cross; with a flower or a button it is three cells broad.</summary>
    public void Mix(MixFunction function, Chip secondary)
    {
        StartRoutine(DoubleMixCor(secondary));
        if (GetChipType() != ChipType.CrossBomb) return;
        AnalyticHelper.LogFtue(secondary.chipType == ChipType.SimpleBomb
            ? FTUEEventType.switch_flower_button : FTUEEventType.switch_button_button);
    }

    IEnumerator DoubleMixCor(Chip secondary)
    {
        var (type, color) = (secondary.chipType, secondary.color);
        var (home, other, middle) = (chip.slot!.coord, secondary.slot!.coord, Session.swipeCoord);
        foreach (var mixed in (Chip[])[chip, secondary]) mixed.busy = mixed.willDestroy = mixed.destroying = true;
        chip.BlockGravity();
        chip.SetRenderersLayer("GameUITop", 1);
        secondary.SetRenderersLayer("GameUITop", 1);

        AudioAssistant.Shot("mix_woosh");
        float speed = Match3SettingsProxy.ChipDestroySpeed, spin = speed * 0.45f;
        M3PowerupHelper.SpinChips2(chip, secondary, middle, Session.swipeDirection, spin,
            swapFinalChips: other == middle);
        yield return Wait.Seconds(spin * 0.85f);
        yield return Wait.Seconds(chip.animator.PlayFor("light_all", Match3SettingsProxy.AnimationSpeed) * 0.7f);

        bool isBroad = type is not (ChipType.HorBomb or ChipType.VertBomb);
        chip.animator?.Play("Destroying");
        ShowMix(middle, type, isBroad);
        DestroyCross(GetDoubleMixCoords(middle, isBroad ? 1 : 0), [home, other], color, speed);
        yield return Wait.Seconds(speed * 0.3f);

        chip.AllowGravity();
        secondary.TellDestroyed(other);
        secondary.HideChip(collection: true);
        chip.TellDestroyed(home);
        Session.EventCounter();
        Board.OnMixEnd();
        chip.HideChip(collection: true);
    }

    void ShowMix(int2 middle, ChipType other, bool isBroad)
    {
        var place = Slot.GetSlot(middle)?.Node.Position ?? chip.Node.Position;
        AudioAssistant.Shot("CrossBombCrush");
        M3PowerupHelper.SpawnBumps(allArms, Types.GetChipColor(chip.color), place, isBroad ? 2 : 1);
        if (!isBroad) return;
        PoolManager.GetParticles(other == ChipType.SimpleBomb ? "fx-special-double" : "fx-special-double-cross", place,
            Types.GetChipColorBright(chip.color));
        Session.ShakeBoard(strength: 1, duration: 0.2f);
    }

    /// <summary>Strikes along all four arms of each centre; each cell once.</summary>
    void DestroyCross(List<int2> centers, int2[] mixed, ChipColor extraColor, float speed)
    {
        var (chips, obstacles) = (new HashSet<int2>(), new HashSet<int2>());
        foreach (var center in centers)
        {
            foreach (var arm in M3PowerupHelper.GetCrossDestroyCoords(allArms, center, freeze: true))
            {
                chips.UnionWith(arm.coords);
                obstacles.UnionWith(arm.blockCrushCoords);
            }
        }
        var struck = new CrushCoords();
        struck.coords.AddRange(chips.Where(coord => !mixed.Contains(coord)));
        struck.blockCrushCoords.AddRange(obstacles);

        var middle = Session.swipeCoord;
        var outward = struck.coords.OrderBy(coord =>
            Math.Max(Math.Abs(coord.x - middle.x), Math.Abs(coord.y - middle.y)));
        Board.HighlightCoords([.. outward], LightOf(NextCell / 5));
        int destroyed = M3PowerupHelper.Strike(struck, chip, ParamsFor(middle, PushTime * speed, extraColor));
        int points = WorthOfBomb(chip.color) + WorthOfBomb(extraColor) + destroyed * WorthOf(chip.color);
        Slot.SetScore(M3Helper.GetBonusMultiplier() * points, chip.Node.Position);
        M3PowerupHelper.DestroyWalls([struck], mixed);
    }

    static List<int2> GetDoubleMixCoords(int2 center, int radius)
    {
        var cells = new List<int2>();
        for (int x = center.x - radius; x <= center.x + radius; x++)
            for (int y = center.y - radius; y <= center.y + radius; y++)
                if (M3PowerupHelper.CanCrush(new int2(x, y))) cells.Add(new int2(x, y));
        return cells;
    }
}
