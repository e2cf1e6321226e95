namespace Purlpaws.Engine;

/// <summary>
/// Tweens, calls and pauses on one timeline, which loops, eases and ends as a whole. A tween that comes here no longer
/// runs by itself; it takes its start values when its turn comes, or at once if its length follows from a speed.
/// </summary>
public sealed class Sequence : Tween
{
    // In the order of their times; those at the same time in the order of their coming.
    readonly List<Item> items = new();
    double position;
    double lastStart;

    public Sequence()
    {
        Ease = Ease.Linear;
        Tweens.Run(this);
    }

    /// <summary>Runs a tween after everything that was added so far.</summary>
    public Sequence Append(Tween tween) => Add(Length, tween);

    /// <summary>Makes a call after everything that was added so far.</summary>
    public Sequence Append(Action call) => Add(new Item(Length, null, call));

    public Sequence AppendPause(float seconds)
    {
        lastStart = Length;
        Length += seconds;
        return this;
    }

    /// <summary>Runs a tween together with what was added last.</summary>
    public Sequence Join(Tween tween) => Add(lastStart, tween);

    public Sequence Insert(float at, Tween tween) => Add(at, tween);

    public Sequence Insert(float at, Action call) => Add(new Item(at, null, call));

    Sequence Add(double at, Tween tween)
    {
        Tweens.Forget(tween);
        tween.Sequence = this;
        if (tween.Legs == Endless)
        {
            EngineLog.Warning("A tween without end runs once in a sequence; loop the sequence instead");
            tween.Legs = 1;
        }
        if (tween.Speed > 0) tween.BeginNow();
        return Add(new Item(at, tween, null));
    }

    Sequence Add(Item item)
    {
        int place = items.Count;
        while (place > 0 && items[place - 1].At > item.At) place--;
        items.Insert(place, item);
        lastStart = item.At;
        Length = Math.Max(Length, item.At + (item.Tween?.Total ?? 0));
        return this;
    }

    /// <summary>True once everything that the sequence moves is gone.</summary>
    internal override bool IsOrphaned
    {
        get
        {
            if (base.IsOrphaned) return true;
            bool movesSomething = false;
            foreach (var item in items)
            {
                if (item.Tween is not { } tween || (tween.Target == null && tween is not Engine.Sequence)) continue;
                if (!tween.IsOrphaned) return false;
                movesSomething = true;
            }
            return movesSomething;
        }
    }

    internal override void Rewind()
    {
        base.Rewind();
        RewindItems();
    }

    internal override void ForgetCalls()
    {
        base.ForgetCalls();
        foreach (var item in items) item.ForgetCalls();
    }

    internal override void End()
    {
        foreach (var item in items)
            if (item.Tween is { IsDone: false } tween) tween.End();
        base.End();
    }

    internal override void LetGo()
    {
        foreach (var item in items) item.Tween?.LetGo();
    }

    private protected override void PassLeg(int leg, bool forward, bool tells)
    {
        int life = Lives;
        bool endsAtStart = IsWayBack(leg) == forward;
        Show(Eased(endsAtStart ? 0 : 1), tells && forward && !endsAtStart);
        if (HasChangedSince(life)) return;

        if (!TurnsBack && forward) RewindItems();
        else if (!TurnsBack) GoToPosition(Length, tells: false);
        foreach (var item in items) item.ForgetCalls();
    }

    private protected override void Show(float way, bool tells) => GoToPosition(Math.Clamp(way, 0, 1) * Length, tells);

    void GoToPosition(double to, bool tells)
    {
        int life = Lives;
        if (to >= position)
        {
            for (int i = 0; i < items.Count && items[i].At <= to + Slack; i++)
            {
                items[i].GoForward(to, tells);
                if (HasChangedSince(life)) return;
            }
        }
        else
        {
            for (int i = items.Count - 1; i >= 0; i--) items[i].GoBack(to);
        }
        position = to;
    }

    void RewindItems()
    {
        for (int i = items.Count - 1; i >= 0; i--) items[i].GoBack(-1);
        position = 0;
    }

    /// <summary>A tween or a call, and how far it has come.</summary>
    sealed class Item(double at, Tween? tween, Action? call)
    {
        const double NotYet = -1;
        double moment = NotYet;
        bool called;

        public double At => at;
        public Tween? Tween => tween;

        public void GoForward(double position, bool tells)
        {
            if (tween != null)
            {
                GoTo(Math.Max(0, position - at), tells);
            }
            else if (!called && tells)
            {
                called = true;
                Guard.Run(call);
            }
        }

        public void GoBack(double position)
        {
            if (tween == null || moment == NotYet) return;
            if (position >= at)
            {
                GoTo(position - at, tells: false);
            }
            else
            {
                moment = NotYet;
                tween.Rewind();
            }
        }

        public void ForgetCalls()
        {
            called = false;
            tween?.ForgetCalls();
        }

        void GoTo(double newMoment, bool tells)
        {
            newMoment = Math.Min(newMoment, tween!.Total);
            if (newMoment == moment || tween.IsDone || tween.IsOrphaned) return;
            moment = newMoment;
            tween.GoTo(newMoment, tells);
        }
    }
}
