using System.Globalization;

namespace Purlpaws;

/// <summary>
/// Dotted versions such as "1.12.3". Comparisons look at the first two numbers only, and are false for a text
/// that is no version.
/// </summary>
public static class VersionHelpers
{
    public static bool IsAppVersionEquals(string target, string? app = null) => Compare(target, app) == 0;
    public static bool IsAppVersionLowerThan(string target, string? app = null) => Compare(target, app) < 0;
    public static bool IsAppVersionLowerOrEqualsThan(string target, string? app = null) => Compare(target, app) <= 0;

    /// <summary>The version after the given one: its next patch if it is of this release, else this release's first.</summary>
    public static string IncrementVersion(string target)
    {
        int patch = IsAppVersionEquals(target) ? GetPatchVersion(target) + 1 : 0;
        return ParseVersion(Device.Facts.AppVersion) is [int major, int minor, ..] ? $"{major}.{minor}.{patch}" : target;
    }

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

    /// <summary>How the app's version stands to the target; null if one of them is no version.</summary>
    static int? Compare(string target, string? app)
    {
        if (ParseVersion(app ?? Device.Facts.AppVersion) is not { } ours || ParseVersion(target) is not { } theirs) return null;
        return (ours[0], ours[1]).CompareTo((theirs[0], theirs[1]));
    }

    static int GetPatchVersion(string text) =>
        int.TryParse(text[(text.LastIndexOf('.') + 1)..], CultureInfo.InvariantCulture, out int patch) ? patch : 0;
}
