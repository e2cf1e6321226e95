/*
 * Pins down the contract of the pool: what it hands out, takes back, refuses and resets. The
 * constructor registers two small templates, a Toy that counts how often it was handed out and a
 * Puff that emits for a short time. The tests take pieces by template name, release them or let
 * them end, and compare references to see whether the same piece returns. Others cover filling
 * ahead of need, a change of scene and unknown names.
 */
using Purlpaws.Pooling;

namespace Purlpaws.Tests;

public class PoolTests : GameTest
{
    public PoolTests()
    {
        // Add returns the component, so the trailing Node leads back to the node that a template
        // has to return.
        Templates.Register("Toy", () => new Node("Toy").Add(new Toy()).Node);
        Templates.Register("Puff", () =>
        {
            var node = new Node("Puff");
            // Emission lasts 0.2 seconds and a particle lives 0.3, so the last spark is gone after
            // about 0.5. The tests below look at 0.4 and 0.6, on either side of that; changing
            // these numbers moves that border.
            node.Add(new Particles(new ParticleSettings
            {
                Duration = 0.2f, Rate = 60, Lifetime = 0.3f,
                Color = Color.Black
            }));
            node.Add(new PooledParticles());
            return node;
        });
    }

    [Fact]
    public void A_piece_comes_back_from_where_it_belongs()
    {
        // Both templates carry the same component type, so the pool must tell its pieces apart by
        // template name and not by type.
        Templates.Register("Other toy", () => new Node("Other toy").Add(new Toy()).Node);
        var toy = PoolManager.Get<Toy>("Toy")!;
        var other = PoolManager.Get<Toy>("Other toy")!;

        // A changed scale must not reach the next user; the piece is expected back at scale one.
        toy.Node.LocalScale = new Vector2(3);
        toy.Release();
        other.Release();

        Assert.False(toy.Node.ActiveInHierarchy);
        Assert.Same(other, PoolManager.Get<Toy>("Other toy"));
        Assert.Same(toy, PoolManager.Get<Toy>("Toy"));
        Assert.True(toy.Node.ActiveInHierarchy);
        Assert.Equal(Vector2.One, toy.Node.LocalScale);
        // OnGet runs at each handing out, the first included, hence 2 after two calls of Get.
        Assert.Equal(2, toy.Lives);
    }

    [Fact]
    public void Giving_back_twice_gives_it_out_once()
    {
        var toy = PoolManager.Get<Toy>("Toy")!;

        Assert.True(PoolManager.Release(toy));
        Assert.False(PoolManager.Release(toy));

        // Only one piece is idle, so the first Get empties the pool and the second has to build
        // another. Had the second release queued the toy again, both calls would return the same
        // one.
        Assert.NotSame(PoolManager.Get<Toy>("Toy"), PoolManager.Get<Toy>("Toy"));
    }

    [Fact]
    public void What_no_pool_made_is_refused()
    {
        // This toy has the right type but was built by hand. The refusal must also leave it
        // active, so Release may not switch a node off before it knows its pool.
        var stranger = new Node("Stranger").Add(new Toy());
        Assert.False(PoolManager.Release(stranger));
        Assert.True(stranger.Node.ActiveInHierarchy);
    }

    [Fact]
    public void Pieces_that_were_destroyed_are_never_handed_out()
    {
        var idle = PoolManager.Get<Toy>("Toy")!;
        idle.Release();
        // The node dies while the pool still holds the piece, so Get has to pass over dead
        // entries.
        idle.Node.Destroy();

        Assert.True(PoolManager.Get<Toy>("Toy").IsAlive());
    }

    [Fact]
    public void Idle_pieces_outlive_the_scene_and_pieces_in_play_end_with_it()
    {
        Scenes.Register("next", () => { });
        var idle = PoolManager.Get<Toy>("Toy")!;
        var inPlay = PoolManager.Get<Toy>("Toy")!;
        idle.Release();

        Scenes.Load("next");

        Assert.False(inPlay.IsAlive());
        Assert.Same(idle, PoolManager.Get<Toy>("Toy"));
    }

