namespace Purlpaws;

/// <summary>Sets up the makers' tools. Only the first scene of a development build makes the panel.</summary>
sealed class DebugSetup : Subsystem
{
    // TODO(debug): the bots, the profile's cheats and the log of board states
    public override void RegisterTemplates() => Templates.Register(nameof(DebugPanel), DebugKit.BuildOverlay);
}
