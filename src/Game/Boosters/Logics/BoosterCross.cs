/*
 * PreLogic notes the tapped chip's colour; Logic plays the clip and, half a second in, has a
 * CrossBomb of that colour explode at the tapped cell, if the board finds one.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>Sets off a button in the colour of the chip that is tapped.</summary>
public sealed class BoosterCross : IBoosterLogic
{
    const float BurstTime = 0.5f;

    /// <summary>
    /// Kept from PreLogic, so that Logic need not find the chip still in its cell.
    /// </summary>
    ChipColor color;

    public override BoosterType boosterType => BoosterType.Cross;

    public override bool FilterTarget(Slot slot) =>
        ReachableChip(slot) is { } chip && Types.chipColors.Contains(chip.color);

    protected override IEnumerator PreLogic(Slot target)
    {
        color = target.chip!.color;
        skeletonAnimation?.Skin = Types.DescribeChipColor(color).ToLowerInvariant();
        return base.PreLogic(target);
    }

    protected override IEnumerator Logic(Slot target)
    {
        float seconds = Play(animationLogic);
        onUseParticles?.Node.Active = true;
        yield return Wait.Seconds(BurstTime);

        if (Board.GetDistantBomb(ChipType.CrossBomb, color, target.coord) is { } bomb)
        {
            Session.EventCounter();
            bomb.DistantExplode(target.coord);
        }
        TellUse(GameScreenEventType.UseBoosterCross);
        // Waits out the clip: of 2 seconds, 0.5 have passed and 1.5 remain.
        yield return Wait.Seconds(seconds - BurstTime);
    }
}
