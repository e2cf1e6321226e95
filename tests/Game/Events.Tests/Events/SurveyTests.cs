/*
 * Exercises the survey feature from two sides: small tests deserialize questions, conditions and
 * links and call them directly, while the longer ones start a game, skip to the map and walk
 * through a survey by its buttons. Those walks share WayThrough, a list of presses; a test takes a
 * slice of it to stop at a chosen popup and then reads the popup's nodes or the saved profile.
 * StartGame and SkipToMap come first, since Saved, Status and the popups belong to a running game.
 * Tests of an absent backend replace its route before any answer is given.
 */
using System.Text.Json;
using Purlpaws.Survey;
using Purlpaws.Survey.Models;
using Purlpaws.Survey.View;
using static Purlpaws.Survey.Models.SurveyProgress;
using static Purlpaws.Tools.Respondent;

namespace Purlpaws.Tests.Events;

public sealed class SurveyTests : GameTest
{
    const string Models = "Purlpaws.Survey.Models";

    static PersistedData Saved => Core.Get<ProfileAssistant>()!.userProfile.persistedData;

    /// <summary>
    /// Single() throws unless the profile holds exactly one survey response, so each read also
    /// asserts that no second survey was recorded.
    /// </summary>
    static SurveyStatus Status =>
        Saved.characterData.surveyParticipationData.surveyResponses.Values.Single().surveyStatus;

    /// <summary>
    /// True whenever no navigator node is found, so also before a survey has begun.
    /// </summary>
    static bool IsOver => Nodes.First<SurveyFlowNavigator>() == null;

    /// <summary>
    /// With min and max both 0, one choice passes and two fail. A bare "a" counts as a list of one,
    /// the number 3 matches the option with id "3", and an object in the list spoils the whole
    /// answer. Text is measured without its outer blanks: " hi " has 2 symbols and fits 1 to 2,
    /// "hey" has 3 and does not, and three blanks count as 0.
    /// </summary>
    [Theory]
    [InlineData("MultiChoice", """ "answers": {"min": 0, "max": 0} """, """["a"]""", true)]
    [InlineData("MultiChoice", """ "answers": {"min": 0, "max": 0} """, """["a", "3"]""", false)]
    [InlineData("MultiChoice", """ "answers": {"min": 2, "max": 3} """, """["a", 3]""", true)]
    [InlineData("MultiChoice", """ "answers": {"min": 1, "max": 2} """, "\"a\"", true)]
    [InlineData("MultiChoice", """ "answers": {"min": 1, "max": 2} """, """["a", {}]""", false)]
    [InlineData("Scale", """ "x": 0 """, "3", true)]
    [InlineData("Scale", """ "x": 0 """, "\"b\"", false)]
    [InlineData("Scale", """ "x": 0 """, "null", false)]
    [InlineData("OpenEnded", """ "symbols": {"min": 0, "max": 0} """, "\"   \"", true)]
    [InlineData("OpenEnded", """ "symbols": {"min": 1, "max": 0} """, "\"   \"", false)]
    [InlineData("OpenEnded", """ "symbols": {"min": 1, "max": 2} """, "\" hi \"", true)]
    [InlineData("OpenEnded", """ "symbols": {"min": 1, "max": 2} """, "\"hey\"", false)]
    public void An_answer_is_judged_by_its_question(string kind, string limits, string answer, bool isValid)
    {
        // With the $$ prefix only double braces interpolate, so the single ones stay JSON. The
        // limits come in as a whole property because its name differs from kind to kind.
        var question = DotNetJsonParser.PolyDeserialize<Question>($$"""
            { "id": "q", "questionType": { "$type": "{{Models}}.QuestionType{{kind}}, Main", {{limits}},
              "options": [{ "id": "a" }, { "id": "3" }] } }
            """)!;
        Assert.Equal(isValid,
            question.IsResponseValid(new() { questionId = "q", response = JsonElement.Parse(answer) }));
    }

    /// <summary>
    /// The context sets nothing but a language, so LevelIs fails while HasNotParticipatedInSurveys
    /// passes. A null among the "or" entries or in place of the "and" list does no harm, but a
    /// group that has an "and" and no "when" is not met, even though its child is Always.
    /// </summary>
    [Theory]
    [InlineData("""{ "or": [null, { "when": { "$type": "@Always, Main" } }] }""", true)]
    [InlineData("""{ "show": { "and": [{ "$type": "@Always, Main" }] } }""", false)]
    [InlineData("""{ "show": { "when": { "$type": "@LevelIs, Main", "compareType": 3, "level": 0 } } }""", false)]
    [InlineData("""{ "show": { "when": { "$type": "@LanguageIsIn, Main", "languages": ["Thai"] }, "and": null } }""",
        true)]
    [InlineData("""{ "show": { "when": { "$type": "@HasNotParticipatedInSurveys, Main" } } }""", true)]
    public void Conditions_that_lack_something_are_not_met(string conditions, bool areMet) => Assert.Equal(areMet,
        DotNetJsonParser.PolyDeserialize<OrConditions>(conditions.Replace("@", $"{Models}."))!
            .Evaluate(new ConditionContext { CurrentLanguage = "Thai" }));

