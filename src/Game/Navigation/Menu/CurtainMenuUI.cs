using System.Collections;
using Purlpaws.Tutorial;

namespace Purlpaws;

public enum ECurtainMenuStatus { Closed = 0, Opened = 1, Animated = 2 }

public enum ECurtainMenuLocation { MainMenu = 0, Map = 1, Game = 2 }

/// <summary>The objects that only this screen's menu shows.</summary>
public sealed record ObjectPlacementLayoutHelper(ECurtainMenuLocation location, Node[] objectsPlacement);

/// <summary>Where the curtain's button stands on that screen.</summary>
public sealed record MenuPlacementHelper(ECurtainMenuLocation location, UIRect placement);

/// <summary>
/// The menu behind a curtain, with the button that draws it. One instance outlives the scenes and serves the home, the
/// map and the level: each switches it on, calls <see cref="Init"/>, listens, and switches it off as it leaves.
/// </summary>
public sealed partial class CurtainMenuUI : BaseUI, IBackable
{
    const float SlideSpeed = 1200, GoneX = -2000, WaitingX = -600, BadgeDelay = 1;

    static CurtainMenuUI? current, _prefab;

    int _defaultSort;
    string? _defaultSortLayer;
    bool _subscribed;
    Routine? _badgeEffectShowRoutine;

    static CurtainMenuUI() => Statics.OnReset(static () => current = _prefab = null);

    public static CurtainMenuUI? Current => current.Alive();

    /// <summary>The template's own menu, which is never seen; <see cref="Instantiate"/> it.</summary>
    public static CurtainMenuUI Prefab =>
        _prefab = _prefab.Alive() ?? MenuOf(Helpers.GetPrefab(Footprint.CurtainMenuUI));

    public required Node _root { get; init; }
    public required KitButton curtainMenuButton { get; init; }

    /// <summary>The canvas of the button, which a lesson may lift above its overlay.</summary>
    public required Canvas ButtonCanvas { get; init; }

    public required Button supportButton { get; init; }
    public required Button gsQuitButton { get; init; }
    public required Button gsReplayButton { get; init; }
    public required Button gsHintButton { get; init; }

    /// <summary>The mark that tells of an update.</summary>
    public required Node badge { get; init; }

    public required IReadOnlyList<MenuPlacementHelper> menuPlacementsHelper { get; init; }
    public required IReadOnlyList<ObjectPlacementLayoutHelper> objectsPlacementHelper { get; init; }
    public required List<BlockableObject> blockableObjects { get; init; }

    public ECurtainMenuLocation MenuLocation { get; private set; }

    /// <summary>Whether the curtain can be opened and closed. The buttons on an open one work in any case.</summary>
    public bool _acceptsInput { get; set; } = true;

    public M3TimeScaleService? TimeScaleService => M3TimeScaleService.Current;

    protected override bool IsUpdateOverlayOnShow => false;
    protected override bool IsUpdateOverlayOnHide => false;

    public static async Task<CurtainMenuUI> GetPrefabAsync() =>
        _prefab = _prefab.Alive() ?? MenuOf(await Helpers.GetPrefabAsync(Footprint.CurtainMenuUI));

    /// <summary>The <see cref="Current"/> menu, switched on; the first screen that asks makes it.</summary>
    public static CurtainMenuUI Obtain()
    {
        var menu = Current ?? Prefab.Instantiate();
        menu.Enable();
        return menu;
    }

    /// <summary>Makes the menu. Call this on the <see cref="Prefab"/>.</summary>
    public CurtainMenuUI Instantiate() => Template.Of(Node).Create().Get<CurtainMenuUI>()!;

    public void Enable() => Node.Active = true;

    public void Disable() => Node.Active = false;

    public void Init(ECurtainMenuLocation location)
    {
        UnBlockUi();
        (MenuLocation, _acceptsInput) = (location, true);
        canvas!.Floor = null;
        foreach (var part in objectsPlacementHelper.SelectMany(static own => own.objectsPlacement)) part.Active = false;
        foreach (var part in objectsPlacementHelper.First(own => own.location == location).objectsPlacement)
            part.Active = true;
        var place = menuPlacementsHelper.First(own => own.location == location).placement;
        curtainMenuButton.Node.SetParent(place.Node, keepWorld: false);

        // The screen before may have left it out of sight.
        Tweens.Kill(_root);
        _root.LocalPosition = Vector2.Zero;
        curtainMenuButton.Interactable = true;
        ShowCurtainButton();

        if (_subscribed || Core.GetOrDefault<IQuestOverlay>() is not { } quests) return;
        _subscribed = true;
        quests.onQuestUICreated += HideCurtainButton;
        quests.onQuestUIDestroyed += ShowCurtainButton;
    }

