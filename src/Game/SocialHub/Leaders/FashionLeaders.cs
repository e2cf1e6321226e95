using System.Collections;

namespace Purlpaws;

/// <summary>
/// The looks that lead the contest, to leaf through. They come in tens, and the tens in random order: see
/// <c>FashionLeaders.Fetching.cs</c>. No ranks are shown, so nobody is last.
/// </summary>
public sealed partial class FashionLeaders : PseudoScene, IBackable
{
    const int MaxParticipants = 100, PageSize = 10;

    /// <summary>After a walk over so many leaders, assets that are no longer used are freed.</summary>
    const int ResourcesUnloadRange = 10;

    // A swipe: this share of the screen's width, or so many units between two steps.
    const float _slideDelta = 0.12f, _slideSpeedTrigger = 40;
    const SwipeType _swipeType = SwipeType.Horizontal;

    readonly LinkedList<LeaderLook> _downloadedLeaders = new();
    LinkedListNode<LeaderLook>? _selectedLeader;
    (int Low, int High) _indexRange;
    bool _doingSlide;
    IFashionLeadersUI? _ui;
    IFashionWeekController? _fw;
    ScreenSlider? _screenSlider;
    Routine? _unloadResourcesRoutine;

    public override string SceneName => Purlpaws.SceneName.FashionLeaders;
    public override EngineScene Level => EngineScene.Menu;

    public bool CanBack => !_doingSlide && !_downloading;
    public bool CanBackMore => false;

    static Vector2 _referenceResolution => Screen.Size;

    public void Back() => ExitFromScreen();

    protected override IEnumerator OnBeforeEnter(SceneContext? context)
    {
        visit.Begin();
        Core.Get<CameraManager>()?.CommonSetUp();
        _fw = Core.Get<IFashionWeekController>();
        _filterLeadersPredicate = CreateFilter();
        Core.Get<UIBottomPanelManager>()?.HideUI(animated: false);

        var view = _ui = Helpers.CreateInstance<IFashionLeadersUI>(FashionLeadersUI.Path)!;
        view.onExitClick += ExitFromScreen;
        view.onNextClick += ShowNext;
        view.onPrevClick += ShowPrevious;
        view.onInfoClick += ShowInfo;
        view.onPhotoClick += PhotoOnClick;
        view.ShowLoading();
        view.HidePrevButton();
        RequestParticipantsCount();
        view.Show(() => _participantsWaitingRoutine = StartRoutine(FetchFirstPage()));

        _screenSlider = new ScreenSlider(
            view.pointerHandler, _swipeType, _referenceResolution * _slideDelta, _slideSpeedTrigger);
        _screenSlider.onSlide += OnSlide;
        Core.Get<UIManager>()?.RegisterBackable(this);
        yield return base.OnBeforeEnter(context);
    }

    protected override IEnumerator OnBeforeExit()
    {
        visit.End();
        if (_ui is { } view)
        {
            view.onExitClick -= ExitFromScreen;
            view.onNextClick -= ShowNext;
            view.onPrevClick -= ShowPrevious;
            view.onInfoClick -= ShowInfo;
            view.onPhotoClick -= PhotoOnClick;
            view.HideAndDestroy(null);
        }
        _screenSlider?.onSlide -= OnSlide;
        _screenSlider?.Dispose();
        (_ui, _screenSlider, _selectedLeader, _indexRange, _doingSlide) = (null, null, null, default, false);
        _downloadedLeaders.Clear();
        ForgetRequests();
        _unloadResourcesRoutine?.Stop();
        _unloadResourcesRoutine = null;
        Core.Get<UIManager>()?.UnRegisterBackable(this);
        yield return base.OnBeforeExit();
    }

    void OnSlide(SlideDirection direction)
    {
        // The next one stands to the right, in Arabic to the left.
        if (direction == SlideDirection.Right != LocalizationAssistant.IsArabic) ShowPrevious();
        else ShowNext();
    }

    // A swipe can ask for more than there is: then the pet stays as it is.
    void ShowNext()
    {
        var next = _selectedLeader?.Next;
        if ((next == null && HasAll) || !BeginTurn()) return;
        if (next == null)
        {
            // The turn goes on when the page is there.
            DownloadCats();
            return;
        }
        if (next.Next == null && HasAll) _ui?.HideNextButton();
        UpdateCurrentCat(isNext: true, RememberIndex);
    }

    void ShowPrevious()
    {
        if (_selectedLeader?.Previous is not { } previous || !BeginTurn()) return;
        if (previous.Previous == null) _ui?.HidePrevButton();
        UpdateCurrentCat(isNext: false, RememberIndex);
    }

    bool BeginTurn()
    {
        if (_doingSlide || _downloading || _ui is not { } view) return false;
        _doingSlide = true;
        view.LockInput();
        view.ShowButtons();
        return true;
    }

    /// <summary>
    /// Shows the next leader or the one before. The callback comes when the pet has arrived or can't be had, or if
    /// there is no such leader; never while the list is empty.
    /// </summary>
    void UpdateCurrentCat(bool isNext, Action? arrived = null)
    {
        if (_ui is not { } view || _downloadedLeaders.First is not { } first) return;
        arrived += () =>
        {
            _doingSlide = false;
            view.UnlockInput();
        };
        var target = _selectedLeader == null ? first : isNext ? _selectedLeader.Next : _selectedLeader.Previous;
        if (target == null)
        {
            arrived.SafeInvoke();
            return;
        }
        _selectedLeader = target;
        Present(view, target.Value).Forget();

        async Task Present(IFashionLeadersUI view, LeaderLook leader)
        {
            await view.ShowLeader(leader, isNext, visit.WhileHere(arrived.SafeInvoke));
            CatLookMemorizer.SetLastLeaderCat(leader.Look);
        }
    }

    void RememberIndex()
    {
        if (_selectedLeader?.Value.Index is not { } index) return;
        _indexRange = (Math.Min(_indexRange.Low, index), Math.Max(_indexRange.High, index));
        if (_indexRange.High - _indexRange.Low < ResourcesUnloadRange || _unloadResourcesRoutine != null) return;
        _indexRange = (index, index);
        _unloadResourcesRoutine = StartRoutine(FreeUnused());

        IEnumerator FreeUnused()
        {
            yield return Assets.FreeUnused();
            _unloadResourcesRoutine = null;
        }
    }

    void ShowInfo()
    {
        if (_selectedLeader is { Value.Look: var look })
            CatInfoWindow.Show(look, CatInfoWindow.ScreenMode.LeaderBoards);
    }

    /// <summary>Does nothing: the button for it is always hidden.</summary>
    void PhotoOnClick() { }

    void ExitFromScreen()
    {
        if (!visit.IsOn) return;
        visit.End();
        Core.Get<SceneManager>()?.LoadScene(Purlpaws.SceneName.FashionHut);
    }
}
