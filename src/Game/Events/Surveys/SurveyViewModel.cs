/*
 * Steers one run through a survey, between the popups that report presses, the service that keeps
 * the answers and the navigator that shows what comes next. Start picks the first popup from the
 * survey's mode and status. From there the way leads through invitation, introduction and
 * questions to the reward. Each submitted answer is stored at once, while packets are sent when
 * the player leaves, declines or passes the last question. State carries the answers and the
 * status that the service last returned.
 */
using System.Globalization;
using Purlpaws.Survey.Models;
using static Purlpaws.Survey.Models.SurveyProgress;

namespace Purlpaws.Survey.ViewModel;

using Survey = Models.Survey;

public interface ISurveyFlowNavigator
{
    void NavigateToInfoPopup();
    void NavigateToJoinPopup();
    void NavigateToIntroPopup();
    /// <summary>
    /// The index counts from 0, and the view model passes only those that the survey has.
    /// </summary>
    void NavigateToQuestionsPopup(int questionIndex);
    void NavigateToRewardPopup();

    /// <param name="withPrompt">Whether the player is asked first.</param>
    void ExitFlow(bool withPrompt);

    void OpenUrl(string url);
}

/// <summary>Where one run through a survey stands.</summary>
public sealed class SurveyViewState(SurveyStatus status)
{
    /// <summary>Answers to questions that the player has gone back from: not sent, but shown again.</summary>
    readonly Dictionary<string, ResponseDto> drafts = [];

    public SurveyStatus SurveyStatus { get; set; } = status;

    /// <summary>The answers, by the question's id.</summary>
    public Dictionary<string, ResponseDto> Responses { get; } = [];

    public void SetResponse(ResponseDto answer)
    {
        // A leftover draft would hide the submitted answer, because GetResponse looks at drafts
        // first.
        drafts.Remove(answer.questionId);
        Responses[answer.questionId] = answer;
    }

    /// <summary>
    /// Leaves Responses alone: if B is drafted over a submitted A, the player sees B again while A
    /// is what gets stored.
    /// </summary>
    public void KeepDraft(ResponseDto answer) => drafts[answer.questionId] = answer;

    public ResponseDto? GetResponse(string? id) =>
        id == null ? null : drafts.GetValueOrDefault(id) ?? Responses.GetValueOrDefault(id);
}

