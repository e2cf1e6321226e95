/*
 * Keeps the player's accessibility choices in the save and announces their changes. The window and
 * ToggleHintEnabled change a shared view model, whose events lead to the private handlers here;
 * these write the state, save it and then raise the public event. The public properties read
 * straight from the save and hold no copy. The view model does hold one, so it is filled from the
 * save on construction and before the window opens.
 */
using static Purlpaws.SpecialAbilitiesConstants;

namespace Purlpaws;

/// <summary>The player's choices of how to see and hear the game. Each event follows the saving of its value.</summary>
public interface ISpecAbilitiesSettings
{
    event Action? OnSettingsOpen;
    event Action<bool>? OnTtsSettingChanged, OnExtraShapesSettingChanged, OnHintsSettingChanged;
    event Action<float>? OnTtsVolumeChanged;
    event Action<ColorMode>? OnColorCorrectionSettingChanged;

    /// <summary>Raised with whether cats are shown, and whether dogs are.</summary>
    event Action<bool, bool>? OnPetVisibilitySettingChanged;

    bool IsExtraShapesEnabled { get; }
    bool IsTtsActivated { get; }
    bool IsHintsActivated { get; }
    float TtsVolume { get; }
    ColorMode ColorCorrectionMode { get; }
    bool ShowCatsInSocialEvents { get; }
    bool ShowDogsInSocialEvents { get; }

    /// <summary>Ends when the window has closed.</summary>
    Task ShowSettingsWindow();

    void ToggleHintEnabled();
}

/// <summary>The only writer of the <see cref="SpecialAbilitiesSettingsState"/> in the save, except a reset.</summary>
public sealed class SpecialAbilitiesSettingsService : ISpecAbilitiesSettings, IDisposable
{
    readonly UIManager _uiManager;
    readonly SaveGameAssistant _saveGameAssistant;
    readonly SpecAbilitiesViewModel _specAbilitiesViewModel = new();
    SpecAbilitiesWindow? _settingsWindow;
    /// <summary>
    /// Set when the window is shown and cleared by its OnAfterHide. It can stay true if the window
    /// is destroyed without hiding, so it is checked together with IsAlive.
    /// </summary>
    bool _isSettingsWindowActive;

    public SpecialAbilitiesSettingsService(UIManager uiManager, SaveGameAssistant saveGameAssistant)
    {
        (_uiManager, _saveGameAssistant) = (uiManager, saveGameAssistant);
        var model = _specAbilitiesViewModel;
        // No handler is attached yet, so filling the model can't cause a save. Reading State puts
        // a default state into the save if there is none.
        model.Read(State);
        model.OnTtsVolumeChange += OnTtsVolumeChangeHandler;
        model.OnTtsEnableStateChange += OnTtsEnableStateChangeHandler;
        model.OnHintsEnableStateChange += OnHintsEnableStateChangeHandler;
        model.OnShapesEnableStateChange += OnShapesEnableHandler;
        model.OnColorModeChange += OnColorCorrectionModeChanged;
        model.OnPetVisibilityChange += OnPetVisibilityChangeHandler;
    }

    public event Action? OnSettingsOpen;
    public event Action<bool>? OnTtsSettingChanged, OnExtraShapesSettingChanged, OnHintsSettingChanged;
    public event Action<float>? OnTtsVolumeChanged;
    public event Action<ColorMode>? OnColorCorrectionSettingChanged;
    public event Action<bool, bool>? OnPetVisibilitySettingChanged;

    /// <summary>The game's own; null until the installer has set it up.</summary>
    public static ISpecAbilitiesSettings? Current =>
        Core.GetOrDefault<ISpecAbilitiesServiceInstaller>()?.SettingsService;

    public bool IsExtraShapesEnabled => State.IsShapesEnabled;
    public bool IsTtsActivated => State.IsTtsActivated;
    public bool IsHintsActivated => State.IsHintsActivated;
    public float TtsVolume => State.TtsVolume;
    public ColorMode ColorCorrectionMode => State.ColorMode;
    public bool ShowCatsInSocialEvents => State.ShowCatsInSocialEvents;
    public bool ShowDogsInSocialEvents => State.ShowDogsInSocialEvents;

    /// <summary>For samples and tests, which change settings as the window would.</summary>
    public SpecAbilitiesViewModel ViewModel => _specAbilitiesViewModel;

