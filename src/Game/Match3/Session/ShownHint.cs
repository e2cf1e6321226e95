using System.Collections;

namespace Purlpaws;

/// <summary>
/// What is seen of a hint: a swap, or a booster that would win. It ends by itself at the next board event.
/// </summary>
sealed class ShownHint(SessionAssistant session)
{
    const float NudgeShare = 0.3f, NudgeForce = 10, SwollenChip = 1.065f, MoveTime = 0.6f, PauseTime = 0.4f;
    const int CyclesInARow = 3;

    /// <summary>The cells inside the outline.</summary>
    readonly List<Slot> _hintSlots = new();
    Routine? asyncHintRoutine, _boosterFlashRoutine;
    HintArrow? hintArrow;

    public bool IsForBooster => _boosterFlashRoutine != null;

    public void Show(Move? move)
    {
        if (move is not { potential: > 0, solution: not null }) return;
        asyncHintRoutine?.Stop();
        asyncHintRoutine = session.StartRoutine(AsyncHint(move));
    }

    /// <summary>Shows a hint at a move, whatever is shown now.</summary>
    public IEnumerator ForceShow(Move move)
    {
        Stop(move);
        yield return null;
        Show(move);
    }

    public void ShowBooster(IBoosterPanel panel, Slot slot, BoosterType boosterType)
    {
        asyncHintRoutine?.Stop();
        HideOutline();
        _boosterFlashRoutine = session.StartRoutine(BoosterFlashRoutine(panel, slot, boosterType));
    }

    public void Stop(Move? move)
    {
        HideOutline();
        asyncHintRoutine?.Stop();
        Tweens.Kill("hint", complete: true);
        foreach (var chip in move?.solution?.chips ?? []) chip.slot?.StopFlashing();
    }

    /// <summary>Hides the outline until the swap's next cycle.</summary>
    public void DisableOutline()
    {
        foreach (var slot in _hintSlots) slot.DisableOutline();
        if (hintArrow.IsAlive()) hintArrow.Hide();
    }

    public void HideOutline()
    {
        DisableOutline();
        _hintSlots.Clear();
    }

    /// <summary>Forgets the routines of the last level, which have ended with it.</summary>
    public void Reset() => asyncHintRoutine = _boosterFlashRoutine = null;

    IEnumerator AsyncHint(Move move)
    {
        int level = LevelInPlay.Number;
        if (ProjectParameters.NewHintMaxLevel is var last and not -1 && level > last) return HintJumping(move);
        return HintOutline(move, ProjectParameters.NewHintOutlineMaxLevel is var most && (most == -1 || level <= most));
    }

    /// <summary>
    /// Shows a move: the chip leans towards its new cell, again and again until the board changes, and a line runs
    /// around it and the match.
    /// </summary>
    IEnumerator HintOutline(Move move, bool withOutline)
    {
        HideOutline();
        if (DefineFromToHintChips(move) is not var (from, to)) yield break;
        CollectHintSlots(move, from, to);

        for (int shownFor = session.eventCount; session.eventCount == shownFor;)
        {
            if (withOutline) DrawOutline(from, to);
            yield return HintOutlineCycle(move, from, to, shownFor);
            // Without a pause it would only blink.
            if (session.hintDelay > 0) DisableOutline();
            yield return UntilChanged(shownFor, session.hintDelay);
            yield return null;
        }
        HideOutline();
    }

    /// <summary>The cell of the chip that completes the match, and the cell that it goes to.</summary>
    static (Slot From, Slot To)? DefineFromToHintChips(Move move)
    {
        if (Slot.GetSlot(move.from) is not { } from || Slot.GetSlot(move.to) is not { } to) return null;
        return from.chip != null && move.solution!.chips.Contains(from.chip) ? (from, to) : (to, from);
    }

    /// <summary>Where the match will lie, and where its last chip comes from.</summary>
    void CollectHintSlots(Move move, Slot from, Slot to)
    {
        foreach (var chip in move.solution!.chips)
            if (chip.slot is { } slot) _hintSlots.Add(slot == from ? to : slot == to ? from : slot);
        if (!_hintSlots.Contains(from)) _hintSlots.Add(from);
    }

    IEnumerator HintOutlineCycle(Move move, Slot from, Slot to, int shownFor)
    {
        for (int cycle = 0; cycle < CyclesInARow && session.eventCount == shownFor; cycle++)
        {
            if (from.chip is not { } mover || !IsThere(mover)) yield break;
            mover.impulse = (to.Node.Position - from.Node.Position) * (NudgeShare * NudgeForce);
            foreach (var chip in move.solution!.chips) Swell(chip);
            yield return UntilChanged(shownFor, MoveTime + PauseTime);
        }
    }

    /// <summary>Waits for some seconds, or until the board changes.</summary>
    IEnumerator UntilChanged(int shownFor, float seconds)
    {
        for (float passed = 0; passed < seconds && session.eventCount == shownFor; passed += Time.Delta)
            yield return null;
    }

    IEnumerator HintJumping(Move move)
    {
        foreach (var chip in move.solution!.chips)
        {
            if (!IsThere(chip)) continue;
            chip.slot?.Flashing(session.eventCount);
            yield return Wait.Seconds(0.05f);
        }
        yield return Wait.Seconds(session.hintDelay);
    }

    /// <summary>The cell and the booster's button flash, unless the player holds another booster.</summary>
    IEnumerator BoosterFlashRoutine(IBoosterPanel panel, Slot slot, BoosterType boosterType)
    {
        for (int shownFor = session.eventCount; session.eventCount == shownFor;)
        {
            if (panel.ActiveBooster == BoosterType.None || panel.ActiveBooster == boosterType)
            {
                slot.BoosterFlash();
                panel.BoosterFlash(boosterType);
            }
            yield return Wait.Seconds(ProjectParameters.BoosterHintRepeatDelay);
        }
        _boosterFlashRoutine = null;
    }

    void DrawOutline(Slot from, Slot to)
    {
        foreach (var slot in _hintSlots) slot.DrawOutline(_hintSlots);
        if (!hintArrow.IsAlive()) hintArrow = HintArrow.Create();
        hintArrow.Show(from, to);
    }

    static void Swell(Chip chip)
    {
        if (!IsThere(chip)) return;
        // One that is selected, swapped or just let go has another size for now, and would come back to that.
        if (chip.Node.LocalScale == Vector2.One)
            chip.Node.ScaleTo(SwollenChip, MoveTime / 2).Loops(2, yoyo: true).Id("hint");
        chip.slot?.Glow(MoveTime / 2);
    }

    static bool IsThere(Chip chip) => chip is { destroying: false, willDestroy: false, IsReleasing: false };
}
