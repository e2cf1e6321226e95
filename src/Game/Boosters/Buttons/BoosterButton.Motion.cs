/*
 * Moves and lights the button in three ways. StartGlowing and StopGlowing frame the time in which
 * the booster is in hand, PlayAddingBooster pulses when the count grows, and Flash draws the eye
 * to the button as a hint. The first two ways share the glow image, while Flash has hintGlow and
 * hintSprite to itself. Curves, colours and times of the pulse and the flash come from UIConfig,
 * or from the data handed in.
 */
namespace Purlpaws;

// How it shows that it is taken up, that it would win the level, and that there is one more of it.
public sealed partial class BoosterButton
{
    /// <summary>
    /// The ids are the same for each button, so killing by id isn't limited to the button that is
    /// about to flash.
    /// </summary>
    const string ScaleId = "boosterFlashHintScale", ScaleWithFadeId = "boosterFlashHintScaleWithFade";
    const string GlowId = "boosterFlashHintGlow", GlowWithFadeId = "boosterFlashHintGlowWithFade";
    const string InnerId = "boosterFlashHintInner";

    /// <summary>The adding pulse begins at this share of the size, so a 1 in its curves is a hundredth of it.</summary>
    const float PulseFrom = 0.99f;

    /// <summary>
    /// The icon's latest scaling, kept so that ScaleIcon can stop it before it starts another.
    /// </summary>
    Tween? m_iconTweener;

    public required Image glow { get; init; }
    public required Image hintGlow { get; init; }
    public required Image hintSprite { get; init; }
    public required Node icon { get; init; }
    public required Skeleton iconSkeleton { get; init; }

    public Vector2 iconActiveScale { get; init; } = Vector2.One;
    public Vector2 iconIdleScale { get; init; } = Vector2.One;
    public float activationDuration { get; init; } = 0.5f;
    public float deactivationDuration { get; init; } = 0.5f;
    public Ease iconActivationEase { get; init; }
    public Ease iconDeactivationEase { get; init; }

    public Vector2 initialSkeletonScale { get; private set; }

    public void PlayAddingBooster()
    {
        var look = UIConfig.BoosterButtonAddAnimation;
        Pulse(Node, Vector2.One, look.hintEase);
        if (look.animateInnerObject)
        {
            Pulse(icon, iconIdleScale, look.innerObjectEase);
            Pulse(_counterTransform, Vector2.One, look.innerObjectEase);
        }
        // The number changes halfway through the pulse, not at its start. The clock is unscaled,
        // so a slowed or paused game doesn't hold it back.
        Tweens.After(look.hintDuration / 2, counter.Refresh, Clock.Unscaled).LivingWith(this);
        if (!look.useGlow) return;
        (glow.Node.Active, glow.Material, glow.Color) = (true, look.glowMaterial, look.glowColor.WithAlpha(0));
        glow.FadeTo(1, look.hintDuration).WithEase(look.glowEase);

        void Pulse(Node part, Vector2 size, Curve ease)
        {
            // An icon of size 0.8 starts at 0.792, so the way to go is 0.008, and a curve value of
            // 5 makes it 0.832.
            part.LocalScale = size * PulseFrom;
            part.ScaleTo(size, look.hintDuration).WithEase(ease);
        }
    }

    internal void Flash(BoosterHintAnimationData look)
    {
        // An earlier flash has to end first, or its tweens would go on changing the sizes that
        // Swell is about to reset.
        foreach (string id in (ReadOnlySpan<string>)[ScaleId, ScaleWithFadeId, GlowId, GlowWithFadeId, InnerId])
            Tweens.Kill(id);
        float seconds = look.hintDuration;
        var swelling = Swell(Node, Vector2.One, look.hintEase, ScaleId);

        (hintSprite.Enabled, hintSprite.Sprite, hintSprite.Color) = (true, look.hintSprite, Color.White.WithAlpha(0));
        hintSprite.FadeTo(1, seconds);
        new Sequence().Append(swelling).Insert(seconds - look.hintFadeDuration, hintSprite.FadeTo(0, seconds))
            .Id(ScaleWithFadeId).LivingWith(this).Completed(() => hintSprite.Enabled = false);

        if (look.useGlow)
        {
            (hintGlow.Enabled, hintGlow.Sprite, hintGlow.Material) = (true, look.glowSprite, look.glowMaterial);
            hintGlow.Color = look.glowColor.WithAlpha(0);
            // The light fades in at the start and out so that it ends with the swelling: for 1
            // second with a fade of 0.25, it goes out from 0.75 to 1.
            hintGlow.FadeTo(look.glowColor.A, look.glowFadeDuration);
            new Sequence()
                .Append(Swell(hintGlow.Node, Vector2.One, look.glowEase, GlowId))
                .Insert(seconds - look.glowFadeDuration, hintGlow.FadeTo(0, look.glowFadeDuration))
                .Id(GlowWithFadeId).LivingWith(this).Completed(() => hintGlow.Enabled = false);
        }
        if (look.animateInnerObject) Swell(iconSkeleton.Node, initialSkeletonScale, look.innerObjectEase, InnerId);

        // The curve says how much of the way to twice the size is gone, and comes back.
        Tween Swell(Node part, Vector2 size, Curve ease, string id)
        {
            part.LocalScale = size;
            // From size 1 the goal is 2, so a curve value of 0.2 gives 1.2, and a curve that ends
            // at 0 leaves the part at its own size.
            return part.ScaleTo(2 * size, seconds).WithEase(ease).Id(id);
        }
    }

    void StartGlowing()
    {
        // Its rays reach the neighbours, whose counts lie over them.
        Node.MoveFirst();
        // One more of its kind has made it shine otherwise, or still does.
        Tweens.Kill(glow);
        (glow.Node.Active, glow.Material, glow.Color) = (true, null, Color.White);
        ScaleIcon(iconActiveScale, activationDuration, iconActivationEase);
        iconSkeleton.Play("activate", loop: true);
    }

    /// <summary>
    /// Runs at each step of the booster's use and again in Deactivate, so it has to bear being
    /// called when the glow is already out.
    /// </summary>
    void StopGlowing()
    {
        glow.Node.Active = false;
        ScaleIcon(iconIdleScale, deactivationDuration, iconDeactivationEase);
        // Clearing the animation leaves the figure in whatever pose it had reached, so the setup
        // pose is restored after it.
        iconSkeleton.ClearAll();
        iconSkeleton.ToSetupPose();
    }

    void ScaleIcon(Vector2 size, float seconds, Ease ease)
    {
        // Without this, a quick take-up and put-back would leave two tweens pulling at the same
        // scale.
        m_iconTweener?.Kill();
        m_iconTweener = icon.ScaleTo(size, seconds).WithEase(ease);
    }
}
