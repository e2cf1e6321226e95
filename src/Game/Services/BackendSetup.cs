/*
 * Adds the backend's services to the game's node in two stages: the request client and the
 * connection watch with the configuration, the player's account only with the profile. It also
 * ties the account's events to popups and notifications.
 */
namespace Purlpaws;

/// <summary>Sets up requests, the connection watch and the player's account.</summary>
sealed class BackendSetup : Subsystem
{
    public override void RegisterTemplates() => AccountRoutes.Map();

    public override void AddServices(StartStage stage, Node services)
    {
        switch (stage)
        {
            case StartStage.Configuration:
                services.Add(new Client());
                services.Add(new Connection());
                services.Add(new ServerParamsDebug());
                break;
            case StartStage.Profile:
                var account = services.Add(new AccountAssistant());
                // The UI is looked up when the event fires, not here; without a manager or a popup
                // nothing happens. The popup outlives a scene change.
                account.ProtocolMismatched += static () =>
                    Core.Get<UIManager>()?.ShowProtocolMismatchPopup()?.Node.KeepAcrossScenes();
                account.DeletionFailed += static reason => NetworkErrorPopup.CreateAndShow(reason);
                account.Deleted += static () => Core.GetOrDefault<NotificationsController>()?.CancelAllLocal();
                break;
        }
    }
}
