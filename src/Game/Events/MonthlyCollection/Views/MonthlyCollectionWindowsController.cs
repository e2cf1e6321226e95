/*
 * Keeps the collection's screen in step with its view model. A click changes nothing here by
 * itself: it goes to the view model, whose OnCurrentWindowChanged leads to OnWindowChanged, which
 * hides the previous window, marks the tabs and shows the current window. Each hiding or showing
 * counts as a transition, and the view model stays locked until the count is back at zero. Until
 * SetModel has supplied a view model, clicks are ignored.
 */
using Purlpaws.Analytic;
using WindowType = Purlpaws.MonthlyCollection.MonthlyCollectionViewModel.WindowType;

namespace Purlpaws.MonthlyCollection.Views;

/// <summary>The frame of the collection's screen. It changes between the tasks and the shop as the view model asks.
/// </summary>
public sealed partial class MonthlyCollectionWindowsController : BaseUI, IBackable
{
    MonthlyCollectionViewModel? _viewModel;

    /// <summary>Windows on their way in or out; the view model waits for all of them.</summary>
    int transitions;

    public bool CanBack => true;
    public bool CanBackMore => _viewModel is { CurrentWindowIsHomeWindow: false };

    public void Back() => _viewModel?.MoveHome();

    /// <summary>
    /// A null model is only logged, and a model that was set before stays in use.
    /// </summary>
    public void SetModel(MonthlyCollectionViewModel? viewModel)
    {
        if (viewModel == null)
        {
            GameLogger.Error("MonthlyCollectionViewModel is null!");
            return;
        }
        _viewModel?.OnCurrentWindowChanged -= OnWindowChanged;
        _viewModel = viewModel;
        _tasksWindow.SetModel(viewModel);
        _shopWindow.SetModel(viewModel);
        // This has to come before HomeWindow is read. The subscription comes last, so a change
        // raised during the setup doesn't reach OnWindowChanged; the direct call below shows the
        // first window instead.
        viewModel.SetupWindowTypesForOpen();
        OnWindowChanged(viewModel.HomeWindow);
        viewModel.OnCurrentWindowChanged += OnWindowChanged;
    }

    protected override void OnStart()
    {
        _homeButton.Clicked += Back;
        _shopButton.Clicked += OpenShop;
        _tasksButton.Clicked += OpenTasks;
        _infoButton.Clicked += OpenInfo;
        _envelopeButton.Clicked += OnEnvelopeTap;
        base.OnStart();
    }

    protected override void OnDestroy()
    {
        _viewModel?.OnCurrentWindowChanged -= OnWindowChanged;
        // The view model outlives the screen, and must not stay locked by a window that went with it.
        _viewModel?.SetTransitionsLockState(false);
        base.OnDestroy();
    }

    void OpenShop() => _viewModel?.OpenShop();
    void OpenTasks() => _viewModel?.OpenTasks();
    void OpenInfo() => _viewModel?.OpenInfo();
    void OnEnvelopeTap() => _viewModel?.EnvelopeTap();

    void OnWindowChanged(WindowType current)
    {
        // The previous window may be none, or one that was never shown. Hiding is only for a
        // window whose node is active.
        if (WindowOf(_viewModel!.PreviousWindow) is { Node.Active: true } previous) HideWindow(previous);
        // SetModel calls this method too, so opening the screen straight on the shop also counts
        // as a visit.
        if (current == WindowType.Shop) Core.GetOrDefault<IMonthlyAnalyticsLogger>()?.LogVisitShop();
        ShowTab(_tasksButton, WindowType.Tasks);
        ShowTab(_shopButton, WindowType.Shop);
        if (WindowOf(current) is { } window) ShowWindow(window);

        void ShowTab(KitButton tab, WindowType window)
        {
            tab.Kind = window == current ? ButtonKind.Second : ButtonKind.Plain;
            tab.ShowTaken(window == current);
        }
    }

    void HideWindow(AnimatedUI window)
    {
        Lock();
        window.Hide(() =>
        {
            // Checked when the hiding ends, not when it starts: if the window has become the
            // current one again in the meantime, switching it off would leave the screen empty.
            if (window != WindowOf(_viewModel!.CurrentWindow)) window.Node.Active = false;
            Unlock();
        });
    }

    void ShowWindow(AnimatedUI window)
    {
        // Counted before the call, so that the count is right even if the callback runs at once.
        Lock();
        window.Activate(Unlock);
    }

    void Lock()
    {
        transitions++;
        _viewModel?.SetTransitionsLockState(true);
    }

    void Unlock()
    {
        // Going from the tasks to the shop raises the count to 2, one for each window. The first
        // to finish brings it to 1 and the lock stays; the second brings it to 0 and opens it.
        if (--transitions == 0) _viewModel?.SetTransitionsLockState(false);
    }

    AnimatedUI? WindowOf(WindowType type) => type switch
    {
        WindowType.Tasks => _tasksWindow,
        WindowType.Shop => _shopWindow,
        _ => null,
    };
}
