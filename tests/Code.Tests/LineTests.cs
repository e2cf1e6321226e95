/*
 * Measures the C# files below the repository's root against max_line_length and reports all lines
 * that exceed it in one message.
 */
using System.Runtime.CompilerServices;

namespace Purlpaws.Tests;

public sealed class LineTests
{
    [Fact]
    public void No_line_of_code_is_longer_than_the_editorconfig_allows()
    {
        // Two folders up from tests/Code.Tests, so the sources must still lie where they were
        // compiled.
        string root = Path.GetFullPath("../..", Folder());
        // Single throws if the setting is missing or stands there twice. Parsing allows the blank
        // after the equals sign.
        int longest = int.Parse(File.ReadLines(Path.Combine(root, ".editorconfig"))
            .Single(static line => line.StartsWith("max_line_length")).Split('=')[1]);
        var tooLong = from path in Directory.EnumerateFiles(root, "*.cs", SearchOption.AllDirectories)
                      let file = Path.GetRelativePath(root, path).Replace('\\', '/')
                      // What the build writes.
                      where !file.Contains("/bin/") && !file.Contains("/obj/")
                      orderby file
                      from line in File.ReadLines(path).Index()
                      let length = line.Item.Length
                      where length > longest
                      select $"{file}:{line.Index + 1} has {length} characters, and {longest} are allowed: wrap it.";

        string complaints = string.Join('\n', tooLong);
        Assert.True(complaints == "", complaints);
    }

    /// <summary>
    /// The compiler fills in the caller's path, as the call passes none.
    /// </summary>
    static string Folder([CallerFilePath] string source = "") => Path.GetDirectoryName(source)!;
}
