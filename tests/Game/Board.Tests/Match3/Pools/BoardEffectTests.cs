/*
 * Checks the visual effects of the board through the pool that hands them out. Each test registers
 * the templates it needs, takes an object by its key or makes it by a call, moves game time on
 * with Play or GameLoop.Step and then looks at the live nodes. The effects and the conveyor arrow
 * must also leave the log empty.
 */
using Purlpaws.Pooling;

namespace Purlpaws.Tests;

public class BoardEffectTests : GameTest
{
    public static TheoryData<string> Keys => new(
        "fx-blockerzone-destroy", "PowerupBump", "fx-destroy-block-pincushion", "fx-fly-block-pincushion",
        "fx_wall_destroy_horizontal_level_2", "fx_wall_destroy_horizontal_level_1", "fx-yarn-fly", "fx-swipe-in",
        "fx-multicolor-shot", "fx-target-hit", "fx-chip-destroy", "fx-feathers", "fx-powerup-spin", "fx-slot-burn",
        "fx-flower-petals", "fx-simple-bomb-double", "fx-hit-box", "fx-open-box", "fx-cut-box", "fx-tear-net",
        "fx-crack-egg", "fx-hit-pearl", "fx-burst-pearl", "fx-burst-bubble", "fx-destroy-pillow", "fx-moth-dust",
        "fx-destroy-red", "fx-destroy-green", "fx-destroy-blue", "fx-destroy-yellow", "fx-destroy-lemon",
        "fx-destroy-pink", "fx-destroy-purple", "fx-destroy-dark-blue", "fx-destroy-dark-green", "fx-destroy-fish");

    [Theory, MemberData(nameof(Keys))]
    public void Each_effect_shows_something_and_is_soon_over(string key)
    {
        // The templates have to be registered first, because GetParticles returns null for a key
        // that it doesn't know.
        BoardEffects.Register();
        var effect = PoolManager.GetParticles(key, Vector2.Zero)!;

        // One emitter with live particles is enough here, as an effect may have several below its
        // node. The two waits add up to 2 seconds, by which time the effect must have released
        // itself.
        Play(0.1);
        Assert.Contains(effect.Node.GetAllBelow<Particles>(), part => part.Count > 0);

        Play(1.9);
        Assert.True(effect.IsReleased);
        Assert.Empty(Log);
    }

    /// <param name="cells">The columns in which a hundred points are made in turn.</param>
    [Theory]
    [InlineData(new[] { 0, 3 }, "100 100")]
    [InlineData(new[] { 0, 0, 3 }, "200 100")]
    [InlineData(new[] { 0, 1, 2, 3, 4, 5 }, "100 100 100 100 100 100")]
    [InlineData(new[] { 0, 1, 2, 3, 4, 5, 6, 7, 0 }, "200 100 100 100 100 100 100 100")]
    public void Points_rise_where_they_are_made_and_are_added_up_in_the_same_cell(int[] cells, string numbers)
    {
        // Points in a cell that already has a bubble raise its number: columns 0, 0, 3 give "200
        // 100", not three bubbles.
        ScoreBubble.Register();
        foreach (int cell in cells) ScoreBubble.Bubbling(100, new(cell * ProjectParameters.SlotOffset, 0));
        Play(0.3);
        Assert.Equal(numbers, Numbers());
        Play(1.5);
        Assert.Equal("", Numbers());

        static string Numbers() => string.Join(' ', Nodes.All<ScoreBubble>().Select(static bubble => bubble.text.Text));
    }

    [Theory]
    [InlineData("top", 0, 1)]
    [InlineData("left", -1, 0)]
    [InlineData("bottom", 0, -1)]
    [InlineData("right", 1, 0)]
    public void The_arrow_of_a_belt_points_the_way_it_glides(string way, float x, float y)
    {
        BoardEffects.Register();
        var arrow = PoolManager.Get<PooledSpineAnimation>("conveyor-arrow")!;
        // The arrow goes back with a fade begun, so the alpha of 1 at the end shows that reuse
        // clears it.
        arrow.Animation.FadeTo(0, 1);
        arrow.Release();
        Assert.Same(arrow, PoolManager.Get<PooledSpineAnimation>("conveyor-arrow"));

        arrow.Animation.Play("way_arrow_static_" + way);
        GameLoop.Step(2);

        // TransformNormal leaves out the translation, so only the bone's turn and scale count. For
        // "left" the unit Y axis must come out as (-1, 0).
        var up = Vector2.TransformNormal(Vector2.UnitY, arrow.Animation.Bone("arrow")!.ToFigure);
        Assert.Equal(0, Vector2.Distance(new Vector2(x, y), up), 0.001f);
        Assert.Equal(1, arrow.Animation.Alpha);
        Assert.Empty(Log);
    }
}
