namespace Purlpaws.Automation;

/// <summary>
/// Measures a swap: lets the planner play it on one fresh set of chips after another, and counts what comes and goes.
/// The live board keeps the colours of the last set.
/// </summary>
public sealed class Match3DataTracker
{
    readonly LevelProfile profile = Game.CurrentLevel!;

    /// <summary>The figures of each set of chips.</summary>
    public List<BotMatch3ChipsData> chipsData { get; } = new();

    int attempt;

    /// <summary>Writes the counts to the log.</summary>
    /// <param name="moveId">The last movement id that the live board has given out.</param>
    public void TrackMoveData(DynamicDifficulty dd, int2 from, int2 to, int numIterations, int moveId)
    {
        dd.AddTrackFlags(TrackFlags.ChipsSpawn | TrackFlags.ChipsDestroy);
        dd.SetTrackingCallbacks(OnChipSpawn, OnChipDestroy);
        double start = Time.Real;
        for (attempt = 0; attempt < numIterations; attempt++)
        {
            DealColors();
            dd.CalcMoveWithAutomatches(new Move { from = from, to = to, solution = new Solution() }, moveId);
        }
        dd.RemoveTrackFlags(TrackFlags.ChipsSpawn | TrackFlags.ChipsDestroy);
        dd.SetTrackingCallbacks(null, null);

        EngineLog.Error($"Time: {(Time.Real - start) * 1000:0}ms");
        if (chipsData.Count > 0)
            EngineLog.Error(string.Join(',', chipsData[0].ToDictionary().Keys) + "\n" + string.Join('\n', chipsData));
    }

    void DealColors()
    {
        foreach (var (coord, cell) in new Field(profile).datas)
            if (Slot.GetSlot(coord)?.chip is { } chip) chip.color = cell.GetSpawnChipIdentity(0).color;
    }

    void OnChipSpawn(ChipType type, ChipColor color, int index)
    {
        if (type != ChipType.None) Current().OnChipCreate(type, color, int2.FromIndex(index, profile.height));
    }

    void OnChipDestroy(ChipType type, ChipColor color, int index)
    {
        if (type != ChipType.None) Current().OnChipDestroy(type, color, int2.FromIndex(index, profile.height));
    }

    BotMatch3ChipsData Current()
    {
        while (chipsData.Count <= attempt)
        {
            chipsData.Add(new BotMatch3ChipsData
            {
                level = Game.CurrentLevelNumber, moves = profile.limit, attempt = chipsData.Count + 1,
            });
        }
        return chipsData[attempt];
    }
}
