namespace Purlpaws;

/// <summary>What has to reach every installed version of the game.</summary>
public sealed class GlobalConfigDto
{
    public string version = "";
    public bool isTextToSpeechEnabled;
    public ForceUpdateConfig forceUpdate;
    public LockedUpdateClientVersions? lockedVersions;
    public FashionWeekDto? fashionWeeks;
}

/// <summary>Which versions should or have to be updated: those given here and all older ones.</summary>
public record struct ForceUpdateConfig(string? recommendedUpdateVersion, string? forceUpdateVersion, string? iosAppUrl);

/// <summary>Versions that get no new content any more.</summary>
public sealed class LockedUpdateClientVersions
{
    public string[] ios = [];
    public string[] android = [];
}
