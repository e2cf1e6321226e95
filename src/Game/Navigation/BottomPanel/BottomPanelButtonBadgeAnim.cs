/*
 * Plays two routines side by side on one Activate: the tab and its icon swell and settle, while
 * the badge and its count grow and shrink a beat apart. The callback belongs to the first routine
 * alone. BottomPanelTabs sets replaceZeroCounter just before it calls Activate, and that decides
 * what happens to a hidden badge.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>The Wardrobe tab's answer to a garment that lands in it: the tab swells, and its badge pops up.</summary>
public sealed class BottomPanelButtonBadgeAnim : BottomPanelButtonAnim
{
    const float BadgeScale = 1.35f, BadgeGrowTime = 0.3f, BadgeShrinkTime = 0.337f, Beat = 0.1667f;

    public required CanvasGroup _badgeRoot { get; init; }
    public required TextProxy _badgeCount { get; init; }

    /// <summary>A badge that is hidden comes out, with a count of at least one.</summary>
    public bool replaceZeroCounter { get; set; } = true;

    public override void Activate(Action? callback)
    {
        StartRoutine(ActivateRoutine(callback));
        StartRoutine(ActivateBadgeRoutine());
    }

    protected override IEnumerator ActivateRoutine(Action? callback)
    {
        var swelling = Node.ScaleTo(1.3f, 0.2f);
        yield return Wait.Seconds(0.1f);
        yield return _icon.Node.ScaleTo(1.14f, 0.134f);
        var settling = _icon.Node.ScaleTo(1, 0.434f);
        // The swell takes 0.2 s and the icon's growth ends at 0.1 + 0.134 = 0.234 s, so this wait
        // is normally over at once; the callback follows at about 0.67 s.
        yield return swelling;
        Node.ScaleTo(1, 0.4f);
        yield return settling;
        callback.SafeInvoke();
    }

    IEnumerator ActivateBadgeRoutine()
    {
        var (badge, count) = (_badgeRoot.Node, _badgeCount.Node);
        if (!badge.Active)
        {
            // For an accessory the flag is false, and a hidden badge stays hidden.
            if (!replaceZeroCounter) yield break;
            _badgeRoot.Alpha = 0;
            // An empty or zero count becomes 1; a count of 3 would stay.
            if (_badgeCount.text is "" or "0") _badgeCount.text = "1";
            yield return Wait.Seconds(Beat);
        }

        badge.Active = true;
        _badgeRoot.FadeTo(1, BadgeGrowTime);
        var badgeGrowing = badge.ScaleTo(BadgeScale, BadgeGrowTime);
        yield return Wait.Seconds(Beat);
        var countGrowing = count.ScaleTo(BadgeScale, BadgeGrowTime);
        yield return badgeGrowing;
        badge.ScaleTo(1, BadgeShrinkTime);
        yield return countGrowing;
        count.ScaleTo(1, BadgeShrinkTime);
    }
}
