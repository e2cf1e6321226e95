namespace Purlpaws;

public static partial class Helpers
{
    const string EditorFastModeKey = "EDITOR_FAST_MODE";

    /// <summary>Skips the slow parts of the start, for those who work on the game.</summary>
    public static bool EditorFastMode
    {
        get => PurlpawsEnvironment.envType != EnvType.Release && Preferences.GetInt(EditorFastModeKey) > 0;
        set => Preferences.SetInt(EditorFastModeKey, value ? 1 : 0);
    }
}
