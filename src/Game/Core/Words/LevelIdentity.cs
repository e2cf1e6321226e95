using System.Globalization;

namespace Purlpaws;

/// <summary>A level's number and the group of players that this version is for.</summary>
public readonly record struct LevelIdentity(int levelNumber, string splitName = "")
{
    /// <summary>"012" or "012_b", as level files are called; null for other names.</summary>
    public static LevelIdentity? Parse(string name)
    {
        string[] parts = name.Split('_');
        return int.TryParse(parts[0], NumberStyles.None, CultureInfo.InvariantCulture, out int number)
            ? new LevelIdentity(number, parts.Length > 1 ? parts[1] : "")
            : null;
    }

    public override string ToString() =>
        string.IsNullOrEmpty(splitName) ? $"{levelNumber}" : $"{levelNumber}_{splitName}";
}
