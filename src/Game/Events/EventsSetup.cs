namespace Purlpaws;

/// <summary>Sets up the daily gift and the win streaks.</summary>
sealed class EventsSetup : Subsystem
{
    public override void RegisterTemplates() => DailyRewardUI.Register();

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.Profile) return;
        services.Add(new WinStreaksController());
        services.Add(new DailyRewardController());
    }
}
