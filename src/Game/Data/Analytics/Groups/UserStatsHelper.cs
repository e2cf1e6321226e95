/*
 * Gathers the player's progress into one payload for events, reading the saved profile, the world
 * database and the inventory afresh at each call.
 */
namespace Purlpaws.Analytic;

/// <summary>The group that says how far the player has come.</summary>
public static class UserStatsHelper
{
    public static Payload GetUserStatsData()
    {
        // The getters below fall back to 0 when their source is missing, so without this check a
        // player who isn't loaded yet would be reported as one with no progress.
        if (!Core.Exists<ProfileAssistant>() || !Core.Exists<WorldDB>() || !Core.Exists<Inventory>())
            return Payload.Empty;
        int maxLevel = GetMaxGameLevel();
        return new UserStatsGroupData(
            maxLevel, GetTotalWorlds(maxLevel), GetFashionPowerCount(), GetSelectedFashionAbility(), GetCatsCount())
            .ToPayload();
    }

    public static int GetMaxGameLevel() => AnalyticHelper.Important?.maxPlayedLevel ?? 0;

    /// <summary>
    /// The world follows from the level passed in; 0 also stands for a level that no world
    /// contains.
    /// </summary>
    public static int GetTotalWorlds(int maxGameLevel) =>
        Core.GetOrDefault<WorldDB>()?.GetWorldWithLevel(maxGameLevel)?.index ?? 0;

    public static int GetFashionPowerCount() => Core.GetOrDefault<Inventory>()?.FashionPowerAmount ?? 0;
    public static string GetSelectedFashionAbility() => UserStats.Current.SelectedActiveAbilityType.ToString();

    public static int GetCatsCount() => Core.GetOrDefault<Inventory>()?.Cats.Count ?? 0;
}
