/*
 * Swaps the knitting table for a panel with a countdown and a finish-now price, and later for the
 * panel from which the garment is collected. TimeKnittingShow opens the countdown and fills it
 * from TimeKnittingManager's entry; SetupForCollection closes it again. For a staged entrance,
 * PrepareForTimedFadeIn comes first, and the ShowTimed methods then bring in the pieces one at a
 * time. The shake and the coin bar started here are ended by ClearTable, when the garment is
 * dressed.
 */
using System.Collections;

namespace Purlpaws;

// The panel of a knitting that takes its time, and the one from which it is collected.
public sealed partial class KnittingUI
{
    const float ShakeCycle = 3, AccelerateDrop = 400;

    static readonly Shake needleShake = new(Strength: 5, Vibrato: 3, Randomness: 90, FadesOut: false);

    Tween? _shakeTween;
    CoinView? _coinView;

    /// <summary>
    /// The price that the finish-now button shows. It is kept because it is asked for in every frame, and seldom
    /// changes.
    /// </summary>
    (float Amount, bool IsAffordable)? shownPrice;

    /// <summary>
    /// Without an entry for the item the panel still opens, but shake, smoke, timer and price are
    /// left as they were. The fade comes before AddCurrencyBar because it switches the panel on at
    /// once, and the bar gives up when the panel is off.
    /// </summary>
    public void TimeKnittingShow(InventoryItem item, bool instant)
    {
        HideWheel(instant);
        FadeCanvasGroup(timeKnittingPanel, true, CGFadeTime);
        if (PlayerSave.Quests.FTUECompleted) StartRoutine(AddCurrencyBar());
        if (TimeKnittingManager.GetKnitEntry(item.referenceGUID) is not { } entry) return;
        _shakeTween = itemRoot.ShakeRotation(ShakeCycle, needleShake).Loops(-1);
        _timeKnittingSmoke.Active = true;
        _timer.Setup(entry.finishKnitTime);
        UpdatePrice(item.referenceGUID);
    }

    public void UpdatePrice(string refGuid)
    {
        var price = TimeKnittingManager.GetPriceForItem(refGuid);
        bool isAffordable = TimeKnittingManager.CanPayToFinish(refGuid);
        // While no price has been shown yet, the comparison fails and the button is painted. Later
        // a change of either half is enough: going from (50, true) to (50, false) still updates
        // it.
        if (shownPrice == (price.amount, isAffordable)) return;
        shownPrice = (price.amount, isAffordable);
        _acceleratePrice.Init(price);
        HelpersUI.SetPurchasable(accelerateButton, isAffordable);
    }

    public void HideTimedPanel()
    {
        _timeKnittingSmoke.Active = false;
        FadeCanvasGroup(timeKnittingPanel, false, CGFadeTime);
    }

    public void SetupForCollection()
    {
        _threadsFlyCntr.Node.Parent!.Active = _knittingTitle.Node.Active = false;
        HideSpikes();
        DisableColoriseText();
        HideTimedPanel();
        FadeCanvasGroup(readyControlGroup, false, CGFadeTime);
        (collectItempanel.Alpha, collectItempanel.Node.Active, _godrays.Active) = (1, true, true);
        foreach (var panel in (UIRect[])[knittingPanel, collectItempanel.Node.Rect!])
            panel.SlideYTo(-FinishedDrop, CGFadeTime);
        _godrays.PopIn();
        collectButton.Node.Parent!.PopIn();
        StopThreadsAnimations();
    }

    public void HideKnittingPanel() =>
        _timeKnittingSmoke.Active = _threadsProgressParent.Active = knittingPanel.Node.Active = false;

    public void HideRemindText() => _remindText.Active = false;

    /// <summary>Into the room of the buttons that a new player isn't offered.</summary>
    public void MoveAccelerateDown()
    {
        // Each call moves both down by a further 400, so two calls leave them 800 lower.
        timeAccelerateButton.Node.Rect!.AnchoredPosition -= new Vector2(0, AccelerateDrop);
        timeTimer.Node.Rect!.AnchoredPosition -= new Vector2(0, AccelerateDrop);
    }

    public void PrepareForTimedFadeIn()
    {
        // The timer is only made transparent, while the two buttons are switched off as well;
        // PopUp undoes both.
        timeTimer.Alpha = timeAccelerateButton.Alpha = timeNextButton.Alpha = 0;
        timeAccelerateButton.Node.Active = timeNextButton.Node.Active = false;
    }

    public void ShowTimedTimer() => PopUp(timeTimer);
    public void ShowTimedFinishNowButton() => PopUp(timeAccelerateButton);
    public void ShowTimedNextButton() => PopUp(timeNextButton);

    /// <summary>Does nothing: the button appears with the row of <see cref="ShowTimedNextButton"/>.</summary>
    public void ShowStopTimedButton() { }

    static void PopUp(CanvasGroup group)
    {
        group.Node.Active = true;
        group.FadeTo(1, CGFadeTime);
        ScaleUpDown(group.Node, 0.5f, 0.25f, 0.25f);
    }

    IEnumerator AddCurrencyBar()
    {
        while (Core.GetOrDefault<SceneManager>() is { IsInTransition: true }) yield return null;
        // The wait may have outlasted the panel, or another call may have made a bar meanwhile, so
        // both are checked only now.
        if (_coinView.IsAlive() || !timeKnittingPanel.Node.Active) yield break;
        _coinView = CoinView.Prefab.Instantiate(timeKnittingPanel.Node);
        _coinView.SetFashionPowerLiveLabel(false);
        _coinView.SetAnchor(CoinView.Anchor.TimedKnittingKnit);
        var currency = TimeKnittingManager.FastKnitPackage?.Price.type ?? PriceType.Diamonds;
        _coinView.ApplySetupFlags(currency, CoinView.Setups.None);
    }
}
