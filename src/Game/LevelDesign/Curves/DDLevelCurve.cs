using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>The measured curves of one level, one for each ability.</summary>
public sealed class DDLevelCurve
{
    public int level { get; }
    public Dictionary<AbilityType, ClosenessData> data { get; } = new();

    public DDLevelCurve(int level, DDLevelData points)
    {
        this.level = level;
        foreach (var ability in Ability.BowlActivateAbilities.Prepend(AbilityType.None))
        {
            var own = points.data.FindAll(point => point.ability == ability);
            if (own.Count == 0) continue;
            data[ability] = new ClosenessData(level,
                [.. own.Select(static point => point.turn)], [.. own.Select(static point => point.closeness)]);
        }
    }

    /// <summary>Reads the curves from a row of a table, in which the columns of each ability stand together.</summary>
    public DDLevelCurve(int level, AbilityType[] abilities, float[] allTurns, float[] allCloseness)
    {
        this.level = level;
        for (int first = 0, count; first < abilities.Length; first += count)
        {
            var ability = abilities[first];
            count = abilities.Skip(first).TakeWhile(other => other == ability).Count();
            if (first == 0 && ability == AbilityType.None) continue;

            float[] turns = [.. allTurns.Skip(first).Take(count)];
            float[] closeness = [.. allCloseness.Skip(first).Take(count)];
            while (Mend(turns, closeness)) { }
            data[ability] = new ClosenessData(level, turns, closeness);
        }
    }

    public bool IsEmptyDataForAbilityType(AbilityType type) =>
        !data.TryGetValue(type, out var curve) || curve.turns.Sum() == 0;

    public bool HasEmptyDataForAnyAbilityType() => Ability.BowlActivateAbilities.Any(IsEmptyDataForAbilityType);

    public bool TryGetCLosenessForAbility(AbilityType type, [NotNullWhen(true)] out ClosenessData? closeness) =>
        data.TryGetValue(type, out closeness);

    /// <summary>Replaces the level's curves; an ability that wasn't measured gets none.</summary>
    public void FillDDLevelConfig(DDLevelConfig config)
    {
        config.abilityClosenessDatas = [];
        foreach (var ability in Ability.BowlActivateAbilities)
        {
            if (TryGetCLosenessForAbility(ability, out var closeness))
                config.abilityClosenessDatas.Add(new(ability, closeness.ToAnimationCurve(smooth: false)));
            else
                EngineLog.Error($"Level {level} has no curve for {ability}");
        }
    }

    /// <summary>Corrects turns that fall or have gaps, in one pass; true if a turn had to be lowered.</summary>
    static bool Mend(float[] turns, float[] closeness)
    {
        bool isLowered = false;
        for (int i = 0; i < Math.Min(turns.Length, closeness.Length); i++)
        {
            if (turns[i] == 0) closeness[i] = 0;
            if (i + 1 < turns.Length && turns[i] > 0 && turns[i + 1] < turns[i])
                (turns[i], isLowered) = (turns[i + 1], true);
            if (i > 0 && turns[i] > 0 && turns[i - 1] == 0) turns[i - 1] = Math.Max(turns[i] - 1, 0);
        }
        return isLowered;
    }
}

/// <summary>The measured points of one level, in any order of abilities.</summary>
public sealed class DDLevelData
{
    public List<(float closeness, AbilityType ability, float turn)> data { get; } = new();

    public void Add(float closeness, AbilityType ability, float turn) => data.Add((closeness, ability, turn));
}
