namespace Purlpaws.EventSystem.Triggers;

/// <summary>Names an event without arguments, such as "onWin" of "SessionEventBus".</summary>
public sealed record EventDescription
{
    public string? eventBusName;
    public string? eventName;

    public EventDescription() { }

    public EventDescription(string eventBusName, string eventName) =>
        (this.eventBusName, this.eventName) = (eventBusName, eventName);
}

/// <summary>Any event of any bus, by name. Without a description it never fires.</summary>
public sealed class EventOccurredTrigger : BaseTrigger, ICoreEventListener
{
    public EventDescription? eventDescription;

    public EventOccurredTrigger() { }

    public EventOccurredTrigger(EventDescription eventDescription) => this.eventDescription = eventDescription;

    protected override object? KeyFields => eventDescription;

    string BusName => eventDescription?.eventBusName ?? "";
    string EventName => eventDescription?.eventName ?? "";

    /// <summary>Its bus isn't registered yet, as a level's on the map. The trigger hears when it is.</summary>
    bool IsBusAway => EventReflection.eventBusMap.TryGetValue(BusName, out var bus) && !Core.Exists(bus);

    public void HandleSubsystemRegister(Type type)
    {
        if (!isActive || EventReflection.eventBusMap.GetValueOrDefault(BusName) != type) return;
        EventReflection.Subscribe(BusName, EventName, HandleEvent);
    }

    public void HandleSubsystemUnregister(Type type) { }

    protected override void OnStart()
    {
        Core.AddListener(this);
        if (!IsBusAway) EventReflection.Subscribe(BusName, EventName, HandleEvent);
    }

    protected override void OnStop()
    {
        Core.RemoveListener(this);
        if (!IsBusAway) EventReflection.Unsubscribe(BusName, EventName, HandleEvent);
    }

    void HandleEvent() => Fire();
}
