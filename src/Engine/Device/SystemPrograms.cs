namespace Purlpaws.Engine;

/// <summary>Programs that come with the operating system.</summary>
public static class SystemPrograms
{
    /// <returns>Its full path, or null if it isn't installed.</returns>
    public static string? Find(string name) => (Environment.GetEnvironmentVariable("PATH") ?? "")
        .Split(Path.PathSeparator).Where(Path.IsPathFullyQualified).Select(folder => Path.Combine(folder, name))
        .FirstOrDefault(File.Exists);
}
