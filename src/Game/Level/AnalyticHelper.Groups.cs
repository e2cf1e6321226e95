using Purlpaws.Analytics.LevelInfo;

namespace Purlpaws;

// Which groups there are, and how they get into an event.
public static partial class AnalyticHelper
{
    public static Payload GetPayload(PL flags, PlExtra extra = PlExtra.None) =>
        FillPayload(Payload.Empty, flags, extra);

    /// <summary>
    /// Sets the groups in the payload, always in the same order, and returns it. A builder that returns null leaves its
    /// group out.
    /// </summary>
    public static Payload FillPayload(Payload payload, PL flags, PlExtra extra = PlExtra.None)
    {
        Add(PL.Standart, "standardData", GetStandardData);
        Add(PL.AbGroup, "abtestData", GetAbTestData);
        Add(PL.Location, "locationData", GetLocationData);
        Add(PL.UserStats, "userstatsData", UserStatsHelper.GetUserStatsData);
        Add(PL.Inventory, "balancesData", GetBalancesData);
        Add(PL.FTUE, "ftueData", GetFtueData);
        Add(PL.Achievement, "achievementData", () => GetAchievementData(
            skipReward: flags.HasFlag(PL.Reward) && !rewardCollectGroupData.IsEmpty()));
        Add(PL.Reward, "rewardData", rewardCollectGroupData.ToPayload);
        Add(PL.Score, "scoreData", GetScoreData);
        Add(PL.Board, "boardData", GetLevelBoardData);
        Add(PL.Netgems, "netgemsData", GetNetGemsData);
        Add(PL.Event, "eventData", GetEventData);
        Add(PL.Screen, "screenData", () => GetScreenData(extra));
        Add(PL.ClothesData, "clothesData", () => GetCurrentClothesData(extra));
        Add(PL.LevelData, "levelData", static () => LevelInfoAnalytics.GetLevelAnalyticsPayload(Game.CurrentLevel));
        return payload;

        void Add(PL flag, string key, Func<Payload?> build)
        {
            if (flags.HasFlag(flag) && OrEmpty(build) is { } group) payload[key] = group;
        }
    }

    /// <summary>Replaces each group by its JSON text.</summary>
    public static void SerializeGroupData(Payload? payload)
    {
        if (payload == null) return;
        foreach (string key in serializeableGroups)
            if (payload[key] is { } group) payload[key] = DotNetJsonParser.Serialize(group);
    }

    /// <summary>A group that fails is logged and stays empty: the event still goes out, and the game goes on.</summary>
    internal static Payload? OrEmpty(Func<Payload?> build)
    {
        try
        {
            return build();
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
            return Payload.Empty;
        }
    }
}
