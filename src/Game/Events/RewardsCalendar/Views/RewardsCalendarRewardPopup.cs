/*
 * Plays the opening of a day's box from start to end without needing a tap. Setup must come before
 * the popup is shown, because OnShow picks the box and the gift from the state. OnShow then starts
 * Open, which waits, opens the box, reveals the gift when the animation reaches its event, and
 * passes on to HandOver. There the gift either flies off the screen or is put on the pet, and the
 * popup closes itself. _acceptInput guards that path: while it is false, neither the back key nor
 * a claim closes the popup.
 */
using System.Collections;
using Purlpaws.RewardsCalendar.Models;

namespace Purlpaws.RewardsCalendar.Views;

/// <summary>
/// Opens a day's box by itself, sends the gift on its way, and closes. It only shows: the gift is the player's already.
/// </summary>
public sealed partial class RewardsCalendarRewardPopup : BaseUI, IBackable
{
    const float CLOTH_SCALE_MULTIPLIER = 1.6f, CURRENCY_BOOSTERS_ICON_SCALE = 1;
    const float _autoOpenDelay = 1, AdmiringTime = 2;
    const string _startAnimName = "reward_ready", _openAnimName = "reward_open_topless";

    bool _acceptInput;
    RewardsCalendarState? _state;
    ItemView? _rewardView;

    public bool CanBack => _acceptInput;
    public bool CanBackMore => false;

    /// <summary>
    /// Chosen anew from the state on each use. Without a state it is the small box, so after
    /// OnHide, which clears the state, it may no longer be the one on screen.
    /// </summary>
    Skeleton Box => _state?.currentDayReward?.skinId == CalendarReward.LargePrize ? _prizeLarge : _prizeBox;

    public void Setup(RewardsCalendarState? state) =>
        (_state, _titleText.text) = (state, state?.model?.title?.value ?? "");

    public void Back() => HideAndDestroy();

    public void OnClaimClick()
    {
        if (!_acceptInput) return;
        RewardsCalendarAudio.OnRewardCollect();
        HideAndDestroy();
    }

    protected override void OnShow(Action? cb, object?[] args)
    {
        (_prizeBox.Node.Active, _prizeLarge.Node.Active) = (Box == _prizeBox, Box == _prizeLarge);
        RewardView.Dress(Box, _state?.currentDayReward?.skinId);
        Box.Play(_startAnimName, loop: true);
        Box.Node.PopIn();
        base.OnShow(cb, args);

        SetupReward();
        LinkCoinView();
        (_groupOpen.Alpha, _groupClaim.Alpha, _acceptInput) = (0, 0, true);
        _groupOpen.FadeTo(1, Theme.Motion.Normal);
        cat.Fetch().Forget();
        StartRoutine(Open());
        RewardsCalendarAudio.OnRewardPopupAppear();
    }

    protected override void OnHide(Action? cb, object?[] args)
    {
        (_acceptInput, _state) = (false, null);
        // At once: the next view comes while this one fades.
        HandleOrvantaButtonOnHide();
        // The caller hears of the hiding only when the fade is done.
        _groupOpen.FadeTo(0, Theme.Motion.Normal).Completed(cb.SafeInvoke);
    }

    protected override void OnDestroy()
    {
        // Done here and not in OnHide, so that coin updates come back on even if the popup goes
        // with its scene.
        RewardsCalendarLogic.SetCoinViewUpdatable(true);
        base.OnDestroy();
    }

    void SetupReward()
    {
        // Without a model or a reward for the day, the popup still plays, but with no gift, day or
        // countdown.
        if (_state is not { model: { } model, currentDayReward.reward: var gift })
        {
            GameLogger.Error("No reward!");
            return;
        }
        _descriptionText.Say("calendar/gift_of_day", _state.minVisibleDay);
        RewardsCalendarViewInfo.CountDown(_timer, model.EndTime);

        if (Core.Get<ItemDB>()?.GetItemSafe(gift.rewardGuid) is not { } item) return;
        // Listens before Load, so that a view that is ready at once isn't missed. PutOn needs it
        // later.
        _rewardViewLoader.onViewLoaded += view => _rewardView = view;
        _rewardViewLoader.Setup(item, gift.amount, EItemPartViewMode.QuestReward, showDescriptionForSingle: false);
        _rewardViewLoader.SetLayerAndOrder(DrawLayers.Popup, canvas!.SortingOrder + 1);
        _rewardViewLoader.Load();
        if (IsCounted(item)) _rewardParent.LocalScale = new Vector2(CURRENCY_BOOSTERS_ICON_SCALE);
    }

    static bool IsCounted(Item item) => GuidHelper.IsCurrency(item.guid) || GuidHelper.IsBooster(item.guid);

