/*
 * Plays the opening of one gift box, from the tap to the reward's landing. OpenBox marks the box
 * and raises onBoxOpen, on which EventController pays for all boxes at once; ShowReward then only
 * animates. Diamonds fly to a coin bar that slides in for them, other rewards to flyAnchorPoint.
 * While isOpening is set, AllowTaps is left to decide what can be tapped.
 */
using System.Collections;

namespace Purlpaws;

// A box opens, its reward rises out of it, and flies to where it is counted.
public sealed partial class MapEventUI
{
    const float LidTime = 0.2f, SoundDelay = 0.3f;
    const float _rewardStartScaleParam = 0.5f, _rewardScaleParam = 1.2f, _rewardMoveYParam = 260;
    const float _rewardMoveTime = 0.45f, _scaleAnimTime = 0.4f, _rewardScaleDelay = 0.1f, _rewardDelay = 0.6f;
    const float FlightDelay = 0.2f, FlightTime = 0.5f, PunchScale = 1.15f, PunchTime = 0.1f;
    const float UPDATE_GEM_DELAY = 0.4f, CoinSlideTime = 0.4f, BoosterScale = 0.7f;
    const int COIN_SORT_ORDER = 45;

    bool isOpening;

    /// <summary>The place to which all rewards but diamonds fly.</summary>
    public required Node flyAnchorPoint { get; init; }

    IEnumerator OpenBox(MapEventUIEntry box)
    {
        // An opened box, or one whose reward names no known item, stops here, before anything is
        // paid or played.
        if (box.opened || Core.Get<ItemDB>()?.GetItem(box.reward?.ItemGuid) is not { } item) yield break;
        box.opened = isOpening = true;
        AllowTaps();
        // Must come before ShowReward: PayParty sets ArePaid, which SlideCoinViewIn reads.
        onBoxOpen?.Invoke();
        if (!AnyWrapped && Banner.Node.Active) Banner.PopOut();
        AudioAssistant.Shot("OpenGiftBox");
        AnalyticHelper.LogFtue(FTUEEventType.tap_gift_event);
        PlayPetReaction(box.boxType);
        // In a routine of its own: if it fails, the buttons still come back.
        yield return StartRoutine(ShowReward(box, item, box.reward!.Quantity));
        isOpening = false;
        AllowTaps();
    }

    IEnumerator ShowReward(MapEventUIEntry box, Item item, int quantity)
    {
        var reward = box.rewardAnchor;
        // The lid waits for the picture, so a reward never rises before its picture and count are
        // set.
        yield return SetupViewInBox(box, item, quantity);
        box.Open();
        Tweens.After(SoundDelay, static () => AudioAssistant.Shot("PresentAppear"), Clock.Scaled).LivingWith(this);
        yield return Wait.Seconds(LidTime);

        (reward.Active, reward.LocalScale) = (true, new Vector2(_rewardStartScaleParam));
        box.Glow.FadeTo(1, 0.3f);
        reward.MoveYTo(reward.Position.Y + _rewardMoveYParam, _rewardMoveTime).WithEase(Ease.OutCubic);
        // Only the scaling is waited for: with its delay it takes 0.1 + 0.4 = 0.5 s and so
        // outlasts the rise of 0.45 s.
        yield return reward.ScaleTo(_rewardScaleParam, _scaleAnimTime).After(_rewardScaleDelay).WithEase(Ease.OutBack);

        // Stays null for all but diamonds, which sends the reward to flyAnchorPoint and ends the
        // routine once it has landed.
        var bar = item.guid == GuidHelper.GetGemsGuid ? SlideCoinViewIn(quantity) : null;
        yield return Wait.Seconds(_rewardDelay);
        box.Glow.FadeTo(0, 0.25f).After(FlightDelay);
        box.count.Node.PopOut();
        reward.ScaleTo(_rewardStartScaleParam, FlightTime).After(FlightDelay);
        yield return reward.MoveTo((bar?.gemAnchor ?? flyAnchorPoint).Position, FlightTime).After(FlightDelay)
            .WithEase(Ease.InOutExpo);
        // A short bump on landing: from 0.5 to 0.575 and back.
        yield return reward.ScaleTo(_rewardStartScaleParam * PunchScale, PunchTime).WithEase(Ease.OutBack)
            .Loops(2, yoyo: true);
        reward.Destroy();
        if (bar == null) yield break;

        bar.ChangeCounter(PriceType.Diamonds, quantity);
        yield return Wait.Seconds(UPDATE_GEM_DELAY);
        Core.Get<UIManager>()?.ShowHideCoinView(AnimDirection.top, CoinSlideTime, forceDestroy: true, coinView: bar);
        yield return Wait.Seconds(CoinSlideTime);
    }

    /// <summary>A picture that can't be loaded is logged, and the box opens without it.</summary>
    async Task SetupViewInBox(MapEventUIEntry box, Item item, int quantity)
    {
        // Set before the picture is looked for, so the amount shows even if there is none.
        box.count.text = $"+{Kit.Digits(quantity)}";
        var picture = item.guid == GuidHelper.GetGemsGuid
            ? Core.Get<UIManager>()?.GetGemFX() : (await ShopViews.CopyOf(item, DestroyToken))?.Node;
        if (picture == null) return;
        picture.SetParent(box.PictureParent, keepWorld: false);
        picture.LocalPosition = Vector2.Zero;
        Helpers.SetRendererLayerAndOrder(picture, DrawLayers.PopupTop, 1, delta: true);
        if (item.itemTag == ItemTag.BoosterItem) picture.LocalScale *= BoosterScale;
    }

    CoinView SlideCoinViewIn(int diamonds)
    {
        var bar = CoinView.Prefab.Instantiate(Node);
        bar.SetAnchor(CoinView.Anchor.MapEventUI);
        bar.ApplySetupFlags(CoinView.Setups.Gems);
        bar.SetProperties(new()
        {
            sortingLayerID = DrawLayers.Popup, sortingOrder = COIN_SORT_ORDER, enabled = true,
        });
        // The diamonds are paid already, so the bar is told to hold them back until ChangeCounter
        // adds them at the landing.
        if (ArePaid) bar.HoldBack(PriceType.Diamonds, diamonds);
        Core.Get<UIManager>()?.ShowHideCoinView(AnimDirection.down, CoinSlideTime, coinView: bar);
        return bar;
    }
}