    [Fact]
    public void Warming_up_is_spread_over_frames()
    {
        PoolManager.Fill("Toy", 30);
        // "before" holds the total after the previous frame and "most" the largest rise within
        // one. At five a frame, 30 toys need at least six frames, and the loop allows 60.
        int most = 0, before = 0;
        for (int i = 0; i < 60; i++)
        {
            GameLoop.Step();
            // Pieces made in advance lie inactive in the pool, so a search without this flag would
            // miss them.
            int now = Nodes.All<Toy>(inactive: true).Count;
            most = Math.Max(most, now - before);
            before = now;
        }

        Assert.Equal(30, before);
        Assert.InRange(most, 1, 5);
    }

    [Fact]
    public void A_level_finds_its_chips_made()
    {
        Subsystems.RegisterTemplates();
        int told = 0;
        PoolManager.OnPoolChipCreated += _ => told++;

        // The profile asks for red simple chips only. The pool makes 24 of them and 4 multicolour
        // bombs, but no ducks, and the event must have been raised once for each chip of any type.
        PoolManager.OnLevelProfileLoaded(new LevelProfile
        {
            onUpdateGenConfigs = { new GenConfig(ChipColor.Red, ChipType.SimpleChip, 1) },
        });
        Play(3);

        var made = Nodes.All<Chip>(inactive: true).ToLookup(static chip => chip.chipType);
        Assert.Equal(24, made[ChipType.SimpleChip].Count());
        Assert.All(made[ChipType.SimpleChip], chip => Assert.Equal(ChipColor.Red, chip.color));
        Assert.Equal(4, made[ChipType.MultiColorBomb].Count());
        Assert.Empty(made[ChipType.Duck]);
        Assert.Equal(made.Sum(static kind => kind.Count()), told);
    }

    [Fact]
    public void A_name_without_a_template_gives_nothing_and_a_line_in_the_log()
    {
        // Both lookups return null instead of throwing, and each leaves its own line in the log.
        ExpectError("Item not found Nothing");
        Assert.Null(PoolManager.Get<Toy>("Nothing"));
        Assert.Null(PoolManager.GetParticles("fx-nothing"));
        Assert.Contains(Log, entry => entry.Text.Contains("Item not found Nothing"));
        Assert.Contains(Log, entry => entry.Text.Contains("Can't find Particles Pool with key fx-nothing"));
    }

    [Fact]
    public void An_effect_gives_itself_back_after_its_last_spark()
    {
        var puff = PoolManager.GetParticles("Puff", new Vector2(3, 4), Color.White)!;
        Assert.Equal(new Vector2(3, 4), puff.Node.Position);
        // The colour passed in replaces the template's black for this use only; the later call
        // without a colour must find black again.
        Assert.Equal(Color.White, puff.Node.Get<Particles>()!.StartColor.Upper.Colors[0]);

        Play(0.4);
        Assert.False(puff.IsReleased);
        Play(0.2);
        Assert.True(puff.IsReleased);

        var again = PoolManager.GetParticles("Puff");
        Assert.Same(puff, again);
        Assert.Equal(Color.Black, puff.Node.Get<Particles>()!.StartColor.Upper.Colors[0]);
    }

    [Fact]
    public void An_effect_that_no_pool_made_ends_for_good()
    {
        // Built without the pool, the effect has nowhere to go back to, so at its end it is
        // destroyed instead of released.
        var puff = ContentAssistant.GetItem("Puff", new Vector2(3, 4))!;
        Play(0.4);
        Assert.True(puff.IsAlive());
        Play(0.2);
        Assert.False(puff.IsAlive());
    }

    /// <summary>
    /// Lives shows how often the pool has handed the piece out, which tells a reused toy from a new
    /// one.
    /// </summary>
    sealed class Toy : Component, IPoolObject
    {
        public int Lives { get; private set; }
        public void OnGet() => Lives++;
        public void Release() => PoolManager.Release(this);
    }
}
