/*
 * Checks figures described in JSON, from reading the text to the picture they give. Show turns a
 * text into a Skeleton on a node; tests then play clips, let time pass with Play, and look at
 * durations, bones, slots or the colour in the middle of a rendering. Piece is a short description
 * that leans on shared names and ready motions, Arm one with its own bones, slots and timed keys.
 * Broken texts go through files in a temporary folder instead, as their errors must name the file.
 */
using SkiaSharp;

namespace Purlpaws.Tests;

public class FigureTests : EngineTest
{
    /// <summary>
    /// The text uses a comment, trailing commas, several names in one key and a star in a name, and
    /// the reader must take them all.
    /// </summary>
    const string Piece = """
        {
          // one file for all colours
          "art": "board/flower@{skin}",
          "skins": { "red, green, blue": {} },
          "clips": {
            "idle, ball_idle": "breathe",
            "stage*_press": "squash 0.4",
            "appear": { "motion": "pop", "events": [[0.2, "shown"]] },
            "fill": { "length": 2, "percents": true },
          }
        }
        """;

    static Skeleton Show(string text) =>
        new Node("figure").Add(new Skeleton { Data = SkeletonReader.Read("figure", text) });

    [Fact]
    public void A_plain_piece_needs_a_few_lines_for_all_its_colours_and_clips()
    {
        var piece = Show(Piece);
        // The clips with a bare motion last as long as the motion does, 2.4 and 0.35 seconds,
        // while the number after squash sets 0.4. The star stands for the 12 in stage12_press.
        Assert.Equal((2.4f, 0.4f, 0.35f),
            (piece.DurationOf("ball_idle"), piece.DurationOf("stage12_press"), piece.DurationOf("appear")));
        // What follows the star has to match too, so _open finds no clip.
        Assert.False(piece.HasClip("stage1_open"));
        Assert.Equal("red", piece.Data.PaletteOf(piece.Skin));
        // Null means that the skin was accepted. Case is ignored, and the skin keeps the spelling
        // of the file.
        Assert.Null(piece.TrySetSkin("Blue"));
        Assert.Equal("blue", piece.Skin);
    }

    [Fact]
    public void Of_two_names_with_a_star_the_longer_one_counts()
    {
        var piece = Show("""
            { "art": "board/flower@red", "clips": { "hit_*": "squash 0.3", "hit_end_*": "squash 0.7" } }
            """);
        // The second name fits both patterns. The shorter one is listed first, so the order in the
        // file doesn't decide.
        Assert.Equal((0.3f, 0.7f), (piece.DurationOf("hit_left"), piece.DurationOf("hit_end_left")));
    }

