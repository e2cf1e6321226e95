/*
 * Ties analytic sessions to the life of the app and the player's account. Once the profile is
 * ready, InitAnalyticData sets up the controller, waits for the inventory and then forces a
 * session start. A pause or quit ends the session and flushes the events; a return starts one
 * without force. Logging out shuts the controller down, and reports are made only while
 * HasAnalytics is true.
 */
namespace Purlpaws;

/// <summary>Reports sessions of play, as analysts count them: from the start or a return to the next pause.</summary>
public sealed class PlaySessions : Component
{
    protected override void OnStart()
    {
        this.WaitForSubsystem<ProfileAssistant>(static profile => profile.isReady, _ =>
        {
            // Comes before the wait for the platform, so the controller is set up even if the
            // platform is late.
            InitAnalyticData();
            this.WaitForSubsystem<OrvantaController>(platform =>
            {
                platform.UserLoggedIn += OnUserLoggedIn;
                platform.UserAccountSwitch += OnUserSwitched;
                platform.UserLoggedOut += OnUserLoggedOut;
            });
        });
    }

    protected override void OnEnable()
    {
        Device.Paused += OnPaused;
        Device.Quitting += EndSession;
    }

    protected override void OnDisable()
    {
        Device.Paused -= OnPaused;
        Device.Quitting -= EndSession;
        // The platform may be gone by now. Removing a handler that was never added does nothing,
        // so this also holds if the waits in OnStart have not finished.
        if (Core.GetOrDefault<OrvantaController>() is not { } platform) return;
        platform.UserLoggedIn -= OnUserLoggedIn;
        platform.UserAccountSwitch -= OnUserSwitched;
        platform.UserLoggedOut -= OnUserLoggedOut;
    }

    void OnUserLoggedIn(string id) => InitAnalyticData();
    void OnUserSwitched(string previousId, string id) => InitAnalyticData();
    static void OnUserLoggedOut(string id) => AppAnalyticsInstaller.instance.UninitAnalyticController();

    void InitAnalyticData()
    {
        // Makes repeated calls harmless: a log-in that follows the setup in OnStart returns here
        // while the controller is initialized.
        if (HasAnalytics || Core.GetOrDefault<ProfileAssistant>() is not { } profile) return;
        var saved = profile.userProfile.persistedData.importantData;
        AppAnalyticsInstaller.instance.InitAnalyticController(saved.analytics);
        LogNewProfileCreatedIfNeeded(saved);
        this.WaitForSubsystem<Inventory>(
            static inventory => inventory.initialized, _ => LogAnalyticSessionStart(force: true));
    }

    static void LogNewProfileCreatedIfNeeded(ImportantData profile)
    {
        // Equal times are taken to mean that the profile was made in this very launch.
        if (profile.profileCreationDate == profile.gameLaunchTime)
            Core.Map<ISessionAnalyticsLogger>(static log => log.LogNewProfileCreated());
    }

    static void LogAnalyticSessionStart(bool force)
    {
        // Needs a logged-in platform as well as the controller; otherwise the start is skipped,
        // not postponed.
        if (HasAnalytics && Core.GetOrDefault<OrvantaController>() is { IsLoggedIn: true })
            Core.Map<ISessionAnalyticsLogger>(log => log.LogPlayerSessionStart(force));
    }

    void OnPaused(bool paused)
    {
        if (paused) EndSession();
        else LogAnalyticSessionStart(force: false);
    }

    void EndSession()
    {
        if (HasAnalytics && Core.GetOrDefault<SceneManager>()?.CurrentScene.IsAlive() == true)
        {
            Core.Map<ISessionAnalyticsLogger>(
                static log => log.LogPlayerSessionEnd(SceneHelper.CurrentScene.ToAnalyticSctring()));
        }
        // Comes after the end of the session, so that event is flushed too. It also runs when
        // there is no live scene and no end was logged.
        if (HasAnalytics) AppAnalyticsInstaller.instance.FlushEvents();
    }

    static bool HasAnalytics => Core.GetOrDefault<IAnalyticController>() is { IsInitialized: true };
}
