using System.Collections;

namespace Purlpaws;

/// <summary>Completes its quest at once. <see cref="OnGroupFaded"/> is its long form, which shows the goals.</summary>
public sealed class TargetEntry : BoardLesson
{
    protected override bool CompletesItsQuest => true;

    /// <summary>Lights the goals, with all else dark, until a tap. Nothing calls it today.</summary>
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
