using System.Text.Json;
using Orvanta;

namespace Purlpaws.Native;

/// <summary>
/// The games platform of a desktop: one local player who is signed in at once. All games that share a backend folder
/// are devices of that player. There is no overlay and no server.
/// </summary>
public sealed class DesktopPlatform : NativeObject
{
    internal const string PlayerKey = "orvanta.player";
    const int NotSignedIn = -1;

    INativeObject? game;
    string? player;
    string language = "";
    bool wasBackendAway;

    public DesktopPlatform()
    {
        Offer("init", static (INativeObject _) => DesktopBridge.RestoreIcon());
        Offer("registerOrvantaCallback", (INativeObject callback) => game = callback);
        Offer("getSdkVersion", static () => "desktop");
        Offer("getSymbolicationId", static () => typeof(DesktopPlatform).Module.ModuleVersionId.ToString());
        Offer("getCrashReporterConfig", CrashReporterConfig);
        Offer("getCurrentProfile", CurrentProfile);
        Offer("resetPreferredLanguage", ResetPreferredLanguage);
        Offer("sendTelemetryEvent", TelemetryFile.Write);

        // The configuration never changes, no push message ever comes, and there is no menu to open.
        Offer("registerCrashReporterConfigChangeListener", static (INativeObject _) => { });
        Offer("registerMessagingToken", static (string _) => { });
        Offer("notifyMessagingEvent", static (int _, string? _) => { });
        Offer("showOrvantaAccessButton", static (INativeObject _) => { });
        Offer("hideOrvantaAccessButton", static (INativeObject _) => { });
    }

    string Player => player ??= LocalPlayer();

    /// <summary>Changes the player, for this run only. The game is told in the next frame.</summary>
    /// <param name="id">Empty for nobody.</param>
    /// <param name="preferredLanguage">Empty: the game follows the system's.</param>
    public void SignIn(string id, string preferredLanguage = "")
    {
        (player, language, wasBackendAway) = (id, preferredLanguage, false);
        string profile = id == "" ? "" : JsonSerializer.Serialize(new { playerId = id });
        game?.Call("onOvEvent",
            JsonSerializer.Serialize(new OrvantaEvent(MobileAccessApi.PlayerChangedEvent, profile)));
    }

    NativeObject CurrentProfile()
    {
        // A fresh start asks again: the backend's disk may be back. Nobody becomes another player during the game.
        if (wasBackendAway && Core.GetOrDefault<OrvantaController>() is not { IsLoggedIn: true }) player = null;
        string id = Player;
        if (id == "")
            return new() { ["error"] = new NativeObject { ["code"] = NotSignedIn, ["message"] = "Not signed in" } };
        return Answer(new NativeObject()
            .Offer("getPlayerId", () => id)
            .Offer("getHandle", static () => "Player")
            .Offer("getPreferredLanguage", () => language)
            .Offer("getLegacyGamerProfileId", () => Answer(Text(id)))
            .Offer("getLegacyGamerAccessToken", () => Answer(Text(LocalTokens.PlatformToken(id)))));
    }

    void ResetPreferredLanguage(INativeObject callback) => callback.Call("onResult", Answer(Text(language = "")));

    static NativeObject CrashReporterConfig() => new()
    {
        ["projectId"] = PlatformSettings.ApplicationId,
        ["applicationId"] = PlatformSettings.ApplicationId,
        ["applicationVersion"] = Device.Facts.AppVersion,
        ["applicationBuildVersion"] = $"{Device.Facts.BuildNumber}",
        ["deviceModel"] = Device.Facts.Model,
        ["deviceOSVersion"] = $"{Device.Facts.System} {Device.Facts.SystemVersion}",
        ["applicationIsInForeground"] = true,
        ["isAttachmentEnabled"] = false,
        ["shouldScrubData"] = true,
    };

    static NativeObject Answer(NativeObject data) => new() { ["data"] = data };

    string LocalPlayer()
    {
        string known = Preferences.GetText(PlayerKey, Guid.NewGuid().ToString("N"));
        wasBackendAway = false;
        try
        {
            known = LocalBackend.Open().PlayerId(known);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            wasBackendAway = true;
            GameLogger.Backend.Warn("The backend cannot be reached, the player stays who it was: {0}", error.Message);
        }
        Preferences.SetText(PlayerKey, known);
        return known;
    }
}
