/*
 * Offers two previews, one that builds the question through DDRandomizer and one that thanks with
 * fixed answers.
 */
namespace Purlpaws;

/// <summary>The survey for testers.</summary>
sealed class SteeringSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(SurveyPopup.Question, "", () => DDRandomizer.Create().MakeSurveyUI()),
        new(SurveyPopup.Thanks, "", () => SurveyPopup.Thank("Easy", "Hard")),
    ];
}