    IEnumerator Open()
    {
        yield return Wait.Seconds(_autoOpenDelay);
        // The back key may have closed the popup, which is fading.
        if (!_acceptInput) yield break;
        RewardsCalendarAudio.OnRewardBoxStartOpen();
        RewardsCalendarAudio.OnRewardBoxConfetti();
        cat.Appear();

        // If the animation can't be played this is null: no event comes, the gift stays invisible,
        // and the routine goes on to HandOver.
        var opening = Box.Play(_openAnimName);
        opening?.EventReached += (_, _) =>
        {
            RewardsCalendarAudio.OnRewardItemStartFly();
            RewardsCalendarAudio.OnRewardBoxOpened();
            confetti.Active = true;
            // Nothing is urgent while a gift is handed over.
            waiting.FadeTo(0, Theme.Motion.Quick);
            _groupClaim.FadeTo(1, Theme.Motion.Quick);
            _rewardParent.PopIn();
        };
        yield return opening;
        yield return HandOver();
    }

    void LinkCoinView()
    {
        if (CoinView.Current is not { } bar) return;
        // With 14 rewards, day 13 makes the loan last (13 < 14) and day 14 doesn't. A missing
        // state or model counts like the last day.
        var loan = new CoinViewLoan(this, _coinsParent, CoinView.Anchor.Map, bar.GetSetupFlags());
        // The window follows, without a bar. Only after the last gift it is the map, which needs it at once.
        if (_state?.minVisibleDay < _state?.model?.rewards.Count) loan.LastUntilGone();
    }

    IEnumerator HandOver()
    {
        // From here until the gift is gone, the back key and a claim do nothing, so the popup
        // can't close halfway.
        _acceptInput = false;
        var item = Core.GetOrDefault<ItemDB>()?.GetItemSafe(_state?.currentDayReward?.reward.rewardGuid);
        _itemNameText.text = item?.localizedName.value ?? "";
        _itemNameText.PopIn();
        yield return Wait.Seconds(AdmiringTime);

        // The pet tries on no garment that is yet to be knitted.
        if (item is not { charSlotType: not CharacterSlotType.None } || Core.Get<Inventory>()!.IsYetToBeKnitted(item))
            yield return FlyAway(item);
        else if (_rewardView.IsAlive()) yield return PutOn(item, _rewardView);
        // Must come before OnClaimClick, which would otherwise return at its own check and leave
        // the popup open.
        _acceptInput = true;
        _rewardParent.Destroy();
        OnClaimClick();
    }

    IEnumerator FlyAway(Item? item)
    {
        const float riseTime = 0.2f, fallTime = 0.5f, rise = 200, turn = -30, beyondScreen = 1000;
        // The scale is noted before the rise, so that the fall can end at the same size.
        var (gift, scale) = (_rewardParent, _rewardParent.LocalScale);
        // Move, turn and growth start together and last equally long, so waiting for the last one
        // waits for all three. The fall below works the same way and brings the whole to 0.7 s.
        gift.MoveYTo(gift.Position.Y + rise, riseTime).WithEase(Ease.OutSine);
        gift.TurnTo(turn, riseTime).WithEase(Ease.OutSine);
        yield return gift.ScaleTo(scale * (item != null && IsCounted(item) ? 1.3f : 1.6f), riseTime)
            .WithEase(Ease.OutSine);

        // Gems are asked for first, so they keep their own sound whether or not they count as a
        // currency.
        AudioAssistant.Shot(item?.guid == GuidHelper.GemsGUID ? "gems_fly"
            : GuidHelper.IsCurrency(item?.guid ?? "") ? "coins_fly" : "SugarFlyToMiddle");
        gift.TurnTo(0, fallTime).WithEase(Ease.InSine);
        gift.ScaleTo(scale, fallTime).WithEase(Ease.InSine);
        // The middle is 0, so half the height reaches the lower edge, and 1000 more takes the gift
        // out of sight: at a height of 2000 it ends at -2000.
        yield return gift.MoveTo(new(0, -Screen.Height / 2 - beyondScreen), fallTime).WithEase(Ease.InSine);
    }

    IEnumerator PutOn(Item garment, ItemView shared)
    {
        const int garmentOrder = 100, hintOrder = 20;
        // As large as it lay there, until the celebration brings it to its own size.
        var holder = new Node("Garment", Node) { WorldScale = _rewardParent.WorldScale };
        // A copy under the popup's own node, outside the stage and the gift, so it stays visible
        // when the one fades and the other is switched off.
        var view = shared.Instantiate(holder);
        view.Setup(garment, EItemPartViewMode.QuestBox);
        view.Node.Position = _rewardParent.Position;
        view.Node.LocalScale *= CLOTH_SCALE_MULTIPLIER;
        Helpers.SetRendererSortingLayer(view.Node, DrawLayers.Popup);
        Helpers.ChangeRendererSortOrder(view.Node, garmentOrder, delta: true);
        _rewardParent.Active = false;
        cat.Finish();
        stage.FadeTo(0, Theme.Motion.Normal);

        yield return UiDressingCatSequenceController.Create().PlaySequence(new SequenceContext(view)
        {
            coinView = CoinView.Current,
            iconViewParams = new AbilityViewParams
            {
                canvasOrder = hintOrder,
                canvasOrderDelta = true,
                animationOrder = hintOrder,
                animationOrderDelta = true,
            },
        });
    }
}
