using System.Collections;
using Sorrel.M3Helpers;

namespace Purlpaws;

/// <summary>
/// Blasts a row or a column, and passes over chips that can't be destroyed just now. In a mix both chips swell and
/// shrink away in silence, and the cross strikes when they are gone.
/// </summary>
public abstract class SingleLineBomb : LineBomb
{
    const float Swollen = 1.2f, SwellTime = 0.4f, BeforeStrike = 0.7f, AfterStrike = 0.3f;

    protected override float GravityHoldTime => Hold;

    protected override void StrikeArms(ChipCrushParams crushParams) =>
        M3PowerupHelper.DestroyEntries(sides, chip, crushParams, LightOf(NextCell), skipsSafeChips: true);

    protected override IEnumerator DestroyCross(Chip secondary, int2[] mixed)
    {
        chip.Node.ScaleTo(Swollen, SwellTime).Completed(chip.Minimize);
        secondary.Node.ScaleTo(Swollen, SwellTime).Completed(secondary.Minimize);

        bool isBroad = secondary.logic is not SingleLineBomb;
        if (isBroad)
        {
            bool isFlower = secondary.chipType == ChipType.SimpleBomb;
            ShowEffect(isFlower ? LineBombEffects.WithFlower : LineBombEffects.WithButton, MixPlace);
        }
        else ShowEffect(LineBombEffects.WithLine, MixPlace);
        var bump = isBroad ? MakeBump(secondary) : null;
        var centers = GetDoubleMixCoords(MixCenter, radius: isBroad ? 1 : 0);
        var cross = FindCross(centers.FindAll(static center => Slot.GetSlot(center) != null), mixed);
        yield return Wait.Seconds(BeforeStrike);

        bump?.Play(LineBombEffects.BumpClip);
        if (!isBroad) PoolManager.GetParticles("fx-line-cross", MixPlace, Types.GetChipColor(chip.color));
        StrikeCross(cross, mixed, secondary.color, PushTime);
        yield return Wait.Seconds(AfterStrike);
    }
}

/// <summary>A special that blasts its row.</summary>
public sealed class HorBomb : SingleLineBomb
{
    static readonly Side[] row = [Side.Left, Side.Right];

    public override Side[] sides => row;
    protected override string crushPrefab => LineBombEffects.Row;

    public override ChipType GetChipType() => ChipType.HorBomb;
}

/// <summary>A special that blasts its column.</summary>
public sealed class VertBomb : SingleLineBomb
{
    static readonly Side[] column = [Side.Top, Side.Bottom];

    public override Side[] sides => column;
    protected override string crushPrefab => LineBombEffects.Column;

    public override ChipType GetChipType() => ChipType.VertBomb;
}