    /// <summary>
    /// ThrowsAny accepts derived exception types too, so the test does not depend on which one the
    /// parser throws.
    /// </summary>
    [Fact]
    public void A_document_can_name_no_other_class() => Assert.ThrowsAny<Exception>(static () =>
        DotNetJsonParser.PolyDeserialize<AndConditions>("""{ "when": { "$type": "Purlpaws.Inventory, Main" } }"""));

    [Fact]
    public void A_survey_left_in_the_middle_goes_on_after_a_restart_and_pays_once()
    {
        var stage = StartGame();
        stage.SkipToMap();
        Begin([.. WayThrough[..4], "Close", "Ok"]);
        Assert.Equal((true, SurveyStatus.InProgress), (IsOver, Status));
        // The list empties once the answers are sent. The restart has to wait for that, or the
        // backend would have no first answer to give back.
        StepUntil(static () => Saved.commonData.pendingSurveyPackets.Count == 0, 5);

        stage.Restart();
        stage.SkipToMap();
        // The first answer comes back from the backend, so "Next" works at once.
        Begin(["Ok", .. WayThrough[3..]]);
        Assert.False(Service.StartPendingSurvey());
        Play(1);
        // Pressed twice on purpose: the whole coin balance is compared below with a single reward,
        // so a second payment would show.
        PressBack();
        PressBack();
        StepUntil(static () => IsOver, 5);
        var (id, _) = Saved.characterData.surveyParticipationData.surveyResponses.Single();
        var survey = Core.Get<ISurveyConfigProvider>()!.Config!.surveys.Single(survey => survey.id == id);
        Assert.Equal((SurveyStatus.Completed, survey.reward!.quantity, false),
            (Status, Core.Get<Inventory>()!.CoinsItem.quantity, Service.HasPendingSurveys));
    }

    [Fact]
    public void A_question_lets_nobody_pass_without_an_answer_that_fits()
    {
        StartGame().SkipToMap();
        Begin(WayThrough[..4]);
        var popup = Nodes.First<SurveyQuestionPopup>()!;
        // The options toggle and add up: 1, then 1 and 2, both fit; adding 3 makes one too many;
        // pressing 3 again takes it out and leaves two, which fit. The line about skipping stays
        // visible even when the answer fits.
        foreach (var (option, fits) in ((int, bool)[])[(1, true), (2, true), (3, false), (3, true)])
        {
            Tap($"Option {option}");
            Assert.Equal((fits, fits ? "This one can’t be skipped." : "That’s too many."),
                (popup.okButton.Interactable, popup.requiredText.text));
            Play(0.6); // or the next press would be the second of a double click
        }
    }

    [Fact]
    public void Only_too_many_options_are_called_so_where_two_are_asked_for()
    {
        StartGame().SkipToMap();
        ((Survey.Models.QuestionTypeMultiChoice)AwaitSurvey().questions[1].questionType!).answers.min = 2;
        // The minimum was raised before this, so the popup opens with it. One option is then too
        // few and three are too many, and only the second case may get the text about too many.
        Begin(WayThrough[..4]);
        Tap("Option 1");
        var popup = Nodes.First<SurveyQuestionPopup>()!;
        Assert.Equal((false, "This one can’t be skipped."), (popup.okButton.Interactable, popup.requiredText.text));
        Press("Option 2", "Option 3");
        Assert.Equal((false, "That’s too many."), (popup.okButton.Interactable, popup.requiredText.text));
    }

    [Fact]
    public void An_optional_question_takes_an_answer_that_fits_or_none()
    {
        StartGame().SkipToMap();
        AwaitSurvey().questions[1].optional = true;
        Begin(WayThrough[..4]);
        var popup = Nodes.First<SurveyQuestionPopup>()!;
        // Nothing is chosen yet, so the button works and the text is hidden. Being optional lifts
        // only the lower limit: three options still block the button.
        Assert.Equal((true, false), (popup.okButton.Interactable, popup.requiredText.Node.Active));
        Press("Option 1", "Option 2", "Option 3");
        Assert.Equal((false, true), (popup.okButton.Interactable, popup.requiredText.Node.Active));
    }

