using Purlpaws.Abilities;

namespace Purlpaws.Analytics.LevelInfo;

/// <summary>What a level is made of.</summary>
public sealed class LevelInfoData
{
    public HashSet<string> Mechanics { get; } = new();

    /// <summary>The colours of the chips that the level makes.</summary>
    public HashSet<ChipColor> Colors { get; } = new();

    public FieldTarget Goal { get; set; }
    public AbilityType RecommendedAbility { get; set; }

    /// <summary>
    /// How many targets the goal counts; 0 for a goal of colours, which has <see cref="ColorTargetCounts"/> instead.
    /// </summary>
    public int TargetCount { get; set; }

    /// <summary>How many chips of each colour the goal wants, by the colour's code, in the level's order.</summary>
    public OrderedDictionary<string, int> ColorTargetCounts { get; } = new();

    public int MovesCount { get; set; }

    public void AddMechanic(string? name)
    {
        if (!string.IsNullOrEmpty(name)) Mechanics.Add(name);
    }

    public void AddColor(ChipColor color)
    {
        if (LevelInfoCodes.Colors.ContainsKey(color)) Colors.Add(color);
    }

    public List<string> GetSortedMechanics() => [.. Mechanics.Order(StringComparer.Ordinal)];
    public List<ChipColor> GetSortedColors() => [.. Colors.Order()];

    public void Clear()
    {
        Mechanics.Clear();
        Colors.Clear();
        ColorTargetCounts.Clear();
        (Goal, RecommendedAbility, TargetCount, MovesCount) = (FieldTarget.None, AbilityType.None, 0, 0);
    }

    public override string ToString()
    {
        string target = Goal == FieldTarget.Color
            ? $"ColorTargets: [{LevelInfoFormatter.Join(ColorTargetCounts)}]"
            : $"TargetCount: {TargetCount}";
        return $"Mechanics: [{string.Join(',', GetSortedMechanics())}], " +
            $"Colors: [{string.Join(',', GetSortedColors())}], " +
            $"Goal: {Goal}, Ability: {RecommendedAbility}, {target}, Moves: {MovesCount}";
    }
}
