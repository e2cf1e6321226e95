/*
 * Hands the GUID of a starting special event straight to the current subscribers; nothing is
 * stored, so whoever subscribes later does not hear of it.
 */
namespace Purlpaws.EventSystem;

public interface IMapEvents : IEvents
{
    event Action<string>? onSpecialEventStarted;
}

public interface IMapTriggers : ITriggers
{
    void StartSpecialEvent(string specialEventGuid);
}

/// <summary>Special events by name; quests wait for them.</summary>
public sealed class MapEventBus : EventBus, IMapEvents, IMapTriggers
{
    public event Action<string>? onSpecialEventStarted;

    public void StartSpecialEvent(string specialEventGuid) => onSpecialEventStarted?.Invoke(specialEventGuid);
}
