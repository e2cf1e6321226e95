using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;

namespace Purlpaws.Tests;

public sealed class PictureTests
{
    /// <summary>A picture is looked for when it is drawn, and no other test draws every blast.</summary>
    [Fact]
    public void Each_picture_of_the_board_that_the_code_names_is_there()
    {
        var missing = from text in TextsIn("Purlpaws.Game.dll")
                      // After that sign stands a palette.
                      let name = text.Split('@')[0]
                      // Not the beginnings of names that go on with a colour or a number.
                      where name.StartsWith("board/") && !name.EndsWith('/') && !name.EndsWith('_')
                      where !IsThere("art", name) && !IsThere("skeletons", name)
                      select name;
        Assert.Empty(missing);
    }

    static bool IsThere(string kind, string name)
    {
        string path = Path.Combine(AppContext.BaseDirectory, "content", kind, name);
        string folder = Path.GetDirectoryName(path)!;
        return Directory.Exists(folder) && Directory.EnumerateFiles(folder, Path.GetFileName(path) + ".*").Any();
    }

    static List<string> TextsIn(string program)
    {
        using var file = new PEReader(File.OpenRead(Path.Combine(AppContext.BaseDirectory, program)));
        var reader = file.GetMetadataReader();
        var texts = new List<string>();
        for (var text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = reader.GetNextHandle(text))
            texts.Add(reader.GetUserString(text));
        return texts;
    }
}
