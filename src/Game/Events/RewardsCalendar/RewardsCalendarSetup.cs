/*
 * Makes the calendar's screens loadable by key and, once the profile stage starts, adds its config
 * provider and logic to the services.
 */
using Purlpaws.RewardsCalendar;
using Purlpaws.RewardsCalendar.Views;

namespace Purlpaws;

/// <summary>Sets up the rewards calendar. Its screens are assets, since each calendar names its own.</summary>
sealed class RewardsCalendarSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        Offer(Footprint.RewardsCalendarView, RewardsCalendarView.Build);
        Offer(Footprint.RewardsCalendarTutorialUri, RewardsCalendarViewInfo.Build);
        Offer(Footprint.RewardsCalendarRewardPopup, RewardsCalendarRewardPopup.Build);
        Assets.Offer(CalendarRibbonView.Icon,
            static () => new Template(CalendarRibbonView.Icon, CalendarRibbonView.BuildIcon));
    }

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.Profile) return;
        services.Add(new RewardsCalendarConfigProvider());
        services.Add(new RewardsCalendarLogicInstaller());
    }

    static void Offer(string key, Func<Node> build)
    {
        // One builder goes under the same key twice: as a template, and as an asset, which is how
        // the views service loads the screens a calendar names. The asset's template is made only
        // when asked for.
        Templates.Register(key, build);
        Assets.Offer(key, () => new Template(key, build));
    }
}
