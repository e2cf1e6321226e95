/*
 * Prepares the interface in two steps: RegisterTemplates makes popups and other views known, and
 * AddServices puts the shared interface services on the node that it is given. A new view of this
 * subsystem needs its registration here.
 */
namespace Purlpaws;

/// <summary>Sets up what speaks the player's language and keeps popups in order.</summary>
sealed class UISetup : Subsystem
{
    public override void RegisterTemplates()
    {
        NetworkPopups.Register();
        NetworkActivityIndicator.Register();
        SimpleErrorPopup.Register();
        QuitGameUI.Register();
        DailyQuitPopup.Register();
        DogsIntroPopup.Register();
        HintPopup.Register();
        IsNotEnoughtUI.Register();
        HintUI.Register();
        InfoUI.Register();
        InfoDialogUI.Register();
        TooltipUI.Register();
        LogEventDebugUI.Register();
        MailBoxUI.Register();
        ChestPopupUI.Register();
        BaseTimer.Register();
        CarouselItemView.Register();
        SimpleScreenshot.Register();
        // The two tutorial views are tied to their paths here, while the others do that in their
        // own Register.
        Templates.Register(Footprint.TutorialUI, TutorialUI.Build);
        Templates.Register(Footprint.TutorialHint, TutorialHint.Build);
    }

    public override void AddServices(StartStage stage, Node services)
    {
        // Other stages add nothing, so a call for each stage still yields one set of services.
        if (stage != StartStage.UI) return;
        // Kit.Use comes before any service is added, the same order as in UIServices.Build.
        Kit.Use();
        services.Add(new LocalizationAssistant());
        services.Add(new DragThresholdResolver());
        services.Add(new UIManager());
        services.Add(new UIAssistant());
        services.Add(new MessagePool());
    }
}
