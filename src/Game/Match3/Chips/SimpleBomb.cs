using System.Collections;
using Sorrel.M3Helpers;
using static Sorrel.Utils.Utils;

namespace Purlpaws;

/// <summary>The flower: blasts the eight cells around it; two of them blast the 5 × 5 cells around the player's move.
/// See <c>SimpleBomb.Prediction</c> for what it would strike.</summary>
public sealed partial class SimpleBomb : IBomb, IMixingLogic, IDistantBomb
{
    /// <summary>How far the double blast reaches from its middle.</summary>
    const int MixRadius = 2;

    /// <summary>Flowers that set off each other go one after another.</summary>
    const float ChainDelay = 0.2f;

    const float PushTime = 0.4f, PushRadius = 768, PushForce = 5;
    const float MixPushRadius = 1021.44f, MixPushForce = 6.65f;

    /// <summary>Seconds between the rings of light that run ahead of the blast.</summary>
    const float RingDelay = 0.03f;

    /// <summary>Cells whose chips can't be destroyed, such as toys: the blast leaves all that is there alone.</summary>
    readonly HashSet<int2> skipCoords = new();

    /// <summary>This flower was mixed with another, and has shown its blast already.</summary>
    bool isMixed;

    /// <summary>None in the feast after a level with moves, which makes many flowers in a row.</summary>
    protected override string CreationSound => Session.IsBonusMode ? "" : "CreateBomb";

    public override ChipType GetChipType() => ChipType.SimpleBomb;
    public override int GetPotencial() => Match3PotentialsMap.SimpleBomb;

    public override void Release()
    {
        isMixed = false;
        base.Release();
    }

    public override IEnumerator Destroying(object? sender)
    {
        if (Survives()) yield break;
        if (chip.slot is not { } slot)
        {
            chip.Release();
            yield break;
        }
        chip.busy = true;
        MarkAround(slot.coord);
        SetTakenTargetForExplosionAt(slot.coord);
        chip.TellDestroyed(slot.coord);
        yield return Wait.Seconds(sender is Chip { chipType: ChipType.SimpleBomb } ? ChainDelay : 0);

        float seconds = ShowBlast();
        yield return LightUp(slot.coord);
        Burst(slot.coord);
        yield return StrikeAround(slot.coord, seconds);
    }

    public void DistantExplode(int2 coord) => GoOffAt(coord, ExplodeAt);

    public void Mix(MixFunction function, Chip secondary)
    {
        StartRoutine(BlastTogether(secondary));
        AnalyticHelper.LogFtue(FTUEEventType.switch_flower_flower);
    }

    IEnumerator ExplodeAt(Slot slot)
    {
        chip.Node.Position = slot.Node.Position;
        chip.busy = true;
        chip.BlockGravity();
        MarkAround(slot.coord);
        yield return null;

        float seconds = ShowBlast();
        yield return LightUp(slot.coord);
        Burst(slot.coord);
        Strike(slot.coord, sender: null);
        yield return StrikeAround(slot.coord, seconds);
    }

    void MarkAround(int2 center)
    {
        skipCoords.Clear();
        foreach (var side in allSides)
        {
            if (Slot.GetSlot(center + side) is not { HasSolidBlock: false, chip: { isBlock: false } struck }) continue;
            if (struck.CanDestroy()) struck.willDestroy = true;
            else skipCoords.Add(center + side);
        }
    }

    /// <summary>
    /// Shows the blast, and returns how long that lasts. Two flowers together have shown theirs already.
    /// </summary>
    float ShowBlast()
    {
        Core.Map<SessionEventBus>(static bus => bus.GameScreenEvent(GameScreenEventType.UseSpecialChip));
        LogStep(FTUEEventType.destroy_flower);
        if (isMixed) return 0;
        AudioAssistant.Shot("BombCrush");
        chip.SetRenderersLayer(DrawLayers.GameUITop, -1);
        return chip.animator.PlayFor("Destroying", Match3SettingsProxy.BlockAnimSpeed);
    }

    /// <summary>Lights up the cells from the middle outwards.</summary>
    IEnumerator LightUp(int2 center)
    {
        var light = LightOf();
        Board.HighlightCoords([center], light);
        yield return Wait.Seconds(RingDelay);
        Board.HighlightCoords(Array.ConvertAll(straightSides, side => center + side), light);
        yield return Wait.Seconds(RingDelay);
        Board.HighlightCoords(Array.ConvertAll(slantedSides, side => center + side), light);
        yield return Wait.Seconds(RingDelay);

        // Of two, the one in the middle also lights up the edge of what both strike.
        if (!isMixed || center != Session.swipeCoord) yield break;
        var edge = GetExplosionArea(center, MixRadius).Except(GetExplosionArea(center, 1));
        Board.HighlightCoords([.. edge.Select(static slot => slot.coord)], light);
    }

