using System.Reflection;
using System.Runtime.CompilerServices;

namespace Purlpaws.EventSystem;

/// <summary>
/// Finds events by the names that quest data gives them: a bus and one of its events. Only events without
/// arguments can be had this way.
/// </summary>
public static class EventReflection
{
    /// <summary>All buses by name.</summary>
    public static readonly IReadOnlyDictionary<string, Type> eventBusMap = typeof(EventBus).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(EventBus)))
        .ToDictionary(type => type.Name);

    /// <summary>Reads the names now, so that the first quest doesn't have to wait for it.</summary>
    public static void Setup() => RuntimeHelpers.RunClassConstructor(typeof(EventReflection).TypeHandle);

    public static void Subscribe(string eventBusName, string eventName, Action action)
    {
        if (Find(eventBusName, eventName) is var (bus, found)) found.AddEventHandler(bus, action);
    }

    public static void Unsubscribe(string eventBusName, string eventName, Action action)
    {
        if (Find(eventBusName, eventName) is var (bus, found)) found.RemoveEventHandler(bus, action);
    }

    static (object Bus, EventInfo Event)? Find(string eventBusName, string eventName)
    {
        if (!eventBusMap.TryGetValue(eventBusName, out var type))
        {
            EngineLog.Error($"Could not find event bus named '{eventBusName}'");
            return null;
        }
        if (!Core.Exists(type))
        {
            EngineLog.Warning($"Could not find existing instance of event bus named '{eventBusName}'");
            return null;
        }
        if (type.GetEvent(eventName) is not { } found || found.EventHandlerType != typeof(Action))
        {
            EngineLog.Error($"Could not find event '{eventName}' in '{eventBusName}'");
            return null;
        }
        return (Core.Get(type)!, found);
    }
}
