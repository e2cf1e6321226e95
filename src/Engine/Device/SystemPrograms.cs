namespace Purlpaws.Engine;

/// <summary>Programs that are installed on this machine.</summary>
public static class SystemPrograms
{
    /// <returns>Its full path, or null if it isn't installed.</returns>
    public static string? Find(string name) => (Environment.GetEnvironmentVariable("PATH") ?? "")
        .Split(Path.PathSeparator).Where(Path.IsPathFullyQualified).Select(folder => Path.Combine(folder, name))
        .FirstOrDefault(File.Exists);
}
