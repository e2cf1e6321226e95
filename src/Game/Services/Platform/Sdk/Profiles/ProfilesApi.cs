/*
 * Supplies the signed-in player's profile and resets the preferred language, either from an
 * in-memory player or from the Android platform. On Android the profile is read across the bridge
 * at once, while a language reset is completed later by a callback. Pushed profile events take
 * their own path: AddProfileEvent queues them on the calling thread, and the inherited Tick later
 * passes them to Dispatch, which raises OnProfileUpdated.
 */
using Purlpaws.Native;

namespace Orvanta;

/// <summary>Who plays, and in which language.</summary>
public interface IProfilesApi
{
    OrvantaResult<CurrentProfile> GetCurrentProfile();

    /// <returns>The language that the platform has chosen instead.</returns>
    Task<OrvantaResult<string>> ResetPreferredLanguage();
}

public sealed class NoOpProfilesApi : IProfilesApi
{
    const string NoLanguage = "no-OP";

    CurrentProfile _editorCurrentProfile = new("0", "NoOp_player", NoLanguage);

    public OrvantaResult<CurrentProfile> GetCurrentProfile()
    {
        OvLog.Log("GetCurrentProfile");
        return new(_editorCurrentProfile);
    }

    public Task<OrvantaResult<string>> ResetPreferredLanguage()
    {
        OvLog.Log("ResetPreferredLanguage");
        // The with expression makes a new record, so profiles handed out earlier stay as they
        // were.
        var reset = _editorCurrentProfile = _editorCurrentProfile with { PreferredLanguage = NoLanguage };
        return Tasks.InBackground(() => new OrvantaResult<string>(reset.PreferredLanguage));
    }
}

public abstract class ProfilesApi : QueuedApi, IProfilesApi
{
    public event Action<Profile>? OnProfileUpdated;

    public abstract OrvantaResult<CurrentProfile> GetCurrentProfile();
    public abstract Task<OrvantaResult<string>> ResetPreferredLanguage();

    /// <summary>
    /// Only the envelope is parsed here. Empty or malformed JSON reads as null, which Enqueue
    /// drops.
    /// </summary>
    public void AddProfileEvent(string json) => Enqueue(Read<OrvantaEvent>(json));

    /// <summary>
    /// The return value says whether the event id is known, not whether its message was readable:
    /// an unreadable profile still returns true, and Emit then raises nothing.
    /// </summary>
    protected override bool Dispatch(OrvantaEvent pushed)
    {
        if (pushed.eventId != "onProfileUpdated") return false;
        Emit("onProfileUpdated", OnProfileUpdated, ProfilesEventParser.ProfileFromEventMsg(pushed.eventMsg));
        return true;
    }
}

public sealed class AndroidProfilesApi(INativeObject platformSdk) : ProfilesApi
{
    public override OrvantaResult<CurrentProfile> GetCurrentProfile()
    {
        OvLog.Log("GetCurrentProfile");
        return AndroidJavaConverter.toOrvantaResult(platformSdk.Call<INativeObject>("getCurrentProfile"), ToProfile);
    }

    public override Task<OrvantaResult<string>> ResetPreferredLanguage()
    {
        OvLog.Log("ResetPreferredLanguage");
        var answer = new TaskCompletionSource<OrvantaResult<string>>();
        platformSdk.Call("resetPreferredLanguage", new AndroidLanguageCallback(answer));
        return answer.Task;
    }

    static CurrentProfile? ToProfile(INativeObject? profile)
    {
        if (profile == null) return null;
        string id = profile.Call<string>("getPlayerId");
        string? handle = profile.Call<string?>("getHandle"), language = profile.Call<string?>("getPreferredLanguage");
        OvLog.Log($"GetCurrentProfile result is ID={id}, handle={handle}, language={language}");
        // Both lambdas hold the Java profile object, so it must stay usable for as long as this
        // record is.
        return new CurrentProfileImpl(id, handle, language,
            () => Ask("getLegacyGamerProfileId", ToLegacyId),
            () => Ask("getLegacyGamerAccessToken", NativeReading.AsText));

        OrvantaResult<string> Ask(string method, AndroidJavaConverter.DataParser<string> parser) =>
            AndroidJavaConverter.toOrvantaResult(profile.Call<INativeObject>(method), parser);
    }

    static string? ToLegacyId(INativeObject? data)
    {
        string? id = data.AsText();
        OvLog.Log("legacyGamerProfileId=" + id);
        return id;
    }
}
