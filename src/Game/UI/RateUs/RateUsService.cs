/*
 * Decides whether the rating popup may appear, shows it, and acts on the answer. RequestRateUs
 * runs the checks in order and stops at the first that fails; when all pass, it creates the popup,
 * subscribes to its answer and saves the time. OnRateUsPopupClosed then hides the popup, logs the
 * answer and, on Submit, goes on to the store review. _popupUI holds the current popup and blocks
 * a second one while it is alive.
 */
using System.Collections;

namespace Purlpaws;

public enum RatePopupResultType { None = 0, Cancel = 1, Decline = 2, Submit = 3 }

/// <summary>Asks the player to rate the game: after a few knitted things, and only every few months.</summary>
public sealed partial class RateUsService : SingleCoreController
{
    const string NoProfile = "[RateUsService] User profile data is not available.";

    readonly ConfigInt requestCooldownDaysConfig = new("rateUs/requestCooldownDays", 60);
    readonly ConfigInt presentCooldownDaysConfig = new("rateUs/presentCooldownDays", 90);
    readonly ConfigInt minKnittedItemsConfig = new("rateUs/minKnittedItemsConfig", 3);

    /// <summary>
    /// Null until first read; from then on the config value is kept, so a later config change has
    /// no effect until these are null again.
    /// </summary>
    TimeSpan? requestCooldown, presentCooldown;
    RateUsPopupUI? _popupUI;

    /// <summary>The time from one question to the next.</summary>
    public TimeSpan RequestCooldown => requestCooldown ??= TimeSpan.FromDays(requestCooldownDaysConfig.Value);

    /// <summary>The time from a yes to the next question.</summary>
    public TimeSpan PresentCooldown => presentCooldown ??= TimeSpan.FromDays(presentCooldownDaysConfig.Value);

    public int MinKnittedItems => minKnittedItemsConfig;

    static CommonData? Saved => PlayerSave.Find()?.commonData;

    /// <returns>Whether the popup was shown.</returns>
    public bool RequestRateUs()
    {
        if (_popupUI.IsAlive())
            return Refuse(EngineLog.Warning, "[RateUsService] RequestRateUs is already in progress.");
        if (Saved is not { } saved) return Refuse(EngineLog.Warning, NoProfile);
        if (ServiceAssistant.GetAppLink(native: true) == "")
            return Refuse(EngineLog.Info, "[RateUsService] The game has no page where it could be rated.");
        var now = UnbiasedTime.Now;
        // Both times must have run out. With 60 and 90 days, a decline on day 0 allows the next
        // question on day 60, but a yes on day 0 holds it back until day 90.
        if (now.Since(saved.rateUsRequestedTime) < RequestCooldown
            || now.Since(saved.rateUsPresentedTime) < PresentCooldown)
            return Refuse(EngineLog.Info, "[RateUsService] RequestRateUs is on cooldown.");
        if (!HasEnoughKnittedItems())
            return Refuse(EngineLog.Info, "[RateUsService] Not enough knitted items to request rate us.");

        _popupUI = Helpers.CreateInstance<RateUsPopupUI>(RateUsPopupUI.TemplatePath);
        if (_popupUI == null) return false;
        _popupUI.OnClosePopup += OnRateUsPopupClosed;
        _popupUI.Show();
        // Set only once the popup exists, so a failed creation doesn't start the cooldown.
        saved.rateUsRequestedTime = now;
        EnsureReviewManager();
        SaveGameAssistant.Save(ESaveCaterogy.Common, force: false);
        Core.GetOrDefault<IRateUsAnalyticsLogger>()?.OnPopupShown();
        return true;
    }

    /// <summary>Ends when the popup is gone, or at once if it isn't its time.</summary>
    public IEnumerator RequestRateUsCor()
    {
        if (RequestRateUs()) yield return Wait.While(() => _popupUI.IsAlive());
    }

    /// <summary>
    /// Counts inventory entries tagged KnittingItem; an entry without an item doesn't count. A
    /// missing inventory gives false.
    /// </summary>
    public bool HasEnoughKnittedItems() => Core.GetOrDefault<Inventory>() is { } inventory
        ? inventory.GetClothesItem()
            .Count(static owned => owned.item?.itemTag == ItemTag.KnittingItem) >= MinKnittedItems
        : Refuse(EngineLog.Warning, "[RateUsService] Inventory is not available.");

    protected override void OnRegister() => AddDebug();

    /// <summary>
    /// A popup still open goes with the service, since nobody would be left to close it.
    /// </summary>
    protected override void OnUnregister() => _popupUI.Alive()?.Node.Destroy();

    void OnRateUsPopupClosed(RatePopupResultType rateResultType)
    {
        // One answer: the back key still reaches a popup that is on its way out.
        _popupUI?.OnClosePopup -= OnRateUsPopupClosed;
        _popupUI?.HideAndDestroy();
        Core.GetOrDefault<IRateUsAnalyticsLogger>()?.LogRateResult(rateResultType);
        if (rateResultType == RatePopupResultType.Submit)
            TryShowNativeRateUs();
        else if (rateResultType is not (RatePopupResultType.Cancel or RatePopupResultType.Decline))
            EngineLog.Error($"Unexpected {nameof(RatePopupResultType)}: {rateResultType}");
    }

    /// <summary>
    /// The result is false in every case, so a check can log its reason and return in one
    /// statement.
    /// </summary>
    static bool Refuse(Action<string> log, string reason)
    {
        log(reason);
        return false;
    }
}
