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
}

/// <summary>Answers that wait to be sent.</summary>
public sealed class SurveyResponsePacket
{
    public string surveyId = "";

    /// <summary>In seconds since 1970; too late after that.</summary>
    public long expireAt;

    public bool declined;
    public string? language;
    public string? version;
    public ResponseDto[]? responses;
}

public sealed class ResponseDto
{
    public string questionId = "";

    /// <summary>A text, a list of texts, or null for a question left out.</summary>
    public JsonElement? response;
}
