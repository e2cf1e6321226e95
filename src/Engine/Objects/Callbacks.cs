/*
 * Holds the enabled components that override OnStart, OnFrame or OnFixedStep, and calls them. A
 * component registers when it is enabled and unregisters when disabled. Both runs first empty the
 * shared queue of starts, so that OnStart comes before the component's first frame or step.
 */
namespace Purlpaws.Engine;

/// <summary>The components that wait for a start, a frame or a fixed step.</summary>
static class Callbacks
{
    static readonly Queue<Component> starts = new();
    static readonly CallList frames = new();
    static readonly CallList fixedSteps = new();

    public static void Register(Component component, CallbackSet set)
    {
        if (set.Start) starts.Enqueue(component);
        if (set.Frame) frames.Add(component);
        if (set.FixedStep) fixedSteps.Add(component);
    }

    /// <summary>
    /// The queue of starts is left alone, since StartIfDue passes over a component that is no
    /// longer live or was started already.
    /// </summary>
    public static void Unregister(Component component, CallbackSet set)
    {
        if (set.Frame) frames.Remove(component);
        if (set.FixedStep) fixedSteps.Remove(component);
    }

    public static void RunFixedStep()
    {
        RunStarts();
        fixedSteps.Run(static component => component.CallFixedStep());
    }

    public static void RunFrame()
    {
        RunStarts();
        frames.Run(static component => component.CallFrame());
    }

    public static void Clear()
    {
        starts.Clear();
        frames.Clear();
        fixedSteps.Clear();
    }

    static void RunStarts()
    {
        while (starts.TryDequeue(out var component)) component.StartIfDue();
    }

    /// <summary>Components in the order of their switching on; safe to change while it runs.</summary>
    sealed class CallList
    {
        readonly List<Component?> items = new();
        readonly Dictionary<Component, int> places = new(ReferenceEqualityComparer.Instance);
        int gaps;

        public void Add(Component component)
        {
            places[component] = items.Count;
            items.Add(component);
        }

        public void Remove(Component component)
        {
            if (!places.Remove(component, out int place)) return;
            // Emptying the slot instead of removing it keeps the other places valid and a running
            // loop from skipping a component.
            items[place] = null;
            gaps++;
        }

        public void Run(Action<Component> call)
        {
            // Fixed beforehand, so a component added by a callback waits for the next run.
            int count = items.Count;
            for (int i = 0; i < count; i++)
            {
                if (items[i] is not { IsDoomed: false } component) continue;
                component.StartIfDue();
                Guard.Run(component, call);
            }
            // Closing up moves items, so it waits until the loop is over. With 17 gaps, 64 slots
            // are closed up (17 > 16), but 68 are not (17 > 17 fails).
            if (gaps > 16 && gaps > items.Count / 4) Close();
        }

        public void Clear()
        {
            items.Clear();
            places.Clear();
            gaps = 0;
        }

        void Close()
        {
            items.RemoveAll(item => item == null);
            for (int i = 0; i < items.Count; i++) places[items[i]!] = i;
            gaps = 0;
        }
    }
}
