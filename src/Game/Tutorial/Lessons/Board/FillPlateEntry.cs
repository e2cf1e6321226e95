using System.Collections;
using Purlpaws.Abilities;
using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>Waits until the plate is full, and has the player tap it, unless it goes off by itself.</summary>
public sealed class FillPlateEntry : BoardLesson
{
    public TutorialUIParams _strokeParams { get; init; } = new();
    public required TutorialUIParams _bigCircleParams { get; init; }

    protected override bool CompletesItsQuest => true;
    protected override bool IsPossible => FishBowl.InPlay is { isFull: true };

    IEnumerable<BoosterButton> Boosters => GameController.GetBoosterManager()?.buttons ?? [];

    protected override IEnumerator Teach()
    {
        // The ability is chosen on the popup with the goals.
        IsWaiting = true;
        yield return AwaitPlayersTurn();
        if (UserStats.Current.SelectedActiveAbility is { IsBowlActivateAbility: true })
        {
            Leave();
            FinishSpecialQuest();
            yield break;
        }
        if (FishBowl.InPlay is not { } plate)
        {
            GiveUp("the level has no plate");
            yield break;
        }
        // A player who taps the plate before being asked to has understood.
        plate.BowlClickSucceeded += Complete;
        UndoLater(() => plate.BowlClickSucceeded -= Complete);
        while (!plate.isFull || !Session.IsPlayersTurn || Session.currentState != SessionAssistant.State.Field)
            yield return null;

        IsWaiting = false;
        plate.BlockedByTutorial = true;
        UndoLater(() => plate.BlockedByTutorial = false);
        BlockSlots();
        BlockControls();
        BlockHints();
        yield return ShowOverlay();
        DeactivateBoosters();
        Place(ui => SetupUi(ui, plate));
        Darken(_ui!, () => plate.BlockedByTutorial = false);
        _ui!.DoScaleWhiteCircle();
        _ui.AnimateStroke(true);
    }

    void SetupUi(TutorialUI ui, FishBowl plate)
    {
        ShowText(ui);
        ui.SetupMaskRect(_bigCircleParams);
        ui.SetupStroke(_strokeParams);
        ui.SetupWhiteCircle(_whiteCircleParams);
        ui.SetMaskRectPos(plate.Node.Position);
        ui.SetWhiteCirclePos(plate.incomingPoint.Position + _whiteCircleParams.anchoredPosition);
        ui._stroke.Node.Position = plate.Node.Position;
    }

    /// <summary>Blocks all boosters, also the locked ones, which would tell their level at a tap.</summary>
    void DeactivateBoosters()
    {
        foreach (var booster in Boosters.Where(static booster => booster.active))
        {
            booster.Deactivate();
            booster.Node.Get<BlockableObject>()?.Block();
            if (!booster.IsAvailable) booster.DeactivateDisableButton();
        }
        UndoLater(ActivateBoosters);
    }

    void ActivateBoosters()
    {
        foreach (var booster in Boosters.Where(static booster => !booster.IsAvailable)) booster.ActivateDisableButton();
    }
}
