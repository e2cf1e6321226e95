namespace Purlpaws;

/// <summary>Small effects that many screens share.</summary>
public static partial class HelpersUI
{
    /// <summary>Clothes of that size, in square units, sparkle at the full rate of the effect.</summary>
    const float FullSparkleArea = 200000;

    /// <summary>How much is seen of what can't be bought now.</summary>
    internal const float Dimmed = 0.55f;

    static readonly List<Drawable> parts = new();

    /// <summary>Dims a button for what can't be bought now. It can still be pressed.</summary>
    public static void SetPurchasable(Button? button, bool isPurchasable)
    {
        if (!button.IsAlive()) return;
        if (button is KitButton felt)
        {
            felt.IsTooDear = !isPurchasable;
            return;
        }
        button.Node.CollectBelow(parts, inactive: true);
        foreach (var part in parts) part.Alpha = isPurchasable ? 1 : Dimmed;
        parts.Clear();
    }

    /// <summary>Lets a prize hop, turn and swell, and then fly into the player's bag or purse.</summary>
    /// <param name="hop">How high it hops; negative ducks first.</param>
    public static Sequence TossAway(Node thing, float swelling, Vector2 to, float hop = 150)
    {
        const float turn = -30, up = 0.2f, down = 0.5f;
        var (scale, rotation) = (thing.LocalScale, thing.Rotation);
        return new Sequence()
            .Append(thing.MoveYTo(thing.Position.Y + hop, up).WithEase(Ease.OutSine))
            .Join(thing.TurnTo(rotation + turn, up).WithEase(Ease.OutSine))
            .Join(thing.ScaleTo(scale * swelling, up).WithEase(Ease.OutSine))
            .Append(thing.MoveTo(to, down).WithEase(Ease.InSine))
            .Join(thing.TurnTo(rotation, down).WithEase(Ease.InSine))
            .Join(thing.ScaleTo(scale, down).WithEase(Ease.InSine))
            .LivingWith(thing);
    }

    public static Color GetConfigColor(UiColorType type) => type switch
    {
        UiColorType.PopupBgDefault => UIConfig.PopupBgDefault,
        UiColorType.PopupBgBlue => UIConfig.PopupBgBlue,
        UiColorType.PopupBgRed => UIConfig.PopupBgRed,
        UiColorType.TopUIGradientColor => UIConfig.TopUIGradientColor,
        UiColorType.BgColorDay => UIConfig.BgColorDay,
        UiColorType.BgColorNight => UIConfig.BgColorNight,
        UiColorType.PopupBgGreen => UIConfig.PopupBgGreen,
        _ => throw new NotImplementedException($"ColorType {type} is not implemented yet."),
    };

    /// <summary>A view's part that is filled by that key; null if there is none, or it is of another kind.</summary>
    public static T? GetBindView<T>(BindView bindView, string key) where T : IBindField => bindView.GetField(key) as T;

    /// <summary>Darkens what lies behind a popup.</summary>
    /// <param name="independentUpdate">Goes on while the game stands still.</param>
    public static Tween BackgroundFadeIn(Image bg, bool independentUpdate = false) =>
        bg.FadeTo(UIConfig.BgDefaultAlpha, UIConfig.BgFadeInTime).On(independentUpdate ? Clock.Unscaled : Clock.Scaled);

    public static Tween BackgroundFadeOut(Image bg, bool independentUpdate = false) =>
        bg.FadeTo(0, UIConfig.BgFadeOutTime).On(independentUpdate ? Clock.Unscaled : Clock.Scaled);

    /// <summary>The pivot of a sprite, from (0, 0) at its lower left corner to (1, 1).</summary>
    public static Vector2 CalcSpritePivotNormalized(Sprite sprite) => sprite.Pivot;

    /// <summary>Lets effects sparkle all over some pictures, just above them: the larger they are, the more.</summary>
    /// <param name="clothes">Pictures that lie under the same parent as the effects.</param>
    public static void MakeClothParticles(
        IReadOnlyCollection<SpriteRenderer> clothes, params ReadOnlySpan<Particles> particles)
    {
        var vertices = new List<Vector2>();
        var triangles = new List<ushort>();
        foreach (var cloth in clothes)
        {
            if (cloth.Sprite is not { } sprite) continue;
            foreach (ushort corner in Sprite.Triangles) triangles.Add((ushort)(vertices.Count + corner));
            foreach (var vertex in sprite.Vertices) vertices.Add(vertex + cloth.Node.LocalPosition);
        }
        if (vertices.Count == 0) return;

        var size = vertices.Aggregate(Vector2.Max) - vertices.Aggregate(Vector2.Min);
        float share = Math.Clamp(size.X * size.Y / FullSparkleArea, 0.2f, 1);
        var shape = EmitterShape.Mesh(vertices.ToArray(), triangles.ToArray());
        int order = clothes.Max(static cloth => cloth.SortingOrder);
        foreach (var effect in particles)
        {
            effect.SortingLayer = clothes.Last().SortingLayer;
            effect.SortingOrder = ++order;
            effect.Shape = shape;
            effect.Rate = effect.Settings.Rate * share;
        }
    }
}
