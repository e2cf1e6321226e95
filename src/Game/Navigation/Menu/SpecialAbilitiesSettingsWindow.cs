/*
 * Shows the accessibility settings of a view model and writes each change straight back to it.
 * OnCreate wires the controls, SetModel fills them, and ShowPets brings the two pet toggles and
 * the preview in line with the model. OnShow starts loading the preview pets under a token that
 * OnHide or OnDestroy cancels. The model and the pets may arrive in either order, because ShowPets
 * passes over whatever isn't there yet.
 */
namespace Purlpaws;

/// <summary>All settings for eyes and ears. A change holds at once: there is nothing to apply or cancel.</summary>
public sealed partial class SpecialAbilitiesSettingsWindow : SpecAbilitiesWindow
{
    /// <summary>
    /// Null until SetModel has run; until then the handlers from OnCreate do nothing.
    /// </summary>
    SpecAbilitiesViewModel? _viewModel;
    CancellationTokenSource? _cts;

    public required Button _okButton { get; init; }
    public required Toggle _m3ShapesEnableToggle { get; init; }
    public required Toggle _ttsEnableToggle { get; init; }
    public required Toggle _hintsToggle { get; init; }
    public required Slider _volumeSlider { get; init; }
    public required ColorCorrectionSelector _colorCorrectionSelector { get; init; }
    public required Toggle _showCatsToggle { get; init; }
    public required Toggle _showDogsToggle { get; init; }
    public required SettingsPetPreviewController _petPreviewController { get; init; }

    /// <summary>Which pets to see in contests. Until they open, nobody would know what is meant.</summary>
    public required Node Company { get; init; }

    /// <summary>A note that takes the slider's place if the game's language can't be spoken.</summary>
    public required Node NoVoice { get; init; }

    public override void SetModel(SpecAbilitiesViewModel viewModel)
    {
        _viewModel = viewModel;
        // The controls are filled silently, or the handlers from OnCreate would write these values
        // back to the model.
        _volumeSlider.SetSilently(viewModel.TtsVolume);
        _ttsEnableToggle.SetSilently(viewModel.IsTtsActivated);
        _m3ShapesEnableToggle.SetSilently(viewModel.IsShapesEnabled);
        _hintsToggle.SetSilently(viewModel.IsHintsActivated);
        _colorCorrectionSelector.SetModel(viewModel);
        ShowPets();
        // If either side is missing, the comparison with null is false and the node stays hidden.
        // With a required level of 10, level 9 hides it and level 10 shows it.
        Company.Active = Core.GetOrDefault<ISocialHubController>()?.RequiredLevelToEnter
            <= Core.GetOrDefault<ProfileAssistant>()?.CurrentLevel;

        bool hasVoice = Core.Get<ISpecAbilitiesServiceInstaller>()?.TTSServiceInstance is { HasVoice: true };
        (_volumeSlider.Node.GetAbove<Stack>()!.Node.Active, NoVoice.Active) = (hasVoice, !hasVoice);
        // Without a voice the toggle still works while speech is on, so that the player can switch
        // it off.
        _ttsEnableToggle.Interactable = hasVoice || viewModel.IsTtsActivated;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _okButton.Clicked += Back;
        _m3ShapesEnableToggle.Changed += on => _viewModel?.SetShapesEnabled(on);
        _ttsEnableToggle.Changed += on => _viewModel?.SetTtsEnabled(on);
        _hintsToggle.Changed += on => _viewModel?.SetHintsEnabled(on);
        _volumeSlider.Changed += volume => _viewModel?.SetTtsVolume(volume).Forget();
        _showCatsToggle.Changed += on =>
        {
            _viewModel?.SetCatsVisible(on);
            // Runs after the model is set and reads both values back, since the model may have
            // changed the other kind too.
            ShowPets();
        };
        _showDogsToggle.Changed += on =>
        {
            _viewModel?.SetDogsVisible(on);
            ShowPets();
        };
    }

    protected override void OnShow(Action? cb, object?[] args)
    {
        base.OnShow(cb, args);
        _cts = new CancellationTokenSource();
        InitializePetPreview(_cts.Token).Forget();
    }

    protected override void OnHide(Action? cb, object?[] args)
    {
        CancelLoading();
        base.OnHide(cb, args);
    }

    protected override void OnDestroy()
    {
        CancelLoading();
        base.OnDestroy();
    }

    async Task InitializePetPreview(CancellationToken token)
    {
        await _petPreviewController.PreloadAllPets(token);
        // SetModel may have called ShowPets before the pets were loaded, which left the preview
        // out; this call catches up.
        ShowPets();
    }

    /// <summary>Switching the last kind off switches the other on.</summary>
    void ShowPets()
    {
        if (_viewModel is not { ShowCatsInSocialEvents: var cats, ShowDogsInSocialEvents: var dogs }) return;
        _showCatsToggle.SetSilently(cats);
        _showDogsToggle.SetSilently(dogs);
        if (_petPreviewController.IsLoaded) _petPreviewController.UpdatePetDisplay(cats, dogs);
    }

    /// <summary>
    /// Runs on hiding and again on destruction. The null makes the second call do nothing, where
    /// cancelling a disposed source would throw.
    /// </summary>
    void CancelLoading()
    {
        _cts?.Cancel();
        _cts?.Dispose();
        _cts = null;
    }
}
