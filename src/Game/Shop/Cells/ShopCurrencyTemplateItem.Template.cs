/*
 * Builds the parts that an item cell adds to those of its base, and registers the four kinds of
 * cell that share them. Which ground, lock or sold-out tag shows is decided later, by Setup, Init,
 * SetOutOfOrder and ShowBackground.
 */
namespace Purlpaws;

public partial class ShopCurrencyTemplateItem
{
    public const string Path = "Shop/Item";

    public static readonly Vector2 Size = new(456, 564);

    readonly Node _lockGroup, _outOfOrderGroup;
    readonly TextProxy _lockText;
    readonly Badge _lockDiscount;
    readonly Image _basicBg, _newBg;
    /// <summary>
    /// Also serves as a marker: ShowBackground compares the new card's sprite with it and keeps the
    /// "new" mark off a cell that carries it.
    /// </summary>
    readonly Sprite _specialBg = Art.Get("shop/card_deal");
    readonly Button _bigButtonNew;

    protected TextProxy SoldOut { get; }

    protected ShopCurrencyTemplateItem(UIRect cell) : base(cell, ThingLayout)
    {
        _basicBg = AddGround("Card", "shop/card");
        _newBg = AddGround("New Card", "shop/card_new");
        _newBg.Node.Active = false;

        _bigButtonNew = _root.AddNewMark(-2, -14).Node.Add(new Button());
        _bigButtonNew.Node.Add(new ButtonClickSound());
        // The mark was added after the badge and would lie over it. The lock group follows below,
        // so it still covers both.
        _badgeRoot.Node.MoveLast();

        // This area takes the taps in place of the buttons, which a locked cell has switched off.
        _lockGroup = _root.AddElement("Locked", default, new TouchArea()).Fill().Node;
        var padlock = _lockGroup.AddFoot(ThingLayout.Button);
        _lockText = padlock.AddFootTag("Tag", "lock").AddText("Level", "", Theme.Number);
        _lockDiscount = padlock.AddDiscountBadge("Reduced");
        _lockGroup.Add(new Button { Look = ControlLook.None, Wired = padlock.Rattle });

        var soldOut = _foot.AddFootTag("Sold Out", "done", "shop/sold_out");
        (_outOfOrderGroup, SoldOut) = (soldOut.Node, soldOut.Part<TextProxy>("Words"));

        Image AddGround(string name, string art)
        {
            // Grounds hang on the cell, not on _root, so the card is seen while _root is off
            // during loading.
            var ground = cell.AddOrnament(name, art).Fill();
            ground.Node.MoveFirst();
            return ground;
        }
    }

    internal static void Register()
    {
        Add(Path, static cell => new ShopCurrencyTemplateItem(cell));
        Add(FashionShopCurrencyTemplateItem.Path, static cell => new FashionShopCurrencyTemplateItem(cell));
        Add(LimitedShopCurrencyTemplateItem.Path, static cell => new LimitedShopCurrencyTemplateItem(cell));
        Add(ShopCurrencyTemplateBoosterPack.Path, static cell => new ShopCurrencyTemplateBoosterPack(cell));

        static void Add(string path, Func<UIRect, ShopCurrencyTemplateItem> kind) => Templates.Register(path, () =>
        {
            // The rect must exist first, as the constructor hangs its parts on it; the finished
            // component then joins the same node.
            var cell = NewCell("Cell", Size);
            return cell.Node.Add(kind(cell)).Node;
        });
    }
}
