using System.Collections;
using Purlpaws.Abilities;

namespace Purlpaws;

// From the popup with the goals to the first move.
public sealed partial class Game
{
    /// <summary>Up to here a new player's popup plays by itself, and no ability brings specials.</summary>
    const int SIMPLIFIED_START_POPUP_LEVEL = 5;

    /// <summary>The drawing order of the goals on the HUD, while those of the popup fly to them.</summary>
    const int GoalsFlightOrder = 30;

    /// <summary>The popup has been answered, by play or by its cross.</summary>
    bool hasBegun;

    int _maxPlayedLevel;

    /// <summary>A special that an ability is about to put on a cell, for the screen to present.</summary>
    public sealed record AbilityToPlay(Ability Ability, Slot slot, ChipType chipType = ChipType.None)
    {
        /// <summary>The place on the board where the ability is shown, a little above the cell.</summary>
        public Vector2 TargetPosition { get; init; } = slot.Node.Position + new Vector2(0, 50);
    }

    public event Action<GamePopupUI>? onGamePopupAboutToActivate;
    public event Action? onTargetPopupHide;

    /// <summary>The popup with the goals; null once it has gone.</summary>
    public GamePopupUI? PopupUI { get; private set; }

    /// <summary>The pet's ability is putting its specials on the board; lessons wait meanwhile.</summary>
    public bool CheckAbilities { get; private set; }

    /// <summary><see cref="onTargetPopupHide"/> has been raised in this level.</summary>
    public bool IsUnderWay { get; private set; }

    /// <summary>The cell that a lesson has chosen for the first special of the ability.</summary>
    public Slot? preDefinedSlot { get; set; }

    /// <summary>The pet's abilities that are of use in the current level.</summary>
    public static (List<Ability> unlocked, List<Ability> locked) GetAbilitiesForCurrentLevel()
    {
        var (unlocked, locked) = UserStats.Current.GetAllActiveBowlAbilities();
        if (CurrentLevel is not { } level) return (unlocked, locked);
        foreach (var abilities in (List<Ability>[])[unlocked, locked])
        {
            if (!Chip.IsFoodColor(level.GetCurrentFoodColor())) RemoveFoodAbilities(abilities);
            if (CurrentLevelNumber <= SIMPLIFIED_START_POPUP_LEVEL) RemoveEarlyTutorialAbilities(abilities);
        }
        return (unlocked, locked);
    }

    static void RemoveFoodAbilities(List<Ability> abilities) => abilities.RemoveAll(static ability =>
        ability.Type is AbilityType.BowlFillOnStart or AbilityType.BowlFillSpeed
        || ability.IsBowlActivateAbility || ability.IsBoosterRewardAbility);

    static void RemoveEarlyTutorialAbilities(List<Ability> abilities) => abilities.RemoveAll(static ability =>
        ability.Type is AbilityType.ExtraBirdOnStart or AbilityType.ExtraButtonOnStart
            or AbilityType.ExtraFlowerOnStart);

    void CreateStartPopup()
    {
        if ((PopupUI = Helpers.CreateInstance<GamePopupUI>(GamePopupUI.Template)) is not { } popup) return;
        _ui?.targetHandler.Disable();
        popup.backOnClick += GamePopupBackOnClick;
        popup.backGroundOnClick = popup.playOnClick = GamePopupOnBackgroundClick;
        popup.SetBg();
        popup.mainPanel!.Active = false;
        if (!IsFtueCompleted && Saved.currentLevel <= SIMPLIFIED_START_POPUP_LEVEL)
        {
            popup.HidePowerUps();
            popup.HideCrossButton();
            popup.HidePlayButton();
            popup.SetupAutoShow();
        }
        // Nobody could read an offer in a popup that goes by itself.
        else if (DeservesPreBooster())
        {
            AddPreBooster(popup, CurrentLevel!.target);
        }
    }

    /// <summary>A bot begins without the popup with the goals; it may have played this very board before.</summary>
    internal void BeginForBot()
    {
        PopupUI = null;
        (hasBegun, _acceptInput, hasChosen) = (true, true, false);
    }

    IEnumerator OnEnterCor()
    {
        while (_waitForTutorial || Core.Exists<ISplash>()) yield return null;
        if (PopupUI is not { } popup)
        {
            GamePopupOnBackgroundClick();
            yield break;
        }
        var (unlocked, locked) = GetAbilitiesForCurrentLevel();
        popup.SetAbilities(unlocked, locked);
        popup.SetRecommendedAbility(CurrentLevel!.RecommendedAbility);
        popup.SetUnlimitedLevel(isUnlimitedLevel);
        onGamePopupAboutToActivate.SafeInvoke(popup);
        popup.mainPanel!.Active = true;
        popup.Activate(() => _acceptInput = !hasBegun);
        OnboardingTracker?.TrackLevelStartPopup(CurrentLevelNumber, OnboardingAction.Start);
    }

