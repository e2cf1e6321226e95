using System.Collections;

namespace Purlpaws;

/// <summary>
/// A note above the quest tab's button that shows how far a quest has moved on, and then goes by itself.
/// </summary>
public sealed class QuestProgressUpdate : BaseUI
{
    const float CountTime = 1, PictureFadeTime = 0.5f;
    const int ItemOrder = 32;

    Quest? _quest;
    QuestTargetView? _questTargetView;
    int _currentProgress;
    double shownSince = double.PositiveInfinity;

    /// <summary>Raised when the note was pressed and has gone.</summary>
    public event Action? OnProgressClick;

    public required Button _btn { get; init; }
    public required CanvasGroup _canvasGroup { get; init; }
    public required Node _questImageParent { get; init; }
    public required ProgressBar _progressBar { get; init; }

    public float _fadeDuration { get; init; } = 0.9f;
    public float _delay { get; init; } = 1;

    /// <summary>The player is not busy with anything else, so a note can be shown.</summary>
    public static bool CanShow =>
        Core.GetOrDefault<DailyRewardController>() is not { IsShowing: true }
        && Core.GetOrDefault<UIManager>() is null or
        {
            ShowsShopUi: false, showsCurrencyPopup: false, CanShowPopup: true, IsShowingPopup: false,
            HasQueuedPopup: false,
        }
        && Core.GetOrDefault<SceneManager>() is { CurrentScene: not null, IsInTransition: false }
        && Core.GetOrDefault<UIBottomPanelManager>() is { IsButtonPressed: false };

    protected override bool IsUpdateOverlayOnShow => false;
    protected override bool IsUpdateOverlayOnHide => false;

    public Task Setup(Quest quest, int currentProgress, int previousProgress)
    {
        (_quest, _currentProgress) = (quest, currentProgress);
        var targetType = QuestManager.GetQuestTargetType(quest);
        var viewData = Core.Get<QuestController>()?.GetQuestViewData(targetType);
        _progressBar.Node.Active = viewData is { hasProgressBar: true };
        _progressBar.Show(previousProgress, quest.targetProgress);
        if (viewData == null) return Task.CompletedTask;

        _questTargetView =
            QuestTargetPicture.Create(viewData, Node, _questImageParent, quest, 0, targetType, QuestLoadType.None);
        _questTargetView?.mainViewContainer.Active = false;
        (_questTargetView as IViewParamApplier)?.ApplyViewParam(ViewParamType.QuestPopupUI);
        _questTargetView?.onViewLoaded += OnQuestTargetViewLoaded;
        return Task.CompletedTask;
    }

    /// <summary>Shows the note as soon as nothing else is in the way.</summary>
    public void TryShow() => StartRoutine(ShowWhenFree());

    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(cb, args);
        _questTargetView?.LoadView();
        StartRoutine(Tell());
    }

    internal static void Register() => Templates.Register(Footprint.QuestProgressUpdateUI, static () =>
    {
        var screen = Kit.NewScreen(Footprint.QuestProgressUpdateUI);
        var paper = Art.Get("quests/tab/note");
        // Its tail points to the tab, which is on the left in Arabic.
        var note = screen.AddImage("Note", paper, paper.Size).WithPivot(Anchor.Bottom)
            .At(Anchor.BottomRight, -24 - paper.Size.X / 2, BottomPanelUI.Height - 10).Mirrored().Turned();
        var picture = note.AddOrnament("Patch", "quests/tab/patch", new(190)).At(Anchor.Left, 130, 24)
            .AddRect("Picture");
        picture.Node.LocalScale = new Vector2(0.6f);
        picture.Turned();
        note.Node.Add(new ButtonClickSound());
        return screen.Node.Add(new QuestProgressUpdate
        {
            _btn = note.Node.Add(new Button()),
            _canvasGroup = note.Node.Add(new CanvasGroup { Alpha = 0, CatchesTouches = false }),
            _questImageParent = picture.Node,
            _progressBar = note.AddRect("Progress", new(400, 80)).At(Anchor.Right, -246, 24).Turned()
                .AddProgressBar("Bar").Fill(),
        }).Node;
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        _btn.Wired = () =>
        {
            // It comes unasked: a press as it appears was meant for the screen.
            if (UIEvents.LastPress - shownSince < DoublePress.Reaction) return;
            HideAndDestroy();
            OnProgressClick.SafeInvoke();
        };
    }

    /// <summary>
    /// Closes the note at once if a popup is waiting. The note doesn't stop the player, who may have asked for that
    /// popup. Nor does it lie over the tab to which it points.
    /// </summary>
    protected override void OnFrame()
    {
        if (Core.GetOrDefault<UIManager>() is { } popups && popups.ActivePopup == this
            && (popups.HasQueuedPopup
                || Core.GetOrDefault<UIBottomPanelManager>() is { SelectedTab: PanelType.Quest }))
            HideAndDestroy();
    }

    IEnumerator ShowWhenFree()
    {
        while (!CanShow || Core.GetOrDefault<QuestController>()
            is { questCompleteShowing: true } or { announceShowing: true } or { newStreaksShowing: true })
            yield return null;
        Core.Get<UIManager>()?.ShowPopup(this);
    }

    IEnumerator Tell()
    {
        yield return Wait.Seconds(_delay);
        _canvasGroup.CatchesTouches = true;
        shownSince = Time.Unscaled;
        AudioAssistant.Shot("quest_note");
        yield return _canvasGroup.FadeTo(1, _fadeDuration);
        if (_quest is { targetProgress: > 0 and var target })
            yield return _progressBar.FillTo(_currentProgress, target, CountTime);
        yield return _canvasGroup.FadeTo(0, Theme.Motion.Slow);
        HideAndDestroy();
    }

    void OnQuestTargetViewLoaded()
    {
        if (_questTargetView is not { } view) return;
        view.onViewLoaded -= OnQuestTargetViewLoaded;
        view.mainViewContainer.Active = true;
        view.ReorderLoadedViews("UI", DrawLayers.Popup, ItemOrder);
        view.mainViewContainer.Add(new CanvasGroup { Alpha = 0 }).FadeTo(1, PictureFadeTime);
    }
}
