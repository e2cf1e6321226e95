namespace Purlpaws.MonthlyCollection.Views;

/// <summary>
/// Lifts the chosen card above all others, with its play button. A tap beside the cards puts it back, as does the back
/// key.
/// </summary>
public sealed class MonthlyCollectionTaskSelector : Component, IBackable
{
    const float SelectedScale = 1.3f;

    readonly List<TaskViewItemsContainer> _observableContainers = [];
    TaskView? _lastSelectedView;
    MonthlyCollectionViewModel? _viewModel;

    public required TapArea _tapArea { get; init; }

    /// <summary>The chosen card rises into it.</summary>
    public required Node _previewLayer { get; init; }

    public required Node _glow { get; init; }

    public bool CanBack => true;
    public bool CanBackMore => false;

    public void Back() => OnTapHandler();

    public void SetViewModel(MonthlyCollectionViewModel? viewModel)
    {
        _viewModel?.OnTaskSelectionChanged -= OnTaskSelectionChanged;
        _viewModel = viewModel;
        _viewModel?.OnTaskSelectionChanged += OnTaskSelectionChanged;
    }

    public void AddObservableContainer(TaskViewItemsContainer container)
    {
        if (_observableContainers.Contains(container)) return;
        container.OnNewItemAdded += Subscribe;
        foreach (var card in container.InfoItemViews)
            if (card.IsAlive()) Subscribe(card);
        _observableContainers.Add(container);
    }

    /// <summary>The cards will show other tasks.</summary>
    public void Clear()
    {
        PutBack();
        foreach (var container in _observableContainers)
        {
            container.OnNewItemAdded -= Subscribe;
            foreach (var card in container.InfoItemViews)
                if (card.IsAlive()) Unsubscribe(card);
        }
        _observableContainers.Clear();
    }

    protected override void OnCreate()
    {
        SetGlowVisible(false);
        _tapArea.OnTap += OnTapHandler;
    }

    protected override void OnDestroy()
    {
        _tapArea.OnTap -= OnTapHandler;
        _viewModel?.OnTaskSelectionChanged -= OnTaskSelectionChanged;
        Clear();
    }

    void Subscribe(TaskView card)
    {
        card.OnViewClick += Select;
        card.OnPlayButtonClick += Play;
    }

    void Unsubscribe(TaskView card)
    {
        card.OnViewClick -= Select;
        card.OnPlayButtonClick -= Play;
    }

    void Select(TaskView card)
    {
        PutBack();
        _lastSelectedView = card;
        _viewModel?.SelectTask(card.TaskModel);
    }

    void Play(TaskView card)
    {
        PutBack();
        _viewModel?.Play();
    }

    void OnTapHandler() => _viewModel?.ClearTaskSelection();

    void OnTaskSelectionChanged()
    {
        if (_viewModel?.CurrentSelectedTask != null) Lift();
        else PutBack();
    }

    void Lift()
    {
        if (_lastSelectedView.Alive() is not { } card) return;
        card.SetPlayButtonVisibility(true);
        card.ContentBody.SetParent(_previewLayer, keepWorld: true);
        card.ContentBody.LocalScale = new Vector2(SelectedScale);
        KeepInside(card.ContentBody);
        SetGlowVisible(true);
        Core.Get<UIManager>()?.RegisterBackable(this);
        AudioAssistant.Shot("mc_task_click");
    }

    /// <summary>The outer cards have no room to grow to both sides.</summary>
    void KeepInside(Node card)
    {
        float most = (_previewLayer.Rect!.Width - TaskView.Size.X * SelectedScale) / 2 - Theme.Space.Small;
        card.LocalPosition = card.LocalPosition with { X = Math.Clamp(card.LocalPosition.X, -most, most) };
    }

    void PutBack()
    {
        Core.GetOrDefault<UIManager>()?.UnRegisterBackable(this);
        if (_lastSelectedView.Alive() is not { } card) return;
        card.SetPlayButtonVisibility(false);
        card.ContentBody.LocalScale = Vector2.One;
        card.ContentBody.SetParent(card.ContentBodyRoot, keepWorld: true);
        card.ContentBody.LocalPosition = Vector2.Zero;
        SetGlowVisible(false);
    }

    void SetGlowVisible(bool isVisible)
    {
        if (isVisible)
        {
            if (_lastSelectedView.Alive() is not { } card)
            {
                GameLogger.Error("Selected view not found to set pos!");
                return;
            }
            _glow.Position = card.ContentBody.Position;
        }
        _glow.Active = isVisible;
    }
}
