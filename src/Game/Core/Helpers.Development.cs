namespace Purlpaws;

public static partial class Helpers
{
    /// <summary>Skips the slow parts of the start, for those who work on the game.</summary>
    public static bool EditorFastMode =>
        PurlpawsEnvironment.envType != EnvType.Release && Preferences.GetInt("EDITOR_FAST_MODE") > 0;
}
