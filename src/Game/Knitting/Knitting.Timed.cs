/*
 * Runs a timed knitting from casting on to collecting, speeding up or stopping.
 * TimeFinishSequenceRoutine calls CastOn for a new piece, while SetupUiForTimeKnit starts it for a
 * resumed one; then WatchTimer, called from OnFrame, waits for the piece to be ready. Collecting
 * and accelerating both end in TakeOffNeedles, and stopping ends in ReturnOnClick.
 * KnittingInventoryItem must be set before the timed panel is shown, and _checkTimer and isBusy
 * decide which of these steps may run.
 */
using System.Collections;
using Purlpaws.SaveData;

namespace Purlpaws;

// A garment that takes its time. Its yarn is paid at the start; its fashion power comes when it is collected.
public sealed partial class Knitting
{
    /// <summary>The player watches the payment being counted down for that long.</summary>
    const float PaymentTime = 0.5f;

    /// <summary>
    /// True while WatchTimer should look at the clock. It goes off once collection is offered,
    /// while the stop popup is open and when the player leaves.
    /// </summary>
    bool _checkTimer;

    /// <param name="initial">It was started on an earlier visit.</param>
    IEnumerator TimeFinishSequenceRoutine(bool initial)
    {
        // Blocks the buttons during the wait for the needles, because the piece and its payment do
        // not exist until CastOn.
        isBusy = true;
        onFinishKnittingStart.SafeInvoke();
        _knittingUI.DeactivateEscapeButtons();
        if (initial)
        {
            StartRoutine(FinishKnittingAnimationsRoutine(isTimedKnitting: true, withSound: false, noAnimation: true));
        }
        else
        {
            CountYarnOff();
            PlayKnittingAnimations();
            yield return Wait.Seconds(NeedlesTime);
            CastOn();
        }

        _knittingUI.KnittingFinishing(() =>
        {
            _knittingItemView?.SetKnittingState(EKnittingState.FinishKnitting);
            // A resumed piece was already reported on the visit that started it.
            if (initial) return;
            Report.didKnit = true;
            NoteClosingColors();
        }, initial);
        (_checkTimer, isBusy) = (true, false);
        _knittingUI.TimeKnittingShow(KnittingInventoryItem!, initial);
        _knittingUI.PlaySpikesAnimation(isTimed: true);
        _knittingUI.DisableColoriseText();
    }

    /// <summary>The new piece takes the place of an older copy, and its yarn is paid: all in one step.</summary>
    void CastOn()
    {
        var item = KnittingItem!;
        // Looked up before the new piece is added, since a search by base GUID could then find
        // that one instead.
        var older = Belongings.GetItemWithParamsByBaseGUID(item.guid);
        var piece = KnittingInventoryItem = NewPiece();
        bool wasWorn = older != null && Core.Get<Character>()?.PartWith(older) == true;
        if (older != null) Belongings.RemoveInventoryItemByGUID(older.referenceGUID);
        SetupTimeKnitEntry(piece, older, wasWorn);
        DecCoils();
        AddInventoryItem(piece);
    }

    void SetupTimeKnitEntry(InventoryItem piece, InventoryItem? older, bool wasWorn)
    {
        // Patterns are keyed by base GUID, other yarn by reference GUID. ToDictionary throws on a
        // repeated key, so two needs must not share one.
        var spent = NeededYarn().ToDictionary(
            need => InventoryItemHasPattern(need.Key) ? need.Key.baseGUID : need.Key.referenceGUID,
            static need => need.Value);
        // A garment with 600 seconds that is started at 12:00 ends at 12:10.
        var end = UnbiasedTime.Now.Later(TimeSpan.FromSeconds(piece.item!.KnittingTimeSeconds));
        // Whether this is the first knitting has to be stored: on a later visit the inventory
        // already holds the piece itself. The older copy's save data lets GiveOlderCopyBack
        // restore it after a stop.
        var entry = new CharacterData.KnitTimeEntry(piece.referenceGUID, end, spent, firstTimeKnitting: older == null)
        {
            replacedCopy = older?.GetSaveData(), replacedWasWorn = wasWorn,
        };
        PlayerSave.Character.timeKnittingItems.Add(entry);
        Belongings.eventBus.StartTimeKnitting(piece);
        SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
    }

    /// <summary>False if this visit is to a piece that is no longer on the needles.</summary>
    bool CanResume()
    {
        // An empty GUID means a fresh knitting. A false result makes Enter return before
        // OnBeforeComplete is set, and Begin then calls GiveUp.
        string refGuid = visit.InventoryReferenceGuid;
        if (string.IsNullOrEmpty(refGuid)) return true;
        OrphanedKnittings.Drop(Belongings);
        return TimeKnittingManager.ItemIsKnitting(refGuid);
    }

    async Task SetupUiForTimeKnit(string refGuid, bool wasAccelerated)
    {
        // Relies on CanResume having found the piece. Its saved colours and patterns are laid on
        // one part after another before the timed panel appears.
        var piece = KnittingInventoryItem = Belongings.GetInventoryItemByGUID(refGuid)!;
        foreach (var saved in piece.itemViewParams.partParams.FindAll(static part => part.IsKnitted))
        {
            InitKnittingCommand(CommandFor(saved.color, saved.patternGUID));
            var part = _knittingItemView?.GetItemPart(saved.ItemPartNameTrimmed);
            await InternalApplyKnitting(part, Vector2.Zero, resetButtons: false, swapText: true);
        }
        _currentMode = EScreenMode.FinishKnitting;
        StartRoutine(TimeFinishSequenceRoutine(initial: true));
        // Comes after the routine is started, because the routine turns _checkTimer on and
        // OfferCollection turns it off.
        if (wasAccelerated) OfferCollection();
    }

