/*
 * Fades the stack discount's ribbon and badge in once the chosen number reaches the stack minimum,
 * and out when it falls below. DrawLabels calls UpdateStackBadge on each redraw, so the status and
 * the ribbon's Active flag decide together whether the wanted state is already there or under way.
 */
namespace Purlpaws;

// The ribbon and the badge that come when enough boosters are chosen for the stack discount.
public sealed partial class BoostersPopupUI
{
    public enum AnimationStatus { None = 0, FadingIn = 1, FadingOut = 2, Completed = 3 }

    const float RibbonFadeTime = 0.5f;

    AnimationStatus _badgeAnimationStatus;
    Routine? badgeAppearance;

    public required Image _ribbonDiscount { get; init; }
    public required Image _stackDiscountBadgeGlow { get; init; }
    public required CanvasGroup _stackDiscountBadgeGroup { get; init; }
    public required TextProxy _stackDiscountAmount { get; init; }

    void UpdateStackBadge()
    {
        bool shown = _IsStackCount;
        var fade = shown ? AnimationStatus.FadingIn : AnimationStatus.FadingOut;
        bool isThere = _badgeAnimationStatus == AnimationStatus.Completed && _ribbonDiscount.Node.Active == shown;
        if (!HasStackDiscount || isThere || _badgeAnimationStatus == fade) return;

        var badge = _stackDiscountBadgeGroup;
        badge.Node.Active = _ribbonDiscount.Node.Active = true;
        _badgeAnimationStatus = fade;
        // The opposite fade may still be running, so its tween goes first; the ribbon's alpha then
        // restarts from the far end, 0 or 1.
        Tweens.Kill(_ribbonDiscount);
        _ribbonDiscount.Alpha = shown ? 0 : 1;
        _ribbonDiscount.FadeTo(shown ? 1 : 0, RibbonFadeTime).Completed(() =>
        {
            _badgeAnimationStatus = AnimationStatus.Completed;
            _ribbonDiscount.Node.Active = shown;
        });

        // FlashIn runs as a routine, so it has to be stopped apart from the tweens.
        badgeAppearance?.Stop();
        Tweens.Kill(badge);
        Tweens.Kill(badge.Node);
        if (shown) badgeAppearance = StartRoutine(Motions.FlashIn(badge.Node, badge, _stackDiscountBadgeGlow));
        else badge.FadeTo(0, RibbonFadeTime).Completed(() => badge.Node.Active = false);
    }
}
