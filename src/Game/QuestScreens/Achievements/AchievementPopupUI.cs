/*
 * Fills, shows and fades out the popup for one finished part. FillPopup puts in the icon, texts,
 * medal and reward; Show plays the entrances and holds back input for a moment. A click on the
 * reward button, or the back key through Back, raises onRewardClick with questGuid; CollectReward
 * then runs the flight and the fade and reports through its callback. ShowCurrency keeps
 * _rewardNumber for MultiplyReward, and _isRewarding, once set, mutes UIRewardOnClick. Set
 * coinView before FillPopup, since the reward setup picks the counter on it and FlyCurrency aims
 * at its button.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>
/// Celebrates one completed part of an achievement. The <see cref="AchievementController"/> has paid it already; the
/// button lets the reward fly to where it is counted.
/// </summary>
public sealed partial class AchievementPopupUI : BaseUI, IBackable
{
    public const string DESCRIPTION_KEY = "description_key";

    /// <summary>
    /// In seconds. All three fades of FadePopup use it, and the booster branch of CollectReward
    /// waits just as long before it reports.
    /// </summary>
    const float FadeTime = 1;

    ItemView? _rewardItemView;
    int _rewardNumber;
    bool _isRewarding;

    /// <summary>Raised with the GUID of the achievement's part.</summary>
    public event Action<string>? onRewardClick;

    public Action? canHideThankYou { get; set; }
    public bool showing { get; private set; }
    public string questGuid { get; set; } = "";

    /// <summary>Lent by the controller.</summary>
    public CoinView? coinView { get; set; }

    public bool CanBack => true;
    public bool CanBackMore => true;

    /// <param name="lvl">The level that the part completes, from 1.</param>
    public void FillPopup(Quest part, int lvl)
    {
        if (Core.Get<AchievementManager>() is not { } achievements
            || achievements.GetMasterAchievement(part) is not { } master)
            return;

        achievements.GetIcon(master, OnIconRequestSucc);
        FillReward(part).Forget();
        _tittleText.Say(master.PayloadText(Quest.TitleKey) ?? "");
        // Levels count from 1 and parts from 0, so level 3 reads the part at index 2. With no such
        // part the target is null.
        int? target = achievements.GetAchievementPart(master, lvl - 1)?.targetProgress;
        _descriptionText.Say(master.PayloadText(DESCRIPTION_KEY) ?? "", target);
        _unlockText.text = Medal.ShowLevel(lvl, Rosettes, entries);
        _godRays.Play(_idleAnimName, loop: true);
    }

    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(cb, args);
        showing = true;
        _bg.Play();
        foreach (var entrance in Entrances) entrance.Play();
        _globalCanvasGroup.Interactable = false;
        Later(InputDelay, () => _globalCanvasGroup.Interactable = true);
        Later(UnlockDelay, () =>
        {
            AudioAssistant.Shot("get_new_achievement");
            Confetti.Active = true;
        });

        // The unscaled clock lets both delays run out even when game time is slowed or stopped.
        void Later(float seconds, Action call) => Tweens.After(seconds, call, Clock.Unscaled).LivingWith(this);
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        showing = false;
        base.Hide(cb, args);
    }

    /// <summary>
    /// Goes the button's own way, so the back key collects the reward rather than dropping the
    /// popup.
    /// </summary>
    public void Back() => _rewardButton.Click();

    public void SetRewardButton(bool interactable) => _rewardButton.Interactable = interactable;

    public void OnIconRequestSucc(Sprite sprite) => _icon.Sprite = sprite;

    public void UIRewardOnClick(string questGuid)
    {
        if (!_isRewarding) onRewardClick.SafeInvoke(questGuid);
    }

    /// <param name="duration">Seconds.</param>
    public void UIRewardOnLongPress(float duration)
    {
        // PressTimer reports each release, short taps too, so the limit is kept here: 0.4 seconds
        // does nothing, 1 second or more consumes the achievements, and only while a DebugPanel
        // exists.
        if (duration < 1 || !Core.Exists<DebugPanel>()) return;
        EngineLog.Info("ConsumeAllAchievementsDebug");
        AchievementManager.ConsumeAllAchievementsDebug();
    }

    /// <summary>Pays the part a second time.</summary>
    public void MultiplyReward()
    {
        foreach (var reward in Core.Get<QuestManager>()?.GetQuest(questGuid)?.GetItemRewards() ?? [])
            reward.CollectReward();
        // _rewardNumber is the count that ShowCurrency wrote, so 25 turns into 50.
        _rewardCount.text = Kit.Digits(2 * _rewardNumber);
    }

    /// <summary>Shows the reward, which is paid already. From now on the button and the back key are ignored.</summary>
    public void CollectReward(Quest? quest, Action? onComplete)
    {
        _isRewarding = true;
        StartRoutine(Collect());

        IEnumerator Collect()
        {
            var reward = quest?.GetItemRewards().FirstOrDefault();
            if (RewardPayment.Find(reward?.ItemGuid) is { itemTag: ItemTag.BoosterItem } booster)
            {
                // A booster flies first and the popup fades after it has landed; currency, in the
                // other branch, flies during the fade and ends after the flight's duration alone.
                yield return MoveItem(booster, reward!.Quantity);
                FadePopup();
                yield return Wait.Seconds(FadeTime);
            }
            else
            {
                FadePopup();
                yield return FlyCurrency(isGems: reward?.ItemGuid == Core.Get<Inventory>()?.DiamondsItem.baseGUID);
            }
            onComplete.SafeInvoke();
        }
    }

    /// <summary>
    /// Starts the fades and returns at once; whoever needs their end has to wait for FadeTime.
    /// </summary>
    public void FadePopup()
    {
        _globalCanvasGroup.FadeTo(0, FadeTime);
        _bg.Target.FadeTo(0, FadeTime);
        _godRays.FadeTo(0, FadeTime);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // questGuid is read at the click, so it may be set after the popup is created.
        _rewardButton.Wired = () => UIRewardOnClick(questGuid);
        if (Core.Exists<DebugPanel>()) _rewardButton.Node.Add(new PressTimer(UIRewardOnLongPress));
        ShareButton.Wired = () => AchievementShareUI.Open(questGuid);
        foreach (var entrance in Entrances) entrance.Prepare();
    }

    async Task FillReward(Quest part)
    {
        if (part.GetItemRewards() is not [var reward, ..] || RewardPayment.Find(reward.ItemGuid) is not { } item)
            return;
        if (LocalizationAssistant.IsArabic) Mirror();
        if (item.itemTag != ItemTag.BoosterItem)
        {
            ShowCurrency(item, reward.Quantity);
            return;
        }

        _itemReward.Active = true;
        _itemRewardCount.text = $"*{Kit.Digits(reward.Quantity)}";
        coinView?.ApplySetupFlags(CoinView.Setups.None);
        // The count is already on show while the copy loads; if none comes, it stays there without
        // a picture.
        if ((_rewardItemView = await ShopViews.CopyOf(item, DestroyToken)) is not { Node: var picture }) return;
        picture.SetParent(_itemRewardAnchor, keepWorld: false);
        _rewardItemView.Setup(item, EItemPartViewMode.QuestUI);
        Helpers.SetRendererLayerAndOrder(picture, canvas!.SortingLayer!, canvas.SortingOrder + 1);
    }

    void ShowCurrency(Item item, int quantity)
    {
        _currencyReward.Active = true;
        _rewardCount.text = Kit.Digits(_rewardNumber = quantity);
        var inventory = Core.Get<Inventory>();
        // An item that is neither gems nor coins keeps the picture and the counter as they are.
        if (item.guid == inventory?.DiamondsItem.baseGUID) Use(_gemSpr, CoinView.Setups.Gems);
        if (item.guid == inventory?.CoinsItem.baseGUID) Use(_coinSpr, CoinView.Setups.Coins);

        void Use(Sprite picture, CoinView.Setups counter)
        {
            _rewardTypeImage.Sprite = picture;
            coinView?.ApplySetupFlags(counter);
        }
    }

    void Mirror()
    {
        // Flips the sign of x, so 120 becomes -120; a second call would turn the parts back.
        foreach (var part in _arabicReverseList) part.AnchoredPosition *= new Vector2(-1, 1);
        foreach (var text in _arabicTextLeftAlignment) text.Label?.Alignment = Anchor.Left;
    }

    IEnumerator FlyCurrency(bool isGems)
    {
        var flight = UIConfig.CoinGemGenericFlyAnim;
        var goal = coinView.Alive()?.ButtonOf(isGems ? PriceType.Diamonds : PriceType.Coins)?.btn.Node;
        // With no counter or no UIManager nothing flies, but the wait below still runs, so the
        // caller's timing stays the same.
        if (goal != null && Core.Get<UIManager>() is { } popups)
        {
            var from = _rewardTypeImage.Node.Position;
            if (isGems) popups.GemFXFlyAnim(from, goal.Position, flight.duration, null, flight.ease);
            else popups.CoinFXFlyAnim(from, goal.Position, flight.duration, null, flight.ease);
        }
        yield return Wait.Seconds(flight.duration);
    }

    IEnumerator MoveItem(Item booster, int quantity)
    {
        // Set by the landing callback and polled once a frame; CollectReward goes on only after
        // it.
        bool hasLanded = false;
        BoosterFlight.Play(BoosterPlace, booster.guid, quantity, () => hasLanded = true).Forget();
        while (!hasLanded) yield return null;
    }

    /// <summary>Tells how many seconds its button was held.</summary>
    sealed class PressTimer(Action<float> released) : Component, IPointerDown, IPointerUp
    {
        /// <summary>
        /// Kept as a double until the subtraction, because a float loses fractions of a second
        /// after a long run.
        /// </summary>
        double pressedAt;

        public void OnPointerDown(PointerEvent pointer) => pressedAt = Time.Unscaled;

        public void OnPointerUp(PointerEvent pointer) => released((float)(Time.Unscaled - pressedAt));
    }
}
