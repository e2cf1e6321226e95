/*
 * Brings a ribbon in from the top while the whole screen fades in, and fades it out again.
 * Register builds the tree with an alpha of 0, so nothing is seen before Show. Show and Hide
 * replace the base versions without calling them, and they treat their callbacks differently:
 * Show's runs at once, Hide's after the fade.
 */
namespace Purlpaws;

/// <summary>A ribbon to drop over a finished garment. It dims nothing, and no screen shows it yet.</summary>
public sealed class FinishKnittingUI : AnimatedUI
{
    public const string TemplatePath = nameof(FinishKnittingUI);
    public const float PopupDuration = 0.8f;

    const float FadeInTime = 0.6f;

    public required CanvasGroup popupCanvas { get; init; }
    public required UITransformAnimator uiTrAnimator { get; init; }

    public override void Show(Action? cb = null, params object?[] args)
    {
        popupCanvas.FadeTo(1, FadeInTime);
        uiTrAnimator.Play(null, independent: false);
        // Does not wait for the fade, so the caller goes on while the ribbon is still moving.
        cb.SafeInvoke();
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        popupCanvas.FadeTo(0, PopupDuration);
        // Waits exactly as long as the fade, so the callback finds the screen invisible.
        Tweens.After(PopupDuration, cb.SafeInvoke, Clock.Unscaled).LivingWith(this);
    }

    internal static void Register() => Templates.Register(TemplatePath, static () =>
    {
        var screen = Kit.NewScreen(TemplatePath);
        // Two empty places that give the animator its ends; the ribbon itself is set down where
        // the first one is.
        var start = screen.AddRect("Start").At(Anchor.Top, 0, 120);
        var target = screen.AddRect("Target").At(Anchor.Top, 0, -420);
        var ribbon = screen.AddRibbon("Ribbon", "knitting/finished", Theme.Sizes.BodyWidth).At(Anchor.Top, 0, 120);
        ribbon.CatchesTouches = false;
        return screen.Node.Add(new FinishKnittingUI
        {
            popupCanvas = screen.Node.Add(new CanvasGroup { Alpha = 0 }),
            uiTrAnimator = ribbon.Node.Add(new UITransformAnimator
            {
                start = start.Node,
                destination = target.Node,
                duration = FadeInTime,
                easeType = Theme.Motion.Come,
            }),
        }).Node;
    });
}
