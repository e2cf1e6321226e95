using System.Collections;

namespace Purlpaws;

// Fireworks that are ready in the same frame share one wave; a later wave waits for the one that runs.
public sealed partial class Firework
{
    const int Score = 1000;

    /// <summary>Seconds from the full gauge to the launch, and from there to the wave.</summary>
    const float DestroyAnimationDelay = 0.25f, DestroyFieldDelay = 0.55f;

    /// <summary>The fireworks that wait for the next wave, and those of the wave that runs.</summary>
    static readonly List<Firework> scheduled = new(), processing = new();

    static bool isWavePending;

    /// <summary>The cells of the rings around it; the same place in both lists is one step of the wave.</summary>
    List<int2> horCrushCoords = [], verCrushCoords = [];

    bool isExploding;

    static Firework() => Statics.OnReset(ResetStatics);

    /// <summary>The firework waits for its wave, or the wave is running.</summary>
    public bool waitingForDamage { get; private set; }

    public static void ResetStatics()
    {
        scheduled.Clear();
        processing.Clear();
        isWavePending = false;
    }

    IEnumerator DestroyRoutine()
    {
        isExploding = true;
        yield return Wait.Seconds(DestroyAnimationDelay);
        while (flights > 0 || Session.currentState == SessionAssistant.State.BonusGame) yield return null;

        aboutToBoomParticles.Node.Active = false;
        art.Play("destroy", track: 1);
        PoolManager.GetParticles("fx-launch-firework", art.Node.Position);
        Session.EventCounter();
        LeaveSlots();
        yield return Wait.Seconds(DestroyFieldDelay);

        ScheduleWave();
        while (waitingForDamage) yield return null;
        AddScore(Score);
        Release();
    }

    void LeaveSlots()
    {
        Spare(slot);
        foreach (var side in Utils.CakeSides)
        {
            Spare(slot[side]);
            if (PartAt<Firework>(slot[side]) is not { } part)
            {
                GameLogger.Match3.Error("Firework part is null, something is wrong here.");
                continue;
            }
            part.ClearSlot();
            part.SpawnBomb(notify: true, isDone: false);
            part.Release();
        }
        ClearSlot();
        this.SpawnBomb(notify: true, isDone: false);
        this.FinishedCrush();
        SlotGravity.Reshading();
    }

    /// <summary>Protects what lay under the firework from further hits in this board event.</summary>
    static void Spare(Slot? cell)
    {
        cell?.jelly?.ResetCounter();
        cell?.soapBubble?.ResetCounter();
    }

    void ScheduleWave()
    {
        waitingForDamage = true;
        scheduled.Add(this);
        if (isWavePending) return;
        isWavePending = true;
        StartRoutine(WaveRoutine());
    }

    static IEnumerator WaveRoutine()
    {
        bool followsAnother = processing.Count > 0;
        while (processing.Count > 0) yield return null;
        yield return Wait.EndOfFrame;

        isWavePending = false;
        processing.AddRange(scheduled);
        scheduled.Clear();
        if (followsAnother) Session.EventCounter();
        Session.ShakeBoard(strength: 5, duration: 0.4f);

        int steps = processing.Max(static firework => firework.horCrushCoords.Count);
        for (int step = 0; step < steps; step++)
            if (Strike(step) > 0) yield return null;

        foreach (var firework in processing) firework.waitingForDamage = false;
        processing.Clear();
    }

    /// <summary>
    /// Strikes the cells of one step of the wave; returns how many chips are destroyed. Each firework has a board event
    /// of its own for its whole wave, so that it hits each obstacle only once.
    /// </summary>
    static int Strike(int step)
    {
        var board = Core.Get<FieldAssistant>()!;
        int crushed = 0;
        for (int i = 0; i < processing.Count; i++)
        {
            if (i > 0) Session.EventCounter();
            var (hor, ver) = (At(processing[i].horCrushCoords), At(processing[i].verCrushCoords));
            crushed += board.SquareCrushIterate(hor, ver, colorCrush: true);
        }
        for (int i = 1; i < processing.Count; i++) Session.EventDecounter();
        return crushed;

        int2 At(List<int2> coords) => step < coords.Count ? coords[step] : int2.Null;
    }
}
