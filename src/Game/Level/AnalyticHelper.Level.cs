/*
 * Turns the running session, the level's profile and the saved progress into the location, score,
 * board and currency groups of an event, plus closeness figures that show how near the goal an
 * attempt came. FillPayload picks the private group builders by flag; each returns an empty
 * payload when the session or a service it can't do without is absent. The closeness methods rest
 * on Share, which guards the division, and the star figure feeds both the closeness and the score
 * group. Values are read when a group is built, so the same call can give other figures later in
 * the level.
 */
using System.Globalization;

namespace Purlpaws;

// What events say of the level that is being played, or was played last.
public static partial class AnalyticHelper
{
    const string TwoDecimals = "0.00";

    static SessionAssistant? Session => Core.GetOrDefault<SessionAssistant>();

    public static bool IsUnlimitedLevel() => LevelInPlay.IsEndless;

    /// <summary>How long the level has taken, pauses included.</summary>
    public static int GetWallClockSeconds()
    {
        // While no stop time is set the span runs up to now and keeps growing; after that it is
        // fixed. The cast drops the fraction, so 59.9 seconds count as 59.
        var end = wallClockStopTime == unassignedClockTime ? UnbiasedTime.Now : wallClockStopTime;
        return (int)(end - wallClockStartTime).TotalSeconds;
    }

    /// <summary>The shares of the moves that are left, of the goal and of the obstacles, and the stars.</summary>
    public static Payload GetClosesnessData(FieldTarget target)
    {
        // Without a session the keys are still written, with a share of 0. The lambdas below may
        // use session! because AddShare calls them only after its null check.
        var (group, session) = (new ClosenessGroupData(), Session);
        AddShare("moves", ClosenessHelper.Func_CurrentMoves, ClosenessHelper.Func_TotalMoves);
        if (target != FieldTarget.None)
        {
            AddShare(ClosenessHelper.GetCurrentTarget(target).ToString(),
                () => ClosenessHelper.GetTargetCollected(target), () => ClosenessHelper.GetTargetCount(target));
        }
        AddShare("obstacles_cleared", () => session!.totalObstaclesKilled, () => session!.totalObstaclesMade);
        group.AddFloatString("stars", GetClosenessStars(), TwoDecimals);
        return group;

        // The figures are asked for only while there is a session.
        void AddShare(string key, Func<int> part, Func<int> whole) =>
            group.AddFloatString(key, session == null ? 0 : Share(part(), whole()), TwoDecimals);
    }

    /// <summary>The stars that the score is worth, from 0 to 3. The fraction is the way to the next star.</summary>
    public static float GetClosenessStars()
    {
        if (Session is not { score: var score } || Game.CurrentLevel is not { } level) return 0;
        var (one, two, three) = (level.firstStarScore, level.secondStarScore, level.thirdStarScore);
        // Tested from the highest threshold down, since a score that passes a high one passes the
        // lower ones too. With thresholds 1000, 2000 and 4000, a score of 500 gives 0.5 and 3000
        // gives 2 + 1000 / 2000 = 2.5.
        return score >= three ? 3
            : score >= two ? 2 + Share(score - two, three - two)
            : score >= one ? 1 + Share(score - one, two - one)
            : Share(score, one);
    }

    /// <summary>The last move that was made in each tenth of the way to the goal, or before it.</summary>
    internal static Payload GetClosenessPerMove(IReadOnlyList<SessionAssistant.MoveCloseness> moves)
    {
        const int tenths = 10;
        var group = Payload.Empty;
        if (moves.Count == 0) return group;

        // Indexed by the tenth itself. Slot 0 is never written and stays 0, which gives the
        // filling below its starting value.
        int[] lastMoves = new int[tenths + 1];
        foreach (var entry in moves)
        {
            // Integer division picks the tenth: 37 percent falls in 3 and 100 in 10. Below 10
            // percent, or from 110 up, the entry is skipped. Math.Max makes the order of the
            // entries irrelevant.
            if (entry.percent / 10 is >= 1 and <= tenths and var tenth)
                lastMoves[tenth] = Math.Max(lastMoves[tenth], entry.move);
        }
        // Must run upwards, so that a value carries across several empty tenths. Move 4 at 25
        // percent and move 7 at 52 give 0 for the first tenth, 4 for the second to fourth and 7
        // from the fifth on.
        for (int tenth = 1; tenth <= tenths; tenth++)
            if (lastMoves[tenth] == 0) lastMoves[tenth] = lastMoves[tenth - 1];
        // Keys run from "1.00" down to "0.10"; the invariant culture keeps the point whatever the
        // device's language.
        for (int tenth = tenths; tenth >= 1; tenth--)
            group[Share(tenth, tenths).ToString(TwoDecimals, CultureInfo.InvariantCulture)] = lastMoves[tenth];
        return group;
    }

    /// <summary>
    /// A whole of 0 gives 0 instead of NaN or infinity. The cast comes before the division, which
    /// would otherwise drop the fraction. The result isn't clamped, so a part above the whole gives
    /// more than 1.
    /// </summary>
    static float Share(int part, int whole) => whole == 0 ? 0 : (float)part / whole;

