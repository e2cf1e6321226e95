/*
 * Claim pays first and then adds this component to the chest's node, whose creation starts the
 * show. The show holds the map's input while the lid opens, gives it back, lets the reward fly and
 * then destroys the component. The clean-up sits in OnDisable, so it also runs when the show is
 * cut short, and the payment does not depend on the show reaching its end.
 */
using System.Collections;
using static Purlpaws.LevelsExtraRewardsConfig;

namespace Purlpaws;

/// <summary>
/// Pays a chest on the map, and then shows it: the lid opens and the reward flies to where it is counted. However that
/// ends, the map gets its input back and the counters run again.
/// </summary>
sealed class ChestOpening(LevelRewardView chest, string itemGuid) : Component
{
    const float LidSoundDelay = 0.75f, OpeningTime = 2, Hop = 200, Swelling = 1.6f, BelowScreen = 1000;
    const int FlightOrder = 101;

    /// <summary>
    /// Set while this opening holds the map's input. Clearing it on release makes a second
    /// GiveInputBack do nothing, so OnDisable cannot hand back input that something else has taken
    /// since.
    /// </summary>
    Map? heldMap;

    public static void Claim(LevelRewardView chest, LevelExtraReward reward)
    {
        // A refused payment ends here, before the counters are stopped or the chest changes.
        if (!TryPay(reward)) return;
        SetCountersLive(false);
        chest.Node.Add(new ChestOpening(chest, reward.rewardItem));
    }

    protected override void OnCreate() => StartRoutine(Show());

    protected override void OnDisable()
    {
        GiveInputBack();
        SetCountersLive(true);
        chest.RewardParent.Alive()?.Destroy();
    }

    IEnumerator Show()
    {
        (heldMap = Core.GetOrDefault<Map>())?.SetAcceptInput(false);
        chest.SwitchState(active: true, hasParams: false, claimed: true);
        AudioAssistant.Shot("EffectRainbow");
        AudioAssistant.Shot("UIButton");
        Tweens.After(LidSoundDelay, static () => AudioAssistant.Shot("OpenGiftBox"), Clock.Unscaled).LivingWith(this);
        yield return Wait.Seconds(OpeningTime);
        // The input returns after the 2 seconds of opening, before the flight, so the player need
        // not wait for the reward to land.
        GiveInputBack();

        var reward = chest.RewardParent;
        CameraHelper.SwitchFromMapScreenToUIScreen(reward);
        Helpers.SetRendererSortingLayerAndOrder(reward, DrawLayers.Popup, FlightOrder);
        chest.imgGlowRenderer?.SortingOrder -= 1;
        yield return Fly(reward);
        Destroy();
    }

    Sequence Fly(Node reward)
    {
        var (currency, sound) = itemGuid switch
        {
            GuidHelper.GemsGUID => (PriceType.Diamonds, "gems_fly"),
            GuidHelper.CoinsGUID => (PriceType.Coins, "coins_fly"),
            GuidHelper.COUPON_GUID => (PriceType.Coupons, "SugarFlyToMiddle"),
            _ => (PriceType.None, "SugarFlyToMiddle"),
        };
        // With no coin view, or no button for this currency, the reward drops out of sight: a
        // screen height of 1920 gives -960 - 1000 = -1960.
        var target = CoinView.Current?.ButtonOf(currency)?.btn.Node.Position
            ?? new Vector2(0, -Screen.Height / 2 - BelowScreen);
        AudioAssistant.Shot(sound);
        // The hop's sign follows the currency, not the target: -200 for gems, coins and coupons,
        // 200 for other items.
        return HelpersUI.TossAway(reward, Swelling, target, currency == PriceType.None ? Hop : -Hop);
    }

    void GiveInputBack()
    {
        heldMap.Alive()?.SetAcceptInput(true);
        heldMap = null;
    }

    static void SetCountersLive(bool live)
    {
        CoinView.Current?.SetCoinLiveLabel(live);
        CoinView.Current?.SetGemLiveLabel(live);
    }
}
