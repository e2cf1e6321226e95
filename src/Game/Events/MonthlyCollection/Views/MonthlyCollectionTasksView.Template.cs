using Purlpaws.MonthlyCollection.Animations;

namespace Purlpaws.MonthlyCollection.Views;

public sealed partial class MonthlyCollectionTasksView
{
    const int Columns = 5, LiftedOrder = 60;
    const float Gap = 10;

    readonly TasksCollectionView _monthlyTasks, _weeklyTasks;
    readonly MonthlyCollectionTaskSelector _selector;
    readonly IReadOnlyList<UIAnimator> _animatedElements;
    readonly IReadOnlyList<MonthlyCollectionHudSlider> _hudSliders;

    internal MonthlyCollectionTasksView(UIRect window, IReadOnlyList<MonthlyCollectionHudSlider> sliders)
    {
        _hudSliders = sliders;
        var beside = window.AddElement("Beside", default, new TouchArea()).Fill();
        var sliding = window.AddRect("Sliding").Fill();
        sliding.AddPictureInTallWindow().At(Anchor.Top, 0, -520);
        var lists = sliding.AddColumn("Lists", Theme.Space.Small)
            .WithPivot(Anchor.Bottom).At(Anchor.Bottom, 0, MonthlyCollectionWindowsController.FootHeight - 26);
        _monthlyTasks = AddList(lists, "Month", "collection/month", "card_monthly", rows: 2);
        _weeklyTasks = AddList(lists, "Week", "collection/week", "card_weekly", rows: 1);
        _animatedElements = [sliding.Node.Add(new UIAnimatorSlide { direction = WindowSlideTween.Direction.Left })];

        var lifted = window.AddRect("Lifted").Fill();
        lifted.Node.Add(new Canvas { SortingLayer = DrawLayers.UI, SortingOrder = LiftedOrder });
        var glow = lifted.AddOrnament("Glow", "collection/card_glow", (TaskView.Size + new Vector2(80)) * 1.3f);
        _selector = window.Node.Add(new MonthlyCollectionTaskSelector
        {
            _tapArea = beside.Node.Add(new TapArea()),
            _previewLayer = lifted.Node,
            _glow = glow.Node,
        });
    }

    static TasksCollectionView AddList(IHasNode parent, string name, string titleKey, string card, int rows)
    {
        var list = parent.AddColumn(name, Theme.Space.Tiny);
        var head = list.AddRow("Head", Theme.Space.Normal);
        head.AddPhrase("Title", titleKey, Theme.Title with { Size = 64 });
        var timer = head.AddCountdown("Time");

        var size = new Vector2(Columns, rows) * (TaskView.Size + new Vector2(Gap)) - new Vector2(Gap);
        var grid = list.AddGrid("Tasks", size, TaskView.Size, new(Gap));
        grid.Columns = Columns;
        var over = list.AddRect("Over").Pinned(Anchor.Center, 0, -50).Off();
        over.AddOrnament("Stamp", "collection/done", new(240));
        return list.Node.Add(new TasksCollectionView
        {
            _timer = timer,
            ViewsContainer = grid.Node.Add(new TaskViewItemsContainer { ItemTemplate = TaskView.TemplateOf(card) }),
            _finishedMark = over.Node,
        });
    }
}
