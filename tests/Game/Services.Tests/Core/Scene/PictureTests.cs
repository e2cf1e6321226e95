/*
 * Sends a flag of two colours through the sprite, camera, mask, screenshot and skeleton helpers.
 * The colour found at a place tells which half of the flag is there, and black means that nothing
 * was drawn. `At` samples a sprite and `Seen` renders what the camera shows. The constructor
 * switches on the drawing of images, on which these samples depend.
 */
using SkiaSharp;

namespace Purlpaws.Tests;

/// <summary>Helpers that cut, mask and photograph, judged by their pixels.</summary>
public class PictureTests : GameTest
{
    readonly Camera camera = new Node("Camera").Add(new Camera { FitsScreen = true });

    public PictureTests() => RenderImage.AreDrawn = true;

    /// <summary>Red on the left, blue on the right.</summary>
    static Sprite Flag()
    {
        using var bitmap = new SKBitmap(8, 4);
        bitmap.Erase(SKColors.Blue);
        bitmap.Erase(SKColors.Red, SKRectI.Create(4, 4));
        // Eight by four pixels at 100 units each make 800 by 400 units, so half a flag is a square
        // of 400.
        return new Sprite("flag", SKImage.FromBitmap(bitmap), unitsPerPixel: 100);
    }

    /// <param name="across">From 0 to 1, at half the height.</param>
    static SKColor At(Sprite sprite, float across)
    {
        using var bitmap = SKBitmap.Decode(sprite.ToPng());
        return bitmap.GetPixel((int)(bitmap.Width * across), bitmap.Height / 2);
    }

    /// <summary>
    /// A tenth of the screen's size is enough, because places are given as shares of the width.
    /// </summary>
    Sprite Seen() => CameraHelper.Render(camera, RenderImage.OfScreen(0.1f));

    [Fact]
    public void A_picture_is_halved_and_dyed_as_a_copy()
    {
        var flag = Flag();
        var halves = SpriteHelper.DivideSpriteIntoParts(flag);
        Assert.Equal([(new Vector2(400), SKColors.Red), (new Vector2(400), SKColors.Blue)],
            halves.Select(static half => (half.Size, At(half, 0.5f))));

        // The colour looked for is 0.05 away from the flag's pure red, within the tolerance of
        // 0.1. The flag itself has to stay red.
        var dyed = Helpers.ReplaceColor(flag, new Color(0.95f, 0, 0), Color.White, 0.1f, false, false);
        Assert.Equal((SKColors.White, SKColors.Blue, SKColors.Red), (At(dyed, 0.2f), At(dyed, 0.8f), At(flag, 0.2f)));
    }

    [Fact]
    public void A_part_of_a_view_looks_as_it_does_in_the_whole()
    {
        new Node("Flag").Add(new SpriteRenderer { Sprite = Flag() });
        // The view starts 0.2 left of the picture and is 0.8 wide, so it ends at 0.6: the flag is
        // visible at 0.58, and 0.65 lies outside. Nothing may be squeezed to fit.
        CameraHelper.SetCameraProjectionRect(camera, new Area(-0.2f, 0, 0.8f, 1));
        var seen = Seen();
        Assert.Equal([SKColors.Black, SKColors.Red, SKColors.Blue, SKColors.Black],
            new[] { 0.2f, 0.3f, 0.58f, 0.65f }.Select(across => At(seen, across)));
    }

    [Fact]
    public void A_picture_follows_its_mask_when_it_is_told_to()
    {
        var screen = Kit.NewScreen("Screen");
        // 300 wide and centred on -200, the window reaches from -350 to -50 and uncovers only red.
        // At 200 it uncovers only blue.
        var window = screen.AddRect("Window", new Vector2(300)).At(-200, 0);
        var mask = screen.AddImage("Flag", Flag()).Node.Add(new UiMask());
        mask.Initialize(mask.Node.Get<Image>(), screen.Node.Get<Canvas>(), window);
        Assert.Equal((SKColors.Red, SKColors.Black), (At(Seen(), 0.37f), At(Seen(), 0.63f)));

        window.At(200, 0);
        // Tells the mask of the window's new place before the next picture is taken.
        mask.UpdateTargetClippingRect();
        Assert.Equal((SKColors.Black, SKColors.Blue), (At(Seen(), 0.37f), At(Seen(), 0.63f)));
    }

    [Fact]
    public void A_screenshot_has_one_element_and_leaves_it_as_it_was()
    {
        SimpleScreenshot.Register();
        var screen = Kit.NewScreen("Screen");
        // Moved 100 to the right, the flag has its red half in the middle of the screen.
        var flag = screen.AddImage("Flag", Flag()).At(100, 0).Node;
        // Covers the whole screen on top of the flag, and would hide it if the screenshot took in
        // more than the one element.
        screen.AddImage("Cover", Flag(), Screen.Size).Color = new Color(0, 1, 0);
        var before = (flag.Parent, flag.SiblingIndex, flag.Layer, flag.Position);

        var picture = SimpleScreenshot.TakeWithUi(flag);
        Assert.Equal((SKColors.Red, SKColors.Blue), (At(picture, 0.5f), At(picture, 0.7f)));
        Assert.Equal(before, (flag.Parent, flag.SiblingIndex, flag.Layer, flag.Position));
        Assert.Null(Nodes.First<SimpleScreenshot>());
    }

    [Fact]
    public void A_figure_wears_a_part_of_a_picture_in_one_skin_only()
    {
        using var figures = new TemporaryContent();
        figures.Write("flagged.json", """
            { "bones": [{ "name": "body" }], "skins": { "day": {}, "night": {} },
              "slots": [{ "name": "coat", "bone": "body", "image": "cloth",
                "images": { "cloth": { "size": [400, 400] } } }] }
            """);
        string folder = SkeletonData.Folder;
        // The folder is static, so it points at the temporary figure only while that is loaded.
        // Without putting it back, later figures would be looked for in the wrong place.
        SkeletonData.Folder = Assets.Folder;
        var figure = new Node("Figure").Add(new Skeleton { Data = SkeletonData.Get("flagged"), Skin = "day" });
        SkeletonData.Folder = folder;

        // The rectangle starts at the blue half and runs far beyond the picture's 800 units, so it
        // has to be cut to what is there.
        SpineHelper.ReplaceSpineTextureForMeshAttachment(
            figure, Flag(), "day", "coat", "cloth", textureRect: new Area(400, 0, 9000, 400), renderQueue: 3001);
        Assert.Equal((SKColors.Blue, 3001), (At(Seen(), 0.42f), figure.Slot("coat")!.Queue));
        // The picture was given to the skin "day" only, so the other one shows nothing in this
        // slot.
        figure.Skin = "night";
        Assert.Equal(SKColors.Black, At(Seen(), 0.42f));

        ExpectError("Couldn't find mesh attachment for slot coat and atachment lining");
        // An attachment the figure doesn't have is logged and otherwise ignored.
        SpineHelper.MixAndMatchSpineSprite(figure, Flag(), "day", "coat", "lining");
    }

    [Fact]
    public void A_figure_goes_back_to_its_first_picture_if_it_plays_anything()
    {
        var figure = new Node("Figure").Add(new Skeleton { Data = SkeletonData.Get("pets/bramble") });
        // Nothing is playing yet, and the call has to put up with that.
        SpineHelper.ResetCurrent(figure);
        figure.Play("idle");
        Play(0.5);
        SpineHelper.ResetCurrent(figure);
        // Time goes on but the animation stays at 0: the reset stops it as well as rewinding it.
        Play(0.5);
        Assert.Equal(0, figure.Current()!.Time);
    }
}
