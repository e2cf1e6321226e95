using System.Collections;

namespace Purlpaws;

/// <summary>
/// The motions that screens share. They run while the game stands still, leave an element's place to its row or column,
/// and end where they began, however often they are started.
/// </summary>
public static class Motions
{
    public const string LockedSound = "TapBlockedClothes";

    /// <summary>Lets an element grow from nothing.</summary>
    public static Tween PopIn(this IHasNode element, float delay = 0) =>
        Scale(element, 0, 1, Theme.Motion.Normal).WithEase(Theme.Motion.Come).After(delay);

    /// <summary>Shrinks away and is switched off.</summary>
    public static Tween PopOut(this IHasNode element)
    {
        var node = element.Node;
        return Scale(element, 1, 0, Theme.Motion.Quick).WithEase(Theme.Motion.Go).Completed(() => node.Active = false);
    }

    /// <summary>Swells once: this has changed.</summary>
    public static Tween Pop(this IHasNode element) =>
        Scale(element, 1, 1.18f, Theme.Motion.Quick).WithEase(Ease.OutSine).Loops(2, yoyo: true);

    /// <summary>
    /// A routine in which a badge bounces in with a flash. Unlike the other motions it runs in the game's time, and
    /// always ends at full size.
    /// </summary>
    public static IEnumerator FlashIn(Node badge, CanvasGroup group, Image glow)
    {
        const float beat = 0.15f;
        badge.LocalScale = glow.Node.LocalScale = new Vector2(0.5f);
        group.Alpha = 0;
        group.FadeTo(1, 2 * beat);
        glow.Node.Active = true;
        glow.Node.ScaleTo(new Vector2(1.5f, 1), beat).WithEase(Ease.Linear);
        yield return Swell(1.3f, beat);

        glow.Color = Color.White.WithAlpha(0.25f);
        glow.FadeTo(0, beat);
        yield return Swell(1.1f, 0.2f);
        yield return Swell(1.2f, beat);
        yield return Swell(1, beat);

        Tween Swell(float scale, float seconds) => badge.ScaleTo(scale, seconds).WithEase(Ease.Linear);
    }

    /// <summary>Wags to and fro, ever less: look here, or not now.</summary>
    public static Tween Nudge(this IHasNode element)
    {
        const float degrees = 7, swings = 3;
        var (node, id) = (element.Node, (element.Node, nameof(Nudge)));
        Tweens.Kill(id);
        float rest = node.LocalRotation;
        return Tweens.Value(0, 1, 2 * Theme.Motion.Normal,
                way => node.LocalRotation = rest + degrees * (1 - way) * MathF.Sin(way * swings * MathF.Tau))
            .WithEase(Ease.Linear).Killed(() => node.LocalRotation = rest).On(Clock.Unscaled).Id(id).LivingWith(node);
    }

    /// <summary>Something locked answers a tap.</summary>
    public static void Rattle(this IHasNode padlock)
    {
        AudioAssistant.Shot(LockedSound);
        padlock.Nudge();
    }

    /// <summary>Lets what is earned fly to where it is counted, over all popups. A tap skips it.</summary>
    /// <param name="landed">Called once, when the first piece lands, or when the flight is cut short.</param>
    public static void Fly(Sprite? picture, IHasNode from, IHasNode to, int pieces = 1, Action? landed = null) =>
        Kit.NewScreen(nameof(RewardFlight), DrawLayers.PopupTop).Node.Add(new RewardFlight
        {
            Picture = picture,
            From = from.MiddleOnScreen(),
            Goal = to.Node,
            Pieces = pieces,
            Landed = landed,
        });

    /// <summary>Between two shares of the element's own scale, which it gets back in the end.</summary>
    static Tween Scale(IHasNode element, float from, float to, float seconds)
    {
        var (node, id) = (element.Node, (element.Node, nameof(Scale)));
        Tweens.Kill(id);
        var rest = node.LocalScale;
        node.LocalScale = rest * from;
        return Tweens.Value(from, to, seconds, share => node.LocalScale = rest * share)
            .Killed(() => node.LocalScale = rest).On(Clock.Unscaled).Id(id).LivingWith(node);
    }
}
