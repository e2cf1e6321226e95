namespace Purlpaws;

/// <summary>Sets up speech, colour correction and the shapes on chips.</summary>
sealed class AccessibilitySetup : Subsystem
{
    public override void RegisterTemplates() => SpecialAbilitiesSettingsWindow.Register();

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.Profile) return;
        services.Add(new LanguageVoiceConfigProvider());
        services.Add(new TextToSpeechVoiceSource());
        services.Add(new SpecialAbilitiesServicesInstaller());
    }
}
