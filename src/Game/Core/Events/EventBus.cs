namespace Purlpaws.EventSystem;

/// <summary>What can be heard on a bus. Each bus has an interface for those who only listen.</summary>
public interface IEvents;

/// <summary>What can be fired on a bus.</summary>
public interface ITriggers;

/// <summary>
/// The events of one domain. Its owner makes the bus, registers it in <see cref="Core"/> and fires most of it; a
/// subscriber that throws ends the firing.
/// </summary>
public abstract class EventBus : IEvents, ITriggers;
