/*
 * Plays the entrance of a half pattern in front of rays. OnCreate puts everything into its
 * starting state, then the caller runs TurnAnims as a routine, which waits, starts the fades and
 * the growth together and waits once more. RotatePattern is not part of that sequence: the pattern
 * keeps its starting tilt until someone calls it.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>Presents half a knitting pattern, which grows in front of rays. No screen shows it yet.</summary>
public sealed class HalfPattern : BaseUI, IBackable
{
    const float RaysFadeTime = 0.2f;

    public required Image halfContour { get; init; }
    public required Image pattern { get; init; }
    public required Skeleton art { get; init; }

    /// <summary>
    /// Where Register sets no value, zero holds: the pattern starts invisible, and RotatePattern
    /// turns it to level without a delay.
    /// </summary>
    public float _patternStartScale { get; init; }
    public float _patternScale { get; init; }
    public float _patternScaleTime { get; init; }
    public float _patternStartFade { get; init; }
    public float _patternEndFade { get; init; }
    public float _patternFadeTime { get; init; }
    public float _startPatternRotation { get; init; }
    public float _endPatternRotation { get; init; }
    public float _patternRotationTime { get; init; }
    public float _patternRotationDelay { get; init; }

    /// <summary>Seconds before the presentation starts.</summary>
    public float animTime { get; set; }

    /// <summary>Seconds that it waits once it has started.</summary>
    public float delay { get; init; } = 0.3f;

    // Once registered, it holds the back key.
    public bool CanBack => false;
    public bool CanBackMore => false;

    public void Back() { }

    /// <summary>
    /// The contour is built disabled, so it takes a call with a sprite to bring it into view.
    /// </summary>
    public void SetContour(Sprite? sprite) => halfContour.ShowOrHide(sprite);

    /// <summary>
    /// An iterator: nothing happens until it is run as a routine. Set animTime before that, as it
    /// is read at the first step.
    /// </summary>
    public IEnumerator TurnAnims()
    {
        yield return Wait.Seconds(animTime);
        FadePattern();
        FadeRays(1);
        Scale();
        // A fixed pause, not a wait for the tweens, which may still be running when the routine
        // ends.
        yield return Wait.Seconds(delay);
    }

    /// <summary>
    /// The InBack ease first swings a little the wrong way: from -8 degrees the pattern tilts
    /// further before it turns to 0.
    /// </summary>
    public void RotatePattern() => pattern.Node.TurnLocalTo(_endPatternRotation, _patternRotationTime)
        .After(_patternRotationDelay).WithEase(Ease.InBack);

    public void FadeRays(float alpha) => art.FadeTo(alpha, RaysFadeTime);

    public void Scale() => pattern.Node.ScaleTo(_patternScale, _patternScaleTime);

    /// <summary>
    /// Both images need the same fade: the contour lies on the pattern and would otherwise show
    /// before it or stay behind.
    /// </summary>
    public void FadePattern()
    {
        pattern.FadeTo(_patternEndFade, _patternFadeTime);
        halfContour.FadeTo(_patternEndFade, _patternFadeTime);
    }

    internal static void Register() => Templates.Register(Footprint.HalfPattern, static () =>
    {
        var screen = Kit.NewScreen(Footprint.HalfPattern);
        screen.AddPrizeBackdrop();
        var rays = screen.AddPrizeLight();
        var paper = screen.AddOrnament("Pattern", "knitting/popups/half_pattern", new(720, 860));
        // Beside the pattern, so that it neither turns nor grows with it.
        screen.AddRibbon("Title", "knitting/half_pattern", 1000).At(0, 620);
        // A child of the pattern, so it grows and turns with it.
        var contour = paper.AddOrnament("Contour", null, new(440));
        (contour.KeepsShape, contour.Enabled) = (true, false);
        return screen.Node.Add(new HalfPattern
        {
            art = rays,
            pattern = paper,
            halfContour = contour,
            _patternStartScale = 0.3f,
            _patternScale = 1,
            _patternScaleTime = Theme.Motion.Slow,
            _patternEndFade = 1,
            _patternFadeTime = Theme.Motion.Normal,
            _startPatternRotation = -8,
            _patternRotationTime = Theme.Motion.Slow,
        }).Node;
    });

    /// <summary>
    /// The tweens run from whatever is set here. The initializer in Register has filled the
    /// properties before the component is added to its node, so they can be read.
    /// </summary>
    protected override void OnCreate()
    {
        base.OnCreate();
        pattern.Scaled(_patternStartScale).Node.LocalRotation = _startPatternRotation;
        pattern.Alpha = halfContour.Alpha = _patternStartFade;
        art.Alpha = 0;
    }
}
