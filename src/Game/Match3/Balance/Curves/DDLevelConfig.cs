using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>How the planner of a level treats the player.</summary>
public sealed record DDLevelConfig
{
    public List<AbilityClosenessData>? abilityClosenessDatas { get; set; }

    /// <summary>A condition that tests one of these doesn't hold on this level.</summary>
    public List<TrackerConditionOption>? ignoredConditions { get; init; }

    public Curve? GetCurve(AbilityType ability)
    {
        foreach (var data in abilityClosenessDatas ?? [])
            if (data.ability == ability) return data.curve;
        return null;
    }

    /// <summary>
    /// By how many moves the player is ahead of the curve; negative if behind it or on it, 0 at the goal and without a
    /// curve.
    /// </summary>
    public int GetCurveDeviationMoves(AbilityType ability, LevelMoveData data)
    {
        if (GetCurve(ability) is not { } curve || data.closeness == 100) return 0;
        if (curve.At(data.move) >= data.closeness)
        {
            // No curve goes below 0: a player who is still at 0 has been behind since the curve left it.
            for (int move = data.move; move >= 0; move--)
                if (curve.At(move) < data.closeness || curve.At(move) == 0) return move - data.move;
            return 0;
        }
        for (int move = data.move + 1; move <= data.totalMoves; move++)
            if (curve.At(move) >= data.closeness) return move - data.move;
        return 0;
    }
}

/// <summary>How near the goal a player with an ability should be after each move, in percent.</summary>
public sealed record AbilityClosenessData(AbilityType ability, Curve curve)
{
    public AbilityClosenessData(AbilityType ability, int maxMoves)
        : this(ability, new Curve(new CurveKey(0, 0), new CurveKey(maxMoves, 100))) { }
}

/// <summary>How near the goal the player is after a move, in percent.</summary>
public readonly record struct LevelMoveData(int totalMoves, int move, float closeness)
{
    public float MovePercent => totalMoves < 1 ? 0 : (float)move / totalMoves;
}

public sealed record DynamicDifficultyCurve(string name, int curveNumber, Curve curve);
