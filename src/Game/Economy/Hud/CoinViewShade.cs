namespace Purlpaws;

/// <summary>
/// Hides the screen's head behind a popup's counters, so that they lie on nothing else. A screen that has counters of its
/// own keeps their place free, and needs none.
/// </summary>
sealed class CoinViewShade : Component
{
    /// <summary>Wider than the screen. The lower half is seen, and hides a level's goal and moves.</summary>
    static readonly Vector2 Size = new(1600, 1040);

    public required CoinView Bar { get; init; }
    public required Image Picture { get; init; }
    public required Canvas Canvas { get; init; }

    internal static void AddTo(UIRect bar, CoinView view)
    {
        var place = bar.AddRect("Shade").At(Anchor.Top);
        place.Node.MoveFirst();
        var picture = place.AddOrnament("Picture", "ui/shade", Size);
        picture.Color = Theme.Colors.Backdrop;
        place.Node.Add(new CoinViewShade { Bar = view, Picture = picture, Canvas = place.Node.Add(new Canvas()) });
    }

    // The bar may have been switched off while it was lit.
    protected override void OnEnable() => Picture.Alpha = 0;

    protected override void OnFrame()
    {
        bool isLit = Bar is { HasShade: true, HasOwnPlace: false, canvas.SortingLayer: DrawLayers.Popup }
            && Bar.GetSetupFlags() != CoinView.Setups.None;
        // Behind the popup too, whose pet may look up into it.
        if (isLit) (Canvas.SortingLayer, Canvas.SortingOrder) = (DrawLayers.Popup, Bar.canvas.SortingOrder - 2);
        float step = Time.UnscaledDelta / UIConfig.BgFadeInTime;
        Picture.Alpha = Math.Clamp(Picture.Alpha + (isLit ? step : -step), 0, 1);
    }
}
