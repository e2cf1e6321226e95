using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>
/// What the popups of a deal share: one thing at a low price until a countdown ends, and what follows its purchase. A
/// pet is named, a garment put on. The owner hides the popup, as with every offer.
/// </summary>
public abstract partial class DailyDealPopup : SpecialPackPopupUI
{
    protected const float TimerTime = 0.5f, BonusHideTime = 0.5875f, BonusLeaveTime = 0.6f, PulsePause = 0.25f;

    protected readonly Image bonusItemImg;

    /// <summary>The crown, and the text beside it.</summary>
    protected readonly Stack _fashionPower;

    protected readonly TextProxy _fashionPowerText;

    protected ShopOfferInstanceData? _instance;
    bool isPresented, _bonusHided;

    protected DailyDealPopup(PopupWindow window) : base(window)
    {
        Stand = itemImage.Node.Parent!.AddRect("Bonus");
        bonusItemImg = Stand.AddOrnament("Item", null, new(400));
        (bonusItemImg.KeepsShape, bonusItemImg.Enabled) = (true, false);
        _fashionPower = Stand.AddTag("Fashion Power", "crown").At(-345, 140);
        _fashionPowerText = _fashionPower.AddText("Amount", "", Theme.Number);
    }

    public event Action? OnHideBonusItemComplete;

    /// <summary>The thing that the deal is about: the first in the package that sells it at its usual price.</summary>
    public string? DailyItemGuid => _giftPackage?.GetFirstEntry()?.itemGUID;

    /// <summary>It opens by itself, perhaps under a click on the map: nobody buys what they haven't seen yet.</summary>
    internal override bool IsComing => base.IsComing || !isPresented;

    /// <summary>Holds the thing, in the middle of the shop window.</summary>
    protected UIRect Stand { get; }

    protected Item? DailyItem =>
        string.IsNullOrEmpty(DailyItemGuid) ? null : Core.Get<ItemDB>()?.GetItemSafe(DailyItemGuid);

    public override void Show(Action? cb = null, params object?[] args)
    {
        AllowClosing(false);
        _timer.OnTimeExpired += AutoCloseOnExpire;
        base.Show(() =>
        {
            AnimateBonusItem();
            cb.SafeInvoke();
            _canBeAutoClosed = true;
        }, args);
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        _timer.OnTimeExpired -= AutoCloseOnExpire;
        applyButton.Interactable = false;
        if (_bonusHided) base.Hide(cb, args);
        else StartRoutine(HideBonus(() => base.Hide(cb, args)));
    }

    public void AnimateBonusItem() => StartRoutine(Present());

    internal static new void Register()
    {
        Register(Footprint.PopupDailyDeal, static window => new DailyDealUI(window));
        Register(Footprint.PopupFashionDailyDeal, static window => new FashionDailyDealUI(window));
        Register(Footprint.PopupDailyDealTimed, static window => new DailyDealTimedUI(window));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _timer.Scaled(0);
    }

    /// <summary>The thing itself is in the window already.</summary>
    protected override List<PackageEntryData> ListedContents(Package package) =>
        base.ListedContents(package).FindAll(entry => entry.itemGUID != DailyItemGuid);

    /// <summary>The thing stands in place of the package's own picture.</summary>
    protected override void OnPictureLoaded(Sprite? picture) { }

    /// <summary>Up to the moment at which the button begins to pulse.</summary>
    protected abstract IEnumerator ShowBonus();

    /// <summary>Starts to hide what leaves together with the countdown.</summary>
    protected virtual void TakeBonusAway() { }

    /// <summary>Starts to hide what leaves last.</summary>
    protected virtual void LetBonusLeave() { }

    protected static Package? Find(string? packageGuid) =>
        string.IsNullOrEmpty(packageGuid) ? null : Core.Get<StoreDB>()?.FindPackageByGUID(packageGuid);

    protected void ShowTimer() => _timer.Node.ScaleTo(1, TimerTime).WithEase(Ease.OutBack);

    void AllowClosing(bool isAllowed) => crossButton.Interactable = backBackGround.Interactable = isAllowed;

    IEnumerator Present()
    {
        const float swell = 1.1f, swellTime = 0.7f;
        yield return ShowBonus();
        isPresented = true;
        applyButton.Node.ScaleTo(swell, swellTime).Loops(6, yoyo: true).WithEase(Ease.InOutQuad);
        yield return Wait.Seconds(PulsePause);
        AllowClosing(true);
    }

    IEnumerator HideBonus(Action? hidden)
    {
        _bonusHided = true;
        _timer.Node.ScaleTo(0, TimerTime).WithEase(Ease.InBack);
        TakeBonusAway();
        yield return Wait.Seconds(BonusHideTime);
        OnHideBonusItemComplete.SafeInvoke();
        LetBonusLeave();
        hidden?.Invoke();
    }

    /// <summary>Not before the popup has opened. One that was bought closes by itself.</summary>
    void AutoCloseOnExpire() => this.WaitFor(() => _canBeAutoClosed, () =>
    {
        _canBeAutoClosed = _timer.Enabled = false;
        onDeclineClick?.Invoke();
    });
}
