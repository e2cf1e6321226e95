/*
 * Plays out the swap of a multicolour chip with another special or a plain chip. Mix picks a
 * coroutine by function, and the three defined here share one frame: PreMix, shots at the targets,
 * the strike, PostMix. The bomb mix gathers its cells first, turns the plain chips into specials
 * as the shots land, and sets all of them off together at the end. The double mix marks its cells,
 * shoots at them at once and then has the board strike itself. Marks on chips have to be set
 * before the strike they announce, as other effects read them when they choose a target.
 */
using System.Collections;
using Sorrel.M3Helpers;

namespace Purlpaws;

public sealed partial class MultiColorBomb
{
    /// <summary>
    /// ScoreForConverted counts for each plain chip of a bomb mix, on top of Score; DoubleMixScore
    /// is added once, on top of the points for what was struck.
    /// </summary>
    const int ScoreForConverted = 20, DoubleMixScore = 1000;

    public void Mix(MixFunction function, Chip secondary)
    {
        // Read now, because the pool takes the other chip back before the show is over.
        var (color, isFood) = (secondary.color, Chip.IsFoodColor(secondary.color));
        switch (function)
        {
            // The other chip is crushed before the routine starts, so the routine gets only the
            // colour that was read above.
            case MixFunction.SimpleMix:
                Board.ChipCrush(secondary);
                StartRoutine(SimpleMixRoutine(color));
                break;
            case MixFunction.DoubleMix:
                StartRoutine(DoubleMixRoutine(secondary));
                break;
            case MixFunction.MultiDuck or MixFunction.MultiThimble or MixFunction.MultiExtraMoves:
                StartRoutine(SimpleMultiMixRoutine(secondary.chipType));
                break;
            // Takes SimpleBombMix, CrossBombMix, HorBombMix, VertBombMix and BirdMix: the kind of
            // special comes from the chip itself, not from the function.
            default:
                StartRoutine(BombMixRoutine(secondary));
                break;
        }
        if (StepOf(function) is { } step) AnalyticHelper.LogFtue(step);
        if (isFood && function == MixFunction.SimpleMix)
            AnalyticHelper.LogFtue(FTUEEventType.switch_food_chip_multicolor);
    }

    /// <summary>The chips of a colour: cells to strike, and the plain ones, which become specials first.</summary>
    public static (List<Slot> ToCrush, List<Chip> ToConvert) GetBombMixCandidates(ChipColor color)
    {
        // Specials of the colour are in this list too, but not in the plain one: they are struck
        // without being shot at or converted. Collecting has a side effect, as each plain chip is
        // marked on the way.
        var cells = Slot.GetAll(static slot => !slot.vineLocked, chip => chip.color == color, ignoreTube: false);
        var plain = new List<Chip>();
        foreach (var slot in cells)
        {
            if (slot.chip is not { chipType: ChipType.SimpleChip } chip) continue;
            chip.movedByPlayer = chip.thimbleImmuned = true;
            plain.Add(chip);
        }
        return (cells, plain);
    }

    /// <summary>
    /// Strikes whatever the cells hold now, in two passes: all chips are marked before the first is
    /// crushed.
    /// </summary>
    public static void CrushSlotsInMix(List<Slot> slots)
    {
        // Birds that take off now must not aim at those that take off next.
        foreach (var slot in slots)
            if (slot.chip != null) slot.chip.willDestroy = true;
        foreach (var slot in slots)
        {
            // Asked again for each cell, because crushing an earlier one may have emptied it.
            if (!slot.hasChip) continue;
            // A net on its last level is broken first, so that its chip can go in the same strike.
            // With more levels left, the chip is crushed without this step.
            if (slot.block is Net { level: 1 } net)
            {
                net.BlockCrush(false, BlockCrushParams.None);
                Session.EventCounter();
                net.UnlockChipDestruction();
            }
            if (slot.chip is { } chip) Board.ChipCrush(chip);
        }
    }

    /// <summary>The cells at which two multicolour chips shoot.</summary>
    public static List<Slot> GetDoubleMixSlots() => Slot.GetAll(static slot =>
        !slot.vineLocked && !slot.soapLocked && slot.chip?.chipType != ChipType.Sugar);

    /// <summary>Turns all plain chips of a special's colour into its kind, and sets them off.</summary>
    IEnumerator BombMixRoutine(Chip secondary)
    {
        // Kept before the first wait, since the chip's own state may change during the show.
        var (type, color, other) = (secondary.chipType, secondary.color, secondary.slot);
        var home = chip.slot;
        yield return PreMix("ball_match_start");
        chip.animator?.Play("ball_match_loop", loop: true);

        var (cells, plain) = GetBombMixCandidates(color);
        // The type flips with each shot that lands: from a HorBomb the first chip becomes a
        // VertBomb, the second a HorBomb, and so on. A shot whose chip has left its cell calls
        // nothing and so doesn't use up a turn.
        yield return ShootAll(plain, target => Convert(target.slot!.coord, type = Crosswise(type), color));
        // ShootAll has already waited 0.2 seconds after the landing, which is taken off here. At a
        // Speed of 1 this leaves 0.15; at 0.5 the difference is negative and becomes 0.
        yield return Wait.Seconds(MathF.Max(0, 0.35f * Speed - 0.2f));

        AddScore(ScoreForConverted * plain.Count + Score);
        Session.EventCounter();
        home?.jelly?.ResetCounter();
        other?.jelly?.ResetCounter();
        yield return null;

        DestroyLightning();
        // These are cells, not chips, so the specials that Convert has put there in the meantime
        // are what goes off.
        CrushSlotsInMix(cells);
        Board.ChipCrush(secondary);
        Session.ShakeBoard(strength: 2, duration: 0.2f);
        ShowEnd("ball_match_end");
        yield return PostMix();
    }

