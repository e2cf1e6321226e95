namespace Purlpaws;

/// <summary>Plays the game's sounds by name.</summary>
public sealed partial class AudioAssistant : Component
{
    /// <summary>Told of every sound that is asked for.</summary>
    public static event Action<string>? Asked;

    static AudioAssistant() => Statics.OnReset(() => Asked = null);

    /// <summary>Plays a sound once. Unknown names are silent.</summary>
    public static void Shot(string sound) => Asked?.Invoke(sound);
}
