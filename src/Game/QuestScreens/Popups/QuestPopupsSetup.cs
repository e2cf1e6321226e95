namespace Purlpaws;

/// <summary>Sets up the popups of quests, and the pictures of their targets.</summary>
sealed class QuestPopupsSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        QuestPopupUI.Register();
        InvitationPopupUI.Register();
        QuestTargets.Register();
    }
}
