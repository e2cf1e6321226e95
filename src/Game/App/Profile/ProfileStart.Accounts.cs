namespace Purlpaws;

// The platform says that another player sits here, or nobody. For another player the game starts afresh with that
// player's save, and the last one's waits on this device. If nobody is there, it goes on.
public sealed partial class ProfileStart
{
    /// <summary>How long the game waits for the backend. The save stays on this device in any case.</summary>
    const double SecondsToSend = 20;

    bool processingAccountChange;

    void OnOrvantaControllerReady(OrvantaController controller)
    {
        controller.UserLoggedIn += OnOrvantaUserLoggedIn;
        controller.UserLoggedOut += previous => OnOrvantaUserLoggedOut(previous).Forget();
        controller.UserAccountSwitch += (_, id) => OnOrvantaUserAccountSwitch(id).Forget();
        controller.LocaleUpdated += OnOrvantaLocaleUpdated;
    }

    void OnOrvantaUserLoggedIn(string id)
    {
        if (id == "" || id == Important.playerOrvantaId) return;
        if (processingAccountChange)
        {
            GameLogger.UserProfile.Warn("Cant login. Already processing account change.");
            return;
        }

        // On the splash nothing has been built on the save yet: the synchronisation brings the right one.
        if (!profile.FirstPassSolved) return;
        processingAccountChange = true;
        string scene = Core.GetOrDefault<SceneController>()?.CurrentScene.ToString() ?? Scenes.Active;
        this.WaitFor(static () => Core.GetOrDefault<FadeController>() is not { IsFading: true }, () =>
        {
            EngineLog.Info($"LoggedIn not on Splash scene ({scene}) or after logout -> reload");
            LeaveToNextPlayer();
        });
    }

    async Task OnOrvantaUserLoggedOut(string previous)
    {
        if (previous == "") return;
        Document.commonData.isDoingLogout = true;
        await SendProfileAndClearID(previous);
    }

    async Task OnOrvantaUserAccountSwitch(string id)
    {
        if (id == "" || id == Important.playerOrvantaId || processingAccountChange || !profile.FirstPassSolved) return;
        processingAccountChange = true;
        await SendProfileAndReload();
    }

    /// <summary>Takes over the language that the player has chosen on the platform.</summary>
    static void OnOrvantaLocaleUpdated(string locale) =>
        Core.Map<LocalizationAssistant>(localization => localization.TryLoadLocale(locale));

    async Task SendProfileAndClearID(string player)
    {
        await SendProfileTask();
        if (Core.GetOrDefault<OrvantaController>() is not { IsLoggedIn: false }) return;

        // Even if all was sent: the game goes on, and what is played now must find its owner again.
        Document.commonData.loggedOffOrvantaId = player;
        Important.playerOrvantaId = null;
        SaveGameAssistant.Save(ESaveCaterogy.Common, force: false);
    }

    async Task SendProfileAndReload()
    {
        Core.GetOrDefault<SaveGameAssistant>()?.SetTimerSaveEnabled(false);
        await SendProfileTask();
        LeaveToNextPlayer();
    }

    void LeaveToNextPlayer()
    {
        Core.GetOrDefault<OrvantaController>()?.ShowMenuButton(false, OrvantaController.OverlayState.None);
        Core.GetOrDefault<SaveGameAssistant>()?.KeepForOwner();
        profile.DoClearData();
    }

    /// <summary>Sends everything, and waits for the answer as long as a player would.</summary>
    static async Task SendProfileTask()
    {
        if (Core.GetOrDefault<SaveGameAssistant>() is not { } saves) return;
        var popup = Helpers.CreateInstance<BaseUI>(Footprint.LoadingProgress);
        popup?.Show();
        SaveGameAssistant.SaveAll(forceUpload: true);
        double deadline = Time.Real + SecondsToSend;
        await Tasks.Until(() => saves.lastSaveRequestCompleted || Time.Real > deadline);
        popup?.HideAndDestroy();
    }
}
