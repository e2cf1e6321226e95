using System.Text.Json.Serialization;

namespace Purlpaws.RewardsCalendar;

using Calendar = Models.RewardsCalendar;

/// <summary>The document of all calendars. Where two would do, the one that it lists first is taken.</summary>
public sealed class RewardsCalendarConfig : IJsonOnDeserialized
{
    public string? version;
    public Calendar[] calendars = [];

    public static RewardsCalendarConfig Default() => new();

    /// <summary>A calendar is active from its announcement on.</summary>
    public Calendar? GetActiveCalendar(DateTime now) =>
        Array.Find(calendars, calendar => calendar.AnnounceTime <= now && now < calendar.EndTime);

    public Calendar? GetNearestCalendar(DateTime now) => Array.Find(calendars, calendar => now < calendar.StartTime);

    public Calendar? GetCalendar(string? id) =>
        string.IsNullOrEmpty(id) ? null : Array.Find(calendars, calendar => calendar.id == id);

    /// <summary>A copy; what isn't given stays as it is.</summary>
    public RewardsCalendarConfig Migrate(string? newVersion, Calendar[]? newCalendars) => new()
    {
        version = string.IsNullOrWhiteSpace(newVersion) ? version : newVersion,
        calendars = newCalendars ?? calendars,
    };

    void IJsonOnDeserialized.OnDeserialized() => calendars = [.. calendars.OfType<Calendar>()];
}

/// <summary>Holds a document while it is being edited.</summary>
public sealed class RewardsCalendarConfigContainer
{
    public RewardsCalendarConfig config = RewardsCalendarConfig.Default();
}

public interface IRewardsCalendarConfigProvider
{
    bool IsReady { get; }
    RewardsCalendarConfig? Config { get; }
}

/// <summary>Has the document: first a stored copy, then the newest.</summary>
public sealed class RewardsCalendarConfigProvider : Component, IRewardsCalendarConfigProvider
{
    public bool IsReady => Config != null && UnbiasedTime.Synced;
    public RewardsCalendarConfig? Config { get; private set; }

    protected override void OnCreate()
    {
        if (Core.Exists<IRewardsCalendarConfigProvider>())
        {
            Destroy();
            return;
        }
        Core.Register<IRewardsCalendarConfigProvider>(this);
        new RewardsCalendarConfigDataSource().LoadDto(document => Config = document, null);
    }

    protected override void OnDestroy()
    {
        if (Core.GetOrDefault<IRewardsCalendarConfigProvider>() == this)
            Core.Unregister<IRewardsCalendarConfigProvider>(this);
    }
}

sealed class RewardsCalendarConfigDataSource()
    : BaseConfigLoader<RewardsCalendarConfig>("RewardsCalendar", ServerApi.LocalRewardsCalendarConfig)
{
    protected override string GetCdnConfigPath() => ServerApi.RewardsCalendarUrl.value;
}
