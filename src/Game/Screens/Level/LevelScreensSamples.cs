/*
 * Lists the views of the level scene that are sampled, each as a scene or template, a variant
 * name, an action that brings the view about, and a level. The helper actions drive the running
 * session, so the level must be loaded before they run.
 */
namespace Purlpaws;

/// <summary>What surrounds the board, for every kind of goal, and what comes over it.</summary>
sealed class LevelScreensSamples : SampleSet
{
    static readonly string[] goals =
        ["colours", "score", "time", "boxes", "pillows", "bubbles", "thimbles", "toys", "eggs", "pearls"];

    /// <summary>
    /// Each goal name serves twice, as the name of the variant and as the level to open.
    /// </summary>
    protected override Sample[] Samples =>
    [
        new(SceneName.Game, "hint", () => { }) { Level = "1", Seconds = 5 },
        new(SceneName.Game, "after-a-move", MakeBestMove) { Level = "3" },
        .. goals.Select(static board => new Sample(GameUI.Template, board, () => { }) { Level = board }),
        new(GameScreenMenuUI.Template, "", () => Tap("Menu")) { Level = "1" },
        new(Footprint.TargetReached, "", ReachGoal) { Level = "score" },
    ];

    static void MakeBestMove()
    {
        // Needs at least one possible move on the board, as the best one is used without a check.
        var best = Core.Get<SessionAssistant>()!.FindMoves().MaxBy(static move => move.potential)!;
        Swipe(best.from, best.to);
        AwaitTurn();
    }

    static void ReachGoal()
    {
        Core.Get<SessionAssistant>()!.score = Game.CurrentLevel!.targetScore;
        StepUntil(static () => Nodes.First<TargetReachedUI>() != null);
    }
}
