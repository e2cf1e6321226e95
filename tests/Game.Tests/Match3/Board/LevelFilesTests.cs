/*
 * Reads each level text under the assets folder; one that throws fails the test, and so does an
 * empty folder.
 */
namespace Purlpaws.Tests.Match3.Board;

public class LevelFilesTests : GameTest
{
    [Fact]
    public void All_levels_can_be_read()
    {
        var files = Directory.GetFiles(Path.Combine(Assets.Folder, "levels"), "*.txt", SearchOption.AllDirectories);
        Assert.NotEmpty(files);
        Assert.All(files, file => LevelText.Read(File.ReadAllText(file)));
    }
}
