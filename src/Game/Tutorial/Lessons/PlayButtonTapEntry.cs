/*
 * Blocks the bottom tabs and lays an overlay over them whose white circle takes the press in place
 * of the play tab. That press fades the screen and starts an asynchronous search for level 1. If
 * the level is found, two further quests are completed, the game scene is loaded and Complete ends
 * the lesson. If not, the fade is reversed and the lesson goes away with its quest unfinished.
 */
using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>Points at the play tab; a press on it starts level 1.</summary>
public sealed class PlayButtonTapEntry : BaseTutorialEntry
{
    TutorialUI? _ui;

    public required TutorialUIParams _textParams { get; init; }
    public required TutorialUIParams _strokeParams { get; init; }
    public required TutorialUIParams _bigCircleParam { get; init; }
    public required TutorialUIParams _whiteCircleParams { get; init; }
    public required LocalizedString _text { get; init; }

    public override void Execute()
    {
        base.Execute();
        var tabs = Core.Get<UIBottomPanelManager>()?.GetPanelBlockObjs() ?? [];
        var overlay = _ui = CreateOverlay();
        overlay.ResetBackgroundFade();
        // The play tab is blocked with the others, so the start runs through OnPlayClick alone and
        // not through the tab's own action.
        TutorialHelper.BlockAll(tabs);
        UndoLater(() => TutorialHelper.UnblockAll(tabs));

        overlay.SetupNewText(_textParams, _text);
        overlay.SetupStroke(_strokeParams);
        overlay.SetupMaskRect(_bigCircleParam);
        overlay.SetupWhiteCircle(_whiteCircleParams);
        // The mask is placed by a fitting callback from the tab's actual position, 10 units
        // further along Y. Without a play tab it keeps the place given by _bigCircleParam.
        overlay.SetupGradient(true);
        if (tabs.Find(static tab => tab.customTag == (int)TutorialCustomTags.PlayButton) is { } play)
            Screen.Fit(overlay, () => overlay.SetMaskRectPos(play.Node.Position + new Vector2(0, 10)));
        overlay.InWhiteCircleClick += OnPlayClick;
        overlay.SetWhiteHandleState(true);
        overlay.AnimateBackground(TutorialUI.Dark, TutorialUI.DarkeningTime, overlay.DoScaleWhiteCircle);
        overlay.AnimateStroke(true);
    }

    public override void Complete()
    {
        base.Complete();
        UndoAll();
        FinishSpecialQuest();
        Node.Destroy();
    }

    void OnPlayClick()
    {
        // Unsubscribed before anything else, so a second press during the fade cannot start the
        // level twice.
        _ui?.InWhiteCircleClick -= OnPlayClick;
        _ui?.Deactivate();
        Core.Get<FadeController>()?.FadeIn(FadeController.LoadScreenType.GetReady);
        // Not awaited: the fade runs while the level is being looked up, and the method handles a
        // missing level itself.
        GoToLevelAndComplete().Forget();
    }

    async Task GoToLevelAndComplete()
    {
        // A missing asset and an asset without a level both count as failure.
        if (await LevelsHelper.FindLevel(1) is not { level: not null } asset)
        {
            // The quest stays open, and the player gets the screen back.
            GameLogger.Error("Can't find level 1");
            Core.Get<FadeController>()?.FadeOut();
            Node.Destroy();
            return;
        }
        GameLogger.Info("Level selected {0}", asset.levelNumber);
        var quests = Core.Get<QuestManager>();
        // These two quests are completed explicitly, because FinishSpecialQuest in Complete is
        // called only for the lesson itself.
        TutorialHelper.CompleteQuest(quests?.GetQuest(TutorialController.TUTORIAL_TARGET_SCORE_GUID));
        TutorialHelper.CompleteQuest(quests?.GetQuest(TutorialController.TUTORIAL_SELECT_LEVEL_GUID));
        // The load is requested before Complete, which destroys this lesson's node.
        Core.Get<SceneManager>()?.LoadScene(SceneName.Game, new GameSceneContext { LevelProfileAsset = asset });
        Complete();
    }
}
