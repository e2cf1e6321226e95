using System.Collections.Frozen;
using Purlpaws.Analytics.LevelInfo;

namespace Purlpaws;

// Which groups there are, and how they get into an event.
public static partial class AnalyticHelper
{
    /// <summary>The keys whose values reach the sinks as JSON texts.</summary>
    public static readonly FrozenSet<string> serializeableGroups =
    [
        "standardData", "locationData", "userstatsData", "balancesData", "abtestData", "eventData", "transactionData",
        "rewardData", "boardData", "netgemsData", "ftueData", "achievementData", "closenessData", "tutorialData",
        "screenData", "scoreData", "spendData", "collectData", "clothesData", "levelData",
    ];

    /// <summary>
    /// The groups in the order in which an event has them. A builder that returns null leaves its group out.
    /// </summary>
    static readonly (PL Flag, string Key, Func<PL, PlExtra, Payload?> Build)[] groups =
    [
        (PL.Standart, "standardData", static (_, _) => GetStandardData()),
        (PL.AbGroup, "abtestData", static (_, _) => GetAbTestData()),
        (PL.Location, "locationData", static (_, _) => GetLocationData()),
        (PL.UserStats, "userstatsData", static (_, _) => UserStatsHelper.GetUserStatsData()),
        (PL.Inventory, "balancesData", static (_, _) => GetBalancesData()),
        (PL.FTUE, "ftueData", static (_, _) => GetFtueData()),
        (PL.Achievement, "achievementData", static (flags, _) => GetAchievementData(
            skipReward: flags.HasFlag(PL.Reward) && !rewardCollectGroupData.IsEmpty())),
        (PL.Reward, "rewardData", static (_, _) => rewardCollectGroupData.ToPayload()),
        (PL.Score, "scoreData", static (_, _) => GetScoreData()),
        (PL.Board, "boardData", static (_, _) => GetLevelBoardData()),
        (PL.Netgems, "netgemsData", static (_, _) => GetNetGemsData()),
        (PL.Event, "eventData", static (_, _) => GetEventData()),
        (PL.Screen, "screenData", static (_, extra) => GetScreenData(extra)),
        (PL.ClothesData, "clothesData", static (_, extra) => GetCurrentClothesData(extra)),
        (PL.LevelData, "levelData", static (_, _) => LevelInfoAnalytics.GetLevelAnalyticsPayload(Game.CurrentLevel)),
    ];

    public static Payload GetPayload(PL flags, PlExtra extra = PlExtra.None) =>
        FillPayload(Payload.Empty, flags, extra);

    /// <summary>Sets the groups in the payload, and returns it.</summary>
    public static Payload FillPayload(Payload payload, PL flags, PlExtra extra = PlExtra.None)
    {
        foreach (var (flag, key, build) in groups)
            if (flags.HasFlag(flag) && OrEmpty(() => build(flags, extra)) is { } group) payload[key] = group;
        return payload;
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
