namespace Purlpaws.EventSystem;

/// <summary>Marks the interface of a bus that only has its events, for code that listens.</summary>
public interface IEvents;

/// <summary>Marks the interface of a bus that only has what fires its events.</summary>
public interface ITriggers;

/// <summary>
/// The events of one domain. Its owner makes the bus, registers it in <see cref="Core"/> and fires most of it; a
/// subscriber that throws ends the firing.
/// </summary>
public abstract class EventBus : IEvents, ITriggers;
