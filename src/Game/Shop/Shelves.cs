/*
 * Builds full-screen lists of rows in front of shop scenery, with a subclass for each kind of
 * content. The base constructor lays out the scenery, the scrolling list and the way back, and
 * leaves shelfRoot for the content. A subclass with rows then sets rowTemplate, and its Fill sends
 * values through AddRow, which creates a row and binds them. The keys in the template and those in
 * Fill have to be the same, or a value finds no place. Rows are only ever added here, so a second
 * Fill appends to the first.
 */
namespace Purlpaws;

/// <summary>A plain screen of rows with a way back. Whoever opens one fills and hides it; today nobody does.</summary>
public abstract class ShelfUI : BaseUI
{
    const float HideTime = 0.5f, AwningHeight = 300, TillHeight = 300;

    /// <summary>In a window that is lower than this, the pet has no room below three rows.</summary>
    const float LeastHeightWithPet = 2500;

    readonly Button backButton;
    readonly List<BindView> rows = [];

    /// <summary>
    /// Runs before the subclass's own constructor body: rowTemplate is still null here, and
    /// shelfRoot is ready once the subclass goes on.
    /// </summary>
    protected ShelfUI(UIRect screen, string titleKey, bool hasRows = true)
    {
        screen.AddImage("Wall", Art.Get("scenes/shop_wall"));
        var seller = screen.AddRect("Seller").At(Anchor.Bottom, 0, TillHeight);
        seller.AddOrnament("Yarn", "items/pack_jam_jar", new(340)).At(-530, 120);
        seller.AddOrnament("Parcel", "items/pack_biscuit_tin", new(340)).At(530, 120);
        seller.AddRect("Pet").At(0, -30).Scaled(1.35f).SeatPet(PetMood.Happy);
        // Fit also runs once by hand, so that the seller is right before the window is first
        // resized.
        screen.Resized += Fit;
        Fit();
        var window = screen.AddElement("List", default, new TouchArea()).Fill().Node;
        // The padding of 340 at the top and 300 at the bottom lets the first and last rows scroll
        // clear of the awning and the till, which are added after the list and cover its ends.
        var shelves = window.AddRect("Shelves").WithPivot(Anchor.Top).At(Anchor.Top)
            .MakeStack(Axis.Down, Theme.Space.Normal, new Edges(0, 0, AwningHeight + 40, TillHeight));
        window.Add(new ScrollView { Content = shelves.Rect });
        shelfRoot = shelves.AddColumn("Rows").Node;

        // The top edge is 300 above the bottom of the screen and the picture is 400 high, so its
        // lowest 100 hang outside.
        screen.AddOrnament("Till", "shop/till", new(Screen.Width, 400)).WithPivot(Anchor.Top)
            .At(Anchor.Bottom, 0, TillHeight);
        var awning = screen.AddImage("Awning", Art.Get("shop/awning")).WithPivot(Anchor.Top).At(Anchor.Top);
        awning.AddRibbon("Title", titleKey, 900).At(Anchor.Top, 0, -116);
        backButton = awning.AddIconButton("Back", ButtonKind.Frame, "back", UIBackOnClick)
            .At(Anchor.TopLeft, 130, -110).Mirrored();

        // With rows, a height of 2499 hides the pet and both ornaments together, and 2500 keeps
        // them. Without rows they stay at any height.
        void Fit() => seller.Node.Active = !hasRows || Screen.Height >= LeastHeightWithPet;
    }

    public Action? backOnClick { get; set; }

    protected Node shelfRoot { get; }

    /// <summary>The template of a row; null leaves the shelf empty.</summary>
    public Template? rowTemplate { get; set; }

    public IReadOnlyList<BindView> Rows => rows;

    public void UIBackOnClick() => backOnClick?.Invoke();

    /// <summary>
    /// Only waits and then reports: it skips base.Hide and ignores args, so removing the screen is
    /// left to the caller. Unscaled time lets cb arrive while the game's clock stands still.
    /// </summary>
    public override void Hide(Action? cb = null, params object?[] args) =>
        Tweens.After(HideTime, cb.SafeInvoke, Clock.Unscaled).LivingWith(this);

    /// <summary>
    /// The class name is the template's path, so renaming a class changes what its opener has to
    /// ask for.
    /// </summary>
    internal static void Register()
    {
        Add(nameof(BoostersUI), static screen => new BoostersUI(screen));
        Add(nameof(CatsUI), static screen => new CatsUI(screen));
        Add(nameof(ClothesUI), static screen => new ClothesUI(screen));

        static void Add(string path, Func<UIRect, ShelfUI> kind) => Templates.Register(path, () =>
        {
            var screen = Kit.NewScreen(path);
            screen.AddCover();
            return screen.Node.Add(kind(screen)).Node;
        });
    }

