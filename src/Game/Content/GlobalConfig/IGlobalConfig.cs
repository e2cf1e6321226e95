namespace Purlpaws;

/// <summary>A part of the global config that has its own say in whether it is ready.</summary>
public interface IGlobalConfigDataProvider
{
    bool IsReady { get; }
}

/// <summary>The settings that all versions of the game share.</summary>
public interface IGlobalConfig
{
    /// <summary>The contest's weeks are known, and what time it is.</summary>
    bool IsReady { get; }

    /// <summary>The current document has been downloaded, too.</summary>
    bool IsRemoteReady { get; }

    IFashionWeekDataProvider FashionWeek { get; }
    ForceUpdateConfig ForceUpdate { get; }
    LockedUpdateClientVersions LockedVersions { get; }
    bool IsTTSEnabled { get; }
}