    static Payload GetLocationData()
    {
        if (Core.GetOrDefault<ProfileAssistant>()?.userProfile is not { persistedData: var saved } profile
            || Core.GetOrDefault<WorldDB>() is not { } worlds)
            return Payload.Empty;
        bool isUnlimited = IsUnlimitedLevel();
        int number = isUnlimited ? Game.CurrentLevelNumber : saved.importantData.lastVisitedLevel;
        // A number that lies in no world falls back on the player's current world; only if that is
        // missing too does the group stay empty.
        if ((worlds.GetWorldWithLevel(number) ?? worlds.GetWorld(profile.GetCurrentWorld())) is not { } world)
            return Payload.Empty;

        var tries = AnalyticState.GetForLevel(
            number, isUnlimited, saved.mapProgressData.levelData, saved.importantData.curUnlimLevelAttempts);
        var (levels, logger) = (Core.GetOrDefault<LevelDB>(), Core.GetOrDefault<ILevelAnalyticsLogger>());
        // Other rules for versions can arrive while a level is played.
        var info = number == Game.CurrentLevelNumber
            ? levels?.FindLevelInfo(number, Game.CurrentLevelSplit)
            : levels?.FindLevelInfo(number);
        // The level is counted from its world's start: number 57 in a world that starts at 50 is
        // sent as 7. Missing level info doesn't drop the group, but leaves the texts empty and the
        // design at -1.
        return new LocationGroupData
        {
            world = world.index,
            overall = number,
            level = number - worlds.GetStartLevel(world),
            split = info?.splitName ?? "",
            type = tries.locationLevelType,
            locationClass = ELocationLevelClass.main,
            max_world_level = world.GetLevelsCount(),
            design = info?.difficulty ?? -1,
            dbName = number.ToString(CultureInfo.InvariantCulture),
            attempts = tries.attempts,
            levelSessionId = logger?.LevelSessionId,
            lastLevelSessionId = logger?.LastLevelSessionId,
            levelsVersion = levels?.version ?? "",
            levelContentHash = info?.contentHash ?? "",
        }.ToPayload();
    }

    /// <summary>
    /// The cast cuts the star fraction off, so 2.9 is sent as 2 stars.
    /// </summary>
    static Payload GetScoreData() => Session is not { } session ? Payload.Empty : new()
    {
        ["stars"] = (int)GetClosenessStars(),
        ["level_score"] = session.scoreBeforeAbilities,
        ["total_score"] = session.score,
    };

    static Payload GetLevelBoardData() => Session is not { } session ? Payload.Empty : new()
    {
        ["reshuffles"] = session.shuffleCount,
        ["wall_clock_seconds"] = GetWallClockSeconds(),
        // The level's logger knows better.
        ["game_clock_seconds"] = 0,
        ["chips"] = session.madePowerupsCount,
        ["is_dyndiff"] = Game.CurrentLevel is { ddEnabled: true } ? 1 : 0,
        ["bowl_activate"] = Core.GetOrDefault<FishBowl>()?.UsagesCount ?? 0,
        ["closeness_permove"] = GetClosenessPerMove(session.moveCloseness),
        ["moves_count"] = session.analyticsMovesLimit,
        ["extra_moves_purchased"] = session.analyticsExtraMovesPurchased,
        ["extra_moves_collected"] = session.analyticsExtraMovesCollected,
        ["extra_moves_from_chip"] = session.analyticsExtraMovesFromChip,
        ["moves_left"] = session.analyticsMovesLeft,
    };

    static Payload GetNetGemsData()
    {
        if (Session is not { } session) return Payload.Empty;
        float sink = GetCurrencyDrainedValue(session);
        // Not "-sink", which would be written as -0.
        return new() { ["net"] = 0 - sink, ["sink"] = sink, ["source"] = 0f };
    }

    /// <summary>The price in the shop of the pins, baskets and extra moves that were used in this attempt.</summary>
    static float GetCurrencyDrainedValue(SessionAssistant session)
    {
        if (Core.GetOrDefault<StoreDB>() is not { } store || Core.GetOrDefault<Inventory>() is not { } inventory)
            return 0;
        float moves = 0;
        // Each purchase is priced by its position, as the offer's index selects the package: three
        // purchases add up offers 0, 1 and 2. A package the store can't find adds nothing.
        for (int offer = 0; offer < session.extraMovesBought; offer++)
        {
            string? package = ExtraMovesSettings.GetExtraMovesReward(offer, int.MaxValue).storePackageGUID;
            moves += store.FindPackageByGUID(package)?.GetPriceWithExternalDiscount(0) ?? 0;
        }
        return moves + PriceOf(inventory.initialData.pinBoosterItem) * session.pinBoostersUsed
            + PriceOf(inventory.initialData.basketBoosterItem) * session.multicolorBoostersUsed;

        // Looks for the package that sells this booster alone. Without one the price is 0, and the
        // boosters used don't count towards the sum.
        float PriceOf(string booster) =>
            store.FindSingeItemPackageWithItemTag(booster, ItemTag.BoosterItem)?.Price.amount ?? 0;
    }
}
