using System.Collections;
using Purlpaws.MonthlyCollection;

namespace Purlpaws;

/// <summary>Where the main button of the win screen leads.</summary>
public enum WayOn { NextLevel, EndlessLevel, Map, Knitting }

// Where the player goes after a level, and what is shown on the way.
public sealed partial class Game
{
    /// <summary>The player has taken one of the ways out of the last screen; the others are shut.</summary>
    bool hasChosen;

    /// <param name="canPlayNext">See <see cref="CanPlayNextLevel(int, out Quest?)"/>.</param>
    /// <param name="mustKnit">The level has a garment that is still to be knitted.</param>
    public static WayOn ChooseWayOn(bool canPlayNext, bool isUnlimited, bool mustKnit) =>
        (canPlayNext, isUnlimited, mustKnit) switch
        {
            (true, _, _) => WayOn.NextLevel,
            (false, true, _) => WayOn.EndlessLevel,
            (false, false, false) => WayOn.Map,
            (false, false, true) => WayOn.Knitting,
        };

    /// <summary>The next level exists, and neither a garment to knit nor the shop's promotion comes first.</summary>
    public static bool CanPlayNextLevel(int levelNumber, out Quest? knittingQuest)
    {
        knittingQuest = GetCurrentKnittingQuest(levelNumber);
        return HasLevel(levelNumber + 1) && (knittingQuest == null || IsItemKnittingNowFromKnitQuest(knittingQuest))
            && !PromotionSettings.HaveAvailablePromotion(levelNumber, out _);
    }

    static bool CanPlayNextLevel(out Quest? knittingQuest) => CanPlayNextLevel(CurrentLevelNumber, out knittingQuest);

    WayOn ChooseWayOn(out Quest? knittingQuest) =>
        ChooseWayOn(CanPlayNextLevel(out knittingQuest), isUnlimitedLevel, knittingQuest != null);

    int NextLevelNumber =>
        isUnlimitedLevel ? LevelsHelper.GetOrCreateCurrentUnlimitedLevelNumber() : CurrentLevelNumber + 1;

    /// <summary>A listener that does nothing once any of its kind has been called.</summary>
    Action Once(Action wayOut) => () =>
    {
        if (hasChosen) return;
        hasChosen = true;
        wayOut();
    };

    void NextLevelOnClick() => StartRoutine(GoOn());

    IEnumerator GoOn()
    {
        _winUi.Alive()?.TryHideChainsMask();
        var way = ChooseWayOn(out var knittingQuest);
        yield return Core.GetOrDefault<GoldenFishesController>()
            ?.TryShowGoldenFishPopup(_playingOnCurrentLevel && way != WayOn.Knitting, GfPlayButtonAction.GoBack);
        yield return TryShowQuestsAndAchievements();
        yield return TryShowMonthlyCollectionRewards();
        if (way == WayOn.Map)
        {
            OnSmallCrossClick();
            yield break;
        }

        if (way != WayOn.Knitting) TrackLevelFinishNextOrClaim();
        yield return TryShowForceUpdate();
        if (way == WayOn.Knitting)
        {
            GoToKnitting(knittingQuest!);
            Bus.ExitGame();
        }
        else if (way == WayOn.EndlessLevel) LoadAndPlayNextLevel();
        else if (CheckLevel6SpecialFtue()) TryShowCatNameTutorial(GotToMilestoneKnittingOrNextLevel);
        else GotToMilestoneKnittingOrNextLevel();
    }

    static IEnumerator TryShowMonthlyCollectionRewards()
    {
        if (Core.GetOrDefault<MonthlyCollectionLogicInstaller>()?.CollectionLogic is not { } collection) yield break;
        yield return collection.ShowRewardPopup();
        yield return collection.TryShowCompensationPopup();
    }

    void GotToMilestoneKnittingOrNextLevel()
    {
        if (!TryGoToKnittigForMilestoneReward()) LoadAndPlayNextLevel();
    }

    void OnSmallCrossClick()
    {
        OnboardingTracker?.TrackLevel(CurrentLevelNumber, OnboardingAction.Close);
        TrackLevelFinishNextOrClaim();
        QuitOnClick();
    }

    void RewardOnClick()
    {
        if (CanPlayNextLevel(out var knittingQuest)) NextLevelOnClick();
        else if (knittingQuest != null) GoToKnitting(knittingQuest);
        else OnSmallCrossClick();
    }

    void ReplayOnClickFromWinPopup()
    {
        if (!CollectAccessoryFromEnvelope(Replay)) Replay();
    }

