/*
 * Plays small scene effects on bare nodes and reads the outcome from the nodes themselves. Each
 * test builds its objects, lets time pass with Play, given in seconds, and asserts between the
 * steps. The times add up within a test, so changing one Play moves every later check.
 */
namespace Purlpaws.Tests;

public class SmallEffectTests : GameTest
{
    [Fact]
    public void A_picture_fades_in_stays_and_goes()
    {
        var picture = new Node("Hint").Add(new SpriteRenderer());
        picture.Node.Add(new SpriteFaderTimed { _spriteRenderer = picture });
        Assert.Equal(0, picture.Alpha);
        Play(0.3);
        Assert.Equal(1, picture.Alpha);
        // This reaches 2.65 s in all with the picture still opaque; 0.35 s later, at 3 s, its node
        // must be inactive.
        Play(2.35);
        Assert.Equal(1, picture.Alpha);
        Play(0.35);
        Assert.False(picture.Node.Active);
    }

    [Fact]
    public void A_shake_ends_where_it_began_though_another_was_asked_for()
    {
        var chest = new Node("Chest") { LocalPosition = new Vector2(40, 0) };
        var shake = chest.Add(new ShakeAnimation { _animatedObject = chest, _shakeRadius = 10, _duration = 0.5f });
        shake.Shake();
        Play(0.25);
        Assert.InRange(Vector2.Distance(new Vector2(40, 0), chest.LocalPosition), 0.01, 10);
        // Asked again at 0.25 s, the shake must still be over at 0.55 s. A restart would run until
        // 0.75 s.
        shake.Shake();
        Play(0.3);
        Assert.Equal(new Vector2(40, 0), chest.LocalPosition);
        Assert.False(shake._isAnimated);
    }

    [Fact]
    public void A_view_slides_by_its_own_width()
    {
        var view = new Node("View")
            .Add(new UIRect { Size = new Vector2(300, 100), AnchoredPosition = new Vector2(50, 0) });
        HelpersUI.Slide(view, HelpersUI.Direction.left, 0.2f);
        Play(0.3);
        // Starting at 50, a slide left by the width of 300 ends at 50 - 300 = -250.
        Assert.Equal(-250, view.AnchoredPosition.X, 0.01);
        Assert.Empty(Log);
    }

    [Fact]
    public void An_effects_object_ends_with_its_last_spark()
    {
        var effect = new Node("Sparks");
        effect.Add(new Particles(new ParticleSettings
        {
            Duration = 0.2f, Lifetime = 0.5f,
            Bursts = [new Burst(0, 5)]
        }));
        effect.Add(new AutoDestructShuriken());
        Play(0.6);
        Assert.True(effect.IsAlive());
        Play(1);
        Assert.False(effect.IsAlive());
    }
}
