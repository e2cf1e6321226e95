namespace Purlpaws.EventSystem;

/// <summary>Special events by name; quests wait for them.</summary>
public sealed class MapEventBus : EventBus
{
    public event Action<string>? onSpecialEventStarted;

    public void StartSpecialEvent(string specialEventGuid) => onSpecialEventStarted?.Invoke(specialEventGuid);
}
