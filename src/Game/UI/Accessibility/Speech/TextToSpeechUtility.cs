/*
 * Turns a text into a sound clip with one POST to the speech service. GetSpeechAudioFromGoogle
 * builds the request, sends it, waits, and lets HasError judge the outcome before it decodes the
 * body. The private records mirror the JSON, so their member names are the keys on the wire and
 * can't be renamed freely.
 */
using System.Text.Json;
using static Purlpaws.SpecialAbilitiesConstants;

namespace Purlpaws;

/// <summary>One exchange with the speech service: a text goes out as JSON, and an MP3 comes back in it.</summary>
static class TextToSpeechUtility
{
    const int TimeoutMilliseconds = 15_000;

    /// <summary>Every failure is an exception whose message can be logged: none holds the key.</summary>
    public static async Task<SoundClip> GetSpeechAudioFromGoogle(
        string? key, string text, VoiceData voice, CancellationToken cancellation)
    {
        if (string.IsNullOrEmpty(key)) throw new ArgumentException("Api key is null or empty!");
        using var request = CreatePostWebRequest(key, new SpeechRequestData(new(text), voice, AudioConfig.Default));
        request.Send();
        await Helpers.WaitWhileTrueOrTimeout(() => !request.IsDone, TimeoutMilliseconds, cancellation);
        // An error message from outside may quote the key, so it is blanked out here. Replace
        // throws on an empty search string, which the check at the top rules out.
        if (HasError(request) is { } error) throw new IOException(error.ToString().Replace(key, "…"));

        byte[] answer = request.Body;
        return await Tasks.InBackground(() => Recordings.FromMp3("speech",
            JsonSerializer.Deserialize<AudioData>(answer)?.audioContent ?? throw new IOException("No sound came")));
    }

    static HttpRequest CreatePostWebRequest(string key, SpeechRequestData body)
    {
        var request = HttpRequest.Post(GOOGLE_TEXT_TO_SPEECH_URL, JsonSerializer.SerializeToUtf8Bytes(body));
        request.SetHeader("X-Goog-Api-Key", key);
        request.SetHeader("Content-Type", "application/json; charset=utf-8");
        return request;
    }

    static Error? HasError(HttpRequest request)
    {
        if (!request.IsDone) return new Error(0, "No answer in time");
        if (request is { Status: 200 or 201, Failure: HttpFailure.None }) return null;
        // The service's own error is preferred. A body that isn't JSON, or has no error in it,
        // falls back to the status and the request's error text.
        return ConvertToBadRequestData(request.Body)?.error ?? new Error(request.Status, request.Error);
    }

    static BadRequestData? ConvertToBadRequestData(byte[] body)
    {
        try
        {
            return JsonSerializer.Deserialize<BadRequestData>(body);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    sealed record SpeechRequestData(Input input, VoiceData voice, AudioConfig audioConfig);

    sealed record Input(string text);

    sealed record AudioConfig(string audioEncoding, float pitch, float speakingRate)
    {
        public static AudioConfig Default => new(DEFAULT_AUDIO_ENCODING, DEFAULT_PITCH, DEFAULT_SPEAKING_RATE);
    }

    /// <summary>
    /// The sound is Base64 text in the JSON, which the serializer decodes into bytes. Without that
    /// key the array is null, and the caller throws.
    /// </summary>
    sealed record AudioData(byte[]? audioContent);

    sealed record BadRequestData(Error? error);

    sealed record Error(int code, string? message, string? status = null, Detail[]? details = null)
    {
        public override string ToString() => $"Error!Code: '{code}'\r\nStatus: '{status}'\r\n"
            + $"Message: '{message}'Details: '{string.Join<Detail>(' ', details ?? [])}'";
    }

    sealed record Detail(string? reason, string? domain, Metadata? metadata);

    sealed record Metadata(string? service);
}
