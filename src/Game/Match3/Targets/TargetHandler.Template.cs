/*
 * Builds the places for a level's goals under a parent node and hands them to a new TargetHandler
 * on that same node. AddTo makes the place for points through AddScoreTarget and the others
 * through AddTarget, each with a mask for the kind of goal it serves. The lone places all lie on
 * the same middle spot, so the masks have to tell them apart. AddCounter gives each count a
 * LiveLabel; the animators use it, and TargetUiObject listens to it to swap the count for the
 * check mark at 0.
 */
namespace Purlpaws;

public sealed partial class TargetHandler
{
    /// <summary>Its rim lets it be read on its way over the board.</summary>
    static readonly TextStyle number =
        Theme.Heading with { Size = 136, Thickening = 0.04f, OutlineWidth = 0.17f, OutlineColor = Theme.Colors.Paper };

    static readonly TextStyle smallNumber = number with { Size = 84 };

    /// <summary>The goals with what is left of them; popups show them too.</summary>
    internal static TargetHandler AddTo(IHasNode parent, float flyTime = 0.5f)
    {
        // None belongs to the points and Color to the yarn places, so the other kinds share the
        // one Thing place. A kind added to the enum lands here by itself.
        FieldTarget[] things = [.. Enum.GetValues<FieldTarget>().Except([FieldTarget.None, FieldTarget.Color])];
        Vector2 one = new(0, -14), left = new(-98, -14), right = new(98, -14);
        return parent.Node.Add(new TargetHandler
        {
            flyTime = flyTime,
            scoreTarget = AddScoreTarget(parent),
            objectTarget = AddTarget(parent, "Thing", one, new ModeMask { visibleMask = things, recursive = false }),
            chameleonTarget_1 = AddTarget(parent, "First Chameleon", left,
                new ChameleonTargetMask { recursive = false }),
            chameleonTarget_2 = AddTarget(parent, "Second Chameleon", right,
                new ChameleonTargetMask { colorIndex = 1, recursive = false }, index: 1),
            yarnTargetSingle = AddTarget(parent, "Yarn", one, new ChipColorTargetMask { recursive = false }),
            yarnTarget_1 = AddTarget(parent, "First Yarn", left,
                new ChipColorTargetMask { singleTarget = false, recursive = false }),
            yarnTarget_2 = AddTarget(parent, "Second Yarn", right,
                new ChipColorTargetMask { singleTarget = false, colorIndex = 1, recursive = false }, index: 1),
        });
    }

    /// <summary>A goal that stands alone has its count beside it, one of two below it.</summary>
    static TargetUiObject AddTarget(IHasNode parent, string name, Vector2 at, AMask mask, int index = 0)
    {
        // Chameleon places are always laid out as a pair, yarn only when singleTarget is false.
        // This one choice sets the sizes, positions and text style below.
        bool isAlone = mask is ModeMask or ChipColorTargetMask { singleTarget: true };
        float size = isAlone ? 170 : 140;
        var (pictureAt, countAt) = isAlone ? (new Vector2(-102, 0), new Vector2(94, -2)) : (new(0, 42), new(0, -70));

        var target = parent.AddRect(name).At(at.X, at.Y);
        // Bubbles and pearls are nearly as pale as the paper.
        var shade = target.AddImage("Shade", Art.Get("board/fx/glow"), new(size * 1.25f)).At(pictureAt.X, pictureAt.Y);
        (shade.Color, shade.CatchesTouches) = (Theme.Colors.Second.WithAlpha(0.4f), false);
        var picture = target.AddRect("Picture").At(pictureAt.X, pictureAt.Y);
        var figure = picture.Node.Add(new Skeleton { Data = TargetIcon.Figure, StartClip = "static" });
        // The figure is scaled, not resized: 170 / 192 is about 0.89 alone, 140 / 192 about 0.73
        // in a pair. The flight to another handler animates this same scale.
        picture.Node.LocalScale = new Vector2(size / 192);

        var count = target.AddText("Count", "", isAlone ? number : smallNumber, new(186, isAlone ? 160 : 96))
            .At(countAt.X, countAt.Y);
        // TargetScore is only a first value. TargetLiveLabel looks for a LiveLabel on its own node
        // when created and puts the goal's word into its masks, so the counter is added before it.
        var label = AddCounter(count, "TargetScore");
        count.Node.Add(new TargetLiveLabel { targetYarnColorsIndex = index });
        count.Node.Add(new TargetCustomAnimator { label = label, MethodToCall = TargetEffect.TargetDigitUpdate });

        picture.Node.Add(new TargetImageLoader { Figure = figure, targetYarnColorsIndex = index });
        picture.Node.Add(new TargetCustomAnimator { label = label, MethodToCall = TargetEffect.TargetIconUpdate });

        var done = target.AddIcon("Done", "check", isAlone ? 160 : 112).At(countAt.X, countAt.Y);
        done.Node.Add(new TargetCustomAnimator { MethodToCall = TargetEffect.CheckMarkAppear });
        done.Node.Active = false;
        target.Mirrored().WithMirroredParts().Node.Add(mask);
        // The shade lies beside the picture, not inside it, so TargetUiObject needs it separately
        // to hide it or move it along.
        return target.Node.Add(new TargetUiObject
        {
            imageRoot = picture.Node, valueRoot = count.Node, completeRoot = done.Node, Shade = shade.Node,
        });
    }

    static LiveLabel AddCounter(IHasNode text, string word) => text.Node.Add(new LiveLabel
    {
        text = "{n}",
        masks = [new LiveLabel.Mask { key = "n", value = word }],
        update = true,
        delay = 0.05f,
        doAnim = false,
    });

    /// <summary>Points that are still wanted, with a star.</summary>
    static TargetUiObject AddScoreTarget(IHasNode parent)
    {
        var target = parent.AddRect("Points").At(0, -14);
        // The star has no TargetImageLoader, so PictureFor passes it by.
        var star = target.AddIcon("Picture", "star_on", 130).At(-136, 4);
        var count = target.AddText("Count", "", number with { Size = 100 }, new(264, 130)).At(62, 0);
        var label = AddCounter(count, "ScoreToGo");
        // Points have no word of their own, so ScoreToGo stays in the mask; the component still
        // reports each update of the count as a TargetUpdate event.
        count.Node.Add(new TargetLiveLabel());
        count.Node.Add(new TargetCustomAnimator { label = label, MethodToCall = TargetEffect.TargetDigitUpdate });
        star.Node.Add(new TargetCustomAnimator { label = label, MethodToCall = TargetEffect.TargetIconUpdate });
        var done = target.AddIcon("Done", "check", 140).At(62, 0);
        done.Node.Add(new TargetCustomAnimator { MethodToCall = TargetEffect.CheckMarkAppear });
        done.Node.Active = false;
        target.WithMirroredParts().Node.Add(new ModeMask { visibleMask = [FieldTarget.None], recursive = false });
        return target.Node.Add(
            new TargetUiObject { imageRoot = star.Node, valueRoot = count.Node, completeRoot = done.Node });
    }
}
