using System.Globalization;

namespace Purlpaws;

/// <summary>
/// Dotted versions such as "1.12.3". Comparisons look at the first two numbers only, and are false for a text
/// that is no version.
/// </summary>
public static class VersionHelpers
{
    static string? _appVersion;

    static VersionHelpers() => Statics.OnReset(ResetCache);

    public static string CachedAppVersion => _appVersion ??= Device.Facts.AppVersion;

    /// <summary>Forgets the app's version, so that the device is asked for it again.</summary>
    public static void ResetCache() => _appVersion = null;

    public static bool IsAppVersionEquals(string target, string? app = null) => Compare(target, app) == 0;
    public static bool IsAppVersionEquals(int[]? app, int[]? target) => Compare(app, target) == 0;
    public static bool IsAppVersionLowerThan(string target, string? app = null) => Compare(target, app) < 0;
    public static bool IsAppVersionLowerOrEqualsThan(string target, string? app = null) => Compare(target, app) <= 0;

    /// <summary>The version after the given one: its next patch if it is of this release,
    /// else this release's first.</summary>
    public static string IncrementVersion(string target) =>
        GetFormattedVersionString(IsAppVersionEquals(target) ? GetPatchVersion(target) + 1 : 0);

    /// <summary>The version with its patch number raised by one, whatever the release.</summary>
    public static string IncrementPatchVersion(string text)
    {
        var (major, minor, patch) = ParseWhole(text);
        return GetFormattedVersionString(major, minor, patch + 1);
    }

    /// <summary>A version without superfluous zeroes: "01.2.03" becomes "1.2.3".</summary>
    public static string GetFormattedVersionString(string text)
    {
        var (major, minor, patch) = ParseWhole(text);
        return GetFormattedVersionString(major, minor, patch);
    }

    public static string GetFormattedVersionString(int major, int minor, int patch) => $"{major}.{minor}.{patch}";
    public static string GetFormattedVersionString(int major, int minor) => $"{major}.{minor}";

    /// <summary>The version text of a patch of this release.</summary>
    public static string GetFormattedVersionString(int patch) =>
        ParseVersion(CachedAppVersion) is [int major, int minor, ..]
            ? GetFormattedVersionString(major, minor, patch)
            : $"{CachedAppVersion}.{patch}";

    /// <summary>The last number of a version; 0 if that isn't a number.</summary>
    public static int GetPatchVersion(string text) =>
        int.TryParse(text[(text.LastIndexOf('.') + 1)..], CultureInfo.InvariantCulture, out int patch) ? patch : 0;

    /// <summary>All numbers of a version, at least two; null if it is none.</summary>
    public static int[]? ParseVersion(string? text)
    {
        if (string.IsNullOrEmpty(text)) return null;
        string[] parts = text.Split('.');
        int[] version = new int[Math.Max(2, parts.Length)];
        for (int i = 0; i < parts.Length; i++)
            if (!int.TryParse(parts[i], CultureInfo.InvariantCulture, out version[i])) return null;
        return version;
    }

    /// <summary>Compares the app's version with the target; null if one of them is no version.</summary>
    static int? Compare(string target, string? app) =>
        Compare(ParseVersion(app ?? CachedAppVersion), ParseVersion(target));

    static int? Compare(int[]? app, int[]? target) =>
        app != null && target != null ? (app[0], app[1]).CompareTo((target[0], target[1])) : null;

    static (int Major, int Minor, int Patch) ParseWhole(string text) =>
        ParseVersion(text) is [int major, int minor, int patch]
            ? (major, minor, patch)
            : throw new ArgumentOutOfRangeException(nameof(text),
                $"[Version: {text}] TargetVersion must have major, minor and patch versions with '.' as separator");
}
