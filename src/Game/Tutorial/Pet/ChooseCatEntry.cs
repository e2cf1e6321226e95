/*
 * Shows the screen for choosing a pet, and stores the choice in the inventory and the character. A
 * pick subscribes Complete to that pet's onMoveComplete, so nothing is saved until its animation
 * has ended. EndedNameEnter then saves the pet and either releases a level that is waiting for it
 * or waits for the pet on the current screen to be dressed. Both ways end in DestroyUI, which
 * finishes the quest and fades the screen out before the node is destroyed.
 */
namespace Purlpaws;

/// <summary>The first lesson: the player picks a pet. It gets its real name at the end of the first hour.</summary>
public sealed class ChooseCatEntry : BaseTutorialEntry
{
    /// <inheritdoc cref="IPet.ProvisionalName"/>
    public const string ProvisionalName = IPet.ProvisionalName;

    const float FadeTime = 0.6f;

    TutorialChooseCatUIBase? _ui;
    TutorialChooseCatEntity? selectedCat;
    /// <summary>
    /// isComplete lets the pet be granted only once; isClosing does the same for finishing the
    /// quest and fading out.
    /// </summary>
    bool isComplete, isClosing;

    static Character? character => Core.Get<Character>();

    /// <summary>
    /// Null unless the loaded game scene is being held for this lesson, so it also decides how
    /// EndedNameEnter finishes.
    /// </summary>
    static Game? WaitingLevel =>
        Core.GetOrDefault<SceneManager>()?.GetScene<Game>() is { _waitForTutorial: true } level ? level : null;

    /// <inheritdoc cref="Character.ValideteInput"/>
    public static char ValideteInput(string text, int place, char typed) =>
        Character.ValideteInput(text, place, typed);

    public override void Execute()
    {
        base.Execute();
        // Releases the held level when the undo steps run, even if no pet was picked.
        UndoLater(static () => WaitingLevel?._waitForTutorial = false);
        // The game may have been closed between the saving of the pet and that of the quest.
        if (Character.IsChosen)
        {
            // Calls the base directly, because the override returns at once while selectedCat is
            // null, and here nobody has picked.
            base.Complete();
            FinishSpecialQuest();
            Node.Destroy();
            return;
        }

        string uri = ABHelper.GetSplitSelectPetPopupUri(AbRule.DogsGroupEnabled, Footprint.TutorialChooseCatUI);
        if ((_ui = Helpers.CreateInstance<TutorialChooseCatUIBase>(uri)) is not { } screen)
        {
            GameLogger.Quests.Error("There is no screen {0} to choose a pet on", uri);
            Node.Destroy();
            return;
        }
        UndoLater(() => screen.Alive()?.HideAndDestroy());
        screen.onSelectCLick += SelectButtonClick;
        Core.Get<UIManager>()?.ShowPopup(screen);
        Core.GetOrDefault<OrvantaController>()?.ShowMenuButton(true, OrvantaController.OverlayState.None);
        ITelemetryLogger.Logger.LogFTUEStart();
    }

    public override void Complete()
    {
        if (isComplete || selectedCat == null) return;
        isComplete = true;
        EndedNameEnter(selectedCat.Guid, ProvisionalName);
        Core.GetOrDefault<OrvantaController>()?.ShowMenuButton(false, OrvantaController.OverlayState.Unlocked);
        base.Complete();
    }

    void SelectButtonClick(TutorialChooseCatEntity entry)
    {
        // Only the latest pick may complete the lesson, so the earlier pet is detached first.
        // Picking the same pet again also leaves just one subscription.
        selectedCat?.onMoveComplete -= Complete;
        (selectedCat = entry).onMoveComplete += Complete;
        AnalyticHelper.LogFtue(FTUEEventType.tap_select_cat_button);
    }

    void EndedNameEnter(string guid, string name)
    {
        ITelemetryLogger.Logger.LogFTUEStepComplete(0, nameof(ChooseCatEntry), "");
        if (Core.Get<Inventory>() is { } inventory)
            inventory.IncCount(inventory.GetOrCreateInventoryItemByGUID(guid), 1);
        // The choice is saved without touching the view; each branch below sees to how the pet
        // appears.
        character?.SetCat(guid, default, name, needUpdateView: false);
        if (WaitingLevel is { } level)
        {
            // The level shows the pet by itself.
            DestroyUI();
            level._waitForTutorial = false;
            SceneHelper.PlayMusicForScene(Scene.PreLevel);
            return;
        }
        // A missing character counts as ready, so the wait cannot hang on it.
        this.WaitFor(static () => character is not { CatIsDressing: true }, () =>
        {
            // Sets the pet again, this time with the view, only if another model is shown. With no
            // view at all the comparison also differs, so it is set then too.
            if (Core.GetOrDefault<CatView>()?.currentCatModelGuid != guid) character?.SetCat(guid, default, name);
            DestroyUI();
        });
    }

    /// <summary>
    /// The quest is finished only here, after the pet has been saved. If the game closes in
    /// between, the next Execute finds the pet chosen and finishes the quest then.
    /// </summary>
    void DestroyUI()
    {
        if (isClosing) return;
        isClosing = true;
        FinishSpecialQuest();
        _ui?.AnimateBackground(0, FadeTime, Node.Destroy);
    }
}
