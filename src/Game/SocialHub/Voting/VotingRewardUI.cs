/*
 * Shows a reward rising from a gift box and then flying to the currency bar, without changing the
 * inventory. Setup fills in the amount, the item's view and the bar, and Show opens the box and
 * brings in the button. The button, the cross and the back key all lead to Collect, which runs
 * once and starts CollectAndLeave, where the reward flies, OnCollectComplete is called and the
 * popup closes. Appear and Collect share isCollecting, so that collecting early keeps the button
 * from coming to life afterwards.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>What the player's votes have earned, out of a gift box. It only shows: the reward is paid.</summary>
public sealed class VotingRewardUI : AnimatedUIBackable
{
    const string OpeningClip = "reward_open_topless", CollectClip = "reward_collect", RewardDummy = "reward_dummy";
    const float OpenShare = 0.65f, ButtonGrowTime = 0.8f, FadeTime = 0.5f, ItemFadeTime = 0.6f, CountTime = 1;
    const int ItemOrder = 32, CoinsInFlight = 6;

    readonly Node _root, _questCompleteRewardImageParent, _questCompleteRewardImageRoot;
    readonly KitButton _confirmButton;
    readonly Button _closeBtn;
    readonly TextProxy _rewardCount;
    readonly Skeleton _rewardCompleteBoxAnimation;

    Item? _rewardItem;
    string? _questItemRewardGuid;
    int _quantity;
    CoinViewLoan? loan;
    /// <summary>
    /// Goes to true once and is not set back, so one popup collects one time.
    /// </summary>
    bool isCollecting;

    VotingRewardUI(PopupWindow window)
    {
        var field = window.AddYarnField(640);
        _rewardCompleteBoxAnimation = field.AddRect("Box").At(0, -130).Scaled(0.9f).Node
            .Add(new Skeleton { Data = SkeletonData.Get("contest/reward_box") });
        // Two nested nodes: the outer one follows the box's bone, and the inner one holds the
        // item's view and is handed to the follower for fading.
        _questCompleteRewardImageRoot = field.AddRect("Rider").Node;
        _questCompleteRewardImageParent = _questCompleteRewardImageRoot.AddRect("Reward").Node;
        _rewardCount = field.AddTimes("Count", 120).At(340, 60).AsGain();
        window.AddPhrase("Text", "voting/reward/text", Theme.Text);
        _confirmButton = window.Buttons.AddMainButton("Collect", "voting/reward/collect", Collect);
        // The panel keeps its height until the button grows in.
        window.Buttons.Node.GetOrAdd<LayoutElement>().MinHeight = Theme.Sizes.ButtonHeight;
        _closeBtn = window.AddCloseButton(Collect);
        // The back key doesn't wait for the box.
        _closeBtn.Node.Get<WayOut>()!.Destroy();
        _root = window.AddCurrencyPlace();
    }

    /// <summary>Called once the reward has flown to its counter.</summary>
    public Action? OnCollectComplete { get; set; }

    /// <summary>
    /// Null until the view has loaded, and it stays null if the item has none.
    /// </summary>
    public ItemView? RewardItemView { get; private set; }

    public override void Back() => Collect();

    public void Setup(WeekRewardEntity reward)
    {
        (_questItemRewardGuid, _quantity) = (reward.ItemId, reward.Quantity);
        _rewardCount.text = $"*{Kit.Digits(_quantity)}";
        // Not awaited: the box opens meanwhile, and the item fades in whenever it is ready.
        SetupItemView().Forget();
        loan = new CoinViewLoan(this, _root, CoinView.Anchor.QuestPopup, CoinView.Setups.Coins);
        // Holds the counter still until the callback in CollectAndLeave turns it live again.
        loan.Bar.SetCoinLiveLabel(false);
        // Only a coin reward changes the number on this bar, so for other items it stays as it is.
        if (_questItemRewardGuid == GuidHelper.CoinsGUID) CountLater(loan.Bar);
        _questCompleteRewardImageRoot.Add(new BoneFollower
        {
            Skeleton = _rewardCompleteBoxAnimation,
            Bone = RewardDummy,
            AlphaSlot = RewardDummy,
            Fades = _questCompleteRewardImageParent,
        });
    }

    public override void Show(Action? cb = null, params object?[] args)
    {
        PlayCompleteAppearAnimation();
        base.Show(cb, args);
    }

    public void Collect()
    {
        // A second press during the clip would otherwise start another flight and call
        // OnCollectComplete twice.
        if (isCollecting) return;
        isCollecting = true;
        _confirmButton.Enabled = _closeBtn.Enabled = false;
        StartRoutine(CollectAndLeave());
    }

    /// <summary>The box opens, then the button comes.</summary>
    public void PlayCompleteAppearAnimation()
    {
        StartRoutine(Appear());

        IEnumerator Appear()
        {
            _rewardCompleteBoxAnimation.Play(OpeningClip);
            // The button doesn't wait for the whole clip: if opening takes 2 seconds, it starts to
            // come after 1.3.
            yield return Wait.Seconds(OpenShare * _rewardCompleteBoxAnimation.DurationOf(OpeningClip));
            // The back key works while the box is still opening, and then the button must not
            // appear over the collect clip.
            if (isCollecting) yield break;
            // The scale is set to zero before the node becomes active, so the button isn't seen at
            // full size before it grows.
            var button = _confirmButton.Node;
            (button.LocalScale, button.Active) = (Vector2.Zero, true);
            var face = button.GetOrAdd<CanvasGroup>();
            face.Alpha = 0;
            face.FadeTo(1, FadeTime);
            yield return button.ScaleTo(1, ButtonGrowTime).WithEase(Ease.OutBack);
            // Collecting can also begin while the button grows, in which case both buttons stay
            // disabled.
            _confirmButton.Enabled = _closeBtn.Enabled = !isCollecting;
        }
    }

    internal static void Register() => Templates.Register(Footprint.VotingRewardPopup, static () =>
    {
        var window = new PopupWindow(Footprint.VotingRewardPopup, "voting/reward/title");
        window.AddPrizeLight();
        return window.For(new VotingRewardUI(window));
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        // Both buttons wait for the end of Appear. Until then only Back can reach Collect.
        _confirmButton.Node.Active = _confirmButton.Enabled = _closeBtn.Enabled = false;
    }

    /// <summary>The coins are paid already, but the player sees them counted as they land.</summary>
    void CountLater(CoinView bar)
    {
        if (Core.Get<Inventory>() is not { } inventory) return;
        // The inventory already includes the reward: with 500 coins after a gain of 50, the bar
        // starts at 450.
        bar._coinCount.text = Kit.Digits(inventory.CoinsItem.quantity - _quantity);
        bar._coinCount.Node.Get<RollingNumber>()?.Finish();
    }

    async Task SetupItemView()
    {
        // Without a GUID or a view for it, the popup goes on with no item in the box, and
        // collecting still works.
        if (_questItemRewardGuid is not { } guid || !Helpers.TryGetLoadingViewGuid(guid, out _)) return;
        _rewardItem = Core.Get<ItemDB>()?.GetItem(guid);
        // The popup may be destroyed during the wait, so it is checked again before the view is
        // attached.
        if (await ShopViews.CopyOf(_rewardItem, DestroyToken) is not { } view || !this.IsAlive()) return;
        RewardItemView = view;
        // Starts invisible because the view may arrive while the box is open, and FadePart below
        // brings it in.
        view.SetTransparency(0);
        view.Node.SetParent(_questCompleteRewardImageParent, keepWorld: false);
        view.Setup(_rewardItem!, EItemPartViewMode.QuestUI);
        Helpers.SetRendererLayerAndOrder(view.Node, DrawLayers.Popup, ItemOrder);
        view.FadePart(1, ItemFadeTime);
    }

    IEnumerator CollectAndLeave()
    {
        string sound = AudioAssistant.GetCurrencySound(_questItemRewardGuid ?? "");
        _rewardCompleteBoxAnimation.Play(CollectClip);
        // A reward without a currency sound of its own gets the general one.
        AudioAssistant.Shot(sound == "" ? "PresentAppear" : sound);
        AudioAssistant.Shot("coins_fly");
        if (loan?.Bar.Alive() is { } bar)
        {
            // Null if the view hasn't loaded by now, and the flight is started all the same.
            var picture = RewardItemView.Alive()?.GetPartSprite(EItemPartViewMode.ChestView);
            // The bar is checked again in the callback, because it may be gone by the time the
            // coins land.
            Motions.Fly(picture, _questCompleteRewardImageRoot, bar.coinAnchor, CoinsInFlight,
                () => bar.Alive()?.SetCoinLiveLabel(true));
        }
        // The first coin lands as the clip ends.
        yield return Wait.Seconds(_rewardCompleteBoxAnimation.DurationOf(CollectClip) + CountTime);
        // Called before the popup starts to close. With a collect clip of 1.5 seconds, that is 2.5
        // seconds after the press.
        OnCollectComplete?.Invoke();
        HideAndDestroy();
    }
}
