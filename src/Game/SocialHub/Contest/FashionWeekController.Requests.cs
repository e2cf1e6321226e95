namespace Purlpaws;

// The calls to the backend. Whoever asks gets one answer, also if the player gives up.
public sealed partial class FashionWeekController
{
    NetworkErrorPopup? _errorPopup;

    /// <summary>
    /// The actions of the open popup's two buttons. It speaks for all requests that have failed meanwhile.
    /// </summary>
    Action? retries, cancellations;

    /// <param name="onFailureUserCanceled">The player doesn't want to try again.</param>
    /// <param name="skipErrors">The player isn't asked, and the request has failed at once.</param>
    void Send<T>(Func<Request<T>> requestMaker, Action<Request<T>>? onSuccess,
        Action<NetworkErrorType>? onFailureUserCanceled, bool skipErrors)
    {
        NetworkActivityIndicator.CreateAndShow();
        Core.Get<Client>()!.Send(requestMaker(), request =>
        {
            NetworkActivityIndicator.Destroy();
            onSuccess.SafeInvoke(request);
        }, request =>
        {
            NetworkActivityIndicator.Destroy();
            var error = request.ToNeworkErrorType();
            if (skipErrors)
            {
                onFailureUserCanceled.SafeInvoke(error);
                return;
            }
            EngineLog.Error($"{request.error}");
            retries += () => Send(requestMaker, onSuccess, onFailureUserCanceled, skipErrors: false);
            cancellations += () => onFailureUserCanceled.SafeInvoke(error);
            if (!_errorPopup.IsAlive()) _errorPopup = NetworkErrorPopup.CreateAndShow(error, Cancel, Retry);
        });

        void Retry() => Answer(retries);
        void Cancel() => Answer(cancellations);
    }

    void Answer(Action? chosen)
    {
        _errorPopup = null;
        retries = cancellations = null;
        chosen.SafeInvoke();
    }
}
