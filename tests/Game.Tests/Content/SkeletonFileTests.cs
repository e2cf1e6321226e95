/*
 * Reads each skeleton file below the figures' folder and fetches the art it names. Whatever cannot
 * be loaded shows as an exception or as a line in the log, which has to stay empty.
 */
namespace Purlpaws.Tests;

public class SkeletonFileTests : GameTest
{
    [Fact]
    public void Every_figure_can_be_read_and_all_its_art_is_there()
    {
        foreach (string file in Directory.GetFiles(SkeletonData.Folder, "*.json", SearchOption.AllDirectories))
        {
            // A figure goes by its path within the folder, without extension and with forward
            // slashes, so cats\tom.json is cats/tom.
            string name = Path.ChangeExtension(Path.GetRelativePath(SkeletonData.Folder, file), null).Replace('\\', '/');
            foreach (string art in SkeletonData.Get(name).ArtNames) Art.Get(art);
        }
        Assert.Empty(Log.Select(entry => entry.Text));
    }
}
