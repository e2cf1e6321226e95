/*
 * Builds the shop's screen: one scrolling list over the whole area, with an awning and a swinging
 * sign in front. Register hands Build to Templates under the shop's footprint, and Build ends by
 * adding a ShopUI whose _contentRoot is the still empty Goods column. Headings, cells and shelves
 * are appended to that column later, from the templates in the fields. The shelf's template
 * carries its builder, BuildRow, while the others go by path alone.
 */
namespace Purlpaws;

public sealed partial class ShopUI
{
    public const float ListWidth = 1416;

    const float AwningHeight = 280;

    readonly Template _templateItem = new(ShopCurrencyTemplateItem.Path);
    readonly Template _templateBooster = new(ShopCurrencyTemplateBoosterPack.Path);
    readonly Template _templatePackage = new(ShopOfferTemplatePackage.Path);
    readonly Template _categoryTitleTamplate = new(ShopTemplateCategotyTitle.Path);
    readonly Template _templateShowAllItems = new(ShopTemplateShowAllItems.Path);
    readonly Template _rawTemplate = new("Shop/Row", BuildRow);

    internal static void Register() => Templates.Register(Footprint.Shop, Build);

    static Node Build()
    {
        var screen = Kit.NewScreen(Footprint.Shop, DrawLayers.UI);
        screen.AddOrnament("Wall", "scenes/shop_wall", Art.Get("scenes/shop_wall").Size);

        var frame = new Edges(0, 0, AwningHeight, BottomPanelUI.Height);
        // The list runs on under the awning and the bar of tabs, so that a cell has loaded when it comes out.
        var window = screen.AddElement("List", default, new TouchArea()).Fill().Node;
        // The padding lets the first heading rest below the awning and the last shelf scroll clear
        // of the tabs, though the window itself reaches under both.
        var scrolled = window.AddRect("Scrolled").WithPivot(Anchor.Top).At(Anchor.Top)
            .MakeStack(Axis.Down, Theme.Space.Normal, frame with { Top = AwningHeight + Theme.Space.Large });
        // The goods have a column of their own because ShopUI moves deals to the front of
        // _contentRoot and walks its children for empty headings. The counter must stay outside
        // it, below the goods.
        var content = scrolled.AddColumn("Goods", Theme.Space.Large);
        scrolled.AddOrnament("Counter", "shop/counter", Art.Get("shop/counter").Size);
        var list = window.Add(new ScrollView { Content = scrolled.Rect });
        screen.AddRect("Between Frames").Fill(frame).AddScrollThumb(list, onWood: true);

        var awning = screen.AddImage("Awning", Art.Get("shop/awning")).WithPivot(Anchor.Top).At(Anchor.Top);
        var sign = awning.AddOrnament("Sign", "shop/sign", new(400, 250)).WithPivot(Anchor.Top).At(Anchor.TopLeft, 236)
            .Mirrored();
        sign.AddPhrase("Words", "shop/title", Theme.Title, new(320, 120)).At(0, -26);
        sign.Node.LocalRotation = -1.5f;
        // From -1.5 to 1.5 and back without end, so the sign sways evenly about the upright.
        // Without the starting angle set above it would lean to one side only.
        sign.Node.TurnLocalTo(1.5f, 2.2f).WithEase(Ease.InOutSine).Loops(-1, yoyo: true);

        // Without an ItemDB the list of cats is empty and the screen is still built.
        var pets = Core.GetOrDefault<ItemDB>()?.allItems.Where(static item => item.itemTag == ItemTag.CatItem) ?? [];
        return screen.Node.Add(new ShopUI
        {
            _contentRoot = content.Node,
            _scrollVisibilityRect = new ScrollVisibilityRect(window.Rect!),
            coinAnchor = screen.AddRect("Currency Bar").Fill().Node,
            catPreviewHelper = screen.Node.Add(new CatPreviewUIHelper
            {
                catsView =
                    [.. pets.Select(static pet => new CatEntry(pet.guid, pet.viewGuid, Art.Get($"items/{pet.name}")))],
            }),
        }).Node;
    }

    /// <summary>A shelf, on which the cells stand side by side.</summary>
    internal static Node BuildRow()
    {
        // The cells hang from the top and overlap the plank by 30, so the shelf is 60 - 30 = 30
        // taller than a cell.
        const float plank = 60, sunk = 30;
        var row = new Node("Shelf") { Layer = "UI" }
            .Add(new UIRect { Size = new(ListWidth, ShopCurrencyTemplateItem.Size.Y + plank - sunk) });
        row.Node.Add(new Stack { Spacing = Theme.Space.Small, Alignment = Anchor.Top });
        row.AddOrnament("Plank", "ui/shelf", new(1490, plank)).Pinned(Anchor.Bottom, 0, plank / 2);
        return row.Node;
    }
}