/// <summary>Hears every press in a survey's popups, tells the service, and decides what is shown next.</summary>
public sealed class SurveyViewModel(
    Survey survey, SurveyStatus status, ISurveyService _surveyService, ISurveyFlowNavigator _navigator) : IDisposable
{
    /// <summary>
    /// Cancelled by Dispose, which ends the wait for earlier answers in Resume.
    /// </summary>
    readonly CancellationTokenSource _cts = new();

    public Survey Survey => survey;
    public SurveyViewState State { get; } = new(status);

    public void Start()
    {
        switch (survey.mode, State.SurveyStatus)
        {
            // An info survey shows its popup whatever the status is.
            case (Survey.Mode.Info, _): _navigator.NavigateToInfoPopup(); break;
            case (Survey.Mode.Survey, SurveyStatus.None): _navigator.NavigateToJoinPopup(); break;
            case (Survey.Mode.Survey, SurveyStatus.InProgress): Resume().Forget(); break;
            case (Survey.Mode.Survey, SurveyStatus.Reward): _navigator.NavigateToRewardPopup(); break;
            // A survey that was completed or declined has nothing left to show.
            default: OnSurveyExit(); break;
        }
    }

    public void OnSurveyExit() => _navigator.ExitFlow(withPrompt: false);

    public void OnSurveyExitPrompt()
    {
        // Comes before the prompt, so the answers given so far are saved whatever the player then
        // chooses.
        _surveyService.SaveAndSendPendingPackets();
        _navigator.ExitFlow(withPrompt: true);
    }

    public void OnSurveyDecline()
    {
        State.SurveyStatus = _surveyService.DeclineSurvey(survey.id);
        _surveyService.SaveAndSendPendingPackets();
        OnSurveyExit();
    }

    public void OnSurveyJoin()
    {
        // With no answers yet, this records a new survey as InProgress with a count of 0, so that
        // the next start resumes it and doesn't invite again.
        Store();
        _navigator.NavigateToIntroPopup();
    }

    public void OnStartSurvey() => OnSurveyShowQuestion(0);

    /// <summary>
    /// Shows a question. An index before the first leaves the survey, one after the last leads to the reward.
    /// </summary>
    public void OnSurveyShowQuestion(int index)
    {
        if (index >= 0 && index < survey.questions.Length)
        {
            _navigator.NavigateToQuestionsPopup(index);
            return;
        }
        _surveyService.SaveAndSendPendingPackets();
        // With 5 questions, index 5 leads to the reward and -1 leaves. A survey without questions
        // has no reward popup to go to, so it is left at any index.
        if (index < 0 || survey.questions.Length == 0) OnSurveyExit();
        else _navigator.NavigateToRewardPopup();
    }

    public bool OnSubmitResponse(int questionIndex, ResponseDto? response)
    {
        // An index outside the questions finds null and is refused like an invalid answer: nothing
        // is stored, and the status stays.
        if (survey.questions.ElementAtOrDefault(questionIndex)?.IsResponseValid(response) != true) return false;
        State.SetResponse(response!);
        Store();
        return true;
    }

    /// <summary>
    /// Works only from the status Reward. Success changes it to Completed, so a second press
    /// returns false without calling the service.
    /// </summary>
    public bool OnSurveyClaimReward() => State.SurveyStatus == SurveyStatus.Reward
        && (State.SurveyStatus = _surveyService.ClaimSurveyReward(survey.id)) == SurveyStatus.Completed;

    public bool OpenInfoUrl() => Open(survey.infoPopup?.infoUrl);

    public bool OpenInfoActionUrl() => Open(survey.infoPopup?.ctaUrl);

    public void Dispose()
    {
        _cts.Cancel();
        _cts.Dispose();
    }

    /// <summary>
    /// What a survey's link is filled in with. It identifies the player, so a filled-in link is never logged.
    /// </summary>
    static Dictionary<string, string> GetUrlParameters()
    {
        var saved = PlayerSave.Find();
        return new()
        {
            ["uid"] = saved?.commonData.tovariUserId ?? "",
            ["token"] = Hash(saved?.importantData.playerOrvantaId),
            ["tokend"] = Hash(saved?.importantData.playerDeviceId),
            ["rng"] = Kit.Digits(RandomSource.Shared.Range(0, int.MaxValue)),
            ["ts"] = SurveyService.Now.ToString(CultureInfo.InvariantCulture),
        };

        // A blank id gives an empty parameter and not the hash of a blank text.
        static string Hash(string? id) => string.IsNullOrWhiteSpace(id) ? "" : Helpers.sha256_hash(id);
    }

    /// <summary>
    /// Hands over all the answers so far, not only the newest, because the service packs the whole
    /// set each time.
    /// </summary>
    void Store() => State.SurveyStatus = _surveyService.StoreSurveyResponses(survey.id, State.Responses);

    async Task Resume()
    {
        var earlier = await _surveyService.LoadResponsesForSurvey(survey.id ?? "", _cts.Token);
        // Earlier answers become submitted ones, not drafts, so the next Store includes them. If
        // none could be loaded, the player still gets to the introduction.
        foreach (var answer in earlier?.responses?.OfType<ResponseDto>() ?? []) State.SetResponse(answer);
        _navigator.NavigateToIntroPopup();
    }

    bool Open(URLSettings? link)
    {
        if (link is not { IsValid: true }) return false;
        // The parameters are built for each press, which gives every opened link its own time and
        // random number.
        _navigator.OpenUrl(link.ResolveUrl(GetUrlParameters()));
        return true;
    }
}
