namespace Purlpaws;

/// <summary>Sets up gifts, streaks and the events that come and go with the calendar.</summary>
sealed class EventsSetup : Subsystem
{
    // TODO(events): register the templates, services and screens here
}
