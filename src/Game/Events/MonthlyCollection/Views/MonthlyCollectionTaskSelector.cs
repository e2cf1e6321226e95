/*
 * Moves a card between its place in the list and the preview layer, following the selection in the
 * view model. A tap on a card runs Select, which remembers the card and then selects its task;
 * OnTaskSelectionChanged answers with Lift or PutBack. Back and a tap beside the cards only clear
 * the selection, and the card returns through the same event. Lift reads _lastSelectedView, so it
 * must be set before the task is selected.
 */
namespace Purlpaws.MonthlyCollection.Views;

/// <summary>
/// Lifts the chosen card into the middle, with its play button, and dims the others. A tap beside the cards puts it
/// back, as do the back key and the end of its task's time.
/// </summary>
public sealed class MonthlyCollectionTaskSelector : Component, IBackable
{
    const float SelectedScale = 1.3f;

    readonly List<TaskViewItemsContainer> _observableContainers = [];
    /// <summary>
    /// Stays set after the card is put back, so PutBack may run again for the same card and must
    /// bear repeating.
    /// </summary>
    TaskView? _lastSelectedView;
    MonthlyCollectionViewModel? _viewModel;

    public required TapArea _tapArea { get; init; }

    /// <summary>The chosen card rises into it.</summary>
    public required Node _previewLayer { get; init; }

    public required Node _glow { get; init; }
    public required CanvasGroup _dim { get; init; }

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
        // A second subscription to the same cards would run Select twice for one tap.
        if (_observableContainers.Contains(container)) return;
        container.OnNewItemAdded += Subscribe;
        // Cards that exist already are subscribed here, and later ones through OnNewItemAdded.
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
        // PutBack knows only the last card, so it must run before the field is overwritten, or the
        // earlier card would stay in the preview layer.
        PutBack();
        _lastSelectedView = card;
        _viewModel?.SelectTask(card.TaskModel);
    }

    void Play(TaskView card)
    {
        // Puts the card back directly and leaves the selection as it is when the view model's Play
        // is called.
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
        // A selection made without a tapped card, or whose card is gone, lifts nothing and
        // registers no back handler.
        if (_lastSelectedView.Alive() is not { } card) return;
        card.TaskModel?.OnAvailableStateChanged += Back;
        card.SetPlayButtonVisibility(true);
        // Keeping the world position leaves the card where it is on screen, so that Glide starts
        // from its place in the list.
        card.ContentBody.SetParent(_previewLayer, keepWorld: true);
        // Follows the change of parent, because the glow takes over the card's position and then
        // glides to the middle along with it.
        SetGlowVisible(true);
        Glide(card.ContentBody, SelectedScale);
        _glow.MoveLocalTo(Vector2.Zero, Theme.Motion.Quick).WithEase(Ease.OutCubic);
        _dim.FadeTo(1, Theme.Motion.Quick);
        Core.Get<UIManager>()?.RegisterBackable(this);
        AudioAssistant.Shot("mc_task_click");
    }

    void PutBack()
    {
        // Comes before the check for a live card, so that the back key is released even when the
        // card has been destroyed.
        Core.GetOrDefault<UIManager>()?.UnRegisterBackable(this);
        // The task outlives its card, which goes with the screen.
        _lastSelectedView?.TaskModel?.OnAvailableStateChanged -= Back;
        if (_lastSelectedView.Alive() is not { } card) return;
        card.SetPlayButtonVisibility(false);
        // ContentBodyRoot is the card's own place; from where it is on screen the body glides back
        // to the middle of it, at scale 1.
        card.ContentBody.SetParent(card.ContentBodyRoot, keepWorld: true);
        Glide(card.ContentBody, scale: 1);
        SetGlowVisible(false);
        _dim.FadeTo(0, Theme.Motion.Quick);
    }

    /// <summary>Moves an object to the middle of its new parent.</summary>
    static void Glide(Node body, float scale)
    {
        body.MoveLocalTo(Vector2.Zero, Theme.Motion.Quick).WithEase(Ease.OutCubic);
        body.ScaleTo(scale, Theme.Motion.Quick).WithEase(Ease.OutCubic);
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
