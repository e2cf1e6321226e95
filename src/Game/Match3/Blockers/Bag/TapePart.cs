using System.Collections;

namespace Purlpaws;

/// <summary>One cell of a bag's tape. It lies under the chips and takes no hits.</summary>
public sealed class TapePart : Component, IPoolObject
{
    const float FadeTime = 0.3f;

    /// <summary>The line along which the tape is cut, by the two sides that the line joins.</summary>
    static readonly (Side[] sides, float zAngle, string sprite)[] glowParams =
    [
        ([Side.Top, Side.Bottom], 0, "board/tape_line"), ([Side.Left, Side.Right], 90, "board/tape_line"),
        ([Side.Bottom, Side.Right], 0, "board/tape_corner"), ([Side.Right, Side.Top], 90, "board/tape_corner"),
        ([Side.Top, Side.Left], 180, "board/tape_corner"), ([Side.Left, Side.Bottom], 270, "board/tape_corner"),
    ];

    readonly List<SpriteRenderer> pictures = new();

    public required SpriteRenderer glow { get; init; }

    /// <summary>
    /// The edges of the tape: frayed towards the scissors, a clasp towards the bag, a scale on the other sides.
    /// </summary>
    public required SideRenderer startParts { get; init; }
    public required SideRenderer endParts { get; init; }
    public required SideRenderer strokeParts { get; init; }

    public BagController? controller { get; private set; }
    public Slot slot { get; set; } = null!;

    public void SetController(BagController bag) => controller = bag;

    public void SetupTape(IEnumerable<Side> sides) => Show(strokeParts, sides);
    public void SetupTapeStart(params IEnumerable<Side> sides) => Show(startParts, sides);
    public void SetupTapeEnd(Side side) => Show(endParts, [side]);

    /// <summary>The line joins two sides; from one side alone it runs straight through.</summary>
    public void SetupGlow(IReadOnlyList<Side> sides)
    {
        if (sides.Count == 0) return;
        var (a, b) = (sides[0], sides.Count == 2 ? sides[1] : sides[0].MirrorSide());
        foreach (var (joined, zAngle, sprite) in glowParams)
            if (joined.Contains(a) && joined.Contains(b)) (glow.Sprite, glow.Node.Rotation) = (Art.Get(sprite), zAngle);
    }

    /// <summary>Shows that this part has been cut, and fades it out.</summary>
    public void FadeAway() => StartRoutine(Fade());

    public void OnGet()
    {
        startParts.Reset();
        endParts.Reset();
        strokeParts.Reset();
    }

    public void Release()
    {
        foreach (var picture in pictures)
        {
            Tweens.Kill(picture);
            picture.Alpha = 1;
        }
        if (slot.tapePart == this) slot.tapePart = null;
        controller = null;
        PoolManager.ReleaseOrDestroy(this);
    }

    protected override void OnCreate() => Node.CollectBelow(pictures, inactive: true);

    IEnumerator Fade()
    {
        foreach (var picture in pictures) picture.FadeTo(0, FadeTime);
        yield return Wait.Seconds(FadeTime);
        Release();
    }

    static void Show(SideRenderer edges, IEnumerable<Side> sides)
    {
        edges.Reset();
        foreach (var side in sides) edges.EnableSide(side);
    }
}
