namespace Purlpaws.GoldenFishes;

/// <summary>The document of all races for golden fishes.</summary>
public sealed class GoldenFishesConfigContainer
{
    public string? version;

    /// <summary>The races. Of two that run at once, the first counts.</summary>
    public GoldenFishesEventDto[]? goldenFishesEvents;

    public void SetSettingsFrom(GoldenFishesConfigContainer other) =>
        (version, goldenFishesEvents) = (other.version, other.goldenFishesEvents);

    public void SetDefaultSettings() => (version, goldenFishesEvents) = ("", [new()]);
}

public sealed class GoldenFishesEventDto
{
    public string? id, abGroup;
    public int userLevelRequired;

    /// <summary>The game has to be newer than this.</summary>
    public string? minClientVersion;

    /// <summary>Seconds since 1970; both belong to the event.</summary>
    public long startTime, endTime;

    public GoldenFishesRewardConditionDto[]? rewardConditions;
    public GoldenFishesCohortDto? cohort;
}

/// <summary>What is paid from that place down to the next band.</summary>
public sealed class GoldenFishesRewardConditionDto
{
    public int targetPlace;
    public GoldenFishesRewardDto[]? rewards;
}

public sealed class GoldenFishesRewardDto
{
    public string itemGuid = "";
    public int quantity;
}

/// <summary>How a backend groups the players; the game only carries it.</summary>
public sealed class GoldenFishesCohortDto
{
    public int realUsersMax, botsMinimum, closeAfterMin;
    public GoldenFishesCohortByLevelDto? byLevel;
}

public sealed class GoldenFishesCohortByLevelDto
{
    public int upperThresholdForLowestCohort, step;
    public bool unlimitedLevelsIndividualCohort;
}

sealed class GoldenFishesDataSource()
    : BaseConfigLoader<GoldenFishesConfigContainer>("GoldenFishes", ServerApi.LocalGoldFishConfig)
{
    protected override string GetCdnConfigPath() => ServerApi.GoldenFishesConfigUrl.value;
}

/// <summary>Holds the document that came last.</summary>
sealed class GoldenFishesDataProvider
{
    public GoldenFishesEventDto[]? Events { get; private set; }
    public string? Version { get; private set; }
    public bool IsReady => Events != null && UnbiasedTime.Synced;

    public void Setup(GoldenFishesConfigContainer? container) =>
        (Events, Version) = (container?.goldenFishesEvents?.OfType<GoldenFishesEventDto>().ToArray(),
            container?.version);
}
