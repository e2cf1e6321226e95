/*
 * Lets the player rub one cell, which changes after two seconds. The base class's Use pays and
 * then runs Logic, which hands over to Rub; Rub waits for a quiet board and a tap on a cell that
 * Suits accepts, shows the finger there and calls Change. Subclasses supply those two methods, the
 * sound and whatever follows the rub.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>A booster that waits for a tap by itself, and rubs that cell for a while. No button offers these.</summary>
public abstract class RubbingBooster : IBoosterLogic
{
    protected const string DefaultSound = "MagicFinger";

    const float RubTime = 2;

    public required Skeleton finger { get; init; }

    protected abstract bool Suits(Slot slot);
    protected abstract void Change(Slot slot);

    protected IEnumerator Rub(string sound)
    {
        // The base class hides only skeletonAnimation, so the finger has to be hidden here until a
        // cell is chosen.
        finger.Node.Active = false;
        yield return Session.WaitChipsStableTime(QuietTime);
        Slot? slot;
        while ((slot = TappedSlot) == null || !Suits(slot)) yield return null;

        AudioAssistant.Shot(sound);
        (finger.Node.Active, finger.Node.Position) = (true, slot.Node.Position);
        var clip = finger.Play(DefaultAnimation);
        yield return Wait.Seconds(RubTime);

        Change(slot);
        Session.EventCounter();
        // Waits for what is left of the clip, since Change comes at a fixed time and not at the
        // clip's end.
        yield return clip;
        finger.Node.Active = false;
    }
}

/// <summary>The finger: rubs a plain chip, which becomes a flower or a button with some luck.</summary>
public sealed class BoosterFinger : RubbingBooster
{
    /// <summary>
    /// Upper bounds on one draw, not separate chances: 0.2 gives a SimpleBomb, 0.5 a CrossBomb, and
    /// 0.8 leaves the chip as it is.
    /// </summary>
    const float FlowerChance = 0.35f, SpecialChance = 0.7f;

    protected override bool Suits(Slot slot) => slot.chip?.chipType == ChipType.SimpleChip;

    protected override IEnumerator Logic()
    {
        yield return Rub(DefaultSound);
        Core.Map<UIAssistant>(static pages => pages.ShowPage("Field"));
    }

    protected override void Change(Slot slot)
    {
        EngineLog.Error("Core.Get<ProfileAssistant>().userProfile[\"finger\"]--;");
        float luck = RandomSource.Shared.Next();
        if (luck >= SpecialChance) return;
        var special = luck < FlowerChance ? ChipType.SimpleBomb : ChipType.CrossBomb;
        Board.AddPowerup(slot.coord, special, ChipColor.None, notify: true);
    }
}

/// <summary>Gives a moth one hit.</summary>
public sealed class Aerosol : RubbingBooster
{
    public string sound { get; init; } = DefaultSound;
    public string ProfileId { get; init; } = "";

    protected override bool Suits(Slot slot) => slot is { hasChip: true, block.type: BlockType.Branch };

    protected override IEnumerator Logic() => Rub(sound);

    protected override void Change(Slot slot)
    {
        EngineLog.Error("Core.Get<ProfileAssistant>().userProfile[ProfileId]--;");
        // The block is read again, because it may have gone during the rub.
        slot.block?.BlockCrush(false, BlockCrushParams.None);
    }
}
