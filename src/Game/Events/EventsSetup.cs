namespace Purlpaws;

/// <summary>Sets up gifts, streaks and the events that come and go with the calendar.</summary>
sealed class EventsSetup : Subsystem
{
    // TODO(events): register the templates and screens of the other events here
    public override void RegisterTemplates()
    {
        DailyRewardUI.Register();
        DailyDealPopup.Register();
    }

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.Profile) return;
        services.Add(new WinStreaksController());
        services.Add(new DailyRewardController());
    }
}
