/*
 * Carries out one use of the needle on a cell. FilterTarget decides which taps count; the base
 * class then runs PreLogic, which plays the arrival and pays, and Logic, which scores, strikes
 * through Stab and reports the use at the moment the point lands. Stab hits either the chip or the
 * block, not both.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>Pricks one chip, or gives one obstacle a hit.</summary>
public sealed class BoosterPin : IBoosterLogic
{
    /// <summary>Seconds until the needle's point reaches the cell. All that the stab does happens then.</summary>
    const float StabTime = 0.22f;

    public int scoreOnUsage { get; init; } = 20;

    public override BoosterType boosterType => BoosterType.Pin;

    public override bool FilterTarget(Slot slot)
    {
        var block = slot.block;
        // A block that forbids activation covers the chip, unless it is a Net or a Branch; a
        // covered cell counts only if the block itself can be destroyed.
        bool isCovered = block is { type: not (BlockType.Net or BlockType.Branch) } && !block.AllowsActivation();
        // A MultiColorBomb is accepted here only under a Net, since Stab leaves that chip alone
        // and hits the block instead.
        if (!isCovered && slot.chip is { chipType: not ChipType.Sugar } chip && chip.CanDestroy())
            return chip.chipType != ChipType.MultiColorBomb || block?.type == BlockType.Net;
        return block is { destroyType: not IBlock.DestroyType.None };
    }

    protected override IEnumerator PreLogic(Slot target)
    {
        Node.Position = target.Node.Position;
        skeletonAnimation?.Node.Active = true;
        AudioAssistant.Shot("BoosterPin");
        yield return skeletonAnimation?.Play(animationPre);
        yield return PreLogic();
    }

    protected override IEnumerator Logic(Slot target)
    {
        float seconds = Play(animationLogic);
        yield return Wait.Seconds(StabTime);

        onUseParticles?.Node.Active = true;
        // Read before Stab, because the crush can take the chip and its colour away.
        bool isWanted = target.chip is { } chip && LevelInPlay.Profile!.IsTargetColor(chip.color);
        target.SetScore(isWanted ? ProjectParameters.ScoreForTargetColor : scoreOnUsage);
        Stab(target);
        TellUse(GameScreenEventType.UseBoosterPin);
        yield return Wait.Seconds(seconds - StabTime);
    }

    static void Stab(Slot target)
    {
        if (target.chip is { chipType: not ChipType.MultiColorBomb, isBlock: false } chip && chip.CanDestroy())
        {
            chip.movedByPlayer = chip.thimbleImmuned = false;
            chip.BurstsAtOnce = true;
            Board.ChipCrush(chip);
        }
        else
        {
            target.GetBlockLogic()?.BlockCrush(false, new BlockCrushParams(randomColor: true));
        }
    }
}
