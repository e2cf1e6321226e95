using System.Collections;

namespace Purlpaws;

/// <summary>Does to the chip that is tapped what a multicolour chip would do if the two were swapped.</summary>
public sealed class BoosterBasket : IBoosterLogic
{
    const string Arrival = "field_use_in_new", Start = "field_use_idle_start", Swallow = "2rainbow";
    const string Loop = "field_use_idle_loop", End = "field_use_idle_end";

    const float StartDelay = 0.1f, LiftTime = 0.25f, LastLook = 0.2f;
    const int WholeBoardScore = 1000;

    /// <summary>The multicolour chip that the basket has lifted. It holds the board until it is struck.</summary>
    Chip? lifted;

    public override BoosterType boosterType => BoosterType.Basket;

    public override bool FilterTarget(Slot slot) => ReachableChip(slot) != null;

    protected override IEnumerator PreLogic(Slot target)
    {
        string usual = animationPre;
        if (target.chip is { chipType: ChipType.MultiColorBomb } multi)
        {
            Lift(multi, target);
            animationPre = "";
        }
        else
        {
            Play(animationPre = Arrival);
        }
        yield return base.PreLogic(target);
        animationPre = usual;
    }

    protected override IEnumerator Logic(Slot target)
    {
        // Over a multicolour chip the basket grows from nothing. Shown any earlier, it would be there at full size.
        skeletonAnimation?.Node.Active = true;
        float seconds = Play(lifted != null ? Swallow : Start);
        yield return Wait.Seconds(StartDelay);
        AudioAssistant.Shot("BoosterBasket");
        Session.EventCounter();

        // A belt or a late match may have emptied the cell.
        if (target.chip is { chipType: var type, color: var color })
        {
            yield return type == ChipType.MultiColorBomb ? ClearBoard(target, seconds)
                : Chip.IsPowerup(type) ? Multiply(target, type, color)
                : ClearColor(target, type, color);
        }
        yield return Wait.Seconds(seconds);
        TellUse(GameScreenEventType.UseBoosterBasket);
    }

    protected override void OnDisable()
    {
        DropLifted();
        base.OnDisable();
    }

    void Lift(Chip multi, Slot slot)
    {
        (lifted, multi.busy) = (multi, true);
        multi.Node.MoveTo(slot.Node.Position + new Vector2(0, ProjectParameters.SlotOffset / 2), LiftTime)
            .WithEase(Ease.OutCirc).LivingWith(this).Completed(multi.Minimize);
    }

    /// <summary>
    /// Ends the lifted multicolour chip. It has shrunk away, so it must not stay in its cell if something has protected
    /// it.
    /// </summary>
    void DropLifted()
    {
        if (lifted.Alive() is { destroying: false, IsReleasing: false, slot: not null } multi) multi.Release();
        lifted = null;
    }

    /// <summary>Ducks, thimbles and extra moves take only their own kind with them.</summary>
    IEnumerator ClearColor(Slot from, ChipType type, ChipColor color)
    {
        bool isOwnKind = type is ChipType.Duck or ChipType.Thimble or ChipType.ExtraMoves;
        var chips = Slot.GetAll(
            static slot => !slot.vineLocked && !slot.soapLocked,
            chip => chip.color == color && (!isOwnKind || chip.chipType == type)).ConvertAll(static slot => slot.chip!);

        Play(Loop, loop: true);
        yield return CreateLightningForChips(from, chips, static chip =>
        {
            MultiColorBomb.PrepareChipsToCrush(chip);
            MultiColorBomb.HighlightSlot(chip.slot);
        });
        if (isOwnKind) Play(End);
        yield return Wait.Seconds(MultiColorBomb.GetShotDuration() + LastLook);
        if (!isOwnKind) Play(End);

        chips.ForEach(SetChipScore);
        Session.ShakeBoard(strength: 1, duration: 0.2f);
        Board.ChipsCrush(chips);
    }

    /// <summary>All plain chips of a special's colour become its kind, and go off.</summary>
    IEnumerator Multiply(Slot from, ChipType type, ChipColor color)
    {
        var (cells, plain) = MultiColorBomb.GetBombMixCandidates(color);
        Play(Loop, loop: true);
        yield return CreateLightningForChips(from, plain,
            chip => MultiColorBomb.Convert(chip.slot!.coord, type = MultiColorBomb.Crosswise(type), color));
        yield return Wait.Seconds(MultiColorBomb.GetShotDuration() + 0.35f * Match3SettingsProxy.ChipDestroySpeed);
        Play(End);
        Session.EventCounter();
        yield return null;

        Session.ShakeBoard(strength: 2, duration: 0.2f);
        MultiColorBomb.CrushSlotsInMix(cells);
    }

    /// <param name="seconds">When the shots have to land.</param>
    IEnumerator ClearBoard(Slot from, float seconds)
    {
        var cells = MultiColorBomb.GetDoubleMixSlots();
        MultiColorBomb.PrepareSlotsToCrush(cells);
        float flight = 2 * MultiColorBomb.GetShotDuration();
        from.chip?.Minimize();
        yield return Wait.Seconds(seconds - flight - StartDelay);

        foreach (var cell in cells) MultiColorBomb.CreateLightning(from.Node.Position, cell.Node, flight);
        yield return Wait.Seconds(flight);

        Session.ShakeBoard(strength: 5, duration: 0.4f);
        int struck = Board.AllSlotsCrush(colorCrush: true);
        Slot.SetScore(struck * ProjectParameters.ScoreForSimpleChip + WholeBoardScore, from.Node.Position);
        DropLifted();
    }

    /// <summary>One shot after another; <paramref name="land"/> gets each chip that is still where it was.</summary>
    IEnumerator CreateLightningForChips(Slot from, List<Chip> chips, Action<Chip> land)
    {
        float delay = MultiColorBomb.GetShotDelay(chips.Count), ahead = 0;
        foreach (var chip in chips)
        {
            if (chip.IsReleasing || chip.slot is not { } slot) continue;
            MultiColorBomb.CreateLightning(from.Node.Position, slot.Node, MultiColorBomb.GetShotDuration(),
                withSound: true, () =>
                {
                    if (IsActive && slot.chip == chip) land(chip);
                });
            // Many shots can start in one frame.
            for (ahead += delay; ahead > 0; ahead -= Time.Delta) yield return null;
        }
    }

    static void SetChipScore(Chip chip) => chip.slot?.SetScore(LevelInPlay.Profile!.IsTargetColor(chip.color)
        ? ProjectParameters.ScoreForTargetColor
        : ProjectParameters.ScoreForSimpleChip);
}
