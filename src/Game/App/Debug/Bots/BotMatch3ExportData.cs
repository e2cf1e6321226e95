/*
 * Condenses the records of a level's attempts into the figures that the tables show. Rounded is
 * the way in: it drops the gaps, sizes the two closeness curves, lets Add count and average the
 * records of the asked ability, and then sets the medians and the heading of chipsData. The curves
 * serve as running sums first and become means only in RoundClosenessData, so the order inside Add
 * matters. Errors, timeouts and debugSeconds are not worked out here but set from outside.
 */
using System.Globalization;
using Purlpaws.Abilities;

namespace Purlpaws.Automation;

/// <summary>What the attempts on a level come to together. Rates are in percent.</summary>
public sealed partial class BotMatch3ExportData
{
    public LevelIdentity levelIdentity { get; private init; }
    public int level => levelIdentity.levelNumber;
    public AbilityType ability { get; private init; }
    public int precision { get; private init; }

    /// <summary>Won and lost ones; others end in errors and timeouts.</summary>
    public int attempts { get; private set; }

    public int wins { get; private set; }
    public int loses { get; private set; }
    public int errors { get; set; }
    public int timeouts { get; set; }
    public float failRate { get; private set; }
    /// <summary>
    /// All attempts divided by the wins: 20 attempts with 8 wins give 2.5. Without a win it is 0,
    /// which does not mean that the level is easy.
    /// </summary>
    public float attemptsPerCompleteAvg { get; private set; }
    public float closenessPerFailAvg { get; private set; }
    public float obstaclesPerFailAvg { get; private set; }
    public float obstaclesPerWinAvg { get; private set; }
    public float movesLeftPerCompleteAvg { get; private set; }

    /// <summary>The moves made in all wins together.</summary>
    public int movesDonePerComplete { get; private set; }
    /// <summary>
    /// A sum over all wins, like movesDonePerComplete; the average is movesLeftPerCompleteAvg.
    /// </summary>
    public int movesLeftPerComplete { get; private set; }

    public float bowlActivationsAvg { get; private set; }
    public int scoreWinAvg { get; private set; }
    /// <summary>
    /// The highest score among the records given to Add, lost ones included; 0 if there are none.
    /// </summary>
    public int scoreWinMax { get; private set; }
    public int scoreMedian { get; private set; }

    /// <summary>Wins with exactly so many stars.</summary>
    public float star1 { get; private set; }
    public float star2 { get; private set; }
    public float star3 { get; private set; }

    public float reshufflesAvg { get; private set; }
    public int infiniteTeleports { get; private set; }
    public ClosenessData closenessDataAvgLose { get; private init; } = new(0, 0);
    public ClosenessData closenessDataAvgWin { get; private init; } = new(0, 0);
    public double debugSeconds { get; set; }
    public BotMatch3ChipsData chipsData { get; } = new();
    public int extraMovesUsedAvg { get; private set; }
    public int extraMovesUsedMedian { get; private set; }
    public int extraMovesUsedMax { get; private set; }

    /// <param name="records">With gaps for attempts that were never made.</param>
    public static BotMatch3ExportData Rounded(LevelIdentity levelIdentity, AbilityType ability, int precision,
        IReadOnlyList<BotMatch3CollectData?> records)
    {
        BotMatch3CollectData[] present = [.. records.OfType<BotMatch3CollectData>()];
        // The first record sets the length of both curves. Turn 0 has an entry too, so 31 entries
        // stand for 30 moves in chipsData.
        int turns = present.Length == 0 ? 0 : present[0].closenessData.turns.Length;
        // The curves must have their length before Add runs, because it adds into them in place.
        var data = new BotMatch3ExportData
        {
            levelIdentity = levelIdentity, ability = ability, precision = precision,
            closenessDataAvgLose = new ClosenessData(levelIdentity.levelNumber, turns),
            closenessDataAvgWin = new ClosenessData(levelIdentity.levelNumber, turns),
        };
        data.Add([.. present.Where(record => record.result != BotLevelResult.None && record.abilityType == ability)]);
        data.scoreMedian = Median(present, static record => record.score);
        data.extraMovesUsedMedian = Median(present, static record => record.extraMovesUsed);
        (data.chipsData.level, data.chipsData.attempt, data.chipsData.moves) =
            (data.level, data.attempts, Math.Max(0, turns - 1));
        return data;
    }

