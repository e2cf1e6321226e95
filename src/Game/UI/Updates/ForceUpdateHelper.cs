namespace Purlpaws;

/// <summary>Decides whether this version of the game has to be updated, should be, or may go on as it is.</summary>
public static class ForceUpdateHelper
{
    public enum PopupResult { Pending, Confirmed, Canceled }

    // Testers' switches. The names of the keys are crossed, but they are stored like that.
    const string RecommendedKey = "DebugForceUpdateOverride";
    const string ForceKey = "DebugRecommendedUpdateOverride";

    const string DebugCategory = "ForceUpdate";
    const string OptionalButton = "Enable Optional Update", ForceButton = "Enable Force Update";

    static ForceUpdateUI? _uiInstance;

    /// <summary>Lasts as long as the process: a fresh start within it doesn't ask again.</summary>
    internal static bool _showedRecommendedUpdate;

    static ForceUpdateHelper() => Statics.OnReset(() => _uiInstance = null);

    public static bool DevRecommendedUpdateOverride
    {
        get => IsSwitchedOn(RecommendedKey);
        set => Switch(RecommendedKey, value);
    }

    public static bool DevForceUpdateOverride
    {
        get => IsSwitchedOn(ForceKey);
        set => Switch(ForceKey, value);
    }

    /// <summary>The game can't go on without an update.</summary>
    public static bool ForceUpdate => DevForceUpdateOverride || IsDueFor(Rules?.forceUpdateVersion);

    /// <summary>There is an update, and the player hasn't declined it since the program was started.</summary>
    public static bool RecommendedUpdate =>
        DevRecommendedUpdateOverride || (!_showedRecommendedUpdate && IsDueFor(Rules?.recommendedUpdateVersion));

    /// <summary>This version gets no new content any more.</summary>
    public static bool IsCurrentVersionLocked => GlobalConfigHolder.IsCurrentVersionLocked;

    public static bool IsShowingForceUpdate => _uiInstance.IsAlive();

    static ForceUpdateConfig? Rules => Core.GetOrDefault<IGlobalConfig>()?.ForceUpdate;

    /// <summary>Asks for an update if there is a reason to.</summary>
    /// <returns>Done when the game may go on: at once, when the player declines, or never.</returns>
    public static ForceUpdateAwaiter TryShowForceUpdate()
    {
        if (_uiInstance is { awaiter: { } shown } && _uiInstance.IsAlive()) return shown;

        var awaiter = new ForceUpdateAwaiter();
        var popup = ForceUpdate || RecommendedUpdate
            ? Helpers.CreateInstance<ForceUpdateUI>(Footprint.ForceUpdatePopup) : null;
        if (popup == null)
        {
            awaiter.isDone = true;
            return awaiter;
        }
        _uiInstance = popup;
        popup.awaiter = awaiter;
        popup.onConfirm = OnDownload;
        popup.onCancel = () =>
        {
            OnCancel(awaiter);
            popup.HideAndDestroy();
        };
        popup.Show(null, ForceUpdate);
        return awaiter;
    }

    /// <summary>Offers a fresh start, which brings content that has come while the game ran.</summary>
    public static void ShowIncommingUpdate(Action<PopupResult>? onClosed = null)
    {
        if (Helpers.CreateInstance<ForceUpdateUI>(Footprint.IncomingUpdatePopup) is not { } popup) return;
        popup.onConfirm = () =>
        {
            // Once is enough.
            popup.onConfirm = popup.onCancel = null;
            onClosed?.Invoke(PopupResult.Confirmed);
            Helpers.ResetApp("splash");
        };
        popup.onCancel = () =>
        {
            popup.onConfirm = popup.onCancel = null;
            onClosed?.Invoke(PopupResult.Canceled);
            popup.HideAndDestroy();
        };
        popup.Show(null, ForceUpdate);
    }

    /// <summary>
    /// The page that has the newest version: the global config's, or else the one that this version knows.
    /// </summary>
    public static string forceUpdateIosUrl => Rules?.iosAppUrl is { Length: > 0 } page ? page : ServerApi.StorePage;

    /// <summary>Opens the page that has the newest version; without one, tells the player where to look.</summary>
    public static void OpenStoreURL()
    {
        if (forceUpdateIosUrl != "") WebPage.Open(forceUpdateIosUrl);
        else
            Device.ShowAlert(LocalizationAssistant.ForSystemBox("update/app/title"),
                LocalizationAssistant.ForSystemBox("update/app/no_page"),
                LocalizationAssistant.ForSystemBox("network/ok"));
    }

    /// <summary>Screens on which the player may be asked.</summary>
    public static bool CanBeShownOnScene(Scene scene) => scene is Scene.Map or Scene.Splash or Scene.FashionHut;

    public static void OnDownload()
    {
        ClearOverrides();
        OpenStoreURL();
    }

    public static void OnCancel(ForceUpdateAwaiter awaiter)
    {
        awaiter.isDone = true;
        _showedRecommendedUpdate = true;
        ClearOverrides();
    }

    public static void ClearOverrides()
    {
        DevForceUpdateOverride = DevRecommendedUpdateOverride = false;
        ShowSwitches();
    }

    /// <summary>Adds buttons to the debug panel that make the game ask for an update once.</summary>
    internal static void AddDebug()
    {
        DebugPanel.AddDelegate(OptionalButton, DebugCategory, () =>
        {
            DevRecommendedUpdateOverride = !DevRecommendedUpdateOverride;
            ShowSwitches();
        });
        DebugPanel.AddDelegate(ForceButton, DebugCategory, () =>
        {
            DevForceUpdateOverride = !DevForceUpdateOverride;
            ShowSwitches();
        });
    }

    static void ShowSwitches()
    {
        DebugPanel.GetDelegate(OptionalButton, DebugCategory)
            ?.SetTitle(DevRecommendedUpdateOverride ? "Disable Optional Update" : OptionalButton);
        DebugPanel.GetDelegate(ForceButton, DebugCategory)?.SetTitle(DevForceUpdateOverride
            ? "Disable Force Update" : ForceButton);
    }

    static bool IsDueFor(string? version) =>
        !string.IsNullOrEmpty(version) && VersionHelpers.IsAppVersionLowerOrEqualsThan(version);

    static bool IsSwitchedOn(string key) => Core.Exists<DebugPanel>() && Preferences.GetInt(key) == 1;

    static void Switch(string key, bool on)
    {
        if (on) Preferences.SetInt(key, 1);
        else Preferences.Delete(key);
    }
}