    [Fact]
    public void No_word_of_a_long_wish_is_lost_not_even_by_going_back()
    {
        StartGame().SkipToMap();
        // The 503 keeps the packet in the pending list, where the end of the test reads the answer
        // back.
        LocalBackend.Map("POST", "survey/{id}", static _ => Answer.Text(503, ""));
        Begin(WayThrough[..9]);
        var field = Nodes.First<OpenEndedView>()!.inputField;
        Tap(field);
        // One character more than the field keeps: of 201 typed, 200 remain, both after going back
        // and in the packet.
        Input.FeedText(new string('x', 201));
        Play(0.5);
        Nodes.First<SurveyQuestionPopup>()!.Back();
        Play(1);
        Press("Next");
        Assert.Equal(new string('x', 200), Nodes.First<OpenEndedView>()!.inputField.Text);

        Press("Next");
        Assert.Contains(Saved.commonData.pendingSurveyPackets.Values.Single().responses!,
            static answer => answer.response?.TryGetString()?.Length == 200);
    }

    [Fact]
    public void A_back_key_between_two_questions_does_not_reach_the_map()
    {
        StartGame().SkipToMap();
        Outfitter.Adopt("cat_red");
        Begin(WayThrough[..7]);
        PressBack();
        // The second back key comes only 0.1 seconds after the first, while the questions are
        // changing. It may neither go back beyond question 1 nor leave the map. Opening and
        // refusing the quit popup then shows that the question still responds.
        Play(0.1);
        PressBack();
        Press("Close", "Stay");
        Assert.Equal((SceneName.Map, 1, null), (Core.Get<SceneManager>()!.CurrentScene!.SceneName,
            Nodes.First<SurveyQuestionPopup>()!.QuestionIndex, Nodes.First<SurveyQuitPopup>()));
    }

    [Fact]
    public void The_maps_ribbon_comes_and_goes_with_the_survey()
    {
        StartGame().SkipToMap();
        var (survey, ribbon) = (AwaitSurvey(), Nodes.First<MapSceneUI>()!.SurveyRibbon.Node);
        Assert.True(ribbon.Active);
        // Sets the server's clock to one second past the survey's end; the ribbon then gets 1.5
        // seconds to notice. Going back a day lies before the end again, so it returns.
        MoveClock(DateTime.UnixEpoch.AddSeconds(survey.endTime + 1) - UnbiasedTime.ServerTime);
        Play(1.5);
        Assert.False(ribbon.Active);
        MoveClock(TimeSpan.FromDays(-1));
        Play(1.5);
        Assert.True(ribbon.Active);
    }

    [Fact]
    public void An_unclaimed_reward_outlasts_its_survey_and_a_declined_one_never_returns()
    {
        StartGame().SkipToMap();
        var survey = AwaitSurvey();
        MoveClock(TimeSpan.FromDays(30));
        Play(0.1);
        // Both checks use the same survey after the 30 days: a state of Reward still passes,
        // InProgress does not.
        Assert.True(Service.CheckSurveyCondition(survey, new() { surveyStatus = SurveyStatus.Reward }));
        Assert.False(Service.CheckSurveyCondition(survey, new() { surveyStatus = SurveyStatus.InProgress }));

        MoveClock(TimeSpan.FromDays(-30));
        AwaitSurvey();
        Press("Survey", "Decline");
        Assert.Null(Nodes.First<EventRibbonViewSurvey>());
        Assert.Equal((true, SurveyStatus.Declined, false), (IsOver, Status, Service.HasPendingSurveys));
    }

    [Fact]
    public void Answers_given_while_the_backend_is_away_are_kept_and_sent_later()
    {
        StartGame().SkipToMap();
        LocalBackend.Map("POST", "survey/{id}", static _ => Answer.Text(503, ""));
        Begin([.. WayThrough[..4], "Close", "Ok"]);
        // The backend refused the answers, so a button that works at once shows that the first
        // answer came from the profile. Coming back must not add a second packet either.
        Begin("Ok");
        Assert.True(Nodes.First<SurveyQuestionPopup>()!.okButton.Interactable);
        Assert.Single(Saved.commonData.pendingSurveyPackets);

        // Puts the regular survey routes back in place of the 503, so that the kept packet can now
        // be delivered.
        Purlpaws.Survey.Backend.SurveyRoutes.Map();
        Service.SaveAndSendPendingPackets();
        StepUntil(static () => Saved.commonData.pendingSurveyPackets.Count == 0, 5);
    }

    /// <summary>
    /// Neither phone link applies where the tests run, so the general url has to win although both
    /// others are set.
    /// </summary>
    [Fact]
    public void A_desktop_opens_no_link_that_is_meant_for_phones() =>
        Assert.Equal("all", new URLSettings { url = "all", ios = "one", android = "other" }.RawUrl);

    /// <summary>
    /// A blank value counts as none, so {uid} stays as it is. In "1&amp;7" the ampersand becomes
    /// %26, which gives 1%267 and keeps it from starting a new parameter.
    /// </summary>
    [Fact]
    public void A_link_gets_its_values_escaped_and_keeps_the_places_that_have_none() => Assert.Equal(
        "https://a.b/?u={uid}&t=1%267",
        new URLSettings { url = "https://a.b/?u={uid}&t={ts}" }.ResolveUrl([new("uid", " "), new("ts", "1&7")]));
}
