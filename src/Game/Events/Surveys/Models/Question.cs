using System.Text.Json;
using System.Text.Json.Serialization;

namespace Purlpaws.Survey.Models;

public sealed class Question
{
    public string? id;

    /// <summary>The question may be left without an answer.</summary>
    public bool optional;

    /// <summary>The name of a picture in the <see cref="SurveysDB"/>.</summary>
    public string? headerImage;

    public LocalizedString? questionText;
    public IQuestionType? questionType;

    public bool IsResponseValid(ResponseDto? answer) => answer != null && answer.questionId == id
        && (answer.response is null or { ValueKind: JsonValueKind.Null }
            ? optional
            : questionType?.IsResponseValid(answer) == true);
}

public interface IQuestionType
{
    bool IsResponseValid(ResponseDto? answer);
}

/// <summary>A choice of several options. The answer is a list of their ids.</summary>
public sealed class QuestionTypeMultiChoice : IQuestionType
{
    /// <summary>How many options have to be chosen; never fewer than one.</summary>
    public sealed class Range
    {
        public int min, max;

        [JsonIgnore]
        public bool SingleMode => min < 2 && max < 2;

        public bool Match(int chosen) => chosen >= Math.Max(min, 1) && !IsExceededBy(chosen);

        public bool IsExceededBy(int chosen) => chosen > Math.Max(max, 1);
    }

    public sealed class Option
    {
        public string? id;
        public LocalizedString? optionText;
    }

    public Range answers = new();
    public Option[] options = [];

    public string[]? TryParseResponse(ResponseDto? answer) =>
        answer?.response is { ValueKind: JsonValueKind.Array } list
            ? list.TryGetStringArray()
            : answer?.response?.TryGetString() is { } only ? [only] : null;

    public bool IsResponseValid(ResponseDto? answer) => IsResponseValid(TryParseResponse(answer));

    public bool IsResponseValid(string[]? chosen) =>
        chosen != null && answers.Match(chosen.Length) && chosen.All(id => options.Any(option => option?.id == id));
}

/// <summary>A choice of one option on a scale. The answer is its id.</summary>
public sealed class QuestionTypeScale : IQuestionType
{
    public enum Icon { Neutral = 0, Happy = 1, VeryHappy = 2, Sad = 3, VerySad = 4 }

    public sealed class Option
    {
        public string? id;
        public Icon icon;
        public LocalizedString? labelText;
    }

    public Option[] options = [];

    public string? TryParseResponse(ResponseDto? answer) => answer?.response?.TryGetString();

    public bool IsResponseValid(ResponseDto? answer) => IsResponseValid(TryParseResponse(answer));

    public bool IsResponseValid(string? chosen) =>
        !string.IsNullOrEmpty(chosen) && options.Any(option => option?.id == chosen);
}

/// <summary>A question that is answered in the player's own words.</summary>
public sealed class QuestionTypeOpenEnded : IQuestionType
{
    /// <summary>The shortest and the longest answer in characters; a bound below 1 is ignored.</summary>
    public sealed class Range
    {
        public int min, max;
    }

    public LocalizedString? placeholderText;
    public Range symbols = new();

    public string? TryParseResponse(ResponseDto? answer) => answer?.response?.TryGetString()?.Trim();

    public bool IsResponseValid(ResponseDto? answer) => IsResponseValid(TryParseResponse(answer));

    public bool IsResponseValid(string? text) =>
        text?.Trim().Length is { } length && length >= symbols.min && (symbols.max < 1 || length <= symbols.max);
}

/// <summary>Reads answers, which may come back from a server in any form. What doesn't fit is null.</summary>
public static class JTokenExtensions
{
    public static string? TryGetString(this JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.String => value.GetString(),
        JsonValueKind.Number or JsonValueKind.True or JsonValueKind.False => value.GetRawText(),
        _ => null,
    };

    public static string[]? TryGetStringArray(this JsonElement value)
    {
        if (value.ValueKind != JsonValueKind.Array) return null;
        string[] texts = [.. value.EnumerateArray().Select(TryGetString).OfType<string>()];
        return texts.Length == value.GetArrayLength() ? texts : null;
    }
}
