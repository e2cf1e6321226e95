using Purlpaws.Abilities;
using Purlpaws.Tools;

namespace Purlpaws.Tests.Match3.Board;

public class LevelFilesTests : BoardTest
{
    static string Folder => Path.Combine(Assets.Folder, "levels");

    [Fact]
    public void All_levels_can_be_read()
    {
        var files = Directory.GetFiles(Folder, "*.txt", SearchOption.AllDirectories);
        Assert.NotEmpty(files);
        Assert.All(files, file => LevelText.Read(File.ReadAllText(file)));
    }

    /// <summary>A cell that nothing falls into stays empty for good once its chip is gone: below a wall of bamboo or a
    /// hole, say.</summary>
    [Fact]
    public void Chips_reach_every_cell_of_every_level()
    {
        Assert.All(Directory.GetFiles(Folder, "*.txt"), static file =>
        {
            var cells = SlotGravityHelperData.Link(LevelText.Read(File.ReadAllText(file)));
            var reached = cells.SelectMany(static cell => new[]
            {
                cell.nextGravitySlot,
                cell.canGravLeft ? cell.leftGravSlot : null,
                cell.canGravRght ? cell.rghtGravSlot : null,
            }).ToHashSet();
            var dry = cells.Where(cell => !cell.generator && !cell.isTube && !reached.Contains(cell));
            Assert.Empty(dry.Select(static cell => cell.coord));
        });
    }

    /// <summary>A toy can be swapped to where it doesn't fall on. If no match can bring it back, the level can't be won
    /// any more, and nobody says so.</summary>
    [Fact]
    public void Toys_can_leave_every_cell_that_they_reach()
    {
        Assert.Empty(Directory.GetFiles(Folder, "*.txt").SelectMany(static file =>
        {
            var level = LevelText.Read(File.ReadAllText(file));
            if (level.target != FieldTarget.SugarDrop) return [];

            var cells = SlotGravityHelperData.Link(level);
            var starts = cells.Where(static cell => cell.canSpawnToys
                || cell.slot.spawnSettings.Exists(static layer => layer.spawnChipIdentity.type == ChipType.Sugar));
            return WaysOfToys(level, cells, starts)
                .Where(cell => !WaysOfToys(level, cells, [cell]).Exists(static end => end.sugarDropSlot))
                .Select(cell => $"{Path.GetFileName(file)}: {cell.x},{cell.y}");
        }));
    }

    /// <summary>These cells, and all to which toys can fall, ride or be swapped from there.</summary>
    static List<SlotGravityHelperData> WaysOfToys(LevelProfile level, IReadOnlyCollection<SlotGravityHelperData> cells,
        IEnumerable<SlotGravityHelperData> starts)
    {
        var found = starts.ToList();
        for (int i = 0; i < found.Count; i++)
        {
            var cell = found[i];
            if (cell.sugarDropSlot) continue;

            var belt = level.conveyorRootDatas.Find(belt => IsOn(belt, cell));
            SlotGravityHelperData?[] next =
            [
                cell.canGravDown ? cell.nextGravitySlot : null,
                cell.canGravLeft && IsInShadow(cell.leftGravSlot!) ? cell.leftGravSlot : null,
                cell.canGravRght && IsInShadow(cell.rghtGravSlot!) ? cell.rghtGravSlot : null,
                .. Utils.straightSides.Where(side => CanMatch(cell, side)).Select(side => Beside(cell, side)),
                .. cells.Where(other => belt != null && IsOn(belt, other)),
            ];
            found.AddRange(next.OfType<SlotGravityHelperData>().Except(found));
        }
        return found;

        static bool IsOn(ConveyorRootData belt, SlotGravityHelperData cell) =>
            belt.coord == cell.coord || belt.Contains(cell.coord);

        // Chips slide aside only to where none falls from above.
        static bool IsInShadow(SlotGravityHelperData cell) => !cell.generator && !cell.hasOpposGravSlot;
    }

    /// <summary>Whether a chip that comes into a cell from that side can match there.</summary>
    static bool CanMatch(SlotGravityHelperData cell, Side from) => Utils.straightSides.Any(side =>
    {
        if (side == from || Beside(cell, side) is not { } next) return false;
        var (back, turn) = (side.MirrorSide(), side.RotateSide(2));
        return Beside(next, side) != null
            || back != from && Beside(cell, back) != null
            || turn != from && Beside(cell, turn) != null && Beside(next, turn) != null;
    });

    /// <summary>The cell with which this one can swap or match: no tube, and none beyond bamboo.</summary>
    static SlotGravityHelperData? Beside(SlotGravityHelperData cell, Side side) =>
        cell[side] is { isTube: false } next && !cell.BlocksGravity(side) ? next : null;

    [Fact]
    public void Every_pair_of_portals_has_a_colour_of_its_own() =>
        Assert.All(Directory.GetFiles(Folder, "*.txt"), static file => Assert.InRange(
            LevelText.Read(File.ReadAllText(file)).data.Count(static cell => cell.portalId > 0),
            0, Whirl.Pairs.Length));

    /// <summary>A match would go off behind the curtain, and pay before the first move.</summary>
    [Fact]
    public void No_level_begins_with_a_match()
    {
        Assert.Empty(Directory.GetFiles(Folder, "*.txt").Where(static file =>
        {
            Start(LevelText.Read(File.ReadAllText(file)));
            return Session.score > 0;
        }).Select(Path.GetFileName));
    }

