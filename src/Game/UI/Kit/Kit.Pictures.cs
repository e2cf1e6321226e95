namespace Purlpaws;

public static partial class Kit
{
    const float PictureHeight = 380;

    /// <summary>Adds a panel's large picture, drawn on a field of 960 × 340. It floats a little.</summary>
    public static Image AddPicture(this IHasNode parent, string name, string art)
    {
        const float lift = 6;
        var picture = parent.AddShowcase(name).AddOrnament("Art", art, Art.Get(art).Size).At(0, -lift);
        Sway(picture.Node.Rect!.SlideYTo(lift, 1.6f));
        return picture;
    }

    /// <summary>Up to five square pictures side by side, the middle one largest; all of them sway a little.</summary>
    public static void AddStillLife(this IHasNode parent, string name, params string[] art)
    {
        const float largest = 290, step = 58, distance = 208, ground = 36, lean = 5;
        var field = parent.AddShowcase(name);
        for (int i = 0; i < art.Length; i++)
        {
            float fromMiddle = i - (art.Length - 1) / 2f, size = largest - step * Math.Abs(fromMiddle);
            var thing = field.AddOrnament("Thing", art[i], new(size))
                .At(Anchor.Bottom, fromMiddle * distance, ground + size / 2);
            // Each lies behind its neighbour towards the middle, and before the glow.
            if (fromMiddle > 0) thing.Node.MoveFirst();
            thing.Node.LocalRotation = -lean;
            Sway(thing.Node.TurnLocalTo(lean, 1.5f + 0.15f * fromMiddle));
        }
        field.Part<Image>("Glow").Node.MoveFirst();
    }

    /// <summary>A rolling ball of yarn: something is on its way.</summary>
    public static Image AddSpinner(this IHasNode parent, string name, float size)
    {
        const float turnsPerSecond = 0.7f;
        var ball = parent.AddOrnament(name, "ui/spinner", new(size));
        ball.Node.Add(new AxisRotator { rotationSpeed = -360 * turnsPerSecond });
        return ball;
    }

    /// <summary>Fills what a tall window leaves free; a lower one hides it.</summary>
    public static T OnlyInTallWindow<T>(this T picture, Func<float> leastHeight) where T : IHasNode =>
        picture.OnlyWhile(() => Screen.Height >= leastHeight());

    /// <summary>Hides a picture for which this window has no room.</summary>
    public static T OnlyWhile<T>(this T picture, Func<bool> fits) where T : IHasNode
    {
        picture.Node.Add(new WindowView { Group = picture.Node.GetOrAdd<CanvasGroup>(), Fits = fits });
        return picture;
    }

    static Image AddShowcase(this IHasNode parent, string name)
    {
        var field = parent.AddInset(name, new(0, PictureHeight)).FullWidth();
        field.AddOrnament("Glow", "board/fx/glow", new(760, PictureHeight - 20)).Color = Theme.Colors.Reward;
        return field;
    }

    static void Sway(Tween tween) => tween.WithEase(Ease.InOutSine).Loops(-1, yoyo: true).On(Clock.Unscaled);

    sealed class WindowView : Component
    {
        public required CanvasGroup Group { get; init; }
        public required Func<bool> Fits { get; init; }

        protected override void OnFrame() => Group.Alpha = Fits() ? 1 : 0;
    }
}
