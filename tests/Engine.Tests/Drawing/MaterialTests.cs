/*
 * Checks how materials change the colours that reach the picture, for sprites and for a drawable
 * that paints with a brush of its own. The expected colours follow from the arithmetic of each
 * effect, and a last test works on material values alone, without drawing.
 */
using SkiaSharp;

namespace Purlpaws.Tests;

public class MaterialTests : DrawingTest
{
    [Fact]
    public void Effects_change_the_colours_of_sprites_and_texts_alike()
    {
        var sprite = Show(new SKColor(200, 100, 0));
        // The tint multiplies each channel: 200 * 128 / 255 and 100 * 255 / 255 both give 100,
        // which is 64 in hex.
        sprite.Color = Color.Parse("80ff80");
        Draw();
        Assert.Equal("646400", At(0, 0));

        sprite.Color = Color.White;
        sprite.Material = new Material("tint");
        // Half of the way to black turns 200 into 100 and 100 into 50. The value under a name the
        // effect has no use for must change nothing.
        sprite.Material.Set("_Color", Color.Black);
        sprite.Material.Set("_Lerp", 0.5f);
        sprite.Material.Set("_Nothing", 7);
        Draw();
        Assert.Equal("643200", At(0, 0));

        // The sprite's colour is replaced altogether, and the shape turns blue as well although
        // its own paint is red.
        sprite.Material = new Material("flat");
        sprite.Material.Set("_Color", Color.Parse("0000ff"));
        var shape =
            new Node("Shape") { Position = new Vector2(60, 0) }.Add(new OwnBrush { Material = sprite.Material });
        Draw();
        Assert.Equal(("0000ff", "0000ff"), (At(0, 0), At(60, 0)));

        // Both now lie on the same spot and add up: red is 200 + 255, held at 255, and the
        // sprite's green of 100 stays.
        sprite.Material = new Material("add");
        shape.Node.Position = Vector2.Zero;
        shape.Material = sprite.Material;
        Draw();
        Assert.Equal("ff6400", At(0, 0)); // red brush added to the sprite
    }

    [Fact]
    public void A_pattern_is_repeated_over_the_cloth()
    {
        using var surface = SKSurface.Create(new SKImageInfo(20, 1));
        surface.Canvas.Clear(SKColors.Lime);
        surface.Canvas.DrawRect(0, 0, 10, 1, new SKPaint { Color = SKColors.Red });
        var cloth = Show(new SKColor(128, 128, 128));
        cloth.Material = new Material("pattern");
        cloth.Material.SetTexture("_PatternTex", new Sprite("stripes", surface.Snapshot()));
        // Two repeats over 40 units make stripes 10 wide, red and lime in turn from the left.
        // Multiplied with the grey cloth, 255 becomes 128.
        cloth.Material.SetTiling("_PatternTex", new Vector2(2, 1), Vector2.Zero);

        Draw();

        Assert.Equal(("800000", "008000", "800000", "008000"), (At(-15, 0), At(-5, 0), At(5, 0), At(15, 0)));
    }

    [Fact]
    public void A_copy_has_values_of_its_own()
    {
        var shared = new Material("tint");
        var own = shared.Copy();
        // The shared material still answers 0 for the number it was never given, so the copy
        // doesn't write through to it.
        own.Set("_Lerp", 1);
        Assert.Equal((0, 1), (shared.GetNumber("_Lerp"), own.GetNumber("_Lerp")));
        Assert.False(own.Has("_PatternTex"));
    }

    sealed class OwnBrush : Drawable
    {
        public override Area LocalBounds => new(-20, -20, 40, 40);
        internal override bool IgnoresMaterial => true;

        protected internal override void Draw(Painter painter)
        {
            using var paint = new SKPaint { Color = SKColors.Red };
            painter.Canvas.DrawRect(-20, -20, 40, 40, paint);
        }
    }
}
