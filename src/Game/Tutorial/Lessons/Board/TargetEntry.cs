using System.Collections;

namespace Purlpaws;

/// <summary>Completes its quest at once. <see cref="OnGroupFaded"/> is its long form, which shows the goals.</summary>
public sealed class TargetEntry : BoardLesson
{
    protected override bool CompletesItsQuest => true;

    /// <summary>
    /// Called in place of <see cref="BoardLesson.Execute"/>: the goals are lit, and all else is dark, until a tap.
    /// </summary>
    public void OnGroupFaded()
    {
        if (TryJoinLevel()) StartRoutine(ShowGoals());
    }

    protected override IEnumerator Teach()
    {
        Complete();
        yield break;
    }

    IEnumerator ShowGoals()
    {
        yield return ShowOverlay();
        var ui = _ui!;
        ShowText(ui);
        ui.SetupTapButton(false);
        ui.AddShine(ui.Node, GameController.GetTargetBarPos(), DrawLayers.TutorialUI, "UI", sort: 1);
        ui.SetMaskStatus(false);
        Darken(ui, () => ui.onFreeTap += Complete);
        LiftGoals();
    }
}
