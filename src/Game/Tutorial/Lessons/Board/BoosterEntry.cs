/*
 * Teaches a booster by blocking the level's controls and cells, making the booster free, and
 * opening only what the current step needs. Teach prepares all this and shows the first step; from
 * then on the button's events lead: activating it shows the Enable step, putting it back returns
 * to Init, and each use shows the matching ActivationStep or, past the last one, completes the
 * lesson. Each change is noted with UndoLater and taken back in reverse order when the lesson
 * ends.
 */
using System.Collections;
using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>Walks the player through one free use of a booster: its button, then each cell that it asks for.</summary>
public sealed class BoosterEntry : BoardLesson
{
    /// <summary>
    /// Both limits are inclusive: at level 3 the pin's lesson is dropped, at level 4 it runs.
    /// </summary>
    const int PinAfterLevel = 3, BasketAfterLevel = 9;

    /// <summary>
    /// Real seconds after the lesson's end until the booster costs again, and until its counter is back.
    /// </summary>
    const float FreeFor = 1, CounterDelay = 1.5f;

    /// <summary>The drawing order of the button while its booster is in hand, over the overlay.</summary>
    const int LiftedOrder = 10;

    Canvas? lifted;

    public required BoosterType _boosterType { get; init; }
    public required BoosterTutorialStepParams[] stepParams { get; init; }

    protected override bool CompletesItsQuest => true;

    static int CurrentLevel => Core.GetOrDefault<ProfileAssistant>()?.CurrentLevel ?? 0;

    BoosterButton? _booster => GameController.GetBoosterManager()?.GetBoosterButton(_boosterType);

    public override void Complete()
    {
        Track(TutorialStepType.Enable, OnboardingAction.End);
        base.Complete();
    }

    protected override IEnumerator Teach()
    {
        GameLogger.Info("_boosterType = {0}, currentLevel = {1}", _boosterType, CurrentLevel);
        if ((_boosterType, CurrentLevel)
            is (BoosterType.Pin, <= PinAfterLevel) or (BoosterType.Basket, <= BasketAfterLevel))
        {
            // Leaves without Complete, so the quest isn't finished here.
            Leave();
            yield break;
        }
        BlockControls();
        BlockHints();
        // Without arguments this closes the whole board; SetupStep then opens the cells of its
        // step.
        BlockSlots();
        yield return Helpers.WaitForSubsystemCor<GameUI>();
        if (_booster is not { IsAvailable: true } booster)
        {
            GiveUp($"the booster {_boosterType} is locked, or has no button");
            yield break;
        }
        AddBooster(booster);
        yield return AwaitPlayersTurn();
        BlockControls();
        // BlockControls has set canPause to false, so ShowOverlay doesn't lift the pause above the
        // overlay.
        yield return ShowOverlay();

        // Needs the overlay: without a live _ui, SetupStep would unblock cells but draw nothing.
        SetupStep(TutorialStepIdentity.Init);
        booster.onActivate += OnBoosterActivate;
        booster.onDeactivate += OnBoosterPutBack;
        booster.onLogicUsage += OnLogicUsage;
        // Noted last and so undone first: the handlers are off before the overlay goes and the
        // blocks are lifted.
        UndoLater(() =>
        {
            booster.onActivate -= OnBoosterActivate;
            booster.onDeactivate -= OnBoosterPutBack;
            booster.onLogicUsage -= OnLogicUsage;
            LowerButton();
        });
    }

    void AddBooster(BoosterButton booster)
    {
        booster.SetFree();
        UndoLater(() =>
        {
            if (!booster.IsAlive()) return;
            // Bound to the booster, because the lesson's own node is destroyed right after its
            // undos.
            Tweens.After(FreeFor, booster.RemoveFree, Clock.Unscaled).LivingWith(booster);
            booster.EnableItemCounter(CounterDelay);
        });
    }

    void OnBoosterActivate(BoosterButton button)
    {
        Track(TutorialStepType.Init, OnboardingAction.End);
        button.Node.Get<BlockableObject>()?.Block();
        lifted = button.Node.Add(new Canvas { SortingLayer = DrawLayers.TutorialUI, SortingOrder = LiftedOrder });
        SetupStep(TutorialStepIdentity.Enable);
    }

    /// <summary>A pause can do that; with its button blocked, the player would be stuck.</summary>
    void OnBoosterPutBack(BoosterButton button)
    {
        LowerButton();
        // Closes the cells that the Enable step has opened, before Init opens its own.
        BlockSlots();
        SetupStep(TutorialStepIdentity.Init);
    }

    void OnLogicUsage(int stage)
    {
        // With activation steps 0 and 1, stage 1 shows a step and stage 2 completes; with none the
        // maximum is -1, so stage 0 completes.
        if (GetMaxStepIndex(TutorialStepType.ActivationStep) < stage) Complete();
        else SetupStep(new TutorialStepIdentity(TutorialStepType.ActivationStep, stage));
    }

    void LowerButton()
    {
        lifted.Alive()?.Destroy();
        lifted = null;
    }

    int GetMaxStepIndex(TutorialStepType type) => stepParams.Where(step => step.identity.type == type)
        .Select(static step => step.identity.index).DefaultIfEmpty(-1).Max();

    void SetupStep(TutorialStepIdentity identity)
    {
        // Identities compare by type and index. If none matches, the previous step stays on
        // screen.
        if (Array.Find(stepParams, step => step.identity == identity) is not { } found)
        {
            EngineLog.Error($"Unable to find stepParam for {identity}");
            return;
        }
        if (identity.type == TutorialStepType.Init)
        {
            GameController.GetBoosterManager()?.BlockUnblockBoosters(true, skip: _boosterType);
            // Needed after a put-back, since OnBoosterActivate has blocked this button.
            _booster?.Node.Get<BlockableObject>()?.Unblock();
        }
        TryUnblockSlot(found.coord);
        foreach (var coord in found.extraCoordsToUnlock) TryUnblockSlot(coord);
        if (_ui.IsAlive())
        {
            // Place stops the previous step's placing, so a resize redraws only this one.
            Place(ui => SetupUiForStep(ui, found));
            _ui.DoScaleWhiteCircle();
            _ui.AnimateStroke(true);
            Darken(_ui);
        }
        Track(identity.type, OnboardingAction.Start);
    }

    void SetupUiForStep(TutorialUI ui, BoosterTutorialStepParams step)
    {
        ui.SetupNewText(step.textParams, step.text);
        // The same circleParams are read in cells if the slot exists, and otherwise as they stand,
        // relative to the button.
        if (Slot.GetSlot(step.coord) is { Node.Position: var cell })
        {
            LightCells(ui, step.circleParams, cell);
            // Also where its pulse is tightest, the ring lies around the chip, not on it.
            RingCell(ui, cell, cells: 1.3f);
            return;
        }
        var button = _booster?.Node.Position ?? default;
        ui.SetupMaskRect(step.circleParams);
        ui.SetMaskRectPos(button, asOffset: true);
        ui.SetupWhiteCircle(step.whiteCircleParams);
        ui.SetWhiteCirclePos(button + step.whiteCircleParams.anchoredPosition);
    }

    /// <summary>
    /// The index isn't sent: activation steps 0 and 1 both arrive as 3.
    /// </summary>
    void Track(TutorialStepType step, OnboardingAction action) => Core.GetOrDefault<IOnboardingAnalyticsTracker>()
        ?.TrackBoosterTutorial(CurrentLevel, _boosterType, (int)step, action);
}
