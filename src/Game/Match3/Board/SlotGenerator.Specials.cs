namespace Purlpaws;

public sealed partial class SlotGenerator
{
    /// <summary>Puts a toy into a cell, in place of the chip that this generator has just made.</summary>
    public bool OnSugarUpdate(int2 coord)
    {
        if (!canSpawnToys || Slot.GetSlot(coord) is not { } target) return false;
        if (target.chip is not { } replaced) return HandleSugarSpawn(target, SpawnPosition);
        if (!HandleSugarSpawn(target, replaced.Node.Position)) return false;

        target.chip!.movePath.AddRange(replaced.movePath);
        replaced.canCollectTarget = false;
        replaced.Release();
        return true;
    }

    /// <summary>A generator should make a toy: there is room for one that is owed, or it is time for another.</summary>
    public static bool ReadyToSpawnSugar(SessionAssistant session, LevelProfile profile)
    {
        int count = SugarChip.ActiveCount;
        if (count < Math.Min(count + session.creatingSugarDropsCount, profile.sugarMaxCount)) return true;
        return IsTimeFor(profile.sugarFrequencyStep, session) && session.swapEventDelayed != SugarChip.LastSwapEvent;
    }

    /// <summary>There is room for a thimble, and it is time for one.</summary>
    public static bool ReadyToSpawnThimble(SessionAssistant session, LevelProfile profile) =>
        Thimble.ActiveCount < profile.thimbleMaxCount && IsTimeFor(profile.thimbleFrequencyStep, session);

    public static bool CanSpawnDucks(LevelProfile profile) =>
        Duck.FrameSpawnCount < profile.ducksProbability && Duck.ActiveCount < profile.ducksMaxCount;

    /// <summary>Enough moves have passed for the generator to make its special again.</summary>
    public bool ReadyToSpawnBonus(int swapEvent) => bonusFrequencyStep >= 1 && bonusFrameSpawnCount < bonusGenerateCount
        && swapEvent - lastBonusSpawnEvent >= bonusFrequencyStep;

    /// <summary>Called before each fall.</summary>
    public static void ResetFrameSpawnStatics()
    {
        Duck.FrameSpawnCount = 0;
        foreach (var slot in Slot.allIndexed)
            if (slot?.slotGenerator is { } generator) generator.bonusFrameSpawnCount = 0;
    }

    /// <summary>Called after a fall that has moved anything.</summary>
    public static void OnGravityEnd(int swapEvent)
    {
        foreach (var slot in Slot.allIndexed)
            if (slot?.slotGenerator is { bonusFrameSpawnCount: > 0 } generator)
                generator.lastBonusSpawnEvent = swapEvent;
    }

    bool HandleSugarSpawn(Slot target, Vector2 position)
    {
        if (target.chip?.chipType == ChipType.Sugar) return false;
        if (Core.GetOrDefault<SessionAssistant>() is not { } session || Core.Get<FieldAssistant>() is not { } board)
            return false;
        if (!ReadyToSpawnSugar(session, LevelInPlay.Profile!)) return false;
        if (board.GetSugarChip(target.coord, position) == null) return false;

        SugarChip.LastSwapEvent = session.swapEventDelayed;
        session.creatingSugarDropsCount--;
        sign?.Use();
        return true;
    }

    bool HandleThimbleSpawn(LevelProfile level)
    {
        if (Core.GetOrDefault<SessionAssistant>() is not { } session || !ReadyToSpawnThimble(session, level))
            return false;
        if (SpawnChip(new ChipIdentity(ChipType.Thimble, ChipColor.Random)) == null) return false;
        sign?.Use();
        return true;
    }

    /// <summary>What the generator should make instead of a plain chip; None if it isn't the time.</summary>
    ChipType ChooseBonus(LevelProfile level)
    {
        if (bonusSpawnType == ChipType.Duck)
            return CanSpawnDucks(level) ? ChipType.Duck : ChipType.None;
        if (bonusSpawnType == ChipType.None || Core.GetOrDefault<SessionAssistant>() is not { } session)
            return ChipType.None;
        if (!ReadyToSpawnBonus(session.swapEventDelayed)) return ChipType.None;
        if (!isRandomBomb || bonusSpawnType is not (ChipType.HorBomb or ChipType.VertBomb)) return bonusSpawnType;
        return RandomSource.Shared.Next() > 0.5f ? ChipType.HorBomb : ChipType.VertBomb;
    }

    static bool IsTimeFor(int frequencyStep, SessionAssistant session) =>
        frequencyStep >= 1 && session.swapEventDelayed % frequencyStep == 0;
}
