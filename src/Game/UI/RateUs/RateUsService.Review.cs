/*
 * Runs after the player chose Submit: it saves the time of the yes, then on Android asks the store
 * for review info and launches its form with it. The two steps are coroutines, and _playReviewInfo
 * carries the result of the first into the second. If either step fails, or no info comes back,
 * DirectlyOpen leads to the game's page instead.
 */
using System.Collections;
using Purlpaws.Native;

namespace Purlpaws;

// The player has said yes: the store's own form if it can be had, else the game's page there.
public sealed partial class RateUsService
{
    const double SecondsBeforeLaunch = 0.1;

    ReviewManager? _reviewManager;
    INativeObject? _playReviewInfo;

    public void TryShowNativeRateUs()
    {
        if (Saved is not { } saved)
        {
            EngineLog.Warning(NoProfile);
            return;
        }
        // Set before the store answers, so PresentCooldown starts even if the form then fails to
        // appear.
        saved.rateUsPresentedTime = UnbiasedTime.Now;
        SaveGameAssistant.Save(ESaveCaterogy.Common, force: false);
        RequestRateUsNative();
    }

    void RequestRateUsNative()
    {
        if (NativeBridge.Platform == RuntimePlatform.Android)
            StartRoutine(ShowReviewFlow());
        else if (NativeBridge.Platform != RuntimePlatform.IPhonePlayer)
            EngineLog.Warning("[RateUsService] RequestRateUsNative is not supported on this platform.");
    }

    /// <summary>
    /// RequestRateUs calls this as the popup is shown, so the manager usually exists before the
    /// player answers.
    /// </summary>
    ReviewManager EnsureReviewManager() => _reviewManager ??= new ReviewManager();

    IEnumerator ShowReviewFlow()
    {
        var store = EnsureReviewManager();
        EngineLog.Info("[RateUsService] Initializing in-app review request flow");
        var request = store.RequestReviewFlow();
        yield return request;
        if (request.Error == ReviewErrorCode.NoError)
        {
            _playReviewInfo = request.Result;
            EngineLog.Info($"[RateUsService] Obtained info. Is null: {_playReviewInfo == null}");
            yield return LaunchFlowCoroutine(store);
        }
        else
        {
            EngineLog.Error($"[RateUsService] Failed to request review flow: {request.Error}");
            DirectlyOpen();
        }
    }

    IEnumerator LaunchFlowCoroutine(ReviewManager store)
    {
        yield return Wait.RealSeconds(SecondsBeforeLaunch);
        // A request can end without an error and still bring no info, so this is checked apart
        // from the error code.
        if (_playReviewInfo == null)
        {
            EngineLog.Info("[RateUsService] PlayReviewInfo is null. Redirecting to store for Review");
            DirectlyOpen();
            yield break;
        }

        EngineLog.Info("[RateUsService] Start launching review flow.");
        var launch = store.LaunchReviewFlow(_playReviewInfo);
        yield return launch;
        _playReviewInfo = null;
        // A null launch has no error code to equal NoError, so it too falls through to the store
        // page.
        if (launch?.Error == ReviewErrorCode.NoError) yield break;
        EngineLog.Info("[RateUsService] Failed to display review flow: " + (launch?.Error.ToString() ?? "null"));
        DirectlyOpen();
    }

    static void DirectlyOpen() => ServiceAssistant.OpenAppLink();
}
