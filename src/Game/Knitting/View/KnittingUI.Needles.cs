/*
 * Plays the show between choosing the yarns and holding the garment. FinishKnittingFadeOut and
 * KnittingFinishing clear the screen; SetupAndPlayThreadFlyAnimations sends up to three threads to
 * the garment and, in timed knitting, lights a ball for each as it lands. The needles run apart
 * from the threads, so each has its own call to stop it.
 */
namespace Purlpaws;

// From the ready button on: the controls go, threads fly into the garment, and the needles knit.
public sealed partial class KnittingUI
{
    /// <summary>
    /// Build makes this many balls, and the array of flying threads has as many figures, so the
    /// three must change together.
    /// </summary>
    const int MostThreads = 3;

    public sealed record ThreadAnimationEntry(Color color);

    /// <summary>Swells by a fifth, and settles at the size that it had.</summary>
    public static void ScaleUpDown(Node target, float startScale, float upSeconds, float downSeconds)
    {
        // Read at the call, so the node must be at its own size then. With a rest of 0.88 and a
        // start of 0.5 it goes from 0.44 to 1.056 and back to 0.88.
        var rest = target.LocalScale;
        target.LocalScale = rest * startScale;
        new Sequence().Append(target.ScaleTo(rest * 1.2f, upSeconds).WithEase(Ease.InOutSine))
            .Append(target.ScaleTo(rest, downSeconds).WithEase(Ease.InOutSine)).LivingWith(target);
    }

    /// <summary>
    /// With the tags beside it gone, the garment slides from -GarmentAside to the middle.
    /// </summary>
    public void FinishKnittingFadeOut()
    {
        const float slowly = 0.7f;
        DisableColoriseText();
        FadeCanvasGroup(_doubleFp, false, slowly);
        FadeCanvasGroup(readyControlGroup, false, CGFadeTime);
        FadeCanvasGroup(tagGroup, false, CGFadeTime);
        FadeCanvasGroup(nameRibbon, false, slowly);
        itemRoot.MoveLocalXTo(0, slowly).WithEase(Ease.InOutSine);
    }

    public void KnittingFinishing(Action done, bool instant)
    {
        // Holds for both ways: instant only drops the yarns at once, and done still comes 0.3
        // seconds later.
        const float pause = 0.3f;
        if (instant) radialLayout.Node.Active = false;
        else HideThreads();
        DisableColoriseText();
        foreach (var group in (CanvasGroup[])[addPatternControlGroup, mainControlGroup, readyControlGroup])
            FadeCanvasGroup(group, false, CGFadeTime);
        Tweens.After(pause, done).LivingWith(this);
    }

    /// <param name="isTimed">Each thread's ball then stays on the table.</param>
    public void SetupAndPlayThreadFlyAnimations(IReadOnlyList<ThreadAnimationEntry> entries, bool isTimed)
    {
        // A lone thread takes the centre; two take left and centre.
        ThreadFlyAnimation[] threads = entries.Count < 2 ? [_threadsFlyCntr, _threadsFlyLeft, _threadsFlyRght]
            : [_threadsFlyLeft, _threadsFlyCntr, _threadsFlyRght];
        foreach (var (index, entry) in entries.Take(MostThreads).Index())
        {
            var thread = threads[index];
            thread.Node.Active = true;
            thread.Setup(entry.color, (ThreadFlyAnimation.Side)index);
            // A full wheel has no button for some of its yarns, which then come from out of sight.
            var spool = _knittingButtons.Find(button => button.View.particleColor == entry.color)?.Node;
            thread.Aim((spool ?? radialLayout.Node).Position, ParticlePivot.Position);
            if (isTimed) thread.onComplete += _ => StartThreadProgressAnimation(index, entry.color);
            thread.Play();
        }
    }

    public void StartThreadProgressAnimation(int index, Color color)
    {
        // Index 2 plays threads_3.
        index = Math.Clamp(index, 0, MostThreads - 1);
        var ball = _threadsProgress[index];
        (ball.Node.Active, ball.Color) = (true, color.WithAlpha(0));
        ball.FadeTo(1, Theme.Motion.Normal);
        ball.Play($"threads_{index + 1}", loop: true);
    }

    public void StopThreadsAnimations()
    {
        foreach (var thread in (ThreadFlyAnimation[])[_threadsFlyCntr, _threadsFlyRght, _threadsFlyLeft])
            if (thread.Node.Active) thread.Stop();
        // Each ball is switched off only after its fade, which would otherwise not be seen.
        foreach (var ball in _threadsProgress)
            ball.FadeTo(0, CGFadeTime).Completed(() => ball.Node.Active = false);
    }

    public void PlaySpikesAnimation(bool isTimed)
    {
        // Needles that knit already go on, rather than jump back to where they lay.
        if (isTimed && _spokes.Current()?.Clip is "knitting_start" or "knitting_idle") return;
        _spokes.Play("knitting_start");
        // Timed needles go on in a loop; the others knit once and fade.
        _spokes.Queue(isTimed ? "knitting_idle" : "knitting_fade", loop: isTimed);
        if (isTimed) StartSpikesParticles();
    }

    public void HideSpikes()
    {
        _spokes.Play("knitting_fade");
        StopSpikesParticles();
    }

    public void StartSpikesParticles() => _knittingSpikesParticles.Play();
    public void StopSpikesParticles() => _knittingSpikesParticles.Stop();

    public void PlayFinishKnittingParticle(FinishKnittingParticleController.ParticleParams colors)
    {
        AudioAssistant.Shot(Knitting.FinishSound);
        itemRoot.AddElement("Finish Particles", default, new FinishKnittingParticleController()).Init(colors);
    }
}
