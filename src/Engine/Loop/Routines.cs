using System.Collections;

namespace Purlpaws.Engine;

/// <summary>All running routines, in the order of their start.</summary>
static class Routines
{
    static readonly List<Routine> running = new();

    public static Routine Start(Component owner, IEnumerator body)
    {
        var routine = new Routine(owner, body);
        routine.Resume();
        if (!routine.IsDone) running.Add(routine);
        return routine;
    }

    public static void Step()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++) running[i].Step();
        running.RemoveAll(static routine => routine.IsDone);
    }

    public static void EndOfFrame()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++)
            if (running[i].WaitsForEndOfFrame) running[i].Resume();
    }

    public static void Clear() => running.Clear();
}

public abstract partial class Component
{
    List<Routine>? routines;

    /// <summary>Starts a routine; its first step runs inside this call. On an
    /// object that is off nothing runs.</summary>
    public Routine StartRoutine(IEnumerator body)
    {
        if (node is not { ActiveInHierarchy: true } || IsDoomed)
        {
            EngineLog.Warning($"No routine starts on {this}: the object is off");
            var refused = new Routine(this, body);
            refused.Stop();
            return refused;
        }

        var routine = Routines.Start(this, body);
        if (!routine.IsDone)
        {
            routines ??= new List<Routine>();
            if (routines.Count >= 8) routines.RemoveAll(static r => r.IsDone);
            routines.Add(routine);
        }
        return routine;
    }

    /// <summary>Ends all routines of this component; one that calls this still runs to its next wait.</summary>
    public void StopAllRoutines()
    {
        if (routines == null) return;
        foreach (var routine in routines) routine.Stop();
        routines.Clear();
    }
}
