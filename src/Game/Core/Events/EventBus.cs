namespace Purlpaws.EventSystem;

/// <summary>
/// The events of one domain. Its owner makes the bus, registers it in <see cref="Core"/> and fires most of it; a
/// subscriber that throws ends the firing.
/// </summary>
public abstract class EventBus;
