/*
 * Lists the popups of a survey as samples, each reached by having Respondent follow part of one
 * shared way.
 */
using Purlpaws.Survey.View;

namespace Purlpaws;

/// <summary>A survey, from its invitation to its reward.</summary>
sealed class SurveysSamples : SampleSet
{
    /// <summary>
    /// Samples take slices of it: way[..3] is the first three entries, way[..^1] all but the last.
    /// A change to its order or length therefore changes which popup a sample ends on.
    /// </summary>
    static readonly string[] way = Respondent.WayThrough;

    protected override Sample[] Samples =>
    [
        new(nameof(SurveyJoinPopup), "", () => Respondent.Begin()),
        new(nameof(SurveyIntroPopup), "", () =>
        {
            Outfitter.AdoptBramble();
            Respondent.Begin(way[..1]);
        }),
        new(nameof(SurveyQuestionPopup), "scale", () => Respondent.Begin(way[..3])),
        new(nameof(SurveyQuestionPopup), "choices", () => Respondent.Begin(way[..6])),
        new(nameof(SurveyQuestionPopup), "own-words", () => Respondent.Begin(way[..^1])),
        new(nameof(SurveyQuitPopup), "", () => Respondent.Begin([.. way[..2], "Close"])),
        new(nameof(SurveyRewardPopup), "", () => Respondent.Begin(way)) { Seconds = 3 },
        new(nameof(SurveyInfoPopup), "", () => Respondent.Announce("https://example.org/")),
    ];
}