    /// <returns>
    /// False if the popup has been answered already or isn't there yet (only its backdrop is), or if a pack that is
    /// paid for is on its way.
    /// </returns>
    bool TryAnswerPopup()
    {
        if (hasBegun || PopupUI is { isBusy: true } or { mainPanel.Active: false }) return false;
        (hasBegun, _acceptInput) = (true, false);
        OnboardingTracker?.TrackLevelStartPopup(CurrentLevelNumber, OnboardingAction.End);
        return true;
    }

    void GamePopupBackOnClick()
    {
        if (!TryAnswerPopup()) return;
        OnboardingTracker?.TrackLevel(CurrentLevelNumber, OnboardingAction.Close);
        QuitOnClick();
    }

    void GamePopupOnBackgroundClick()
    {
        if (TryAnswerPopup()) StartRoutine(LevelOnBegin());
    }

    IEnumerator LevelOnBegin()
    {
        SceneHelper.LogEnableScene(Scene.Game);
        if (PopupUI != null) TakeAbility(PopupUI.powerupUI.SelectedPowerup);
        CountAttempt();
        LogLevelBegin();
        LifeDec();
        _maxPlayedLevel = Saved.maxPlayedLevel = Math.Max(Saved.maxPlayedLevel, CurrentLevelNumber);
        SaveProgress();

        if (PopupUI != null) yield return FlyGoalsToHud(PopupUI);
        else Session.ChangeState(SessionAssistant.State.Field);
        while (_ui is { CatReady: false }) yield return null;

        LogFirstSteps();
        TargetPopupOnStart();
    }

    static void TakeAbility(Ability? ability)
    {
        UserStats.Current.SelectedActiveAbility = ability;
        if (ability != null && IsCurrentLevel) Saved.LastUsedAbilityType = ability.Type;
        if (ABHelper.IsAutoPlate) Core.GetOrDefault<FishBowl>()?.SetupAbility(ability);
    }

    IEnumerator FlyGoalsToHud(GamePopupUI popup)
    {
        bool areFlying = _ui != null;
        if (_ui is { afterGameCanvas: var canvas })
        {
            var (goals, home) = (popup.targetHandler, (canvas.SortingLayer, canvas.SortingOrder));
            (canvas.SortingLayer, canvas.SortingOrder) = (DrawLayers.Popup, GoalsFlightOrder);
            goals.FlyToTarget(_ui.targetHandler, () =>
            {
                (canvas.SortingLayer, canvas.SortingOrder) = home;
                goals.DestroyTargets();
                goals.Node.Destroy();
                areFlying = false;
            });
        }
        popup.HideAndDestroy(() => PopupUI = null);
        while (areFlying || PopupUI != null) yield return null;
    }

    void TargetPopupOnStart()
    {
        StartClock();
        StartRoutine(PostTargetPopupHideSequence());
    }

    IEnumerator PostTargetPopupHideSequence()
    {
        Session.ChangeState(SessionAssistant.State.ClothesAbilities);
        Core.GetOrDefault<FishBowl>()?.TryPlayPlateAbility();
        _ui?.IsScoreUpdatePaused = false;
        if (CurrentLevelNumber > SIMPLIFIED_START_POPUP_LEVEL && _ui != null
            && CheckExtraMoves() is { Count: > 0 } queue)
        {
            CheckAbilities = true;
            BlockUnblockUI(true);
            yield return _ui.PlayNotFirstTimeAbbilities(queue, BonusGenerator.Generate, null);
            BlockUnblockUI(false);
            CheckAbilities = false;
        }
        IsUnderWay = true;
        onTargetPopupHide.SafeInvoke();
        _acceptInput = true;
        Session.OnGameplayStart();
    }

    /// <summary>The specials that the chosen ability brings, each with a cell of its own.</summary>
    Queue<AbilityToPlay> CheckExtraMoves() =>
        BonusGenerator.CanGenerate(out var chips) ? GetQueueAbilities(chips, new(), []) : new();

    Queue<AbilityToPlay> GetQueueAbilities(
        Dictionary<Ability, ExtraChip> chips, Queue<AbilityToPlay> queue, List<Slot> ignore)
    {
        foreach (var (ability, extra) in chips)
        {
            for (int i = 0; i < extra.count; i++)
            {
                var slot = preDefinedSlot ?? BonusGenerator.GetRandSlot(ignore);
                preDefinedSlot = null;
                if (slot == null) continue;
                queue.Enqueue(new AbilityToPlay(ability, slot, extra.chipType));
                ignore.Add(slot);
            }
        }
        return queue;
    }
}
