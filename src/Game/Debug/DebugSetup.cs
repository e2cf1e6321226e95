namespace Purlpaws;

/// <summary>Sets up the makers' tools: the debug panel's view, cheats and bots.</summary>
sealed class DebugSetup : Subsystem
{
    // TODO(debug): register the templates, services and screens here
}