    // Looked up each time: a synchronisation replaces the document.
    SpecialAbilitiesSettingsState State =>
        _saveGameAssistant.userProfile.persistedData.importantData.specialAbilitiesState
            ??= SpecialAbilitiesSettingsState.Default();

    /// <summary>
    /// Flips the saved value but writes nothing here: the view model's event leads to the handler
    /// that saves and tells the listeners.
    /// </summary>
    public void ToggleHintEnabled() => _specAbilitiesViewModel.SetHintsEnabled(!IsHintsActivated);

    public async Task ShowSettingsWindow()
    {
        // A window that is still open keeps its model as it is; otherwise the model is filled
        // again, as the save may have been replaced since.
        if (!_isSettingsWindowActive || !_settingsWindow.IsAlive()) _specAbilitiesViewModel.Read(State);
        // A hidden window that is still alive is used again, and only a destroyed or missing one
        // is loaded.
        var window = _settingsWindow = _settingsWindow.Alive() ?? LoadSettingsWindow();
        _uiManager.ShowPopup(window);
        window.SetModel(_specAbilitiesViewModel);
        _isSettingsWindowActive = true;
        OnSettingsOpen.SafeInvoke();
        // The second condition ends the wait when the window is destroyed without hiding. Several
        // callers may wait for the same window, and all end with it.
        await Tasks.Until(() => !_isSettingsWindowActive || !window.IsAlive());
    }

    /// <summary>
    /// Mirrors the constructor: a handler attached there must be detached here. Afterwards the
    /// properties still read the save, but changes in the view model are no longer saved or
    /// announced.
    /// </summary>
    public void Dispose()
    {
        var model = _specAbilitiesViewModel;
        model.OnTtsVolumeChange -= OnTtsVolumeChangeHandler;
        model.OnTtsEnableStateChange -= OnTtsEnableStateChangeHandler;
        model.OnHintsEnableStateChange -= OnHintsEnableStateChangeHandler;
        model.OnShapesEnableStateChange -= OnShapesEnableHandler;
        model.OnColorModeChange -= OnColorCorrectionModeChanged;
        model.OnPetVisibilityChange -= OnPetVisibilityChangeHandler;
    }

    SpecAbilitiesWindow LoadSettingsWindow()
    {
        var window = Helpers.CreateInstance<SpecAbilitiesWindow>(Footprint.SpecAbillitiesSettingsWindowUri)
            ?? throw new InvalidOperationException("There is no settings window");
        // Attached on loading rather than on showing, so a window that is shown repeatedly has
        // just one such handler.
        window.OnAfterHide += () => _isSettingsWindowActive = false;
        return window;
    }

    void OnTtsVolumeChangeHandler(float volume)
    {
        State.TtsVolume = Math.Clamp(volume, MIN_TTS_VOLUME, MAX_TTS_VOLUME);
        SaveAndTell(volume, OnTtsVolumeChanged);
    }

    /// <summary>
    /// The assignment is an argument, so the state is already changed when SaveAndTell begins. The
    /// same holds for the three handlers below.
    /// </summary>
    void OnTtsEnableStateChangeHandler(bool on) => SaveAndTell(State.IsTtsActivated = on, OnTtsSettingChanged);
    void OnHintsEnableStateChangeHandler(bool on) => SaveAndTell(State.IsHintsActivated = on, OnHintsSettingChanged);
    void OnShapesEnableHandler(bool on) => SaveAndTell(State.IsShapesEnabled = on, OnExtraShapesSettingChanged);

    void OnColorCorrectionModeChanged(ColorMode mode) =>
        SaveAndTell(State.ColorMode = mode, OnColorCorrectionSettingChanged);

    /// <summary>
    /// Both flags travel together, so a change of either gives one save and one event with two
    /// values, which SaveAndTell can't carry.
    /// </summary>
    void OnPetVisibilityChangeHandler(bool cats, bool dogs)
    {
        (State.ShowCatsInSocialEvents, State.ShowDogsInSocialEvents) = (cats, dogs);
        Save();
        OnPetVisibilitySettingChanged.SafeInvoke(cats, dogs);
    }

    /// <summary>
    /// Listeners come last, so one that reads the settings during the event finds the new value
    /// there.
    /// </summary>
    static void SaveAndTell<T>(T value, Action<T>? changed)
    {
        Save();
        changed.SafeInvoke(value);
    }

    static void Save() => SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
}
