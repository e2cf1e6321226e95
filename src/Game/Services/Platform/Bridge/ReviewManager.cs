namespace Purlpaws.Native;

public enum ReviewErrorCode { NoError = 0, RequestFailed = 1, LaunchFailed = 2, StoreNotFound = 3 }

/// <summary>A request to the store; routines can wait for it.</summary>
public sealed class ReviewOperation : NativeObject, IWaitable
{
    volatile bool isDone;

    public ReviewOperation() => Offer("onComplete", (int error, INativeObject? result) =>
    {
        (Error, Result) = ((ReviewErrorCode)error, result);
        isDone = true;
    });

    public bool IsDone => isDone;
    public ReviewErrorCode Error { get; private set; }
    public INativeObject? Result { get; private set; }
}

/// <summary>The store's own form for a review, which it shows over the game.</summary>
public sealed class ReviewManager
{
    public const string ClassName = "ReviewManager";

    readonly INativeObject store = NativeBridge.Current.New(ClassName);

    /// <summary>
    /// Asks the store for its form. The operation's result is what <see cref="LaunchReviewFlow"/> needs.
    /// </summary>
    public ReviewOperation RequestReviewFlow()
    {
        var operation = new ReviewOperation();
        store.Call("requestReviewFlow", operation);
        return operation;
    }

    /// <summary>Shows the store's form; null if the store refuses at once.</summary>
    public ReviewOperation? LaunchReviewFlow(INativeObject reviewInfo)
    {
        var operation = new ReviewOperation();
        return store.Call<bool>("launchReviewFlow", reviewInfo, operation) ? operation : null;
    }
}
