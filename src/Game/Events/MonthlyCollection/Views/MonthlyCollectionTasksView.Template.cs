/*
 * Builds the tasks window in the constructor: a scrolling column with the week's and the month's
 * lists, and a separate layer with the dim, the glow and the place into which a chosen card rises.
 * AddList makes one list with its title, countdown, finished mark and grid of cards, and ties them
 * together in a TasksCollectionView. The selector receives the tap area and the parts of the
 * lifted layer, so that the rest of the class only has to pass it models and containers.
 */
using Purlpaws.MonthlyCollection.Animations;
using WindowsController = Purlpaws.MonthlyCollection.Views.MonthlyCollectionWindowsController;

namespace Purlpaws.MonthlyCollection.Views;

public sealed partial class MonthlyCollectionTasksView
{
    const int Columns = 3, LiftedOrder = 30;
    const float Gap = 22;

    readonly TasksCollectionView _monthlyTasks, _weeklyTasks;
    readonly MonthlyCollectionTaskSelector _selector;
    readonly IReadOnlyList<UIAnimator> _animatedElements;
    readonly IReadOnlyList<MonthlyCollectionHudSlider> _hudSliders;

    internal MonthlyCollectionTasksView(UIRect window, IReadOnlyList<MonthlyCollectionHudSlider> sliders)
    {
        _hudSliders = sliders;
        // As in the shop, the list runs on under the frame. The week's tasks go first: they end sooner.
        var view = window.AddRect("List").Fill();
        // Not on the list itself, whose drags would end in a tap.
        var beside = view.AddElement("Beside", default, new TouchArea()).Fill();
        // Added after the tap area and so lies over it: the cards take their own taps, and the
        // area gets those beside them.
        var lists = view.AddRect("Lists").WithPivot(Anchor.Top).At(Anchor.Top).MakeStack(Axis.Down, Theme.Space.Normal,
            new Edges(0, 0, WindowsController.HeadHeight, WindowsController.FootHeight + Theme.Space.Normal));
        view.Node.Add(new ScrollView { Content = lists.Rect });
        _weeklyTasks = AddList(lists, "Week", "collection/week", "card_weekly");
        _monthlyTasks = AddList(lists, "Month", "collection/month", "card_monthly");
        _animatedElements = [view.Node.Add(new UIAnimatorSlide { direction = WindowSlideTween.Direction.Left })];

        var lifted = window.AddRect("Lifted").Fill();
        // A canvas with its own order sets the dim and the chosen card apart from the list, whose
        // cards keep theirs.
        lifted.Node.Add(new Canvas { SortingLayer = DrawLayers.UI, SortingOrder = LiftedOrder });
        var dim = lifted.AddRect("Dim").Fill().Node.Add(new CanvasGroup { Alpha = 0 });
        dim.AddOrnament("Color", null, default).Fill().Color = Theme.Colors.Backdrop;
        var middle = lifted.AddRect("Middle").At(0, 90);
        // The factor matches the selector's SelectedScale, so the two should change together. A
        // card of 200 by 300 would get a glow of 270 by 370 times 1.3, which is 351 by 481.
        var glow = middle.AddOrnament("Glow", "collection/card_glow", (TaskView.Size + new Vector2(70)) * 1.3f);
        _selector = window.Node.Add(new MonthlyCollectionTaskSelector
        {
            _tapArea = beside.Node.Add(new TapArea()),
            _previewLayer = middle.Node,
            _glow = glow.Node,
            _dim = dim,
        });
    }

    static TasksCollectionView AddList(IHasNode parent, string name, string titleKey, string card)
    {
        var list = parent.AddColumn(name, Theme.Space.Tiny);
        var head = list.AddRow("Head", Theme.Space.Normal);
        head.AddPhrase("Title", titleKey, Theme.Title with { Size = 64 });
        var timer = head.AddCountdown("Time");
        var over = head.AddTag("Over", "clock", "ui/fw_timer/finished_label").Off();

        // With three columns, seven tasks make rows of 3, 3 and 1, the last one centred; in Arabic
        // the rows run from the right.
        var grid = list.AddGrid("Tasks", default, TaskView.Size, new(Gap));
        (grid.Columns, grid.CentersLastRow, grid.FromRight) = (Columns, true, LocalizationAssistant.IsArabic);
        grid.Node.Add(new SizeFitter());
        return list.Node.Add(new TasksCollectionView
        {
            _timer = timer,
            ViewsContainer = grid.Node.Add(new TaskViewItemsContainer { ItemTemplate = TaskView.TemplateOf(card) }),
            _finishedMark = over.Node,
        });
    }
}
