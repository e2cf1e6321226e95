using Purlpaws.Survey.Models;
using static Purlpaws.Survey.Models.SurveyProgress;

namespace Purlpaws.Survey;

/// <summary>Offers surveys, keeps their answers and sends them on. What it refuses, it logs.</summary>
public interface ISurveyService
{
    bool HasPendingSurveys { get; }

    /// <summary>The title of the first pending survey.</summary>
    LocalizedString? SurveyTitle { get; }

    /// <summary>The first pending survey pays something.</summary>
    bool DisplayPrizeBox { get; }

    event Action? OnPendingSurveysUpdated;

    /// <param name="responses">By question. Only the valid ones are kept, and nothing is sent yet.</param>
    SurveyStatus StoreSurveyResponses(string? surveyId, IReadOnlyDictionary<string, ResponseDto> responses);

    SurveyStatus DeclineSurvey(string? surveyId);
    SurveyStatus ClaimSurveyReward(string? surveyId);
    void SaveAndSendPendingPackets();

    /// <summary>The answers that the player has given before; null if they can't be loaded.</summary>
    Task<SurveyResponsesDto?> LoadResponsesForSurvey(string surveyId, CancellationToken token);

    bool StartPendingSurvey();
}
