namespace Purlpaws;

/// <summary>How a booster is shown in a row of them: on a tile, with a patch for its count and a lock.</summary>
sealed record BoosterTile(Image Back, Skeleton Icon, Image Patch, TextProxy Counter, Image Lock)
{
    public const float Size = 176, Distance = 196, IconSize = 0.8f;

    public static readonly Color LockedColor = Color.White.WithAlpha(0.55f);
    public static readonly LocalizedString UnlockText = new() { localizationKey = "hud/level" };

    /// <summary>The boosters that a player can own, from the left.</summary>
    public static readonly (BoosterType Type, string Guid, string Skin)[] Row =
    [
        (BoosterType.Pin, GuidHelper.PinBoosterGUID, "pin"),
        (BoosterType.Basket, GuidHelper.MulticolorBoosterGUID, "basket"),
        (BoosterType.PawBooster, GuidHelper.PawBoosterGUID, "paw"),
    ];

    static readonly TextStyle count = Theme.Number with { Size = 100 }, ribbon = Theme.ButtonText with { Size = 46 };

    public static float PlaceOf(int index) => (index - (Row.Length - 1) / 2f) * Distance;

    /// <param name="place">As large as the tile.</param>
    public static BoosterTile AddTo(IHasNode place, string skin)
    {
        var back = place.AddOrnament("Tile", "ui/booster_tile", new(Size));
        var holder = place.AddRect("Icon").At(0, 8);
        holder.Node.LocalScale = new Vector2(IconSize);
        var icon = holder.AddRect("Figure").Node
            .Add(new Skeleton { Data = SkeletonData.Get("boosters/icon"), StartSkin = skin });

        var patch = place.AddOrnament("Count", "ui/badge", new(80)).At(Anchor.BottomRight, -24, 26);
        var number = patch.AddText("Number", "", count, new(150, 240)).At(0, 2);
        number.Node.LocalScale = new Vector2(0.48f);
        return new(back, icon, patch, number, place.AddIcon("Lock", "lock", 92).At(Anchor.BottomRight, -26, 34));
    }

    /// <summary>Says at which level the booster opens.</summary>
    public static (Image Ribbon, TextProxy Text) AddRibbon(IHasNode place)
    {
        var band = place.AddOrnament("Ribbon", "ui/hud_tab", new(Distance + 8, 76)).At(Anchor.Top, 0, 14);
        var level = band.AddText("Level", "", ribbon, new(Distance - 28, 64)).At(0, 3);
        // The ribbon has room for one line only, and Arabic needs the longest.
        (level.Label!.Wraps, level.Label.LeastSize) = (false, 28);
        return (band, level);
    }
}
