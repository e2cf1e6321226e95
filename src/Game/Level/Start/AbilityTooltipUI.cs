/*
 * Shows one ability at a time in a bubble. DoShow fills in the text and the card, fades the bubble
 * in and starts a timer, which calls Hide; the node is switched off when that fade has ended. Both
 * go through FadeTo, which stops the waiting timer and the running fade, so that the latest call
 * wins. Register supplies the template with all the nodes that the class requires.
 */
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>
/// Shows an ability's card and its description for a while, in a bubble that points to the right. Nothing opens it
/// today.
/// </summary>
public sealed class AbilityTooltipUI : BaseUI
{
    const float TIME_TO_DESTROY = 4, FadeTime = 0.5f, ScreenMargin = 24;

    PowerupUI? _powerUi;
    Tween? _hideTween, _hideAnimTween;

    public required UIRect panel { get; init; }
    public required CanvasGroup _cvsGroup { get; init; }
    public required BindView _bindView { get; init; }
    public required Node _rightAbilityAnchor { get; init; }

    public bool isShowing { get; private set; }

    public void DoShow(Ability ability)
    {
        Node.Active = isShowing = true;
        _cvsGroup.Alpha = 0;
        _bindView.Bind(new BindParams().Add("txt-text", ability.Description));
        // The anchor outlives each showing, so the card of the last one would stay beneath the new
        // one.
        _powerUi.Alive()?.Node.Destroy();
        _powerUi = PowerupUI.Create(ability, _rightAbilityAnchor).At(Anchor.Center);
        _powerUi.Node.Get<Canvas>()?.SortingOrder = 1;
        FadeTo(1);
        // Has to come after FadeTo, which kills whatever timer it finds in this field.
        _hideTween = Tweens.After(TIME_TO_DESTROY, () => Hide(), Clock.Unscaled).LivingWith(this);
    }

    public override void Show(Action? cb = null, params object?[] args) =>
        throw new NotImplementedException($"It needs an ability: call {nameof(DoShow)}");

    public override void Hide(Action? cb = null, params object?[] args) => FadeTo(0).Completed(() =>
    {
        Node.Active = isShowing = false;
        cb.SafeInvoke();
    });

    /// <summary>
    /// Puts the bubble's right edge at that place of the world, but keeps the left one on the screen.
    /// </summary>
    public void SetPanelPos(Vector2 position)
    {
        Node.Active = true;
        panel.Node.Position = position;
        // Moving the centre left by half the width puts the right edge at the position. The second
        // value is the least X allowed: for a panel of 800 on a screen of 1080 it is -116, which
        // leaves the margin of 24 at the left.
        float x = Math.Max(panel.AnchoredPosition.X - panel.Width / 2, (panel.Width - Screen.Width) / 2 + ScreenMargin);
        panel.AnchoredPosition = panel.AnchoredPosition with { X = x };
    }

    internal static void Register() => Templates.Register(Footprint.AbilityTooltip, static () =>
    {
        var screen = Kit.NewScreen(Footprint.AbilityTooltip, DrawLayers.PopupTop);
        var bubble = screen.AddOrnament("Panel", "ui/bubble", new(800, 310)).Node.Rect!;
        bubble.AddText("Text", "", Theme.Tip, new(440, 230)).At(-130, 4).BindTo("txt-text");
        bubble.AddOrnament("Tail", "ui/bubble_tail", Tooltip.tailSize).At(Anchor.Right, 14, 0).Node.LocalRotation = 90;
        return screen.Node.Add(new AbilityTooltipUI
        {
            panel = bubble,
            _cvsGroup = screen.Node.Add(new CanvasGroup()),
            _bindView = screen.Node.Add(new BindView()),
            _rightAbilityAnchor = bubble.AddRect("Card").At(Anchor.Right, -160, 4).Node,
        }).Node;
    });

    Tween FadeTo(float alpha)
    {
        _hideTween?.Kill();
        _hideAnimTween?.Kill();
        return _hideAnimTween = _cvsGroup.FadeTo(alpha, FadeTime);
    }
}
