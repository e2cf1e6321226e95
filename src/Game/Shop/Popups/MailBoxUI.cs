using System.Collections;

namespace Purlpaws;

/// <summary>Lists what waits for the player, each thing with a button to collect it. Its owner closes it.</summary>
public sealed class MailBoxUI : AnimatedUIBackable
{
    const float FaintAlpha = 0.25f, GrowTime = 0.5f, ListHeight = 700, EmptyHeight = 110;

    public event Action? onCloseButtonClick;

    /// <summary>The text that says where a collected thing has gone.</summary>
    public required TextProxy description { get; init; }

    public required CanvasGroup _canvasGroup { get; init; }
    public required Button closeButton { get; init; }
    public required Node itemRoot { get; init; }
    public required UIRect List { get; init; }
    public required Skeleton art { get; init; }

    /// <summary>The note that replaces the entries while there are none.</summary>
    public required Node Nothing { get; init; }

    public override void Back() => onCloseButtonClick.SafeInvoke();

    /// <summary>Opens the list. It can be used while it still slides in, so the callback is called at once.</summary>
    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(null, args);
        cb.SafeInvoke();
    }

    /// <summary>Shows these entries, in place of those before.</summary>
    public void Fill(IEnumerable<IMailBoxItem> items)
    {
        Helpers.DestroyTransformChilds(itemRoot);
        foreach (var item in items)
        {
            var entry = Templates.Build(BuildEntry, itemRoot).Get<BindView>()!;
            entry.Bind(new BindParams()
                .Add("btn-collect", () => Collect(item, entry)).Add("txt-description", item.GetDescription()));
            ShowPicture(item, entry.Part<Image>("Picture")).Forget();
        }
        bool isEmpty = itemRoot.Children.Count == 0;
        List.Height = isEmpty ? EmptyHeight : ListHeight;
        description.Node.Active = !isEmpty;
        if (isEmpty) art.Slot("letter")?.Empty();
    }

    internal static void Register() => Templates.Register(Footprint.MailBox, static () =>
    {
        var window = new PopupWindow(Footprint.MailBox, "mailbox/title");
        var box = window.AddInset("Picture", new(0, 400)).FullWidth().AddRect("Mailbox").Node.Add(
            new Skeleton { Data = SkeletonData.Get("ui/mailbox"), StartClip = "idle", TimeScale = 0 });
        var line = window.AddText("Description", "", Theme.Text, new(Theme.Sizes.BodyWidth, 130));
        var list = window.AddList("Letters", new(Theme.Sizes.BodyWidth, ListHeight), Theme.Space.Small);
        return window.For(new MailBoxUI
        {
            art = box,
            description = line,
            _canvasGroup = line.Node.Add(new CanvasGroup()),
            itemRoot = list.Content.Node,
            List = list.Node.Rect!,
            Nothing = list.AddPhrase("Nothing", "mailbox/empty", Theme.Text).Node,
            closeButton = window.AddCloseButton(),
        });
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        _canvasGroup.Alpha = FaintAlpha;
        description.Node.LocalScale = Vector2.Zero;
        closeButton.Clicked += Back;
    }

    protected override void OnFrame() => Nothing.Active = itemRoot.Children.Count == 0;

    static Node BuildEntry()
    {
        var tile = new Node("Letter") { Layer = "UI" };
        tile.Add(new UIRect { Size = new Vector2(Theme.Sizes.BodyWidth, 216) });
        tile.Add(new Image { Sprite = Art.Get("ui/tile") });
        var picture = tile.AddOrnament("Picture", null, new(170)).At(Anchor.Left, 116, 4);
        (picture.KeepsShape, picture.Enabled) = (true, false);
        tile.AddText("Text", "", Theme.Text, new(450, 170)).At(Anchor.Left, 440, 0).BindTo("txt-description");
        var collect = tile.AddTextButton("Collect", ButtonKind.Second, "mailbox/collect").At(Anchor.Right, -220, 0);
        collect.BindTo("btn-collect").Node.Rect!.Width = 390;
        return tile.WithMirroredParts().Add(new BindView()).Node;
    }

    /// <summary>Shows the item's picture, or a letter for what isn't an item.</summary>
    async Task ShowPicture(IMailBoxItem item, Image picture)
    {
        var thing = await ShopViews.SpriteOf(ItemOf(item), this);
        picture.Alive()?.ShowOrHide(thing ?? Art.Get("ui/mailbox_letter"));
    }

    /// <summary>The item of an entry; a reward has its item's GUID as its name.</summary>
    static Item? ItemOf(IMailBoxItem item)
    {
        var (all, name) = (Core.GetOrDefault<ItemDB>(), item.GetName());
        return all?.GetItemSafe(name) ?? all?.GetItemByName(name);
    }

    void Collect(IMailBoxItem item, BindView entry)
    {
        // The entry stays for some seconds more, and must not pay again.
        var collect = entry.Part<KitButton>("Collect");
        collect.Interactable = false;
        collect.Caption.Say("mailbox/done");
        item.CollectMailBoxItem();
        description.Say("mailbox/collected", ItemOf(item)?.localizedName.value ?? item.GetName());
        StartRoutine(SeeOff(entry));
    }

    IEnumerator SeeOff(BindView entry)
    {
        art.TimeScale = 1;
        yield return Wait.Seconds(1);
        description.Node.ScaleTo(1, GrowTime);
        _canvasGroup.FadeTo(1, GrowTime);
        yield return Wait.Seconds(2);
        art.Play("disappear_happy");
        yield return Wait.Seconds(1);
        entry.Alive()?.PopOut().Completed(entry.Node.Destroy);
    }
}
