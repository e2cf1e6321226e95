namespace Purlpaws;

/// <summary>Plays one level: its state, its counters, and the routines that run from the first swipe to the last star.</summary>
public sealed partial class SessionAssistant : Component
{
}
