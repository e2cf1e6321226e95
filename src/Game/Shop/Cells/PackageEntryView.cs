/*
 * Shows what a pack holds as a row of tiles, each with a picture and a count. Fill scales the row,
 * creates a tile per entry and starts its Setup, which writes the count at once and the picture
 * when it has loaded. PlayClaimAnimation later lets the parts of a tile fade.
 */
namespace Purlpaws;

/// <summary>One thing of a pack, and how many of it.</summary>
public sealed class PackageEntryView : Component
{
    public const string Path = "Shop/Entry";

    /// <summary>
    /// Shared by Fill's width sum and the template, so that the two agree.
    /// </summary>
    const float TileSize = 212;

    public required Image _image { get; init; }
    public required Image _glow { get; init; }
    public required TextProxy _countText { get; init; }

    /// <summary>A tile for each entry in a row, which shrinks if they are too many for that width.</summary>
    public static List<PackageEntryView> Fill(Node row, Template template, List<PackageEntryData> entries, float width)
    {
        // Each tile counts with one gap. If the tiles need twice the width, the scale is 0.5; if
        // they fit, it stays 1. An empty list divides by zero as a float, which gives infinity and
        // so 1 for a positive width.
        row.LocalScale = new Vector2(Math.Min(1, width / (entries.Count * (TileSize + Theme.Space.Tiny))));
        return entries.ConvertAll(entry =>
        {
            var tile = template.Create(row).Get<PackageEntryView>()!;
            // Not awaited: the list returns while pictures may still be loading.
            tile.Setup(entry).Forget();
            return tile;
        });
    }

    public async Task Setup(PackageEntryData data)
    {
        _countText.text = $"×{Kit.Digits(data.quantity)}";
        _image.Enabled = false;
        var picture = await ShopViews.SpriteOf(Core.Get<ItemDB>()?.GetItem(data.itemGUID), this);
        // The tile may have been destroyed during the wait, so it is checked before its image is
        // touched.
        if (this.IsAlive()) _image.ShowOrHide(picture);
    }

    /// <returns>The longest of its tweens.</returns>
    public Tween PlayClaimAnimation()
    {
        _image.Node.MoveLast();
        _image.FadeTo(0, 0.4f).After(0.9f);
        _countText.Label?.FadeTo(0, 1);
        _glow.FadeTo(0, 1);
        // The picture's fade starts at 0.9 and takes 0.4, so it ends with this tween at 1.3; count
        // and glow are gone at 1. Waiting for this one covers them all.
        return _image.Node.ScaleTo(1.8f, 1.3f).WithEase(Ease.InBack);
    }

    internal static void Register() => Templates.Register(Path, static () =>
    {
        var tile = new Node("Entry") { Layer = "UI" }.Add(new UIRect { Size = new(TileSize, 240) });
        tile.AddOrnament("Tile", "ui/tile").Fill();
        var glow = tile.AddOrnament("Glow", "board/fx/glow", new(200)).At(0, 32);
        glow.Color = Theme.Colors.Reward;
        var picture = tile.AddOrnament("Picture", null, new(150)).At(0, 32);
        picture.KeepsShape = true;
        return tile.Node.Add(new PackageEntryView
        {
            _image = picture,
            _glow = glow,
            _countText = tile.AddText("Count", "", Theme.Tab, new(TileSize - 20, 74)).At(0, -72),
        }).Node;
    });
}
