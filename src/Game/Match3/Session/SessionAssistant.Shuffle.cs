using System.Collections;

namespace Purlpaws;

public sealed partial class SessionAssistant
{
    /// <summary>Mixes the simple chips until there is a move; without one the level is lost.</summary>
    /// <param name="force">Even if there is a move.</param>
    public IEnumerator Shuffle(bool force)
    {
        if (!isPlaying || swaping || IsAnySolution() || !force && balancer.IsAnyMoveAvailable()) yield break;

        ChangeState(State.Shuffle);
        isPlaying = false;
        var shuffle = new BoardShuffle(this);
        yield return shuffle.Run();

        // What was still on its way to the goal may have reached it meanwhile.
        if (shuffle.IsPlayable || IsTargetRoutineOver)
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

    /// <summary>Exchanges the chips of these cells at random.</summary>
    internal void RawShuffle(List<Slot> slots)
    {
        EventCounter();
        for (int i = 1; i < slots.Count; i++) SwapSlots(slots[i], slots[random.Range(0, i + 1)]);
    }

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
}
