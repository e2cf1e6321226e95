/*
 * Stages the board with its HUD for several goals, each of the cat's hints, the pause menu and the
 * banner for a reached goal. Most samples only pick a level and let it run. The hints are built by
 * hand in Think, from chips that lie on the board, instead of waiting for the game to find such a
 * move.
 */
namespace Purlpaws;

/// <summary>What surrounds the board, for most kinds of goal, and what comes over it.</summary>
sealed class LevelScreensSamples : SampleSet
{
    /// <summary>
    /// Each word is both the name of the level to load and the variant of the sample.
    /// </summary>
    static readonly string[] goals =
        ["colours", "score", "time", "boxes", "pillows", "bubbles", "thimbles", "toys", "eggs", "pearls"];

    /// <summary>
    /// Five cells each, around (2, 2), where the move in Think ends. The corner has arms to one
    /// side in each direction, the tee a bar along x = 2.
    /// </summary>
    static readonly int2[] corner = [new(2, 2), new(3, 2), new(4, 2), new(2, 3), new(2, 4)],
        tee = [new(2, 2), new(3, 2), new(4, 2), new(2, 1), new(2, 3)];

    protected override Sample[] Samples =>
    [
        new(SceneName.Game, "hint", () => { }) { Level = "1", Seconds = 5 },
        new(SceneName.Game, "after-a-move", MakeBestMove) { Level = "3" },
        .. goals.Select(static board => new Sample(GameUI.Template, board, () => { }) { Level = board }),
        .. CatHintTemplates.Entries.Select(static hint =>
            new Sample(hint.template, "", () => Think(hint.type)) { Level = "mixes", Seconds = 2.2 }),
        new(GameScreenMenuUI.Template, "", () => Create<GameScreenMenuUI>(GameScreenMenuUI.Template).Show()),
        new(Footprint.TargetReached, "", ReachGoal) { Level = "score" },
    ];

    static void MakeBestMove()
    {
        // There must be a move on the board: with none, the result is null and the swipe fails.
        var best = Core.Get<SessionAssistant>()!.FindMoves().MaxBy(static move => move.potential)!;
        Swipe(best.from, best.to);
        AwaitTurn();
    }

    static void Think(CatHintUI.CatHintType type)
    {
        Core.Get<SessionAssistant>()!.BlockHint = true;
        var solution = new Solution { color = ChipColor.Red, mix = type == CatHintUI.CatHintType.Mix };
        // The order is that of the chips in the hint, so the special stands where it is listed.
        // Types without a list fall through to the cells of a cross.
        ChipType[] taught = type switch
        {
            CatHintUI.CatHintType.Simple => [ChipType.SimpleChip, ChipType.SimpleChip, ChipType.SimpleChip],
            CatHintUI.CatHintType.SimpleFlower =>
                [ChipType.SimpleChip, ChipType.SimpleBomb, ChipType.SimpleChip, ChipType.SimpleChip],
            CatHintUI.CatHintType.SimpleButton =>
                [ChipType.SimpleChip, ChipType.SimpleChip, ChipType.CrossBomb,
                    ChipType.SimpleChip, ChipType.SimpleChip],
            CatHintUI.CatHintType.SimpleBird => [ChipType.SimpleChip, ChipType.Bird, ChipType.SimpleChip],
            CatHintUI.CatHintType.Mix => [ChipType.SimpleBomb, ChipType.CrossBomb],
            _ => [],
        };
        // Each kind gives the first such chip on the board, so three simple chips are the same
        // chip three times. At least one of each kind has to be there, or the index fails.
        solution.chips.AddRange(taught.Length > 0
            ? taught.Select(static kind => Chip.GetAll(chip => chip.chipType == kind)[0])
            : (type == CatHintUI.CatHintType.CrossComboT ? tee : corner)
                .Select(static cell => Slot.GetSlot(cell)!.chip!));
        Core.Get<GameUI>()!.ShowHint(type, new Move { from = new(1, 2), to = new(2, 2), solution = solution });
    }

    static void ReachGoal()
    {
        var level = Game.CurrentLevel!;
        // Setting the score to the target reaches the goal. For a target of 1000 the stars lie at
        // 500, 1000 and 2000, so two are earned and the third is still open.
        int score = Core.Get<SessionAssistant>()!.score = level.targetScore;
        (level.firstStarScore, level.secondStarScore, level.thirdStarScore) = (score / 2, score, 2 * score);
        StepUntil(static () => Nodes.First<TargetReachedUI>() != null);
        // As from level 2 on.
        Nodes.First<TargetReachedUI>()!._tapToContinue.Active = true;
    }
}