    /// <summary>
    /// Each row holds a broken text and words the log line must contain. 1e39 is beyond the range
    /// of a float, the text null is valid JSON without an object, and a missing text means that no
    /// file is written.
    /// </summary>
    [Theory]
    [InlineData("{ \"slots\": [{ \"name\": \"a\", \"bone\": \"tail\" }] }", "tail")]
    [InlineData("{ \"bones\": [{ \"name\": \"a\", \"parent\": \"b\" }, { \"name\": \"b\" }] }", "'b'")]
    [InlineData("{ \"clips\": { \"run\": \"sprint\" } }", "clip 'run': there is no motion 'sprint'")]
    [InlineData("{ \"clips\": { \"run\": { \"poses\": [[0, \"leap\"]] } } }", "clip 'run': there is no pose 'leap'")]
    [InlineData("{ \"clips\": { \"run\": { \"bones\": { \"root\": { \"turn\": [[0]] } } } } }", "clip 'run'")]
    [InlineData("{ \"clips\": { \"run\": { \"rotation\": 3 } } }", "rotation")]
    [InlineData("{ \"clips\": { \"run\": { \"events\": [null] } } }", "run")]
    [InlineData("{ \"clips\": { \"run\": { \"length\": 1e39 } } }", "clip 'run': it can't last")]
    [InlineData("{ \"like\": \"../settings/secret\" }", "outside the content")]
    [InlineData("{ \"clips\": ", "LineNumber")]
    [InlineData("null", "null")]
    [InlineData(null, "figure")]
    public void A_broken_file_is_one_clear_line_and_a_stand_in_that_lets_the_game_go_on(string? text, string reason)
    {
        // The folder is a static setting shared with other tests, so it is changed only for the
        // duration of this one.
        string folder = SkeletonData.Folder;
        SkeletonData.Folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            // A new name for each row keeps the cases apart, even if data were remembered by name.
            string name = "figure" + Guid.NewGuid();
            if (text != null) File.WriteAllText(Path.Combine(SkeletonData.Folder, name + ".json"), text);
            var skeleton = new Node("a").Add(new Skeleton { Data = SkeletonData.Get(name) });
            var entry = skeleton.Play("anything");
            GameLoop.Step();
            Assert.True(entry!.IsDone);
            var line = Assert.Single(Log).Text;
            Assert.Contains(name, line);
            Assert.Contains(reason, line);
        }
        finally
        {
            // The folder must be deleted before the setting is put back, since until then the
            // setting is the only record of its path.
            Directory.Delete(SkeletonData.Folder, recursive: true);
            SkeletonData.Folder = folder;
        }
    }

    [Fact]
    public void A_loop_of_next_to_no_time_lets_the_frame_end()
    {
        // At 60 frames a second, one frame would hold more than 16,000 passes of this clip. One
        // pass a frame is expected instead, so three frames report three.
        var figure = Show("""{ "clips": { "blink": { "length": 0.000001 } } }""");
        int passes = 0;
        figure.Play("blink", loop: true)!.Completed += _ => passes++;
        GameLoop.Step(3);
        Assert.Equal(3, passes);
    }

    /// <summary>
    /// Within one second the arm turns by 90 degrees and doubles in size. The glove changes its
    /// image halfway, and "hold" keeps its alpha at 1 until the last key sets 0.
    /// </summary>
    const string Arm = """
        {
          "bones": [{ "name": "arm", "at": [10, 0] }, { "name": "hand", "parent": "arm", "at": [10, 0] }],
          "slots": [{ "name": "glove", "bone": "hand", "alpha": 0.5, "images": { "open": "a", "fist": "b" } }],
          "clips": {
            "lift": { "bones": { "arm": { "turn": [[0, 0], [1, 90]], "scale": [[0, 1, 1], [1, 2, 2]] } },
                      "slots": { "glove": { "image": [[0, "open"], [0.5, "fist"]],
                          "alpha": [[0, 1], [1, 0, "hold"]] } } }
          }
        }
        """;

    [Fact]
    public void Clips_move_bones_and_slots_and_an_object_can_ride_on_a_bone()
    {
        var figure = Show(Arm);
        figure.Node.Position = new Vector2(100, 0);
        var prize = new Node("prize");
        var picture = prize.Add(new SpriteRenderer());
        prize.Add(new BoneFollower { Skeleton = figure, Bone = "hand", ScaleFactor = 0.5f, AlphaSlot = "glove" });
        var glove = figure.Slot("glove")!;
        // Before a clip plays, the slot shows the first of its images and the alpha from its own
        // description.
        Assert.Equal(("open", 0.5f), (glove.Image, glove.Alpha));

        figure.Play("lift");
        Play(0.5);
        Assert.Equal(("fist", 1), (glove.Image, picture.Alpha));
        Play(0.5);
        // The arm sits at 100 + 10. The hand's distance of 10 is doubled and turned upwards, which
        // gives (110, 20).
        Assert.Equal((110, 20), (MathF.Round(prize.Position.X), MathF.Round(prize.Position.Y)));
        // The bone's scale of 2 times the factor 0.5 is 1, and the alpha comes from the glove's
        // last key.
        Assert.Equal((90, 1, 0), (MathF.Round(prize.Rotation), MathF.Round(prize.LocalScale.X, 3), picture.Alpha));
    }

    [Fact]
    public void A_late_bone_comes_a_few_frames_after_the_one_above_it_and_settles_on_it()
    {
        var figure = Show("""
            {
              "bones": [{ "name": "head" }, { "name": "hat", "parent": "head", "at": [0, 100], "late": 0.05 }],
              "clips": { "nod": { "bones": { "head": { "move": [[0, 0, 0], [0.2, 120, 0, "linear"]] } } } }
            }
            """);
        Assert.Equal(0, Behind());

        figure.Play("nod");
        Play(0.15);
        // After 0.15 of 0.2 seconds the head has moved 90 of 120 units, and the hat must trail it
        // by a visible but limited distance.
        Assert.InRange(Behind(), 5, 20);

        // Also after the clip, when nothing plays any more.
        Play(1);
        Assert.Equal((120, 0), (figure.Bone("head")!.ToFigure.M31, Behind()));

        // As long as no time passes, the hat goes along.
        figure.Play("nod")!.JumpTo(0.1f);
        Assert.Equal((60, 0), (MathF.Round(figure.Bone("head")!.ToFigure.M31), Behind()));

        // M31 is the sideways shift of a bone. The hat sits straight above the head, so any
        // difference between the two is delay.
        float Behind() => MathF.Round(figure.Bone("head")!.ToFigure.M31 - figure.Bone("hat")!.ToFigure.M31, 3);
    }

    [Fact]
    public void A_bone_driven_by_code_stays_where_it_is_put()
    {
        var figure = Show(Arm);
        var arm = figure.Bone("arm")!;
        figure.Play("lift");
        Play(1);
        // From here on clips leave the bone alone. It starts from where the clip had put it, not
        // from its setup pose.
        arm.IsDriven = true;
        Assert.Equal(90, arm.Turn);
        arm.Turn = 10;
        figure.Play("lift");
        Play(0.5);
        Assert.Equal(10, arm.Turn);
        // Giving the bone back applies the clip at once, without another frame: halfway through
        // the lift that is 45 degrees.
        arm.IsDriven = false;
        Assert.Equal(45, arm.Turn, 3);
    }

    [Fact]
    public void An_exchanged_figure_begins_anew_with_the_start_clip_and_skin()
    {
        var figure = new Skeleton { Data = SkeletonReader.Read("arm", Arm), StartClip = "lift" };
        new Node("figure").Add(figure);
        var lift = figure.Current()!;
        // New data ends the clip that was playing, so code waiting for the old entry is released.
        figure.Data = SkeletonReader.Read("piece", Piece);
        Assert.True(lift.IsDone);
        figure.StartClip = "idle";
        figure.StartSkin = "green";
        // The start clip and skin set above are taken up here, and the start clip is expected to
        // loop.
        figure.Initialize();
        Assert.Equal(("idle", true, "green"), (figure.Current()!.Clip, figure.Current()!.Loop, figure.Skin));
    }

    [Fact]
    public void Code_can_fill_empty_and_reorder_slots_and_the_figure_fades_as_one_picture()
    {
        var figure =
            Show("""{ "slots": [{ "name": "body", "size": [40, 40] }, { "name": "coat", "size": [40, 40] }] }""");
        var (body, coat) = (figure.Slot("body")!, figure.Slot("coat")!);
        // Slots without an image draw nothing. Once both are filled, coat covers body because it
        // is listed later.
        Assert.Equal("", Seen());
        body.Replace("body", Plain(SKColors.Red));
        coat.Replace("coat", Plain(SKColors.Blue));
        Assert.Equal("#ff0000ff", Seen());
        // A higher Queue brings body in front of coat without changing the list.
        body.Queue = 3001;
        Assert.Equal("#ffff0000", Seen());
        body.Empty();
        Assert.Equal("#ff0000ff", Seen());
        // The setup pose undoes Empty, and the red picture put in by code is there again, in
        // front.
        figure.ToSetupPose();
        Assert.Equal("#ffff0000", Seen());
        // 0.2 * 255 is 51, or 33 in hex. The colour stays pure red; if the slots faded one by one,
        // the blue coat would show through.
        figure.Alpha = 0.2f;
        Assert.Equal("#33ff0000", Seen());

        string Seen() => ColorInTheMiddle(figure.Node);
    }

    [Fact]
    public void A_paw_held_before_the_face_covers_the_glasses_that_hang_on_it()
    {
        var figure = Show("""{ "slots": [{ "name": "paw", "size": [40, 40] }] }""");
        var pet = new Node("pet");
        figure.Node.SetParent(pet);
        figure.Node.LocalPosition = new Vector2(5, 5);
        new Node("glasses", pet).Add(new SpriteRenderer { Sprite = Plain(SKColors.Blue) }).Node.LocalScale = new(0.4f);
        // Comes after the glasses among the pet's children, so what it shows of the figure covers
        // them. While the paw is empty it covers nothing.
        var front = new Node("front", pet).Add(new SkeletonFront { Slots = ["paw"], Figure = figure });
        Assert.Equal("#ff0000ff", ColorInTheMiddle(pet));
        figure.Slot("paw")!.Replace("paw", Plain(SKColors.Red));
        Assert.Equal("#ffff0000", ColorInTheMiddle(pet));
        front.Enabled = false;
        Assert.Equal("#ff0000ff", ColorInTheMiddle(pet));
        (front.Enabled, figure.Enabled) = (true, false);
        Assert.Equal("#ff0000ff", ColorInTheMiddle(pet));
    }

    // Larger than its slot, so the edge shows whether it was fitted in.
    static Sprite Plain(SKColor color)
    {
        using var surface = SKSurface.Create(new SKImageInfo(90, 90));
        surface.Canvas.Clear(color);
        return new Sprite("plain", surface.Snapshot());
    }

    /// <summary>
    /// Renders the node alone at a pixel per unit and returns the middle colour as "#aarrggbb", or
    /// an empty text if nothing is there.
    /// </summary>
    static string ColorInTheMiddle(Node shown)
    {
        var picture = new RenderImage(60, 60);
        picture.RenderLimitedSizeObject(shown, new Area(-30, -30, 60, 60));
        using var pixels = SKBitmap.FromImage(picture.Sprite.Image);
        // This pixel is at x = -25. A slot 40 wide ends at -20, so a picture of 90 that was not
        // fitted into it would be noticed here.
        Assert.Equal(0, pixels.GetPixel(5, 30).Alpha);
        var middle = pixels.GetPixel(30, 30);
        return middle.Alpha == 0 ? "" : middle.ToString();
    }
}
