namespace Purlpaws;

public enum Method
{
    Get = 0,
    Post = 1,
    Put = 2,
    Delete = 3,
    Patch = 4,
}

public enum RequestErrorType
{
    None = 0,
    Timeout = 1,
    Network = 2,
    Parser = 3,
}

public sealed record RequestError(RequestErrorType type = RequestErrorType.None, string message = "")
{
    public override string ToString() => message == "" ? $"RequestError <{type}>" : $"RequestError <{type}>: {message}";
}

public interface IProgress
{
    bool isDone { get; }

    /// <summary>The progress, from 0 to 1.</summary>
    float progress { get; }
}

public interface IErrorable
{
    bool isError { get; }
    RequestError? error { get; }
}

public interface ISatisfiable
{
    /// <summary>What this object waits for has come.</summary>
    bool isSatisfied { get; }
}

/// <summary>A <see cref="Request{T}"/>, whatever its result.</summary>
public interface IRequest : IProgress, IErrorable, ISatisfiable
{
    string url { get; }
    long responseCode { get; }
    RequestOperation Send();
    bool wasDisposed { get; }
    float maxTime { get; }
    void OnTimeoutError();
    void OnNetworkError();
    void OnNetworkError(long code);
    void OnParserError(Exception exception);
    void OnSendDone();
    void Done();
    void Update();
    void Dispose();
    void Abort();
    string downloadHadlerMessage { get; }
    string uploadHandlerMessage { get; }
}

/// <summary>A request on its way. Its progress counts both directions, so it also moves during an upload.</summary>
public class RequestOperation(HttpRequest? _op) : IProgress
{
    public bool isDone => IsDone();
    public float progress => Progress();

    protected virtual bool IsDone() => _op?.IsDone ?? false;
    protected virtual float Progress() => _op?.Progress ?? 0;
}

/// <summary>The operation of a request that is answered from the disk: always done.</summary>
public sealed class FakeRequestOperation() : RequestOperation(null)
{
    protected override bool IsDone() => true;
    protected override float Progress() => 1;
}
