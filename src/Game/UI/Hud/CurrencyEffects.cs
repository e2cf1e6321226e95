namespace Purlpaws;

/// <summary>What flies to the currency bar: a handful of coins, of gems or of crowns.</summary>
static class CurrencyEffects
{
    public static void Register()
    {
        Add(Footprint.FxCoin, "coin");
        Add(Footprint.FxGem, "diamond");
        Add(Footprint.FxFashionPower, "crown");
    }

    static void Add(string path, string skin) => Templates.Register(path, () =>
        new Node(path) { Layer = "UI" }.Add(new Skeleton
        {
            Data = SkeletonData.Get("ui/handful"),
            StartSkin = skin,
            StartClip = "spin",
            SortingLayer = DrawLayers.PopupTop,
        }).Node);
}