    void ReplayOnClickFromLostPopup()
    {
        if (CollectAccessoryFromEnvelope(Replay)) return;
        Bus.ExitGame();
        Replay();
    }

    void OnReplayLevelClick()
    {
        DeactivateCurtainMenu();
        ReplayOnClickFromLostPopup();
    }

    void OnWinUiInvitationGoClick(Quest quest, string mapQuestGuid)
    {
        Invitation?.HideAndDestroy();
        Leave(Purlpaws.SceneName.MapEvent,
            new EventSceneContext { QuestGuid = quest.guid, MapQuestGuid = mapQuestGuid });
    }

    void OnWinUiInvitationCollectPatternClick(string patternGuid) =>
        Leave(Purlpaws.SceneName.Map, new MapSceneContext(patternGuid));

    void TrackLevelFinishNextOrClaim()
    {
        if (_isClaimWinEvent) OnboardingTracker?.TrackLevelFinishClaim(CurrentLevelNumber, OnboardingAction.End);
        else OnboardingTracker?.TrackLevelFinishNext(CurrentLevelNumber, OnboardingAction.End);
        _isClaimWinEvent = false;
    }

    void Replay() => StartRoutine(WithLevel(CurrentLevelNumber, PlayLevel));

    /// <summary>Goes on to the next level. After the map's last level there is none.</summary>
    void TryPlayNextLevel() => StartRoutine(WithLevel(CurrentLevelNumber + 1, PlayLevel, mayBeMissing: true));

    void LoadAndPlayNextLevel() => StartRoutine(WithLevel(NextLevelNumber, level =>
    {
        if (CollectAccessoryFromEnvelope(() => StartRoutine(PostEnvelopeCollect(level)), bringsNews: true)) return;
        Bus.ExitGame();
        PlayLevel(level);
    }));

    /// <summary>Goes on after an envelope was opened. What was in it may have completed an achievement.</summary>
    IEnumerator PostEnvelopeCollect(LevelProfileAsset level)
    {
        if (HaveCompletedAchievements) yield return TryShowQuestsAndAchievements();
        PlayLevel(level);
    }

    /// <summary>Loads a level and hands it on; without it the player goes to the map.</summary>
    static IEnumerator WithLevel(int number, Action<LevelProfileAsset> use, bool mayBeMissing = false)
    {
        var search = LevelsHelper.FindLevel(number);
        while (!search.IsCompleted) yield return null;
        if (search is { IsCompletedSuccessfully: true, Result: { } level })
        {
            use(level);
            yield break;
        }
        if (!mayBeMissing)
            GameLogger.Match3.Error("Could not find level profile for level {0}. Returning to Map", number);
        Leave(Purlpaws.SceneName.Map);
    }

    void PlayLevel(LevelProfileAsset level)
    {
        if (LevelsHelper.LeadsOverMap(level.levelNumber))
        {
            QuitOnClick();
            return;
        }
        Leave(Purlpaws.SceneName.Game, new GameSceneContext
        {
            LevelProfileAsset = level, ForceReloadEngineScene = true, isUnlimitedLevel = isUnlimitedLevel,
        });
    }

    void QuitOnClick()
    {
        DeactivateCurtainMenu();
        if (!CollectAccessoryFromEnvelope(QuitCor)) QuitCor();
    }

    /// <summary>The win screen stays, as it hides the old board until the curtain does.</summary>
    void QuitCor()
    {
        if (Session.reachedTheTarget) Core.GetOrDefault<PlacementAssistant>()?.ReportLevelWin(CurrentLevelNumber);
        Leave(Purlpaws.SceneName.Map, Session.reachedTheTarget && IsGarmentLeftBehind(CurrentLevelNumber)
            ? new MapSceneContext(CurrentLevelNumber, withArrow: false, scrollDown: false) : null);
        Bus.ExitGame();
    }

    /// <summary>The player goes past the garment that teaches the needles. The map shows where it lies.</summary>
    internal static bool IsGarmentLeftBehind(int level) =>
        Lessons?.HasLessonWaitingAt(Purlpaws.SceneName.Knitting) == true
        && GetItemForKnitting(level) is { } garment && !GarmentWay.Of(garment).IsBegun;

    /// <summary>Leaves for a screen, or for the map if that screen doesn't exist.</summary>
    static void Leave(string screen, SceneContext? context = null)
    {
        if (Screens.IsInTransition) return;
        if (Screens.SceneByName(screen) != null) Screens.LoadScene(screen, context);
        else Screens.LoadScene(Purlpaws.SceneName.Map);
    }
}
