using Purlpaws.Survey;
using Purlpaws.Survey.Models;

namespace Purlpaws.Tools;

/// <summary>A player who is asked for an opinion, for samples and tests.</summary>
public static class Respondent
{
    /// <summary>The buttons from the invitation of the game's survey to its reward.</summary>
    public static readonly string[] WayThrough =
        ["Ok", "Ok", "Option 4", "Next", "Option 1", "Option 3", "Next", "Option 2", "Next", "Next"];

    public static SurveyService Service => (SurveyService)Core.Get<ISurveyService>()!;

    /// <summary>Makes the player far enough, and lets the clock run on to the next survey.</summary>
    public static Survey.Models.Survey AwaitSurvey()
    {
        var provider = Core.Get<ISurveyConfigProvider>()!;
        Drive.StepUntil(() => provider.Config is { surveys.Length: > 0 }, 5);
        var survey = provider.Config!.surveys.First(static one => TimeOf(one.endTime) > Device.UtcNow.AddDays(1));
        if (TimeOf(survey.startTime) > Device.UtcNow) Drive.MoveClock(TimeOf(survey.startTime + 1) - Device.UtcNow);
        Shopper.Become(MapVisit.LastLevel, coins: 0);
        // Who has seen that level's button isn't led back to the needles by a restart.
        PlayerSave.Important.lastClickedLevel = MapVisit.LastLevel;
        Drive.Play(0.1);
        Service.ForceUpdate();
        return survey;

        static DateTime TimeOf(long seconds) => DateTime.UnixEpoch.AddSeconds(seconds);
    }

    /// <summary>Starts the survey that is due, and taps these buttons.</summary>
    public static void Begin(params string[] taps)
    {
        AwaitSurvey();
        Service.StartPendingSurvey();
        Press(taps);
    }

    public static void Press(params string[] taps)
    {
        Drive.Play(1);
        foreach (string button in taps)
        {
            Drive.Tap(button);
            Drive.Play(1);
        }
    }

    /// <summary>Shows a notice whose two buttons lead to that address.</summary>
    public static void Announce(string url)
    {
        var notice = AwaitSurvey();
        notice.mode = Survey.Models.Survey.Mode.Info;
        notice.infoPopup = new InfoPopupSettings
        {
            descriptionText = new() { localizationKey = "surveys/join" },
            infoUrl = new() { url = url },
            ctaUrl = new() { url = url },
        };
        Service.StartPendingSurvey();
        Press();
    }
}