    /// <summary>Other versions of a level, such as 012_b, are there to be easier or harder.</summary>
    [Fact]
    public void Every_level_is_as_difficult_as_its_planned_wins() =>
        Assert.All(Directory.GetFiles(Folder, "???.txt"), static file =>
        {
            int number = int.Parse(Path.GetFileNameWithoutExtension(file));
            float planned = (100 - AveragePlayer.WinsAt(number).Planned) / 10f;
            Assert.Equal(planned, LevelText.Read(File.ReadAllText(file)).difficulty);
        });

    /// <summary>Curves steer a level, so they are a part of it.</summary>
    [Fact]
    public void The_hash_that_is_reported_is_that_of_the_level_as_it_is_played()
    {
        var index = new LevelIndex();
        Assert.All(index.Infos, info =>
            Assert.Equal(info.contentHash, LevelProfileHashCalculator.CalculateHash(index.ReadLevel(info))));
    }

    /// <summary>
    /// Without a curve, the game can't help players who fall behind in a level. Some boards bring further moves.
    /// </summary>
    [Fact]
    public void Every_level_has_a_curve_for_each_ability_and_it_ends_at_the_goal_in_time()
    {
        var index = new LevelIndex();
        var flawed = index.Infos.Where(info => info.target != FieldTarget.None)
            .Where(info => index.ReadLevel(info)!.ddLevelConfig is not { } config
                || !Ability.ActiveAbilities.Prepend(AbilityType.None).All(ability =>
                    config.GetCurve(ability)?.Keys[^1] is { Value: 100, Time: > 4 } end
                        && end.Time < 1.5f * info.limit));
        Assert.Empty(flawed.Select(static info => info.levelNumber));
    }

    /// <summary>
    /// Recommending another ability would change how hard a level is, which was measured with this one.
    /// </summary>
    [Fact]
    public void Levels_recommend_the_newest_ability_that_helps_there()
    {
        var advised = new HashSet<AbilityType>();
        foreach (string file in Directory.GetFiles(Folder, "???.txt"))
        {
            var level = LevelText.Read(File.ReadAllText(file));
            if (level.RecommendedAbility == AbilityType.None) continue;
            advised.Add(level.RecommendedAbility);
            var advice = level.RecommendedAbility;
            level.RecommendedAbility = AbilityType.None;
            int number = int.Parse(Path.GetFileNameWithoutExtension(file));
            Assert.Equal((number, advice), (number, AveragePlayer.AbilityFor(level, number)));
        }
        Assert.Equal(9, advised.Count);
    }

    /// <summary>The lessons of the first levels point at these cells.</summary>
    [Theory]
    [InlineData(2, "3,4 Bottom", ChipType.SimpleBomb)]
    [InlineData(3, "4,4 Bottom", ChipType.CrossBomb)]
    [InlineData(4, "4,3 Left", ChipType.Bird, "4,1 Top")]
    [InlineData(5, "3,4 Bottom", ChipType.MultiColorBomb, "3,3 Top")]
    [InlineData(8, "4,3 Left", ChipType.CrossBomb)]
    public void The_swaps_of_a_lesson_can_be_made(int number, string first, ChipType special, string? second = null)
    {
        var level = LevelText.Read(File.ReadAllText(Path.Combine(Folder, $"{number:000}.txt")));
        for (int seed = 0; seed < 5; seed++)
        {
            RandomSource.Shared.Seed(seed);
            Start(level);
            var made = new List<ChipType>();
            Core.Get<SessionEventBus>()!.onChipDestroy += (type, _, _) =>
            {
                if (type != ChipType.SimpleChip) made.Add(type);
            };
            Session.onBombGenerate += (_, type, _, _) => made.Add(type);
            Swap(first);
            Assert.Equal(special, made[0]);
            if (second == null) continue;

            Assert.Single(made);
            Swap(second);
            Assert.Equal(special, made[1]);
        }
    }

    static void Swap(string swap)
    {
        string[] words = swap.Split(',', ' ');
        Swap(int.Parse(words[0]), int.Parse(words[1]), Enum.Parse<Side>(words[2]));
    }

    /// <summary>Only a few of the boards: "tools/Player boards" plays them all, many times over.</summary>
    [Theory]
    [InlineData("004")]
    [InlineData("test/mixes")]
    [InlineData("test/gravity-around")]
    [InlineData("test/large")]
    public void A_game_ends_without_a_fault_and_can_be_repeated(string name)
    {
        GameStart.RegisterPieces();
        var level = LevelText.Read(File.ReadAllText(Path.Combine(Folder, name + ".txt")));
        var game = LevelPlayer.Play(level, seed: 1);

        Assert.Empty(game.Faults);
        Assert.Equal(game.Trace, LevelPlayer.Play(level, seed: 1).Trace);
    }

    /// <summary>The chip beside the box can't get into the tube.</summary>
    [Fact]
    public void A_cell_may_stay_empty_below_a_tube_that_is_closed()
    {
        GameStart.RegisterPieces();
        var level = LevelText.Read("""
            goal purple 60 | moves 12 | colours purple green blue red
            box3 . . . .
            | # . . .
            . # . . .
            . . . . .
            """);
        Assert.Empty(LevelPlayer.Play(level, seed: 1, hasSpecials: true).Faults);
    }
}
