namespace Purlpaws;

/// <summary>
/// The handlers that one condition or trigger has on services which come and go. Each is attached to its service now,
/// or when that registers, and detached from that very object when it goes or on <see cref="Clear"/>.
/// </summary>
sealed class Subscriptions : ICoreEventListener
{
    // Replaced, never changed: a handler may complete its quest, and so clear us, while we walk through them.
    Entry[] entries = [];

    public void Add<T>(Action<T> attach, Action<T> detach) where T : class
    {
        var entry = new Entry(typeof(T), service => attach((T)service), service => detach((T)service));
        entries = [.. entries, entry];
        Core.AddListener(this);
        entry.Attach();
    }

    public void Clear()
    {
        Core.RemoveListener(this);
        foreach (var entry in entries) entry.Detach();
        entries = [];
    }

    public void HandleSubsystemRegister(Type type)
    {
        foreach (var entry in entries)
            if (entry.Type == type && entries.Contains(entry)) entry.Attach();
    }

    public void HandleSubsystemUnregister(Type type)
    {
        foreach (var entry in entries)
            if (entry.Type == type) entry.Detach();
    }

    sealed class Entry(Type type, Action<object> attach, Action<object> detach)
    {
        object? service;

        public Type Type => type;

        public void Attach()
        {
            object? registered = Core.Subsystems.GetValueOrDefault(type);
            if (registered == service) return;
            Detach();
            service = registered;
            if (service != null) attach(service);
        }

        public void Detach()
        {
            if (service != null) detach(service);
            service = null;
        }
    }
}
