/*
 * Fills a popup with the calendar's title, three sample boxes, an explanation, a countdown and two
 * ways onward. Build creates the window and its view, but the title, end time and follow-up action
 * arrive later through Setup. The close button and the Go button share Proceed, so closing the
 * popup also leads on.
 */
namespace Purlpaws.RewardsCalendar.Views;

/// <summary>Explains the calendar, and leads on to it.</summary>
public sealed class RewardsCalendarViewInfo : AnimatedUIBackable
{
    readonly BaseTimer _timerInfo;
    readonly TextProxy _titleText;

    Action? _onProceedClick;

    RewardsCalendarViewInfo(PopupWindow window)
    {
        window.AddPet(PetMood.Happy);
        _titleText = window.Panel.Title;
        window.Panel.Frame.AddRect("Name").Pinned(Anchor.Top, 0, 102)
            .AddEventSign("map/ribbon_calendar", "calendar/icon");
        var field = window.AddYarnField(400);
        foreach (var (index, skin) in Models.CalendarReward.Skins.Take(3).Index())
        {
            // Indexes 0, 1 and 2 give x = -320, 0 and 320, which centres the row; the middle box
            // alone plays the ready clip.
            field.AddRect("Box").At((index - 1) * 320, -30).Scaled(0.62f).Node.Add(new Skeleton
            {
                Data = SkeletonData.Get(RewardView.BoxSkeleton),
                StartSkin = skin,
                StartClip = index == 1 ? "reward_ready" : "reward_static",
            });
        }
        window.AddPhrase("Text", "calendar/explanation", Theme.Text);
        _timerInfo = window.AddCountdown("Time");
        window.AddCloseButton(Proceed);
        window.Buttons.AddMainButton("Go", "calendar/go", Proceed);
    }

    public void Setup(Models.RewardsCalendar model, Action onProceedClick)
    {
        (_onProceedClick, _titleText.text) = (onProceedClick, model.title?.value ?? "");
        CountDown(_timerInfo, model.EndTime);
    }

    /// <summary>Counts down to the end of the calendar, and then says that it is over.</summary>
    internal static void CountDown(BaseTimer timer, DateTime end)
    {
        if (UnbiasedTime.Now >= end)
        {
            SayFinished();
            return;
        }
        // Subscribed before the timer starts, so an expiry raised during Setup is heard as well.
        timer.OnTimeExpired += SayFinished;
        timer.Setup(end);

        void SayFinished()
        {
            // Does nothing when the end had already passed, as the handler was not added then.
            timer.OnTimeExpired -= SayFinished;
            timer.Setup(new LocalizedString { localizationKey = "ui/fw_timer/finished_label" });
        }
    }

    internal static Node Build()
    {
        var window = new PopupWindow(Footprint.RewardsCalendarTutorialUri, "map/ribbon_calendar");
        return window.For(new RewardsCalendarViewInfo(window));
    }

    void Proceed()
    {
        // The field is cleared before the action runs, so a second press can't run it again.
        var proceed = _onProceedClick;
        _onProceedClick = null;
        HideAndDestroy();
        proceed.SafeInvoke();
    }
}
