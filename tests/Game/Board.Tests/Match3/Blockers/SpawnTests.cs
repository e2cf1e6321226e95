/*
 * Follows a box whose queue of later contents is opened in one go by SpawnToChip. The queue mixes
 * bare obstacles with one that holds a chip, and the crush events show which were broken on the
 * way. The two helpers build the entries of that queue.
 */
namespace Purlpaws.Tests.Match3.Blockers;

public class SpawnTests : BoardTest
{
    [Fact]
    public void Scissors_free_the_first_chip_and_spare_what_comes_after_it()
    {
        Start("goal score 9999 | moves 5 | colours red green blue\nbox2 r g");
        var box = SlotAt(0, 0).block!;
        box.spawns = [Obstacle(BlockType.Egg), ChipUnder(BlockType.Net), Obstacle(BlockType.Block),
            Obstacle(BlockType.Egg)];
        var gone = new List<string>();
        Core.Get<SessionEventBus>()!.onBlockCrush += (name, destroyed, _) => gone.Add(name);

        // The cell is emptied first, so what the queue brings finds it free.
        SlotAt(0, 0).block = null;
        Assert.True(box.SpawnToChip());

        // The egg and the net are broken to reach the blue chip; the two entries after it never
        // appear.
        Assert.Equal(["Egg", "Net"], gone);
        Assert.Equal(ChipColor.Blue, ChipAt(0, 0).color);
        Assert.Null(SlotAt(0, 0).block);
    }

    static LevelSpawnIdentity Obstacle(BlockType type) => new()
    {
        spawnParams = SpawnParams.Block,
        spawnBlockData = { blockIdentity = new BlockIdentity(type, ChipColor.None, 1) },
    };

    static LevelSpawnIdentity ChipUnder(BlockType type)
    {
        var layer = Obstacle(type);
        layer.spawnParams |= SpawnParams.Chip;
        layer.spawnChipData = new SpawnChipData(new ChipIdentity(ChipType.SimpleChip, ChipColor.Blue));
        return layer;
    }
}
