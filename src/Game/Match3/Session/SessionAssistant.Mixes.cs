namespace Purlpaws;

// Two swapped chips that react: the session brings them together, and the logic of one of them does the rest.
public sealed partial class SessionAssistant
{
    /// <summary>Lets two chips that mix change places and react.</summary>
    public void MixChips(Chip a, Chip b)
    {
        if (Mix.FindMix(a.chipType, b.chipType) is { } mix) MixChips(a, b, mix);
    }

    internal void MixChips(Chip a, Chip b, Mix mix)
    {
        var (target, secondary) = b.chipType == mix.pair.a ? (b, a) : (a, b);
        if (target.chipType != mix.pair.a || target.logic is not IMixingLogic logic)
        {
            GameLogger.Match3.Error("It can't be mixed, because there is no target chip");
            return;
        }
        eventBus.Mix(new(a.chipType, a.color), new(b.chipType, b.color));

        var (slotA, slotB) = (a.slot!, b.slot!);
        if (mix.destroySecondary || mix.manualControl) Exchange(a, slotB);
        secondary.previousSlot = secondary.slot;
        if (mix.destroySecondary)
        {
            HitCell(secondary.slot!, ColorOf(a, other: b));
            HitCell(target.slot!, ColorOf(b, other: a));
            secondary.DestroyChip();
        }
        else if (!mix.manualControl)
        {
            secondary.HideChip(collection: true);
        }

        if (mix.manualControl) board.SolutionBlockCrush([slotB, slotA], byUser: true, b.color, autoMatched: false);
        else if (target.slot != slotB) Exchange(target, slotB);

        logic.Mix(mix.function, secondary);
        eventBus.GameScreenEvent(GameScreenEventType.MixUse);
    }

    /// <summary>The multicolour chip has the colour of the one that it is mixed with.</summary>
    static ChipColor ColorOf(Chip chip, Chip other) => chip.color == ChipColor.Universal ? other.color : chip.color;

    void HitCell(Slot slot, ChipColor color)
    {
        board.JellyCrush(slot.coord);
        board.BubbleCrush(slot.coord);
        board.BlockCrush(slot.coord, beside: true, byUser: true, color: color);
    }
}