    void Burst(int2 center)
    {
        PoolManager.GetParticles("fx-flower-petals", chip.Node.Position, Types.GetChipColorBright(chip.color));
        Board.JellyCrush(center);
        Board.BubbleCrush(center);
        AnimationAssistant.Explode(chip.Node.Position, PushRadius, PushForce, PushTime);
        chip.ParentRemove();
    }

    /// <param name="seconds">How long its own clip lasts, which has begun before the blast.</param>
    IEnumerator StrikeAround(int2 center, float seconds)
    {
        yield return null;
        int points = 0;
        foreach (var side in allSides)
        {
            if (skipCoords.Contains(center + side)) continue;
            var color = Slot.GetSlot(center + side)?.chip?.color ?? ChipColor.None;
            if (Strike(center + side, chip)) points += WorthOf(color);
        }
        if (points > 0) Slot.SetScore(M3Helper.GetBonusMultiplier() * points, chip.Node.Position);
        Board.WallCrush([center, .. Array.ConvertAll(allSides, side => center + side)]);

        float open = ProjectParameters.ChipDestroySpeed * 0.2f;
        yield return Wait.Seconds(open);
        chip.AllowGravity();
        yield return Wait.Seconds(MathF.Max(0, seconds - 3 * RingDelay - open));
        Leave();
    }

    /// <summary>Hits all that is on a cell; true if there was a chip, though an obstacle may have saved it.</summary>
    bool Strike(int2 coord, Chip? sender)
    {
        if (Slot.GetSlot(coord) is not { } slot) return false;
        var (struck, isSaved) = (slot.chip, slot.HasSolidBlock);
        Board.JellyCrush(coord);
        Board.BubbleCrush(coord);
        Board.BlockCrush(coord, beside: false, byUser: true, color: struck?.color ?? chip.color);
        if (struck == null) return false;
        if (!isSaved && slot.chip is { isBlock: false } left) left.DestroyChip(sender);
        return true;
    }

    IEnumerator BlastTogether(Chip secondary)
    {
        chip.busy = true;
        chip.BlockGravity();
        AudioAssistant.Shot("BombCrush");
        Board.OnMixEnd();
        var (own, other) = (chip.color, secondary.color);
        var (home, middle) = (chip.slot!, Session.swipeCoord);

        chip.SetRenderersLayer(DrawLayers.GameUITop, 1);
        secondary.SetRenderersLayer(DrawLayers.GameUITop, 1);
        isMixed = true;
        if (secondary.logic is SimpleBomb second) second.isMixed = true;

        AudioAssistant.Shot("mix_woosh");
        float speed = Match3SettingsProxy.ChipDestroySpeed, spin = speed * 0.45f;
        M3PowerupHelper.SpinChips2(chip, secondary, middle, Session.swipeDirection, spin, swapFinalChips: false);
        yield return Wait.Seconds(spin * 0.85f);

        var place = chip.Node.Position;
        SquareOutlineFinder.FindSquareOutline(middle, MixRadius);
        AudioAssistant.Shot("flower_mix");
        // This flower's own chip has shrunk away in the spin.
        secondary.animator.PlayFor("light_all", Match3SettingsProxy.AnimationSpeed);

        int points = WorthOfBomb(own) + WorthOfBomb(other);
        var area = GetExplosionArea(middle, MixRadius);
        foreach (var slot in area) points += StrikeTogether(slot, own, other);
        Board.WallCrush(area.ConvertAll(static slot => slot.coord));
        home.SetScore(M3Helper.GetBonusMultiplier() * points);

        PoolManager.GetParticles("fx-simple-bomb-double", place, Types.GetChipColorBright(other));
        AnimationAssistant.Explode(place, MixPushRadius, MixPushForce, PushTime * speed);
        Session.ShakeBoard(strength: 1, duration: 0.2f);

        // Both flowers go off by themselves now. If something has prevented that for one of them, it is removed here.
        yield return Wait.Seconds(speed * 0.6f);
        if (!secondary.destroying) secondary.HideChip(collection: true);
        if (!chip.destroying) chip.HideChip(collection: true);
    }

    /// <summary>The points for the chip of the cell, if it is destroyed.</summary>
    int StrikeTogether(Slot slot, ChipColor own, ChipColor other)
    {
        if (slot.chip is { isBlock: false } struck && struck.CanDestroy())
        {
            var color = struck.color;
            return Board.ChipCrush(struck, chip, other) ? WorthOf(color) : 0;
        }
        Board.JellyCrush(slot.coord);
        Board.BubbleCrush(slot.coord);
        Board.BlockCrush(slot.coord, beside: false, byUser: true, color: own, extraColor: other);
        return 0;
    }

    /// <summary>The cells of a square, column by column.</summary>
    static List<Slot> GetExplosionArea(int2 center, int radius)
    {
        var area = new List<Slot>();
        for (int x = center.x - radius; x <= center.x + radius; x++)
            for (int y = center.y - radius; y <= center.y + radius; y++)
                if (Slot.GetSlot(x, y) is { } slot) area.Add(slot);
        return area;
    }
}
