using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>The row of cards from which the player chooses an ability.</summary>
public sealed class AbilityFixedPositionScrollRect : ItemFixedPositionScrollRect<Ability, AbilityPopupItem>
{
    protected override Curve ScaleCurve => FashionPowerupSettings.PowerupItemsScale;
    protected override Curve OffsetCurve => FashionPowerupSettings.PowerupItemsOffset;
    protected override Curve AlphaCurve => FashionPowerupSettings.PowerupItemsAlpha;
}

/// <summary>How the cards of that row look, by their distance from its front in hundreds of units.</summary>
public sealed class FashionPowerupSettings : ScriptableSettings<FashionPowerupSettings>
{
    CurveKey[] _powerupItemsScale = [new(0, 1)], _powerupItemsOffset = [new(0, 0)], _powerupItemsAlpha = [new(0, 0)];

    Curve Scale => field ??= new Curve(_powerupItemsScale);
    Curve Offset => field ??= new Curve(_powerupItemsOffset);
    Curve Alpha => field ??= new Curve(_powerupItemsAlpha);

    public static Curve PowerupItemsScale => GetInstance().Scale;
    public static Curve PowerupItemsOffset => GetInstance().Offset;

    /// <summary>How far a card fades into the paper behind it.</summary>
    public static Curve PowerupItemsAlpha => GetInstance().Alpha;
}

/// <summary>One place in that row. Its card has to be there before its first frame.</summary>
public sealed class AbilityPopupItem : Component, IFixedPositionSlot
{
    readonly Material paling = new("tint");

    public UIRect RectTransform => Node.Rect!;

    public void SetScale(float scale) => Node.LocalScale = new Vector2(scale);

    public void SetAlpha(float alpha) => paling.Set("_Lerp", alpha);

    public void SetChildrenLocalPosition(float x, float y)
    {
        foreach (var child in Node.Children) child.Rect?.AnchoredPosition = new Vector2(x, y);
    }

    protected override void OnStart()
    {
        paling.Set("_Color", Theme.Colors.Paper);
        foreach (var image in Node.GetAllBelow<Image>(inactive: true)) image.Material = paling;
    }
}
