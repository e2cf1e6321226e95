namespace Orvanta;

public sealed record OrvantaError(int code, string? message);

/// <summary>The answer to a call that returns no data. A failure is an answer too, not an exception.</summary>
public sealed record OrvantaResult(OrvantaError? Error = null);

/// <summary>The answer to a call: its data, or the reason why there is none.</summary>
public sealed class OrvantaResult<T>
{
    public OrvantaResult(T? data) => Data = data;
    public OrvantaResult(OrvantaError error) => Error = error;
    public OrvantaResult(int code, string message) : this(new OrvantaError(code, message)) { }

    public T? Data { get; }
    public OrvantaError? Error { get; }
}
