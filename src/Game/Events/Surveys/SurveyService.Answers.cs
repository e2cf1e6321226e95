/*
 * Answers and refusals both go through Store, reward claims through ClaimSurveyReward. Each gets
 * the survey and the save from Find, checks the progress already saved, and finishes in Record,
 * which writes the new status, saves, and has the offered list rebuilt. A refusal along the way
 * logs a warning and leaves the progress as it was. The status that comes back is the one the
 * caller should go on with.
 */
using Purlpaws.DLC;
using Purlpaws.Survey.Models;
using static Purlpaws.Survey.Models.SurveyProgress;

namespace Purlpaws.Survey;

using Survey = Models.Survey;

// What the player says goes into the save: how far they are, and a packet that waits to be sent.
public sealed partial class SurveyService
{
    const string RewardEvent = "survey_reward";

    public SurveyStatus StoreSurveyResponses(string? surveyId, IReadOnlyDictionary<string, ResponseDto> responses) =>
        Store(surveyId, responses);

    public SurveyStatus DeclineSurvey(string? surveyId) => Store(surveyId, responses: null);

    public SurveyStatus ClaimSurveyReward(string? surveyId)
    {
        if (string.IsNullOrWhiteSpace(surveyId))
            return Refuse("Can't claim reward from empty survey", SurveyStatus.None);
        string failure = $"Can't claim reward from survey {surveyId}.";
        // Find has already logged why it failed, so None is returned without another warning.
        if (Find(surveyId, failure) is not var (survey, saved)) return SurveyStatus.None;

        if (ProgressOf(survey) is not { HasReward: true } progress)
            return Refuse($"{failure} Survey doesn't have pending rewards", StatusOf(survey));
        // The item is handed over before the status turns to Completed. If Grant fails, Record
        // isn't reached and the survey keeps its pending reward.
        if (!Grant(survey.reward)) return Refuse($"{failure} Unsupported reward type", progress.surveyStatus);
        return Record(saved, surveyId, SurveyStatus.Completed, progress.responsesCount);
    }

    /// <returns>False for a thing that surveys can't pay. One that the game doesn't know counts as paid.</returns>
    static bool Grant(RewardSettings? reward)
    {
        if (Core.Get<ItemDB>()?.GetItemSafe(reward?.guid) is not { } item) return true;
        // Only items with the tag None can be paid out. Another tag, or a missing inventory, gives
        // false before anything has been counted.
        if (item.itemTag != ItemTag.None || Core.Get<Inventory>() is not { } inventory) return false;

        var owned = inventory.GetOrCreateInventoryItemByGUID(item.guid);
        var payload = new Payload
        {
            ["location_type"] = "survey",
            ["locationName"] = RewardEvent,
            ["event_id"] = RewardEvent,
            ["is_reward"] = true,
            ["itemReward"] = item,
            ["itemRewardQuantity"] = reward!.quantity,
            ["packageName"] = item.name,
        };
        AnalyticCurrencyHelper.UpdateCurrency(AnalyticUpdateType.Increment, CurrencyType.Award, owned, reward.quantity);
        inventory.IncCount(owned, reward.quantity, payload);
        payload["locationName"] = RewardEvent;
        Core.GetOrDefault<IEconomyAnalyticsLogger>()?.LogCollectSurveyReward(payload);
        AnalyticHelper.rewardCollectGroupData.Clear();
        return true;
    }

    /// <param name="responses">Null declines.</param>
    SurveyStatus Store(string? surveyId, IReadOnlyDictionary<string, ResponseDto>? responses)
    {
        if (string.IsNullOrWhiteSpace(surveyId)) return Refuse("Can't save empty response", SurveyStatus.None);
        if (Find(surveyId, $"Can't save response for survey {surveyId}.") is not var (survey, saved))
            return SurveyStatus.None;
        var progress = ProgressOf(survey);
        // A finished survey is closed to late input: its saved status comes back, and no packet is
        // queued.
        if (progress is { IsFinished: true }) return progress.surveyStatus;
        if (responses == null)
        {
            // Null answers make Pack mark the packet as declined.
            saved.commonData.AddPendingSurveyPacket(Pack(survey, null));
            return Record(saved, surveyId, SurveyStatus.Declined, 0);
        }

        // Walks the questions and not the dictionary, so answers come out in question order, and
        // those that belong to no question of this survey are left out.
        ResponseDto[] valid =
        [
            .. survey.questions.Where(question => question?.IsResponseValid(AnswerTo(question)) == true)
                .Select(AnswerTo).OfType<ResponseDto>(),
        ];
        // With 3 valid answers to 5 questions the survey is InProgress with a count of 3; with 5
        // it is whole and goes to Reward.
        bool isWhole = valid.Length >= survey.questions.Length;
        // A smaller set must not overwrite a larger one. If 3 answers are saved and the survey is
        // entered again with none, the saved status, count and packet stay. Without progress the
        // comparison is false and the first entry is recorded.
        if (!isWhole && progress?.responsesCount > valid.Length) return progress.surveyStatus;

        // After the end a waiting packet is withdrawn, but the progress is still recorded below.
        // An empty set, as on joining, queues nothing.
        if (survey.endTime < Now) saved.commonData.RemovePendingSurveyPacket(surveyId);
        else if (valid.Length > 0) saved.commonData.AddPendingSurveyPacket(Pack(survey, valid));
        return Record(saved, surveyId, isWhole ? SurveyStatus.Reward : SurveyStatus.InProgress, valid.Length);

        ResponseDto? AnswerTo(Question question) => responses.GetValueOrDefault(question.id ?? "");
    }

    /// <summary>The survey, and the save of the player to whom it was offered.</summary>
    (Survey, PersistedData)? Find(string surveyId, string failure)
    {
        var survey = AllSurveys.FirstOrDefault(one => one.id == surveyId);
        // The checks build on each other: the profile is validated only once it is known to exist.
        // No fault means that both survey and Profile are there, which the return below relies on.
        string? fault = survey == null ? $"Can't find survey with guid {surveyId}."
            : Profile == null ? $"{failure} Current user profile is <null>"
            : !_conditionContext.ValidateUserProfile(Profile)
                ? $"{failure} Current user profile is not the same who started the survey."
                : null;
        return fault == null ? (survey!, Profile!.persistedData) : Refuse<(Survey, PersistedData)?>(fault, null);
    }

    /// <summary>
    /// The end of the survey becomes the packet's expiry, so that Send can discard it later without
    /// looking at the config.
    /// </summary>
    SurveyResponsePacket Pack(Survey survey, ResponseDto[]? responses) => new()
    {
        surveyId = survey.id!,
        expireAt = survey.endTime,
        declined = responses == null,
        language = _conditionContext.CurrentLanguage,
        version = _currentConfig?.version,
        responses = responses,
    };

    /// <summary>
    /// The progress has to be written first, since Save stores it and Reevaluate reads it to decide
    /// whether the survey is still offered.
    /// </summary>
    SurveyStatus Record(PersistedData saved, string surveyId, SurveyStatus status, int count)
    {
        saved.characterData.surveyParticipationData
            .SetSurveyResponse(new() { surveyId = surveyId, surveyStatus = status, responsesCount = count });
        Save();
        Reevaluate();
        return status;
    }

    /// <summary>
    /// Progress lies in the character data and waiting packets in the common data, so both are
    /// saved.
    /// </summary>
    static void Save()
    {
        SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
        SaveGameAssistant.Save(ESaveCaterogy.Common, force: false);
    }
}
