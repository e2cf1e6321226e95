namespace Purlpaws;

// What others want to know of a level when it is over. Play doesn't depend on it.
public sealed partial class SessionAssistant
{
    public int boostersUsed { get; private set; }
    public int pinBoostersUsed { get; private set; }
    public int crossBoostersUsed { get; private set; }
    public int multicolorBoostersUsed { get; private set; }

    /// <summary>Specials that matches have made.</summary>
    public int madePowerupsCount { get; private set; }

    public int shuffleCount { get; private set; }

    /// <summary>Falls that went round and round through portals.</summary>
    public int infiniteTeleportsCount { get; private set; }

    public int totalFishCollected { get; private set; }

    /// <summary>Points and moves when the feast began.</summary>
    public int scoreBeforeMovesCalc { get; private set; }
    public int endLevelMovesLeft { get; private set; }

    // Moves: those of the level, bought ones, those that came from chips, those that stayed in chips, and those not
    // needed.
    public int analyticsMovesLimit { get; private set; }
    public int analyticsExtraMovesPurchased { get; private set; }
    public int analyticsExtraMovesCollected { get; set; }
    public int analyticsExtraMovesFromChip { get; private set; }
    public int analyticsMovesLeft { get; private set; }

    /// <param name="inTutorial">A lesson asked for it: it says nothing of the player's habits.</param>
    public void OnBoosterUse(BoosterType booster, bool inTutorial)
    {
        if (!inTutorial) PlayerTracker.TrackBoosterUse(booster);
        boostersUsed++;
        if (booster == BoosterType.Pin) pinBoostersUsed++;
        if (booster == BoosterType.Cross) crossBoostersUsed++;
        if (booster == BoosterType.Basket) multicolorBoostersUsed++;
        closenessCheck = ClosenessCheck.Booster;
    }

    /// <summary>The level is decided: this is what it ends with.</summary>
    public void CaptureAnalyticsDataForLevelEnd()
    {
        analyticsMovesLimit = level.limit;
        analyticsExtraMovesFromChip = CalculateTotalUnclaimedExtraMoves();
        analyticsMovesLeft = UnusedMoves;
    }

    /// <summary>Moves that are still on the board, in chips and in obstacles.</summary>
    public static int CalculateTotalUnclaimedExtraMoves()
    {
        int moves = 0;
        foreach (var slot in Slot.GetAll())
        {
            if (slot.chip?.logic is ExtraMoves chip) moves += chip.extraMovesAmount;
            foreach (var obstacle in (IBlockLogic?[])[slot.block, slot.chip?.chipBlock])
                moves += obstacle?.spawns.Sum(MovesIn) ?? 0;
        }
        return moves;
    }

    static int MovesIn(LevelSpawnIdentity spawned)
    {
        if (spawned.spawnChipIdentity.type != ChipType.ExtraMoves) return 0;
        var (kind, amount) = (spawned.spawnChipData.extraData.type, spawned.spawnChipData.extraData.value);
        return kind is ExtraDataType.ExtraMovesAmount or ExtraDataType.SpawnAmount ? amount : 1;
    }

    void ResetFigures()
    {
        boostersUsed = pinBoostersUsed = crossBoostersUsed = multicolorBoostersUsed = 0;
        madePowerupsCount = shuffleCount = infiniteTeleportsCount = totalFishCollected = 0;
        scoreBeforeMovesCalc = endLevelMovesLeft = 0;
        analyticsMovesLimit = analyticsExtraMovesPurchased = analyticsExtraMovesCollected = analyticsExtraMovesFromChip
            = analyticsMovesLeft = 0;
    }
}
