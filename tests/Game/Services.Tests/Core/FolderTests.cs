/*
 * Checks listing, moving and sorting of files, using small files written below the data folder.
 */
namespace Purlpaws.Tests;

public class FolderTests : GameTest
{
    readonly string root = Path.Combine(Folders.Data, "attic");

    /// <summary>
    /// Reads the disk anew at each use and keeps bare names, so the asserts see order and presence
    /// only.
    /// </summary>
    IEnumerable<string> Files => DirectoryUtils.GetFiles(root, recursive: true).Select(Path.GetFileName)!;

    [Fact]
    public void Files_are_listed_level_by_level()
    {
        foreach (string file in new[] { "a/b/c/3", "z/1", "0", "a/b/2" }) FileUtils.WriteString($"{root}/{file}", "");
        Assert.Equal(["0", "1", "2", "3"], Files);
    }

    [Fact]
    public void A_file_moves_with_its_companion_or_not_at_all()
    {
        ExpectError("target already exists");
        foreach (string file in new[] { "hat", "hat.meta", "cap.meta" }) FileUtils.WriteString($"{root}/{file}", "");
        // The name `cap` is free but `cap.meta` is taken, so neither file may move. The second
        // move also has to create the folder `box`.
        FileUtils.MoveWithMeta($"{root}/hat", $"{root}/cap");
        Assert.Equal(["cap.meta", "hat", "hat.meta"], Files.Order(StringComparer.Ordinal));
        FileUtils.MoveWithMeta($"{root}/hat", $"{root}/box/scarf");
        Assert.Equal(["cap.meta", "scarf", "scarf.meta"], Files.Order(StringComparer.Ordinal));
    }

    [Fact]
    public void Numbers_in_names_sort_by_their_value() =>
        Assert.Equal(["level 2", "level 10"], new[] { "level 10", "level 2" }.Order(new AlphanumComparatorFast()));
}
