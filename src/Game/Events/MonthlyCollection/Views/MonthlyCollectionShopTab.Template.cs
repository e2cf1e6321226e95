/*
 * Builds the shop window in the constructor: a scrolling column with the closing countdown and the
 * shelves, its scroll thumb, a picture and a layer for the currency bar. What is needed later
 * stays in readonly fields, so that it exists before SetModel fills _itemsRoot with rows and items
 * from the two templates. The envelope, the title and the sliders are built elsewhere and passed
 * in.
 */
using Purlpaws.MonthlyCollection.Animations;
using WindowsController = Purlpaws.MonthlyCollection.Views.MonthlyCollectionWindowsController;

namespace Purlpaws.MonthlyCollection.Views;

public sealed partial class MonthlyCollectionShopTab
{
    const string _showAnimName = "envelope_show", _hideAnimName = "envelope_hide";

    static readonly Template _storeItemTemplate = new(LimitedShopCurrencyTemplateItem.Path);
    static readonly Template _rowTemplate = new("Shop/Row", ShopUI.BuildRow);
    static readonly LocalizedString _timerFinishedText = CollectionKit.Phrase("ui/fw_timer/finished_label");

    readonly Node _itemsRoot, _coinsRoot;
    readonly ShopUI.ScrollVisibilityRect _scrollVisibilityRect;
    readonly BaseTimer? _shopTimer;
    readonly IReadOnlyList<UIAnimator> _animatedElements;
    readonly IReadOnlyList<MonthlyCollectionHudSlider> _hudSliders;
    readonly Skeleton? _envelope;
    readonly CanvasGroup _title;

    internal MonthlyCollectionShopTab(
        UIRect window, Skeleton envelope, CanvasGroup title, IReadOnlyList<MonthlyCollectionHudSlider> sliders)
    {
        (_envelope, _title, _hudSliders) = (envelope, title, sliders);
        // The list runs on under the frame, so that a row has loaded when it comes out.
        var view = window.AddElement("List", default, new TouchArea()).Fill();
        // The list fills the whole window, so these insets, the height of the head and of the
        // foot, keep the first and last rows clear of the frame at either end of the scroll.
        var goods = view.AddRect("Goods").WithPivot(Anchor.Top).At(Anchor.Top).MakeStack(Axis.Down, Theme.Space.Large,
            new Edges(0, 0, WindowsController.HeadHeight + 2 * Theme.Space.Normal, WindowsController.FootHeight));
        var list = view.Node.Add(new ScrollView { Content = goods.Rect });
        window.AddRect("Between Frames")
            .Fill(new Edges(0, 0, WindowsController.HeadHeight, WindowsController.FootHeight))
            .AddScrollThumb(list, onWood: true);
        window.AddPictureInTallWindow(goods.Rect).At(Anchor.Bottom, 0, WindowsController.FootHeight + 320)
            .Node.MoveFirst();
        var head = goods.AddRow("Head", Theme.Space.Normal);
        head.AddPhrase("Title", "collection/shop_closes", Theme.Title with { Size = 64 });
        _shopTimer = head.AddCountdown("Time");
        _itemsRoot = goods.AddColumn("Shelves", 2 * Theme.Space.Large).Node;
        _scrollVisibilityRect = new ShopUI.ScrollVisibilityRect(view.Node.Rect!);
        _animatedElements = [view.Node.Add(new UIAnimatorSlide { direction = WindowSlideTween.Direction.Right })];
        // Parent for a currency bar that TakeCoinView has to create itself; a bar that exists
        // already is used without it.
        _coinsRoot = window.AddRect("Currency Bar").Fill().Node;
    }
}
