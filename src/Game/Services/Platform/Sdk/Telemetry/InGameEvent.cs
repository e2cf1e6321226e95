/*
 * Describes the milestones of a game as records whose properties become the JSON that goes to the
 * platform. Each derived record passes a fixed event name to the base, which keeps it out of the
 * JSON, and adds the values of its own. ToJson writes them with shared settings, among them a
 * converter that gives whole doubles a decimal point.
 */
using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvanta;

/// <summary>A milestone that the platform wants to hear of.</summary>
public abstract record InGameEvent([property: JsonIgnore] string name)
{
    static readonly JsonSerializerOptions settings = new()
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new JsonStringEnumConverter(), new WithDecimalPoint() },
    };

    /// <summary>
    /// The runtime type is passed because serializing as InGameEvent would leave out the properties
    /// of the derived records.
    /// </summary>
    public virtual string ToJson() => JsonSerializer.Serialize(this, GetType(), settings);

    /// <summary>The platform takes 3 for an integer; it wants 3.0.</summary>
    sealed class WithDecimalPoint : JsonConverter<double>
    {
        public override double Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.GetDouble();

        public override void Write(Utf8JsonWriter writer, double value, JsonSerializerOptions options)
        {
            string text = value.ToString("R", CultureInfo.InvariantCulture);
            // 3 becomes 3.0, while 2.5 and 1E+20 already read as fractional and stay as they are.
            // NaN and the infinities go out as strings, since JSON has no numbers for them.
            if (!double.IsFinite(value)) writer.WriteStringValue(text);
            else writer.WriteRawValue(text.AsSpan().ContainsAny('.', 'E') ? text : text + ".0");
        }
    }
}

public sealed record NewGameStart() : InGameEvent("game.inGame.NewGameStart");

public sealed record FirstTimeUserExperienceStart() : InGameEvent("game.inGame.FTUEStart");

public sealed record FirstTimeUserExperienceStepComplete(double stepNumber, string? stepName, string? stepDesc)
    : InGameEvent("game.inGame.FTUEStepComplete");

public sealed record FirstTimeUserExperienceComplete() : InGameEvent("game.inGame.FTUEComplete");

public sealed record ProgressCheckpointComplete(
    double checkpointNumber, string? checkpointName, string? checkpointType, string? checkpointDesc)
    : InGameEvent("game.inGame.ProgressCheckpointComplete");

public sealed record GameComplete() : InGameEvent("game.inGame.GameComplete");
