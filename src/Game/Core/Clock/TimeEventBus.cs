namespace Purlpaws.EventSystem;

public interface ITimeEvents : IEvents;

public interface ITimeTriggers : ITriggers;

/// <summary>Known to quest data by its name; nothing happens on it yet.</summary>
public sealed class TimeEventBus : EventBus, ITimeEvents, ITimeTriggers;
