namespace Purlpaws;

/// <summary>What lies behind all that is won: plum, through which nothing shows, and gold rays on it.</summary>
public static class PrizeBackdrop
{
    public static readonly Color Plum = Theme.Colors.Backdrop.WithAlpha(1);

    public static BgTransparencyAnimator AddPrizeBackdrop(this IHasNode screen, bool autoPlay = true) =>
        screen.AddBackdrop(autoPlay, Plum);

    /// <summary>The rays, turning; a view that lets them come and go plays their other clips.</summary>
    public static Skeleton AddPrizeLight(this IHasNode parent) => parent.AddRect("Rays").Node
        .Add(new Skeleton { Data = SkeletonData.Get("ui/prize_light"), StartClip = "rays_idle" });

    /// <summary>
    /// For a light on a usual backdrop: while the light is on, that backdrop has the colour of this one, and both fade
    /// together.
    /// </summary>
    internal sealed class Lit(BgTransparencyAnimator backdrop) : Component
    {
        protected override void OnEnable()
        {
            backdrop.Become(Plum);
            OnFrame();
        }

        protected override void OnFrame() => Node.GetOrAdd<CanvasGroup>().Alpha = backdrop.Target.Alpha;
    }
}