    /// <summary>A row with a picture, a name and a description under those keys; the price goes at its end.</summary>
    protected static Stack NewRow(string pictureKey, string nameKey)
    {
        var row = new Node("Row") { Layer = "UI" }.Add(new UIRect { Size = new(ShopUI.ListWidth, 400) });
        // AddRow asks the created node for this view, so it belongs on the outer row and not on
        // the tile that is returned.
        row.Node.Add(new BindView());
        var tile = row.AddTile(Axis.Across);
        tile.AddOrnament("Picture", null, new(330)).BindTo(pictureKey).KeepsShape = true;
        var words = tile.AddColumn("Words", Theme.Space.Tiny).FullWidth();
        words.AddText("Name", "", Theme.Heading).BindTo(nameKey);
        words.AddText("Description", "", Theme.SmallText).BindTo("txt-description");
        return tile;
    }

    protected void AddRow(BindParams values)
    {
        // Without a template the values are dropped silently, and Rows doesn't grow.
        if (rowTemplate?.Create(shelfRoot).Get<BindView>() is not { } row) return;

        row.Bind(values);
        rows.Add(row);
    }
}

public sealed class BoostersUI : ShelfUI
{
    /// <param name="callback">What the row's button does.</param>
    public sealed record Entry(
        string name, string description, Price price, int quantity, Sprite? sprite, Action? callback);

    public BoostersUI(UIRect screen) : base(screen, "ui/shop-title-boosts") =>
        rowTemplate = new Template("Shop/BoosterRow", static () =>
        {
            var row = NewRow("img-sprite", "txt-name");
            // Finds the picture by the name that NewRow gives it, so the two must change together.
            row.Part<Image>("Picture").AddText("Quantity", "", Theme.Title, new(130, 120)).At(80, -80)
                .BindTo("txt-quantity");
            var buy = row.AddRect("End", new(380, Theme.Sizes.ButtonHeight))
                .AddPriceButton("Buy", ButtonKind.Second).Fill();
            buy.BindTo("obj-button");
            buy.Price.BindTo("ui-priceTag");
            // NewRow handed out the inner tile; Root climbs from it to the row that holds the
            // BindView.
            return row.Node.Root;
        });

    /// <summary>
    /// Nothing is animated, so cb runs before Show returns.
    /// </summary>
    public override void Show(Action? cb = null, params object?[] args) => cb?.Invoke();

    /// <summary>
    /// Each row gets an action even if its entry has no callback; a click then does nothing.
    /// </summary>
    public void Fill(List<Entry> entries) => entries.ForEach(entry => AddRow(new BindParams()
        .Add("txt-name", entry.name).Add("ui-priceTag", entry.price).Add("txt-quantity", entry.quantity)
        .Add("txt-description", entry.description).Add("img-sprite", entry.sprite)
        .Add("obj-button", () => entry.callback?.Invoke())));
}

public sealed class CatsUI : ShelfUI
{
    /// <summary>
    /// Binds a bare amount to the button's text, where BoostersUI binds a whole Price to the tag.
    /// </summary>
    public CatsUI(UIRect screen) : base(screen, "ui/shop-title-cats") =>
        rowTemplate = new Template("Shop/CatRow", static () =>
        {
            var row = NewRow("img-product", "txt-productName");
            row.AddRect("End", new(380, Theme.Sizes.ButtonHeight))
                .AddPriceButton("Price", ButtonKind.Second).Fill().Amount.BindTo("txt-price");
            return row.Node.Root;
        });

    public void Fill(List<Cat> cats) => cats.ForEach(cat => AddRow(new BindParams()
        .Add("txt-price", cat.price).Add("txt-productName", cat.productName)
        .Add("txt-description", cat.productDescription).Add("img-product", cat.productSprite)));
}

/// <summary>The shelf for clothes: it has no rows, only a button that leads to the shop.</summary>
public sealed class ClothesUI : ShelfUI
{
    public ClothesUI(UIRect screen) : base(screen, "shop/shelf/clothes", hasRows: false)
    {
        var note = shelfRoot.AddNote("Note", "heart");
        note.Part<TextProxy>("Text").Say("shop/shelf/no_clothes");
        // The way to the shop is the way back: this raises the same backOnClick as the back
        // button, so the opener's handler has to lead there.
        note.AddMainButton("To Shop", "shop/shelf/to_shop", UIBackOnClick);
    }

    public override void Show(Action? cb = null, params object?[] args) => cb?.Invoke();
}
