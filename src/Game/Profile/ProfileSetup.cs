/*
 * Registers the save popups and adds services at two stages of the start; other stages add nothing
 * here.
 */
namespace Purlpaws;

/// <summary>Sets up the configuration, the player's profile and its saving.</summary>
sealed class ProfileSetup : Subsystem
{
    public override void RegisterTemplates() => ResolveSaveDataUI.Register();

    public override void AddServices(StartStage stage, Node services)
    {
        switch (stage)
        {
            case StartStage.Configuration:
                services.Add(new ConfigurationAssistent());
                services.Add(new GlobalConfigHolder());
                services.Add(new UpdateDetectionManager());
                break;
            case StartStage.Profile:
                services.Add(new SavePopups());
                services.Add(new SaveGameAssistant());
                // ProfileAssistant takes its profile from SaveGameAssistant in OnRegister, so that
                // one is added first; otherwise it would keep its own new, empty profile.
                services.Add(new ProfileStart(services.Add(new ProfileAssistant())));
                break;
        }
    }
}
