/*
 * Plays the celebration as one coroutine: Animate starts SweepIn, waits, starts SweepOut and waits
 * for that to end. Both sweeps only start tweens and return, so the waits in Animate set the pace.
 * The token given to Animate goes to the fades and the waits alike. OpenText is the step that both
 * sweeps animate to uncover and cover the text.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>
/// A ribbon sweeps over the board when the goal is reached. A tap hurries it, and the feast that follows.
/// </summary>
public sealed partial class TargetReachedUI : BaseUI
{
    const string APPEAR_SOUND = "winner_celebration";
    const float SoundDelay = 0.2f, SecondsForTurn = 10;

    public required Skeleton _ribonAnim { get; init; }
    public required Image _background { get; init; }
    public required Image _glow { get; init; }

    /// <summary>The mask that opens the text from its middle.</summary>
    public required RectMask _winTextMask { get; init; }

    public required Node _tapToContinue { get; init; }
    public float _bgAlpha { get; init; } = 0.5f;
    public float _fadeInTime { get; init; } = 0.5f;
    public float _fadeOutTime { get; init; } = 0.267f;
    public float _onScreenTime { get; init; } = 3;

    float HalfWidth => _background.Node.Rect!.Width / 2;

    /// <summary>The whole way from the sweep in to the sweep out.</summary>
    public IEnumerator Animate(CancellationToken token)
    {
        SweepIn(token);
        _tapToContinue.Active = LevelInPlay.Number >= ProjectParameters.MinLevelToEnableLevelEndSkip;
        Tweens.After(SoundDelay, static () => AudioAssistant.Shot(APPEAR_SOUND), Clock.Unscaled);
        // The way out is taken from the whole time: 3 - 0.267 leaves 2.733 seconds before it
        // starts. An on-screen time shorter than the fade gives a wait of 0.
        yield return new WaitForSecondsCts(MathF.Max(0, _onScreenTime - _fadeOutTime), token);
        SweepOut(token);
        yield return new WaitForSecondsCts(_fadeOutTime, token);
        _ribonAnim.Node.Active = false;
    }

    /// <summary>
    /// Animate sets the hint itself when it starts, so a call before that has no lasting effect.
    /// </summary>
    public void HideTapToContinue() => _tapToContinue.Active = false;

    void SweepIn(CancellationToken token)
    {
        // Closed before the ribbon is switched on, so that no text shows ahead of the tween.
        OpenText(0);
        _ribonAnim.Node.Active = true;
        _ribonAnim.Alpha = 0;
        _ribonAnim.FadeTo(1, _fadeInTime).WithCancellation(token);
        _ribonAnim.ClearAll();
        _ribonAnim.Play("type_in");
        // InQuint holds the text back: halfway through the time the share is only 0.5 to the
        // fifth, about 0.03.
        Tweens.Value(0, 1, _fadeInTime, OpenText).WithEase(Ease.InQuint).WithCancellation(token);

        _glow.Alpha = 0;
        _glow.Node.LocalScale = Vector2.Zero;
        _glow.FadeTo(1, _fadeInTime / 2).WithCancellation(token);
        _glow.Node.ScaleTo(1, _fadeInTime / 2).WithCancellation(token);
        // Linear, so that the turn doesn't slow down where one loop meets the next; 3 seconds show
        // about 108 degrees.
        _glow.Node.TurnBy(360, SecondsForTurn).WithEase(Ease.Linear).Loops(-1);

        _background.Alpha = 0;
        _background.FadeTo(_bgAlpha, _fadeInTime).WithEase(Ease.InExpo).WithCancellation(token);
    }

    void SweepOut(CancellationToken token)
    {
        _glow.FadeTo(0, _fadeOutTime).WithCancellation(token);
        _background.FadeTo(0, _fadeOutTime).WithEase(Ease.InExpo).WithCancellation(token);
        Tweens.Value(1, 0, _fadeOutTime, OpenText).WithEase(Ease.InQuint).WithCancellation(token);
        _ribonAnim.ClearAll();
        _ribonAnim.Play("type_out");
    }

    void OpenText(float share)
    {
        // With a backdrop 1000 wide, a share of 0.2 hides 0.8 * 500 = 400 on each side and leaves
        // the middle 200 open.
        float hidden = (1 - share) * HalfWidth;
        _winTextMask.Padding = Edges.Of(hidden, 0);
    }
}
