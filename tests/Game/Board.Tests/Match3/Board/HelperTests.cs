/*
 * Checks small helpers around a level and its board: digits, older wall data, spawn data of blocks
 * with several parts, printed cells, and the backdrop. The tests stand alone, and several repeat a
 * call or clear the source to show that the result does not depend on it.
 */
namespace Purlpaws.Tests.Match3;

public class HelperTests : EmptyBoardTest
{
    /// <summary>
    /// Each digit keeps the sign of the number, and zero still gives one digit.
    /// </summary>
    [Theory]
    [InlineData(305, new[] { 3, 0, 5 })]
    [InlineData(-42, new[] { -4, -2 })]
    [InlineData(0, new[] { 0 })]
    public void A_number_falls_into_its_digits(int number, int[] digits) =>
        Assert.Equal(digits, M3Helper.SplitInts(number));

    [Fact]
    public void Walls_in_their_older_forms_become_beads()
    {
        var level = new LevelProfile
        {
            walls = { new(isHorizontal: false, int2.zero, 2, WallType.None) },
            wall_vertical = { new int2(3, 3) },
            wall_horizontal = { int2.one },
        };
        level.OnAfterDeserialize();
        // The second call must not add the old walls again. The wall without a type takes the
        // default one, followed by the horizontal and then the vertical list.
        level.OnAfterDeserialize();
        Assert.Equal([new(false, int2.zero, 2), new(true, int2.one), new(false, new int2(3, 3))], level.walls);
    }

    [Fact]
    public void A_part_takes_over_from_its_root_only_what_is_asked()
    {
        var root = new LevelSpawnBlockData
        {
            blockIdentity = new(BlockType.Cake, ChipColor.Red, 3), rootCoord = new int2(2, 1), childId = 7,
            coords = { new int2(2, 3) },
        };
        var part = new LevelSpawnBlockData { blockIdentity = new(BlockType.CakePart, ChipColor.None, 1) };

        // Colour and level come from the root, while the part keeps its type and its childId of 0.
        part.Sync(root, LevelSpawnBlockDataSyncFlags.BlockerZone | LevelSpawnBlockDataSyncFlags.Coords);
        // Clearing the root afterwards shows that the part has its own list of cells.
        root.Clear(nullCoord: true);

        // A cell becomes x times height plus y: 2,1 gives 2*5+1=11 and 2,3 gives 13.
        var flat = new SpawnBlockData(part, height: 5);
        Assert.Equal((new BlockIdentity(BlockType.CakePart, ChipColor.Red, 3), 11, 0),
            (flat.blockIdentity, flat.rootIndex, flat.childId));
        Assert.Equal([13], flat.coords.ToArray());
    }

    [Fact]
    public void A_cell_can_be_printed_and_marked()
    {
        Build("bird-r~1 box");
        // 127 sets the seven lowest bits, one for each of the seven entries in the line below.
        const M3Helper.PrintType all = (M3Helper.PrintType)127;
        Assert.Equal(
            "CName: Slot_0x0, CType: BURD, Color: RED_, BType: --.--, Jelly: yes , Sugar: --.--, Buble: --.--, ",
            M3Helper.GetPrintValue(SlotAt(0, 0), all));

        M3Helper.ColorizeSlot(SlotAt(1, 0), namePart: "best");
        Assert.NotNull(SlotAt(1, 0).Node.Find("colorizer_best"));
        M3Helper.ClearColorizers();
        // The mark is looked for again after a frame has run.
        GameLoop.Step();
        Assert.Null(SlotAt(1, 0).Node.Find("colorizer_best"));
    }

    [Fact]
    public void Another_backdrop_covers_the_screen_in_every_window()
    {
        FieldBackground.background = Art.Get("board/cell");
        var image = new Node("Backdrop").Add<SpriteRenderer>();
        image.Node.Add(new FieldBackground { image = image });
        foreach (int height in (int[])[1920, 1440])
        {
            Screen.SetWindow(1080, height);
            GameLoop.Step();
            // The drawn height, sprite times scale, has to follow the screen when the window
            // changes its shape.
            Assert.Equal(Screen.Height, image.Sprite!.Size.Y * image.Node.LocalScale.Y, 0.5f);
        }

        image.Node.Destroy();
        GameLoop.Step();
        // The shared background is let go with its node, so it does not reach the next scene.
        Assert.Null(FieldBackground.background);
    }
}
