/*
 * Checks how a skeleton turns named poses into bone transforms and how it passes from one clip to
 * the next. xUnit builds a new instance for each test, so each starts with an unplayed figure on
 * its own node. A test plays a clip, sets its time by hand or steps the game loop, and reads the
 * bones back.
 */
namespace Purlpaws.Tests;

/// <summary>Figures that act with the whole body: poses, leaning, and the way from one clip to another.</summary>
public class PoseTests : EngineTest
{
    /// <summary>
    /// A lean of 45 has a tangent of 1, so the head at height 100 shifts by 100.
    /// </summary>
    const string Cat = """
        {
          "passing": 0.2,
          "bones": [
            { "name": "body" },
            { "name": "head", "parent": "body", "at": [0, 100], "upright": true },
            { "name": "ear", "parent": "head", "at": [0, 50], "trail": 0.1 }
          ],
          "slots": [{ "name": "eyes", "bone": "head", "images": { "open": "a", "shut": "b" } }],
          "poses": {
            "lean": { "body": { "lean": 45 }, "ear": { "turn": 20 } },
            "low": { "body": { "scale": [1, 0.5] } },
            "asleep": { "eyes": "shut" }
          },
          "clips": {
            "nap": { "length": 3, "poses": [[0, "rest"], [1, "lean, low, asleep", "linear"], [2, "low"], [3, "rest"]] },
            "leaning": { "poses": [[0, "lean"]] },
            "still": "still"
          }
        }
        """;

    readonly Skeleton cat = new() { Data = SkeletonReader.Read("cat", Cat) };

    public PoseTests() => new Node("cat").Add(cat);

    Vector2 Head => cat.Bone("head")!.ToFigure.Translation;

    [Fact]
    public void A_clip_goes_from_pose_to_pose_and_ears_come_a_little_later()
    {
        var nap = cat.Play("nap")!;
        var poses = new List<(string?, float, float)>();
        // At 0.4 the body's scale is 1 - 0.4 * 0.5 = 0.8. At 1 the ear shows 18 of its 20 degrees,
        // where the pose stood 0.1 earlier. An image can't be blended, so it flips between 0.4 and
        // 0.6.
        foreach (float time in (float[])[0.4f, 0.6f, 1, 1.1f, 2.5f, 3])
        {
            nap.Time = time;
            poses.Add((cat.Slot("eyes")!.Image, MathF.Round(cat.Bone("body")!.Scale.Y, 2),
                MathF.Round(cat.Bone("ear")!.Turn)));
        }
        Assert.Equal([("open", 0.8f, 7), ("shut", 0.7f, 11), ("shut", 0.5f, 18), ("shut", 0.5f, 20), ("open", 0.75f, 0),
            ("open", 1, 0)], poses);
    }

    [Fact]
    public void A_body_that_leans_stays_on_its_feet_and_carries_its_head_upright()
    {
        cat.Play("leaning");
        var (body, head) = (cat.Bone("body")!.ToFigure, cat.Bone("head")!.ToFigure);
        // The lean is a shear: height 0 stays put, while a turn by 45 would bring the head to
        // about -71.
        Assert.Equal(new Vector2(30, 0), Vector2.Transform(new Vector2(30, 0), body));
        Assert.Equal(-100, head.Translation.X, 0.01f);
        Assert.Equal((1, 0, 0, 1), (head.M11, head.M12, MathF.Round(head.M21, 4), head.M22));
    }

    [Fact]
    public void A_clip_that_is_cut_gives_way_without_a_jump()
    {
        cat.Play("leaning");
        GameLoop.Step();
        Assert.Equal(-100, Head.X, 0.01f);
        cat.ClearAll();
        cat.ToSetupPose();
        cat.Play("still");
        // Fifteen steps last 0.25 seconds, a little longer than the figure's passing of 0.2. Each
        // may bring the head at most 20 nearer to 0, and none may take it back.
        for (float last = Head.X, steps = 0; steps < 15; steps++, last = Head.X)
        {
            GameLoop.Step();
            Assert.InRange(Head.X - last, 0, 20);
        }
        Assert.Equal(0, Head.X);

        // A figure that was off takes its next pose at once: nobody sees the jump.
        cat.Node.Active = false;
        cat.Node.Active = true;
        cat.Play("leaning");
        Assert.Equal(-100, Head.X, 0.01f);
    }
}
