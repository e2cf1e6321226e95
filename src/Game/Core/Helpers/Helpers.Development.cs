using System.Globalization;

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

    /// <summary>The game's version, such as "1.12.3".</summary>
    public static string GetVersion() => VersionHelpers.CachedAppVersion;

    public static string GetBuildNumber() => Device.Facts.BuildNumber.ToString(CultureInfo.InvariantCulture);
}