    /// <summary>In Arabic the button stands at the right, and so it leaves there.</summary>
    public void DisappearToLeft()
    {
        curtainMenuButton.Interactable = false;
        SlideTo(Kit.ReadingWay * GoneX).Completed(() =>
        {
            HideCurtainButton();
            curtainMenuButton.Interactable = true;
        });
    }

    public void AppeareFromLeft()
    {
        transitionAnimation.ResetTargetsPositionsToStart();
        _root.LocalPosition = new Vector2(Kit.ReadingWay * WaitingX, 0);
        SlideTo(0);
        ShowCurtainButton();
        curtainMenuButton.Interactable = true;
    }

    public void ShowCurtainButton() => SetCurtainButtonActivity(true);

    public void HideCurtainButton() => SetCurtainButtonActivity(false);

    public void SetCurtainButtonActivity(bool isShown) => curtainMenuButton.Node.Active = isShown;

    /// <summary>
    /// Hides the buttons that leave a level or restart it, until the next <see cref="Init"/>: the first levels can't be
    /// left.
    /// </summary>
    public void HideGameQuitButton() => gsQuitButton.Node.Parent!.Active = false;

    public void BlockUi() => blockableObjects.ForEach(static control => control.Block());

    public void UnBlockUi() => blockableObjects.ForEach(static control => control.Unblock());

    public void SetInputEnabled(bool flag) => _acceptsInput = flag;

    /// <param name="layer">Empty keeps the usual one.</param>
    public void SetCurtainBtnSort(bool isDefault, int order = 0, string layer = "")
    {
        ButtonCanvas.SortingOrder = isDefault ? _defaultSort : order;
        ButtonCanvas.SortingLayer = isDefault || layer == "" ? _defaultSortLayer : layer;
        if (isDefault) ButtonCanvas.Floor = null;
        else DrawLayers.Join(ButtonCanvas);
    }

    /// <summary>Sets the layer of the curtain, its backdrop and its button.</summary>
    public void SetSortingLayer(string layer) => canvas!.SortingLayer = ButtonCanvas.SortingLayer = layer;

    /// <param name="checkResult">Whether there is an update.</param>
    public void StartShowBadge(bool checkResult)
    {
        _badgeEffectShowRoutine?.Stop();
        _badgeEffectShowRoutine = checkResult && IsActive ? StartRoutine(ShowBadgeSoon()) : null;
        if (!checkResult) badge.Active = false;

        IEnumerator ShowBadgeSoon()
        {
            yield return Wait.Seconds(BadgeDelay);
            badge.Active = true;
            badge.PopIn();
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.SetParent(ContentAssistant.DontDestroyFolder);
        current = this;
        (_defaultSort, _defaultSortLayer) = (ButtonCanvas.SortingOrder, ButtonCanvas.SortingLayer);

        curtainMenuButton.Clicked += OnCurtainMenuButtonClick;
        fullscreenCurtainButton.Clicked += OnCurtainMenuButtonClick;
        CloseButton.Clicked += OnCurtainMenuButtonClick;
        supportButton.Clicked += OnSupportButtonClick;
        gsQuitButton.Clicked += () => CloseFor(() => OnQuitButtonClickEvent.SafeInvoke());
        gsReplayButton.Clicked += () => CloseFor(() => OnReplayButtonClickEvent.SafeInvoke());
        gsHintButton.Clicked += () => OnHintMenuButtonClickEvent.SafeInvoke();
        transitionAnimation.OnPlayForwardEndEvent += OnOpened;
        transitionAnimation.OnPlatBackwardEndEvent += OnClosed;
        ShowClosed();
    }

    /// <summary>Closes the curtain when a screen leaves, so that the next screen gets it closed.</summary>
    protected override void OnDisable()
    {
        badge.Active = false;
        transitionAnimation.Stop();
        afterClosing = null;
        ShowClosed();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (Core.GetOrDefault<IQuestOverlay>() is { } quests)
        {
            quests.onQuestUICreated -= HideCurtainButton;
            quests.onQuestUIDestroyed -= ShowCurtainButton;
        }
        TimeScaleUtil.TimeScale = 1;
    }

    static CurtainMenuUI MenuOf(Template? template) =>
        template?.Original.Get<CurtainMenuUI>() ?? throw new InvalidOperationException("The curtain has no template");

    Tween SlideTo(float x)
    {
        Tweens.Kill(_root);
        return _root.MoveLocalXTo(x, Math.Abs(x - _root.LocalPosition.X) / SlideSpeed).WithEase(Ease.Linear);
    }

    void OnSupportButtonClick()
    {
        AnalyticHelper.LogFtue(FTUEEventType.tap_about);
        if (Helpers.CreateInstance<SupportUI>(Footprint.GameSupportUI) is not { } support) return;
        support.Activate();
        support.canvas!.SortingLayer = canvas!.SortingLayer;
    }
}
