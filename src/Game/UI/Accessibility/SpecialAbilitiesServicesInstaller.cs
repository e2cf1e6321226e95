/*
 * Waits until the game has what the accessibility services need, then builds settings, speech and
 * colour correction in one go and publishes them through the installer's properties. The settings
 * come first, because the other services and the analytics are built on them. What can be disposed
 * of is collected in a list and released when the installer is unregistered. Screens that may
 * start earlier use WithAccessibility, which waits for the settings to appear.
 */
using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>The way to settings, speech and colour correction. All three are null until it is initialized.</summary>
public interface ISpecAbilitiesServiceInstaller : ISingleCoreControllerContract
{
    bool IsInitialized { get; }
    ISpecAbilitiesSettings? SettingsService { get; }
    ITTSService? TTSServiceInstance { get; }
    IColorCorrectionService? ColorCorrectionService { get; }
}

/// <summary>Builds the services once the save and the configuration are there, and owns them.</summary>
public sealed class SpecialAbilitiesServicesInstaller
    : SingleCoreController<ISpecAbilitiesServiceInstaller>, ISpecAbilitiesServiceInstaller
{
    readonly List<IDisposable> owned = new();

    public bool IsInitialized { get; private set; }
    public ISpecAbilitiesSettings? SettingsService { get; private set; }
    public ITTSService? TTSServiceInstance { get; private set; }
    public IColorCorrectionService? ColorCorrectionService { get; private set; }

    static bool IsDebugEnabled => PurlpawsEnvironment.envType != EnvType.Release;

    protected override void OnStart() => StartRoutine(AwaitAndSetUp());

    protected override void OnUnregister()
    {
        foreach (var service in owned) service.Dispose();
        (SettingsService, TTSServiceInstance, ColorCorrectionService) = (null, null, null);
    }

    /// <summary>
    /// The waits run one after the other. The save must be synchronized before Setup, because the
    /// settings service reads its state as soon as it is constructed.
    /// </summary>
    IEnumerator AwaitAndSetUp()
    {
        yield return Helpers.WaitForCor(static () => UnbiasedTime.Synced);
        yield return Helpers.WaitForSubsystemCor<Resolver>(static content => content.IsDownloadRequiredContent);
        yield return Helpers.WaitForSubsystemCor<SaveGameAssistant>(static saves => saves.IsPersistedDataSynchronized);
        yield return Helpers.WaitForSubsystemCor<ILanguageVoiceConfigProvider>(static voices => voices.IsReady, Setup);
    }

    void Setup(ILanguageVoiceConfigProvider voices)
    {
        // If one of the three is missing, nothing is built: the services stay null and
        // IsInitialized stays false.
        if (Core.GetOrDefault<UIManager>() is not { } ui || Core.Get<SaveGameAssistant>() is not { } saves
            || Core.Get<LocalizationAssistant>() is not { } texts) return;

        var settings = SettingsService = Own(new SpecialAbilitiesSettingsService(ui, saves));
        // Not passed to Own, since this service isn't disposable.
        var speech = TTSServiceInstance = new TextToSpeechService(voices, texts, settings);
        var colours = ColorCorrectionService = Own(new ColorCorrectionService(settings, IsDebugEnabled));
        if (IsDebugEnabled && Core.Get<TextToSpeechVoiceSource>() is { } voice)
            new SpecialAbilitiesServicesDebug(voice, speech, colours).AddButtons(voices.Config);
        // The logger may turn up later than the services, so nothing else waits for it.
        this.WaitForSubsystem<ISpecialAbilitieslAnalyticsLogger>(
            logger => Own(new SpecialAbilitiesAnalyticsController(logger, settings)));
        // Set last, when the three properties are filled.
        IsInitialized = true;
    }

    T Own<T>(T service) where T : IDisposable
    {
        owned.Add(service);
        return service;
    }
}

public static partial class Helpers
{
    /// <summary>Calls the action with the accessibility settings: now, or as soon as they exist.</summary>
    public static void WithAccessibility(this Component waiting, Action<ISpecAbilitiesSettings> action)
    {
        // With the settings there, the action runs before this call returns. Otherwise the method
        // calls itself after the wait and looks the settings up afresh.
        if (SpecialAbilitiesSettingsService.Current is { } settings) action(settings);
        else waiting.WaitFor(static () => SpecialAbilitiesSettingsService.Current != null,
            () => waiting.WithAccessibility(action));
    }
}
