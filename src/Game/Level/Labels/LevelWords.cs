/*
 * Names the values of the played level that a live label can show, each tied to a function that
 * works the number out anew when it is called. Register is the entry: it adds the plain words
 * itself, then those of goals and colours. Targets come from the level's profile and progress from
 * the session or the board. Both can be absent, so each word has a value for that case, mostly 0
 * or the full target.
 */
namespace Purlpaws;

/// <summary>What a <see cref="LiveLabel"/> can show of the level that is played.</summary>
static class LevelWords
{
    /// <summary>
    /// Looked up at each use, since the words are registered once and sessions come and go. Null
    /// while there is none.
    /// </summary>
    static SessionAssistant? Session => Core.GetOrDefault<SessionAssistant>();

    internal static void Register()
    {
        Add("CurrentLevel", static () => Math.Max(0, Game.CurrentLevelNumber));
        Add("CurrentScore", static () => Session?.score ?? 0);
        Add("TargetScore", static level => level.targetScore);
        // Clamped, as a score can pass its target: 1200 points of 1000 leave 0, not -200.
        Add("ScoreToGo", static level => Math.Max(0, level.targetScore - (Session?.score ?? 0)));
        Add("FirstStarScore", static level => level.firstStarScore);
        Add("SecondStarScore", static level => level.secondStarScore);
        Add("ThirdStarScore", static level => level.thirdStarScore);
        Add("CurrentMoves", static () => (Session?.movesCount ?? 0) + LiveLabel.CurrentMovesOffset);
        // Rounded up, so that 0.2 seconds left still read as 1 and 0 appears only when the time is
        // up.
        LiveLabel.Add("CurrentTime", static () => MathF.Ceiling(Session?.timeLeft ?? 0), Utils.ToTimerFormat);
        AddGoals();
        AddColors();
    }

    static void Add(string name, Func<int> value) => LiveLabel.Add(name, value, Kit.Grouped);

    /// <summary>A number of the level; 0 outside levels.</summary>
    static void Add(string name, Func<LevelProfile, int> value) =>
        Add(name, () => Game.CurrentLevelNumber >= 1 && Game.CurrentLevel is { } level ? value(level) : 0);

    /// <summary>
    /// Jelly is counted on the board and so has its own three words. The other goals go through
    /// ClosenessHelper, and those without a word in GoalKind are skipped.
    /// </summary>
    static void AddGoals()
    {
        LiveLabel.Add("TargetModeName", static () => Game.CurrentLevel?.target ?? FieldTarget.None,
            static goal => new LocalizedString { localizationKey = $"targetmodename_{goal}" }.value);

        Add("JellyCount", static level => level.targetJellyCount - JellyLeft(level));
        Add("JellyCountTotal", static level => level.targetJellyCount);
        Add("JellyCountToGo", JellyLeft);
        foreach (var target in Enum.GetValues<FieldTarget>().Except([FieldTarget.Jelly]))
            if (GoalKind.Of(target).Word is { } name) AddGoal(name, target);
    }

    /// <summary>
    /// Adds a trio: collected, total and still to go. The lambdas take a level they don't use
    /// because that picks the overload which gives 0 outside levels.
    /// </summary>
    static void AddGoal(string name, FieldTarget target)
    {
        Add(name, Collected);
        Add(name + "Total", _ => ClosenessHelper.GetTargetCount(target));
        Add(name + "ToGo", _ => Math.Max(0, ClosenessHelper.GetTargetCount(target) - Collected()));

        int Collected() => Session == null ? 0 : ClosenessHelper.GetTargetCollected(target);
    }

    static void AddColors()
    {
        // With 10 red and 8 blue wanted, and 4 red and 0 blue left, this gives 18 - 4 = 14.
        Add("FoodCount", static level => Wanted(level) - Left(level));
        Add("FoodCountTotal", Wanted);
        Add("FoodCountToGo", static level => Math.Max(0, Left(level)));
        foreach (var color in Types.chipColors)
        {
            string name = "YarnCount" + Types.ChipColorToName(color);
            Add(name, level => Math.Max(0, level.GetTargetCount(color) - Left(level, color)));
            Add(name + "Total", level => level.GetTargetCount(color));
            Add(name + "ToGo", level => Math.Max(0, Left(level, color)));
        }
    }

    // Before the board is there, all of it is left.
    static int JellyLeft(LevelProfile level) =>
        Core.GetOrDefault<FieldAssistant>() is { field: not null, loading: false }
            ? Slot.GetJellyCount()
            : level.targetJellyCount;

    /// <summary>
    /// Counts below zero are taken as 0, so they can't lower the sum.
    /// </summary>
    static int Wanted(LevelProfile level)
    {
        int sum = 0;
        foreach (var wanted in level.targetEachColorCount) sum += Math.Max(0, wanted.count);
        return sum;
    }

    /// <summary>
    /// Adds up the same colours as Wanted, those with a count above 0, so that the difference of
    /// the two is what has been collected.
    /// </summary>
    static int Left(LevelProfile level)
    {
        int sum = 0;
        foreach (var wanted in level.targetEachColorCount)
            if (wanted.count > 0) sum += Left(level, wanted.color);
        return sum;
    }

    /// <summary>
    /// The session's remainder for the colour if it keeps one, else the whole target. Before a
    /// session starts, nothing therefore counts as collected.
    /// </summary>
    static int Left(LevelProfile level, ChipColor color)
    {
        if (Session is { } session)
            foreach (var left in session.countOfEachTargetCount)
                if (left.color == color) return left.count;
        return level.GetTargetCount(color);
    }
}
