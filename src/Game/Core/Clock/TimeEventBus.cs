namespace Purlpaws.EventSystem;

public interface ITimeEvents : IEvents;

public interface ITimeTriggers : ITriggers;

/// <summary>Quest data can name it, but it has no events yet.</summary>
public sealed class TimeEventBus : EventBus, ITimeEvents, ITimeTriggers;
