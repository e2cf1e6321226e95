using System.Globalization;
using Purlpaws.Abilities;

namespace Purlpaws.Automation;

public enum BotLevelResult { None = 0, Win = 1, Lose = 2, Error = 3, Timeout = 4 }

/// <summary>What one attempt of a bot has come to.</summary>
public sealed class BotMatch3CollectData(LevelIdentity level, int turns, AbilityType abilityType)
{
    public LevelIdentity level { get; } = level;

    /// <summary>How the attempt ended; None until then.</summary>
    public BotLevelResult result { get; set; }

    /// <summary>The ability that the plate had.</summary>
    public AbilityType abilityType { get; } = abilityType;

    /// <summary>How near the goal is, in percent.</summary>
    public int closeness { get; private set; }

    public int obstaclesMade { get; set; }
    public int obstaclesKilled { get; set; }
    public int movesDone { get; set; }

    /// <summary>The moves that were left when the goal was reached, before the feast spent them.</summary>
    public int movesLeft { get; set; }

    public int bowlActivations { get; set; }
    public int score { get; set; }
    public int stars { get; private set; }
    public int reshuffles { get; set; }

    /// <summary>1 if chips went round and round through portals at some time, else 0.</summary>
    public int infiniteTeleports { get; set; }

    /// <summary>Moves beyond the level's limit.</summary>
    public int extraMovesUsed { get; set; }

    /// <summary>How near the goal was, by the number of moves made, from 0 to the level's limit.</summary>
    public ClosenessData closenessData { get; } = new(level.levelNumber, turns + 1);

    public BotMatch3ChipsData chipsData { get; } = new() { level = level.levelNumber, moves = turns };

    public void LogCloseness(int turn, int closeness)
    {
        this.closeness = closeness;
        if (turn >= closenessData.turns.Length) return;
        (closenessData.turns[turn], closenessData.closeness[turn]) = (turn, closeness);
    }

    public void CountStars(int score, int star1Score, int star2Score, int star3Score)
    {
        this.score = score;
        stars = score >= star3Score ? 3 : score >= star2Score ? 2 : score >= star1Score ? 1 : 0;
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"""
        Level: {level}
        Result: {result}
        Closeness: {closeness}
        ObstaclesMade: {obstaclesMade}
        ObstaclesKilled: {obstaclesKilled}
        MovesDone: {movesDone}
        MovesLeft: {movesLeft}
        BowlActivations: {bowlActivations}
        score: {score}
        Stars: {stars}
        Reshuffles: {reshuffles}
        InfiniteTeleports: {infiniteTeleports}
        ExtraMovesUsed: {extraMovesUsed}
        """);
}
