/*
 * Adds general buttons to the debug panel when the component is created. Each hands DebugPanel an
 * action, in some cases one that also receives its button, so that it can renew a title that shows
 * a state. The actions resize the window, change a loader setting, share player data as text or
 * write to the log. Those that need a service or the frame counter do nothing while it is absent.
 */
namespace Purlpaws;

/// <summary>The debug panel's buttons that belong to no other subsystem.</summary>
sealed class GeneralCheats : Component
{
    public enum ScreenMode { Regular = 0, Half = 1 }

    /// <summary>
    /// The button counts up to this and then begins at 1 again: 9, 10, 1.
    /// </summary>
    const int MostIPF = 10;

    (int Width, int Height) _defaultScreen;
    /// <summary>
    /// Starts as Regular, so the first press halves the window.
    /// </summary>
    ScreenMode _screenMode;

    protected override void OnCreate()
    {
        // Taken once, before any resizing. Both modes are worked out from it, so repeated presses
        // do not shrink the window further and Regular brings back the first size.
        _defaultScreen = (Screen.WindowWidth, Screen.WindowHeight);
        DebugPanel.AddDelegate("Share User Info", ShareUserInfo);
        DebugPanel.AddDelegate("Toggle Allow Deletion",
            static () => Core.GetOrDefault<AccountAssistant>()?.ToggleAllowDeletion());
        DebugPanel.AddDelegate("Check Environment", CheckEnvironment);
        DebugPanel.AddDelegate("Toggle FPS Counter", static () => Nodes.First<FpsCounter>()?.Toggle());
        DebugPanel.AddDelegate(ScreenTitle(), button =>
        {
            // The title names the mode that the next press will set, so it is renewed only after
            // the mode has changed.
            SetScreenMode(GetNextScreenMode());
            button.SetTitle(ScreenTitle());
        });
        DebugPanel.AddDelegate(IPFTitle(), static button =>
        {
            ItemViewLoader.IPF = ItemViewLoader.IPF >= MostIPF ? 1 : ItemViewLoader.IPF + 1;
            button.SetTitle(IPFTitle());
        });
        DebugPanel.AddDelegate("Dump AnalyticCurrencyHelper", AnalyticCurrencyHelper.Dump);
        DebugPanel.AddDelegate("Share DD data", "DynamicDifficulty", ShareDDData);
        DebugPanel.AddDelegate("Log Root Objects", LogRootObjects);

        string ScreenTitle() => $"Set {GetNextScreenMode()} screen";
        static string IPFTitle() => $"IPF count: {ItemViewLoader.IPF}";
    }

    ScreenMode GetNextScreenMode() => _screenMode == ScreenMode.Regular ? ScreenMode.Half : ScreenMode.Regular;

    void SetScreenMode(ScreenMode mode)
    {
        _screenMode = mode;
        double share = mode == ScreenMode.Half ? 0.5 : 1;
        // Math.Round takes a half to the even number: a width of 1125 becomes 562, not 563.
        Device.Services.ResizeWindow(
            (int)Math.Round(_defaultScreen.Width * share), (int)Math.Round(_defaultScreen.Height * share));
    }

    static void ShareUserInfo()
    {
        // Asks whether the profile is there before the account is fetched; without it nothing is
        // shared.
        if (Core.Exists<ProfileAssistant>() && Core.Get<AccountAssistant>() is { } account)
            Share(account.GetProfileInfoString(), title: "");
    }

    static void ShareDDData() => Core.Map<ProfileAssistant>(static profile =>
        Share(DotNetJsonParser.PolySerialize(profile.userProfile.GetPlayerTrackerData()), "Share DD Data"));

    static void Share(string text, string title)
    {
        // The text goes in as an argument, not as the format, because shared JSON is full of
        // braces.
        GameLogger.Info("{0}", text);
        NativeSharingWrapper.ShareMsg(text, title, null);
    }

    static void CheckEnvironment()
    {
        EngineLog.Info($"OperatingSystem: {PurlpawsEnvironment.operatingSystem}");
        EnvSymbol[] symbols = [EnvSymbol.RELEASE, EnvSymbol.UAT, EnvSymbol.DEV1, EnvSymbol.DEV2, EnvSymbol.LQA];
        foreach (var symbol in symbols) EngineLog.Info($"EnvSymbol.{symbol}: {PurlpawsEnvironment.IsDefined(symbol)}");
    }

    // As errors, because the panel ignores plain lines unless told otherwise.
    static void LogRootObjects()
    {
        // Hidden roots are left out before the numbering, so the numbers run from 1 without gaps.
        foreach (var (index, root) in Nodes.Roots.Where(static root => root.Active).Index())
            EngineLog.Error($"[Log Root Objects] {index + 1}: {root.Name}");
    }
}
