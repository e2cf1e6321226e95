namespace Purlpaws;

/// <summary>Artwork that replaces that of a splash page.</summary>
public sealed record SplashContent
{
    public SkeletonData? skeletonData { get; init; }

    /// <summary>The path of a template. If there is one, it is shown in place of the figure.</summary>
    public string? splashPrefab { get; init; }

    /// <summary>How far the texts move out of the artwork's way.</summary>
    public Vector2 loadingTextOffset { get; init; }
}

public abstract class BaseSplashContentProvider
{
    public abstract bool CanShow();

    /// <summary>Loads the content; null if there is nothing to show after all.</summary>
    public abstract Task<SplashContent?> GetContent();
}

/// <summary>Takes the first artwork whose time it is.</summary>
public sealed class SplashContentProvider(params BaseSplashContentProvider[] contentProviders)
{
    /// <returns>False if no artwork has its time.</returns>
    public bool GetContent(out Task<SplashContent?>? content)
    {
        var provider = Array.Find(contentProviders, static provider => provider.CanShow());
        content = provider?.GetContent();
        return provider != null;
    }
}

/// <summary>Artwork for some time of the year, which the configuration sets.</summary>
public sealed class ConfigTimedSplashContentProvider : BaseSplashContentProvider
{
    public ConfigInt _configMonthToStart { get; init; } = new();

    /// <summary>When the artwork is first shown, in minutes from the first of its month.</summary>
    public ConfigInt _configMinutesStartOffset { get; init; } = new();

    public ConfigInt _configMinutesDuration { get; init; } = new();
    public SplashContent? _splash { get; init; }

    public override bool CanShow()
    {
        var now = UnbiasedTime.PresumedServerTime.ToLocalTime();
        var start = new DateTime(now.Year, Math.Clamp(_configMonthToStart, 1, 12), 1)
            .AddMinutes(Math.Max(0, _configMinutesStartOffset));
        var end = start.AddMinutes(Math.Max(0, _configMinutesDuration));
        // In January it may still be the time that began last year.
        if (now < start && end.Year == now.Year + 1) (start, end) = (start.AddYears(-1), end.AddYears(-1));
        return start <= now && now < end;
    }

    public override Task<SplashContent?> GetContent()
    {
        if (_splash == null) EngineLog.Error("Conditional splash, unable to get one. returning null");
        return Task.FromResult(_splash);
    }
}

/// <summary>The artwork of the fashion contest's current week.</summary>
public sealed class FashionWeekSplashContentProvider : BaseSplashContentProvider
{
    string _splashGuid = "";

    /// <summary>A new player would only wonder what it announces.</summary>
    static bool IsContestOpen => Core.GetOrDefault<IGlobalConfig>() is { FashionWeek.UserLevelRequired: var from }
        && Core.GetOrDefault<ProfileAssistant>()?.CurrentLevel >= from;

    public override bool CanShow()
    {
        var now = UnbiasedTime.PresumedServerTime;
        foreach (var week in Core.GetOrDefault<IFashionWeekController>()?.AllWeeks ?? [])
        {
            if (week == null || now <= week.Start || now >= week.End) continue;
            _splashGuid = week.SplashId ?? "";
            return true;
        }
        return false;
    }

    public override async Task<SplashContent?> GetContent()
    {
        if (!IsContestOpen) return null;
        // The splash never waits for a download.
        if (_splashGuid == "" || Core.GetOrDefault<SplashesDB>() is not { } splashes) return null;
        if (!await splashes.IsSplashPreloaded(_splashGuid)) return null;
        if (await splashes.GetSplashAsync(_splashGuid) is not { } holder) return null;
        return new SplashContent
        {
            skeletonData = holder.splashAsset,
            splashPrefab = holder.splashPrefab,
            loadingTextOffset = holder.loadingTextOffset,
        };
    }

    public void ReleaseSplash() => Core.Map<SplashesDB>(splashes => splashes.UnloadSplash(_splashGuid));
}

/// <summary>Places parts of a contest's artwork otherwise on wide screens.</summary>
public sealed class FwSplashContentAdapter : Component
{
    public TransformData[] _wideScreenValues { get; init; } = [];

    protected override void OnCreate()
    {
        if (AspectHelper.IsWideIntro) return;
        foreach (var values in _wideScreenValues) values.Apply();
    }
}

/// <summary>A place and a size for an object.</summary>
public sealed record TransformData(Node? transform, Vector2 localPosition, Vector2 scale)
{
    public void Apply()
    {
        if (!transform.IsAlive()) return;
        transform.LocalPosition = localPosition;
        transform.LocalScale = scale;
    }
}