    void WatchTimer()
    {
        if (!_checkTimer || KnittingInventoryItem is not { referenceGUID: var refGuid }) return;
        if (TimeKnittingManager.ItemIsReady(refGuid)) OfferCollection();
        else _knittingUI.UpdatePrice(refGuid);
    }

    void OfferCollection()
    {
        _checkTimer = false;
        _knittingUI.SetupForCollection();
    }

    void AccelerateOnClick()
    {
        if (_acceptInput && !isBusy && KnittingInventoryItem is { } piece)
            TimeKnittingManager.AccelerateTimeKnitting(piece.referenceGUID, () => OnAccelerateSuccess(piece));
    }

    void OnAccelerateSuccess(InventoryItem piece)
    {
        // Only now: without the money, the needles go on.
        _knittingUI.HideSpikes();
        _knittingUI.StopThreadsAnimations();
        _knittingUI.HideTimedPanel();
        // Read before TakeOffNeedles, which may create a coin view of its own.
        bool waitForCoins = CoinView.Current != null;
        // TakeOffNeedles is no iterator, so the rewards are given in this call; only the sequence
        // that shows them waits for the 0.5 seconds of payment.
        var dressing = TakeOffNeedles(piece);
        StartRoutine(OnAccelerateSuccessRoutine());
        LogForceKnitting();

        IEnumerator OnAccelerateSuccessRoutine()
        {
            if (waitForCoins) yield return Wait.Seconds(PaymentTime);
            yield return dressing;
        }
    }

    void CollectOnClick()
    {
        if (!_acceptInput || isBusy || KnittingInventoryItem is not { } piece) return;
        KnittingUI.FadeCanvasGroup(_knittingUI.collectItempanel, false, Theme.Motion.Normal);
        StartRoutine(TakeOffNeedles(piece));
        LogTimedCollectKnitting();
    }

    /// <summary>Takes a finished garment off the needles, and gives the rewards at once.</summary>
    /// <returns>The routine that shows them.</returns>
    IEnumerator TakeOffNeedles(InventoryItem piece)
    {
        (_checkTimer, isBusy) = (false, true);
        // Taken before FireKnitItem and PutOn, so that DressItemSequence gets the amount from
        // before this garment.
        int previousPower = Belongings.FashionPowerAmount;
        // A first knitting gives fashion power with or without patterns; a repeated one only with
        // the patterns bonus. Without either, no coin view is created here.
        bool withPattern = ItemHasPatternsBonus(piece), givesFP = _firstTimeKnitting || withPattern;
        if (givesFP && !_coinView.IsAlive()) CreateCoinView();
        FireKnitItem(piece, _firstTimeKnitting, withPattern);
        PutOn(piece);
        return DressItemSequence(piece, previousPower, withFinishCb: false, givesFP, _coinView.Alive(), withPattern);
    }

    void StopOnClick()
    {
        if (!_acceptInput || isBusy || KnittingInventoryItem is not { } piece) return;
        // Without an entry there is no record of the spent yarn, so no popup opens. While it is
        // open the timer check rests, and cancelling turns it on again.
        if (TimeKnittingManager.GetKnitEntry(piece.referenceGUID) is not { } entry) return;
        (_checkTimer, isBusy) = (false, true);
        var popup = Helpers.CreateInstance<ReturnKnitYarns>(Footprint.PopupReturnKnitYarns, _knittingUI.Node)!;
        popup.Show(null, entry.spentCoils);
        popup.OnReturnComplete += _ => ReturnOnClick(entry);
        popup.OnReturnCanceled += () => (_checkTimer, isBusy) = (true, false);
    }

    /// <summary>The popup gives the yarn back.</summary>
    void ReturnOnClick(CharacterData.KnitTimeEntry entry)
    {
        // The entry goes before the screen is left, because GotoPreviousScene opens a next garment
        // only when nothing is being knitted. The object itself is still needed below for the
        // older copy.
        TimeKnittingManager.RemoveTimeKnitEntry(entry.itemRefGuid);
        _knittingUI.HideTimedPanel();
        GiveOlderCopyBack(entry);
        Belongings.RemoveInventoryItemByGUID(entry.itemRefGuid);
        NoteClosingColors();
        GotoPreviousScene(WardrobeScreen.WardrobeTabType.Head).Forget();
    }

    internal static void GiveOlderCopyBack(CharacterData.KnitTimeEntry entry)
    {
        // Null if the garment was knitted for the first time, so there is nothing to restore.
        if (entry.replacedCopy is not { } saved) return;
        var older = new InventoryItem(saved);
        AddInventoryItem(older, count: 0);
        if (entry.replacedWasWorn) Core.Get<Character>()?.TakeBack(older);
    }

    /// <summary>
    /// Onboarding is null for a garment that was knitted before; then only the closing colours are
    /// noted.
    /// </summary>
    void LogStartKnitting()
    {
        Onboarding?.TrackKnittingStarted();
        NoteClosingColors();
    }

    void LogForceKnitting()
    {
        Onboarding?.TrackKnittingCompleted(completeNow: true);
        NoteClosingColors();
    }

    void LogTimedCollectKnitting()
    {
        Onboarding?.TrackKnittingCompleted(completeNow: false);
        NoteClosingColors();
    }
}
