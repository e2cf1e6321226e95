using Purlpaws.Abilities;
using static Purlpaws.FashionPowerAbilityMap;

namespace Purlpaws.Tools;

/// <summary>
/// Whom the levels are made for: how often they should win at the first try, and what their pet can do by then.
/// </summary>
public static class AveragePlayer
{
    /// <summary>
    /// The planned share of wins in per cent, by the level's last digit: …1 and …6 bring something new, …9 is the peak.
    /// </summary>
    static readonly int[] plannedWins = [65, 90, 85, 75, 65, 50, 85, 70, 60, 40];

    /// <summary>The first world is kinder, the fifth is harder; the first levels are hardly ever lost.</summary>
    const int EndOfFirstWorld = 40, EndOfFourthWorld = 160, FirstLevels = 9, WinsOfFirstLevels = 95;

    const int Tolerance = 8;

    /// <summary>How many abilities the pet has at a level; they come evenly in between.</summary>
    static readonly (int Level, int Abilities)[] growth =
        [(1, 0), (2, 1), (10, 1), (25, 4), (50, 7), (100, 11), (200, 20)];

    static readonly ItemStatsLevelDB strengths = new() { dataList = [.. ItemStatsLevelDB.ReadStats(new Tables())] };

    static readonly AbilityType[] abilities =
    [
        .. DefaultDataB.Collection.Concat(DefaultBoosterRewardAbilitiesB)
            .OrderBy(static entry => entry.UnlockValue).Select(static entry => entry.Ability.Type),
    ];

    public static int StrengthOf(AbilityType ability) => strengths.GetStatValue(ability, level: 1);

    /// <summary>The planned share of wins in per cent, and the limits between which a level is well balanced.</summary>
    public static (int Planned, int Least, int Most) WinsAt(int level)
    {
        if (level <= FirstLevels) return (WinsOfFirstLevels, WinsOfFirstLevels, 100);
        int wins = plannedWins[level % 10] + (level <= EndOfFirstWorld ? 10 : level > EndOfFourthWorld ? -5 : 0);
        return (wins, wins - Tolerance, wins + Tolerance);
    }

    /// <summary>The one that the level recommends, or else the newest that is of use there.</summary>
    public static AbilityType AbilityFor(LevelProfile level, int number)
    {
        bool hasPlate = Chip.IsFoodColor(level.GetCurrentFoodColor());
        var offered = abilities.Take(AbilitiesAt(number)).Where(type => hasPlate || BringsSpecials(type)).ToList();
        var advised = offered.FindLast(type => new Ability { Type = type }.IsRecommended(level.RecommendedAbility));
        return advised != AbilityType.None ? advised
            : offered.FindLast(hasPlate ? Ability.BowlActivateAbilities.Contains : BringsSpecials);

        static bool BringsSpecials(AbilityType type) =>
            new UserStats { SelectedActiveAbility = new Ability { Type = type } }.HasExtraChipsOnStart;
    }

    static int AbilitiesAt(int level)
    {
        int next = Array.FindIndex(growth, step => step.Level > level);
        if (next < 0) return growth[^1].Abilities;
        var (from, to) = (growth[next - 1], growth[next]);
        return from.Abilities + (to.Abilities - from.Abilities) * (level - from.Level) / (to.Level - from.Level);
    }
}
