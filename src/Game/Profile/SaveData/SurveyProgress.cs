using System.Text.Json;

namespace Purlpaws.Survey.Models;

/// <summary>How far the player is with a survey.</summary>
public sealed class SurveyProgress
{
    public enum SurveyStatus
    {
        None = 0,
        InProgress = 1,
        Declined = 2,
        Completed = 3,
        Reward = 4,
    }

    public string surveyId = "";
    public SurveyStatus surveyStatus;
    public int responsesCount;

    /// <summary>The survey takes no more answers.</summary>
    internal bool IsFinished => surveyStatus is SurveyStatus.Declined or SurveyStatus.Completed or SurveyStatus.Reward;

    internal bool HasReward => surveyStatus == SurveyStatus.Reward;
    internal bool InProgress => surveyStatus == SurveyStatus.InProgress;
    internal bool IsDeclined => surveyStatus == SurveyStatus.Declined;
    internal bool Participated => InProgress || (IsFinished && !IsDeclined);
}

/// <summary>Answers that wait to be sent.</summary>
public sealed class SurveyResponsePacket
{
    public string surveyId = "";

    /// <summary>When the survey ends, in seconds since 1970.</summary>
    public long expireAt;

    public bool declined;
    public string? language;
    public string? version;
    public ResponseDto[]? responses;

    public SurveyResponsesDto ResponsesDto() => new() { language = language, version = version, responses = responses };

    public SurveyDeclineDto DeclinedDto() => new() { language = language, version = version };
}

public sealed class SurveyResponsesDto
{
    public string? language, version;
    public ResponseDto[]? responses;
}

public sealed class SurveyDeclineDto
{
    public string? language, version;
}

public sealed class ResponseDto
{
    public string questionId = "";

    /// <summary>A text, a list of texts, or null for a question left out.</summary>
    public JsonElement? response;

    public static ResponseDto To(string questionId, object? answer) =>
        new() { questionId = questionId, response = answer == null ? null : JsonSerializer.SerializeToElement(answer) };
}