    /// <summary>
    /// Meant to run once for an object: the plain figures would be overwritten, but chipsData and
    /// the curves add up, and after rounding the curves' turns no longer hold counts.
    /// </summary>
    void Add(BotMatch3CollectData[] records)
    {
        var won = Array.FindAll(records, static record => record.result == BotLevelResult.Win);
        var lost = Array.FindAll(records, static record => record.result == BotLevelResult.Lose);
        (wins, loses, attempts) = (won.Length, lost.Length, won.Length + lost.Length);
        failRate = 100 * Share(loses, attempts);
        attemptsPerCompleteAvg = Share(attempts, wins);
        // There is no factor of 100 here, as the mean keeps the scale of record.closeness;
        // ObstaclesGone below gives fractions from 0.
        closenessPerFailAvg = Share(lost.Sum(static record => record.closeness), loses);
        // The mean of each attempt's own share, not the share of the sums: 1 of 2 and 10 of 10
        // give 75, not 91.7.
        obstaclesPerWinAvg = 100 * Share(won.Sum(ObstaclesGone), wins);
        obstaclesPerFailAvg = 100 * Share(lost.Sum(ObstaclesGone), loses);

        movesDonePerComplete = won.Sum(static record => record.movesDone);
        movesLeftPerComplete = won.Sum(static record => record.movesLeft);
        // Here the sums are divided, so long wins weigh more: 5 left after 15 moves and 0 left
        // after 30 give 5 / 50, that is 10 percent.
        movesLeftPerCompleteAvg = 100 * Share(movesLeftPerComplete, movesDonePerComplete + movesLeftPerComplete);
        // Whole division drops the fraction, so 100 and 101 average to 100. The divisor is at
        // least 1, which gives 0 without a win.
        scoreWinAvg = won.Sum(static record => record.score) / Math.Max(1, wins);
        (star1, star2, star3) = (WithStars(1), WithStars(2), WithStars(3));

        // From here on attempts that ran into a timeout count too.
        scoreWinMax = records.Select(static record => record.score).DefaultIfEmpty().Max();
        bowlActivationsAvg = Share(records.Sum(static record => record.bowlActivations), attempts);
        reshufflesAvg = Share(records.Sum(static record => record.reshuffles), attempts);
        infiniteTeleports = records.Sum(static record => record.infiniteTeleports);
        extraMovesUsedAvg = records.Sum(static record => record.extraMovesUsed) / Math.Max(1, attempts);
        // Max throws on an empty sequence of numbers; DefaultIfEmpty puts a 0 there instead.
        extraMovesUsedMax = records.Select(static record => record.extraMovesUsed).DefaultIfEmpty().Max();
        foreach (var record in records) chipsData.AddData(record.chipsData);

        // All curves have to be summed before either is rounded, since rounding replaces the
        // counts that the division needs.
        foreach (var record in won) RecordCloseness(record.closenessData, closenessDataAvgWin);
        foreach (var record in lost) RecordCloseness(record.closenessData, closenessDataAvgLose);
        RoundClosenessData(closenessDataAvgWin);
        RoundClosenessData(closenessDataAvgLose);

        // The stars must match exactly, so a win with three stars is not counted under one or two.
        float WithStars(int stars) => 100 * Share(won.Count(record => record.stars == stars), wins);
    }

    /// <summary>A part of nothing is nothing.</summary>
    static float Share(float part, int whole) => whole == 0 ? 0 : part / whole;

    static float ObstaclesGone(BotMatch3CollectData record) => Share(record.obstaclesKilled, record.obstaclesMade);

    static int Median(BotMatch3CollectData[] records, Func<BotMatch3CollectData, int> value)
    {
        // For an even number of values the two middle ones are averaged in whole numbers: 8, 3,
        // 20, 1 sort to 1, 3, 8, 20 and give 11 / 2 = 5.
        int[] sorted = [.. records.Select(value).Order()];
        int middle = sorted.Length / 2;
        return sorted.Length == 0 ? 0 : sorted.Length % 2 == 1 ? sorted[middle]
            : (sorted[middle - 1] + sorted[middle]) / 2;
    }

    /// <summary>Adds a curve to the sum. Until that is rounded, each of its turns holds the number of curves that count
    /// there. Turns before an attempt's first progress count as 0.</summary>
    static void RecordCloseness(ClosenessData from, ClosenessData to)
    {
        // Attempts may differ in length; turns beyond the shorter curve are left out.
        int length = Math.Min(from.closeness.Length, to.closeness.Length);
        bool hasBegun = false;
        for (int turn = 1; turn < length; turn++)
        {
            to.closeness[turn] += from.closeness[turn];
            if (from.closeness[turn] <= 0) continue;
            // The first progress also counts the turns before it, later ones only themselves. A
            // curve 0, 0, 20, 0, 60 raises the counts by 1, 1, 1, 0, 1, as the 0 after the
            // beginning is a gap. With 0, 10, 30, 50, 70 added, the counts are 2, 2, 2, 1, 2 and
            // the means 0, 5, 25, 50, 65. A curve without progress raises no count.
            for (int i = hasBegun ? turn : 0; i <= turn; i++) to.turns[i]++;
            hasBegun = true;
        }
    }

    static void RoundClosenessData(ClosenessData data)
    {
        for (int turn = 0; turn < data.turns.Length; turn++)
        {
            // A turn that no curve counted for is not divided, which avoids dividing by zero.
            if (data.turns[turn] > 0) data.closeness[turn] /= data.turns[turn];
            // The count has done its work and gives way to the turn's own number; this must follow
            // the division.
            data.turns[turn] = turn;
        }
    }

    /// <summary>
    /// Uses the invariant culture like the table, and unlike the table also shows the errors.
    /// </summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"""
        Level: {levelIdentity}
        Ability: {ability}
        Precision: {precision}
        Attempts: {attempts}
        Wins: {wins}
        Loses: {loses}
        Fail Rate: {failRate}%
        Attempts per complete: {attemptsPerCompleteAvg}
        Avg closeness for fail: {closenessPerFailAvg}
        Avg closeness of obstacles for win: {obstaclesPerWinAvg}%
        Avg closeness of obstacles for fail: {obstaclesPerFailAvg}%
        Avg moves left per win: {movesLeftPerCompleteAvg}%
        Avg number of bowl activations: {bowlActivationsAvg}
        Avg score per win: {scoreWinAvg}
        Median score: {scoreMedian}
        Max score: {scoreWinMax}
        Max extra moves used: {extraMovesUsedMax}
        Avg extra moves used: {extraMovesUsedAvg}
        Median extra moves used: {extraMovesUsedMedian}
        Star1: {star1}%
        Star2: {star2}%
        Star3: {star3}%
        Reshuffles avg: {reshufflesAvg}
        Errors (Debug): {errors}
        Timeouts (Debug): {timeouts}
        Seconds (Debug): {debugSeconds}
        Infinite Teleports: {infiniteTeleports}
        """);
}