    /// <summary>Lines go across and up in turn.</summary>
    internal static ChipType Crosswise(ChipType type) => type switch
    {
        ChipType.HorBomb => ChipType.VertBomb,
        ChipType.VertBomb => ChipType.HorBomb,
        _ => type,
    };

    internal static void Convert(int2 coord, ChipType type, ChipColor color)
    {
        // Without a new special there is nothing to light up or to report.
        if (Board.AddPowerup(coord, type, color, notify: true) is not { } special) return;
        special.playSpawnAnimations = special.playSpawnAwake = false;
        special.SetGlow(true);
        Core.Map<SessionEventBus>(bus => bus.CreateBonus(type, color, LevelInPlay.Number));
    }

    /// <summary>Mixes two multicolour chips: everything on the board is struck.</summary>
    IEnumerator DoubleMixRoutine(Chip secondary)
    {
        chip.BlockGravity();
        var (home, other, side) = (chip.slot!, secondary.slot!, Session.swipeDirection);
        var middle = (home.Node.Position + other.Node.Position) / 2;
        // The middle is taken above, before the two chips start to spin around each other.
        M3PowerupHelper.SpinChips2(chip, secondary, Session.swipeCoord, side, duration: 0.8f * Speed,
            swapFinalChips: other.coord == Session.swipeCoord);
        (secondary.logic as MultiColorBomb)?.SetIdleFxEnabled(false);
        yield return PreMix(side switch
        {
            Side.Null => "ball_match_start",
            Side.Top => "ball_match_multi_bottomtop",
            Side.Bottom => "ball_match_multi_topbottom",
            Side.Right or Side.TopRight or Side.BottomRight => "ball_match_multi_leftright",
            _ => "ball_match_multi_rightleft",
        });

        float end = ShowEnd(side.IsVertical() ? "ball_match_multi_end_vertical"
            : side == Side.Null ? "ball_match_end" : "ball_match_multi_end_horizontal");
        var cells = GetDoubleMixSlots();
        // Marks chips and obstacles well ahead of the strike, so that nothing else picks them
        // during the waits below.
        PrepareSlotsToCrush(cells);
        yield return Wait.Seconds(0.7f * end);

        AudioAssistant.Shot("multicolor_mix_explode");
        // Twice the usual flight, 0.5 * Speed; with the pause after it the strike comes 0.7 *
        // Speed after the shots.
        float flight = 2 * GetShotDuration();
        CreateLightning(chip.Node.Position, cells, flight);
        yield return Wait.Seconds(flight + 0.2f * Speed);

        AudioAssistant.Shot("board_shake");
        PoolManager.GetParticles("fx-board-blast", middle);
        // One ring for each of the seven yarn colours, the last starting 6 * 0.017 = 0.102 seconds
        // after the first.
        for (int i = 0; i < yarns.Length; i++)
            ShockWave.Show(middle, yarns[i], reach: 1300, seconds: 0.55f, delay: i * 0.017f);
        AnimationAssistant.Explode(middle, radius: 1500, force: 2);
        // The board chooses what it strikes; the cells gathered above serve only for the marks and
        // the shots.
        int struckCount = Board.AllSlotsCrush(colorCrush: true);
        Slot.SetScore(struckCount * ProjectParameters.ScoreForSimpleChip + DoubleMixScore, middle);
        Session.ShakeBoard(strength: 5, duration: 0.4f);
        // Skipped if the strike is already destroying the chip, which would otherwise be ended
        // twice.
        if (!secondary.destroying) secondary.HideChip(collection: false);
        yield return PostMix();
    }

    /// <summary>Strikes all ducks, all thimbles or all extra moves.</summary>
    IEnumerator SimpleMultiMixRoutine(ChipType type)
    {
        yield return PreMix("ball_match_start");
        chip.animator?.Play("ball_match_loop", loop: true);
        Session.EventCounter();
        var targets = Chip.GetAll(Chip.HasType(type));
        // A landing only marks and lights up its target; the chips are struck together once the
        // last shot is over.
        yield return ShootAll(targets, MarkStruck);
        StrikeAll(targets);
        yield return Wait.Seconds(0.35f * Speed);
        chip.AllowGravity();
        yield return PostMix();
    }

    static FTUEEventType? StepOf(MixFunction function) => function switch
    {
        MixFunction.SimpleMix => FTUEEventType.switch_chip_multicolor,
        MixFunction.SimpleBombMix => FTUEEventType.switch_flower_multicolor,
        MixFunction.CrossBombMix => FTUEEventType.switch_button_multicolor,
        MixFunction.BirdMix => FTUEEventType.switch_bird_multicolor,
        MixFunction.DoubleMix => FTUEEventType.switch_multicolor_multicolor,
        _ => null,
    };
}
