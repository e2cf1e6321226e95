using System.Collections;

namespace Purlpaws;

public sealed partial class SessionAssistant
{
    const int MostRepairs = 201;

    /// <summary>How much the board shrinks while it is mixed, how far it tilts, and how fast.</summary>
    const float Shrinking = 0.4f, Tilt = 3, TiltSpeed = 40, ShrinkTime = 1f / 3;

    /// <summary>Mixes the simple chips until there is a move; without one the level is lost.</summary>
    /// <param name="force">Even if there is a move.</param>
    public IEnumerator Shuffle(bool force)
    {
        if (!isPlaying || swaping || !force && IsAnyMove() || IsAnySolution()) yield break;

        ChangeState(State.Shuffle);
        isPlaying = false;
        var slots = Slot.GetAll(chipPredicate: static chip => chip.chipType == ChipType.SimpleChip);
        yield return ShowMixing(0, 1);
        RawShuffle(slots);
        bool isPlayable;
        for (int repairs = 0; !(isPlayable = IsPlayable()) && repairs < MostRepairs; repairs++)
        {
            Repair(slots);
            ShowMixed(1);
            yield return null;
        }

        AudioAssistant.Shot("reshuffle");
        foreach (var slot in slots) slot.chip!.Node.MoveLocalTo(Vector2.Zero, ShrinkTime).On(Clock.Unscaled);
        yield return ShowMixing(1, 0);
        foreach (var slot in slots) slot.chip!.Node.LocalPosition = Vector2.Zero;

        // What was still on its way to the goal may have reached it meanwhile.
        if (isPlayable || IsTargetRoutineOver)
        {
            isPlaying = true;
            shuffleCount++;
            ChangeState(State.Field);
            yield break;
        }
        Verdict = ELevelResultName.fail;
        TellGameEnd();
        StopLevel();
        eventBus.ReshuffleFailed();
        TriggerLoseEvents();
    }

    /// <summary>
    /// Exchanges two chips at once; false if something is in the way. Where they are seen stays the same.
    /// </summary>
    public bool SwapSlots(Slot a, Slot b)
    {
        var (chipA, chipB) = (a.chip, b.chip);
        if (!CanSwapSlots(a, b) || !CanSwapChips(chipA, chipB)) return false;
        if (chipA != null) chipA.movementID = GetMovementID();
        if (chipB != null) chipB.movementID = GetMovementID();
        a.chip = chipB;
        b.chip = chipA;
        return true;
    }

    public static bool CanSwapSlots(Slot? a, Slot? b) => a is { hasBlock: false } && b is { hasBlock: false };

    /// <summary>The two cells can exchange their chips. One of the chips may be missing.</summary>
    public static bool CanSwapChips(Chip? a, Chip? b) => a != b;

    /// <summary>Shakes the picture of the board, which is a board event too.</summary>
    public void ShakeBoard(float strength, float duration)
    {
        if (GetShakeTransform()?.Get<GameCamera>() is not { } camera) return;
        EventCounter();
        camera.Shake(strength, duration);
    }

    /// <summary>The object that shakes: the board's camera. Null if there is none.</summary>
    public static Node? GetShakeTransform() => Core.GetOrDefault<CameraManager>()?.board.Node;

    /// <summary>Looks whether there is still a move, each time the board has changed and rested for a second.</summary>
    IEnumerator ShuffleRoutine()
    {
        int seenEvent = 1;
        for (float rested = 0; ;)
        {
            yield return null;
            rested = IsBusy || board.currentState != FieldAssistant.State.Idle ? 0 : rested + Time.Delta;
            if (rested <= 1 || eventCount <= seenEvent || IsTargetRoutineOver) continue;
            seenEvent = eventCount;
            yield return Shuffle(force: false);
        }
    }

    void RawShuffle(List<Slot> slots)
    {
        EventCounter();
        for (int i = 1; i < slots.Count; i++) SwapSlots(slots[i], slots[random.Range(0, i + 1)]);
    }

    /// <summary>Breaks up each match with a chip from elsewhere; without matches all is mixed again.</summary>
    void Repair(List<Slot> slots)
    {
        var matches = FindSolutions(calcPotential: false);
        if (matches.Count == 0) RawShuffle(slots);
        foreach (var match in matches)
        {
            var other = slots[random.Range(0, slots.Count)];
            var matched = match.chips.FindAll(static chip => chip.chipType == ChipType.SimpleChip);
            if (matched.Count > 0 && other.chip!.color != match.color)
                SwapSlots(other, matched[random.Range(0, matched.Count)].slot!);
        }
    }

    bool IsPlayable() => !IsAnySolution() && IsAnyMove();

    bool IsAnyMove()
    {
        Slot.DirtyAllChips();
        return balancer.IsAnyMoveAvailable();
    }

    static IEnumerator ShowMixing(float from, float to)
    {
        for (float way = 0; way < 1;)
        {
            way = Math.Min(1, way + Time.UnscaledDelta / ShrinkTime);
            ShowMixed(float.Lerp(from, to, Ease.InOutQuad.At(way)));
            yield return null;
        }
    }

    static void ShowMixed(float share)
    {
        if (Slot.folder is not { } folder) return;
        folder.LocalScale = new Vector2(1 - Shrinking * share);
        folder.LocalRotation = Tilt * share * MathF.Sin((float)(TiltSpeed * Time.Unscaled % Math.Tau));
    }
}
