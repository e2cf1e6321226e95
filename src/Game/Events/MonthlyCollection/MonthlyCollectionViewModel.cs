using Purlpaws.MonthlyCollection.Models;

namespace Purlpaws.MonthlyCollection;

/// <summary>The state of the collection's screen: which of its two windows is open, and which task is chosen.</summary>
public sealed class MonthlyCollectionViewModel(MonthlyCollectionModel? model)
{
    public enum WindowType
    {
        None = 0,
        Tasks = 1,
        Shop = 2,
    }

    bool isLocked;

    public event Action? OnTaskSelectionChanged;

    /// <summary>Show the screen, or leave it.</summary>
    public event Action<bool>? OnVisibleStateRequest;

    public event Action? OnPlayRequest;
    public event Action<WindowType>? OnCurrentWindowChanged;

    public MonthlyCollectionModel? Model => model;
    public TaskModel? CurrentSelectedTask { get; private set; }

    public WindowType PreviousWindow { get; private set; }
    public WindowType CurrentWindow { get; private set; } = WindowType.Tasks;

    /// <summary>The one from which the way back leads out of the screen.</summary>
    public WindowType HomeWindow { get; private set; } = WindowType.Tasks;

    public bool CurrentWindowIsHomeWindow => CurrentWindow == HomeWindow;

    public void Show() => OnVisibleStateRequest.SafeInvoke(true);
    public void Hide() => OnVisibleStateRequest.SafeInvoke(false);

    /// <summary>Chooses the window that opens first: the tasks, or the shop once their time is over.</summary>
    public void SetupWindowTypesForOpen()
    {
        if (model == null) return;
        CurrentWindow = HomeWindow = model.IsAvailable ? WindowType.Tasks : WindowType.Shop;
        PreviousWindow = OtherThan(CurrentWindow);
    }

    public void MoveHome()
    {
        if (CurrentWindowIsHomeWindow) Hide();
        else EnvelopeTap();
    }

    public void OpenShop() => Open(WindowType.Shop);
    public void OpenTasks() => Open(WindowType.Tasks);
    public void EnvelopeTap() => Open(OtherThan(CurrentWindow));
    public void OpenInfo() => MonthlyCollectionSignalBus.FireTutorialRequest();
    public void Play() => OnPlayRequest.SafeInvoke();

    public void SelectTask(TaskModel? task)
    {
        if (task is not { CanBeSelected: true }) return;
        CurrentSelectedTask = task;
        OnTaskSelectionChanged.SafeInvoke();
    }

    public void ClearTaskSelection()
    {
        if (CurrentSelectedTask == null) return;
        CurrentSelectedTask = null;
        OnTaskSelectionChanged.SafeInvoke();
    }

    /// <summary>While locked, the screen stays at its window: one is still on its way in or out.</summary>
    public void SetTransitionsLockState(bool value) => isLocked = value;

    void Open(WindowType window)
    {
        if (isLocked || window == CurrentWindow) return;
        ClearTaskSelection();
        (PreviousWindow, CurrentWindow) = (CurrentWindow, window);
        OnCurrentWindowChanged.SafeInvoke(window);
    }

    static WindowType OtherThan(WindowType window) => window switch
    {
        WindowType.Tasks => WindowType.Shop,
        WindowType.Shop => WindowType.Tasks,
        _ => WindowType.None,
    };
}
