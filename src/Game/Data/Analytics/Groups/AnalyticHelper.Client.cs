/*
 * Builds the parts of an event that describe the program, the device and the session.
 * FillSuperProperties writes into a payload that the caller owns, while the other builders return
 * new groups or an empty one. Values that need a profile, the localization or the resolver fall
 * back to zero or empty text, so events can be filled before those exist. Only GetFtueData changes
 * state: it moves the saved step and time forward.
 */
using Purlpaws.DLC;

namespace Purlpaws;

// What events say of the program, the device and the session.
public static partial class AnalyticHelper
{
    const int LongestModel = 72;

    /// <summary>Adds what every event has.</summary>
    public static void FillSuperProperties(Payload? payload)
    {
        if (payload == null) return;
        var (device, saved, utcNow) = (Device.Facts, Document, Device.UtcNow);
        // Minutes ahead of UTC: 120 for UTC+2, and -210 for three and a half hours behind.
        payload["clientTimezoneOffset"] = (int)Math.Round((utcNow.ToLocalTime() - utcNow).TotalMinutes);
        payload["countryCode"] = GetCountryCode();
        payload["appVersion"] = device.AppVersion;
        payload["sessionCount"] = saved?.importantData.totalSessions ?? 0;
        // The time of day is dropped, so a profile made at any hour of the day after the Unix
        // epoch gives 86400.
        payload["profileCreationDate"] = saved == null ? 0L
            : (long)(saved.importantData.profileCreationDate.Date - DateTime.UnixEpoch).TotalSeconds;
        payload["languageCode"] = GetLanguageCode();
        payload["appName"] = nameof(Purlpaws);
        payload["appUserId"] = saved?.commonData.tovariUserId ?? "";
        payload["appBuildVersion"] = Helpers.GetBuildNumber();
        payload["trafficSource"] = "";
        payload["profileLanguage"] = Core.GetOrDefault<LocalizationAssistant>()?.current_language ?? "";
        payload["env"] = PurlpawsEnvironment.envTypeStr;
        // The range would throw on a model shorter than the limit, hence the Min.
        payload["hardwareVersion"] = device.Model[..Math.Min(device.Model.Length, LongestModel)];
        // People name their machines after themselves.
        payload["deviceName"] = "";
        payload["deviceType"] = device.Kind.ToUpperInvariant();
        payload["operatingSystem"] = device.System.ToUpperInvariant();
        payload["operatingSystemVersion"] = device.SystemVersion;
    }

    public static string GetCountryCode() => LocalizationHelper.GetDeviceCountryCode();
    public static string GetLanguageCode() => LocalizationHelper.GetDeviceLanguage();

    /// <summary>
    /// Without a resolver the text ends in the dot, as in "12.".
    /// </summary>
    static Payload GetStandardData() =>
        new() { ["server"] = $"{ServerApi.DlcVersion.value}.{Core.GetOrDefault<Resolver>()?.ContentMapVersion}" };

    static Payload GetAbTestData() => new()
    {
        ["group_id"] = ABGroup.Group,
        ["cats_dogs_abtest"] =
            ABHelper.IsDogsAbExcludedGroup ? "excluded_group" : ABHelper.IsDogsOn ? "cats-dogs_group" : "cat_group",
        ["pet_guid"] = GetCurrentPetGuid(),
    };

    /// <summary>The data about the first hour. Each call counts as one more first step.</summary>
    static Payload GetFtueData()
    {
        if (Important?.analytics is not { } state) return Payload.Empty;
        var now = Device.UtcNow;
        // Must be measured before the next line overwrites the time of the previous step.
        long seconds = (long)Math.Round((now - state.FtueLastEventTime).TotalSeconds);
        state.FtueLastEventTime = now;
        return new FtueData(seconds, ++state.FtueStep).ToPayload();
    }
}
