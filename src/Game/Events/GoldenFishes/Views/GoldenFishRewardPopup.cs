/*
 * Shows which place the player took, opens the gift box and pays out on claim. CreateAndShow and
 * CreateAndShowAsync make the popup from the registered template; OnShow then reads the place and
 * the rewards from GoldenFishesController and starts OpenBox. After a delay that routine brings in
 * the claim button and sends the prizes to their slots one by one. The slots are only for show:
 * the payment itself is ClaimRewards, called from OnClaimClick.
 */
using System.Collections;
using Purlpaws.GoldenFishes;

namespace Purlpaws;

/// <summary>The gift for the player's place. It opens by itself, and claiming it is the only way out.</summary>
public sealed class GoldenFishRewardPopup : AnimatedUIBackable
{
    /// <summary>
    /// Rewards after the fourth get no slot and aren't shown.
    /// </summary>
    const int Slots = 4;
    const float _autoOpenDelay = 2.5f, LidTime = 0.5f, FlyTime = 0.45f, SlotPitch = 265;

    readonly Panel panel;
    readonly KitButton _claimButton;
    readonly Image _tookPlaceBadge;
    readonly TextProxy _placeText, _descriptionText;
    readonly BaseTimer _timer;
    readonly Skeleton _prizeBox;
    readonly GiftCat cat;
    readonly Node confetti;
    readonly FashionRewardViewLoader[] _rewardViewLoaders;

    GoldenFishesRewardDto[]? _rewards;
    bool _acceptInput;

    GoldenFishRewardPopup(PopupWindow window)
    {
        panel = window.Panel;
        window.AddPrizeLight();
        cat = window.AddPetPlace().Node.Add(new GiftCat());
        _timer = window.AddCountdown("Timer");
        var line = window.AddRow("Result");
        _tookPlaceBadge = line.AddOrnament("Medal", null, new(170));
        _placeText = _tookPlaceBadge.AddText("Place", "", Theme.Number, new(110, 90)).At(0, 10);
        _descriptionText = line.AddText("Text", "", Theme.Heading);

        var field = window.AddYarnField(520);
        _prizeBox = field.AddRect("Box").At(0, -110).Scaled(0.8f).Node
            .Add(new Skeleton { Data = SkeletonData.Get("quests/gift_box"), StartSkin = "box_4" });
        _rewardViewLoaders = [.. Enumerable.Range(0, Slots).Select(_ => AddSlot(field))];
        confetti = field.AddRect("Fountain").Off().Node.Add(new Particles(Celebration.Fountain)).Node;
        _claimButton = window.Buttons.AddMainButton("Claim", "fishes/claim", OnClaimClick);
    }

    public override bool CanBack => false;

    static GoldenFishesController Fishes => Core.Get<GoldenFishesController>()!;

    public static GoldenFishRewardPopup? CreateAndShow() =>
        Shown(Helpers.CreateInstance<GoldenFishRewardPopup>(Footprint.GoldenFishRewardPopup));

    public static async Task<GoldenFishRewardPopup?> CreateAndShowAsync() =>
        Shown(await Helpers.CreateInstanceAsync<GoldenFishRewardPopup>(Footprint.GoldenFishRewardPopup));

    public void OnRewardItemStartFlyAnimationCallback() => GoldenFishAudioEvents.RewardItemStartFly();

    internal static void Register() => Templates.Register(Footprint.GoldenFishRewardPopup, static () =>
    {
        var window = new PopupWindow(Footprint.GoldenFishRewardPopup, "fishes/title");
        return window.For(new GoldenFishRewardPopup(window));
    });

    protected override void OnShow(Action? cb, object?[] args)
    {
        GoldenFishAudioEvents.RewardPopupAppear();
        base.OnShow(cb, args);
        // Without a participation the place is 0, which ShowPlace shows without a medal.
        ShowPlace(Fishes._Participation?.prevGfPlace ?? 0);
        // With null the timer counts nothing and shows the text for a finished race.
        _timer.CountDownTo(null);
        _rewards = Fishes.GetRewardDtos();
        if (_rewards == null) EngineLog.Error("No rewards!");
        _prizeBox.Play("reward_static");
        (_claimButton.Interactable, _acceptInput) = (false, true);
        // There is nothing to press until the box has opened.
        _claimButton.Node.GetOrAdd<CanvasGroup>().Alpha = 0;
        panel.StartWithoutButtons();
        // Not awaited: the pet loads while the box is still closed, before OpenBox calls Appear.
        cat.Fetch().Forget();
        StartRoutine(OpenBox());
    }

    static GoldenFishRewardPopup? Shown(GoldenFishRewardPopup? popup)
    {
        popup?.Show();
        return popup;
    }

    static FashionRewardViewLoader AddSlot(IHasNode field)
    {
        var slot = field.AddRect("Prize").Off();
        return slot.Node.Add(new FashionRewardViewLoader
        {
            _icon = slot.AddOrnament("Icon", null, new(230)).At(0, 40),
            _descriptionText = slot.AddText("Amount", "", Theme.Count, new(250, 130)).At(0, -135).AsGain(),
        });
    }

    void ShowPlace(int place)
    {
        // ElementAtOrDefault gives null for an index out of range, also a negative one, so 0 and
        // -1 are allowed here. Place 2 gives Medals[1] and the text "fishes/took_place_2"; place 7
        // gives no medal and the general text.
        string? medal = Fisher.Medals.ElementAtOrDefault(place - 1);
        _descriptionText.Say(medal == null ? "fishes/took_place" : $"fishes/took_place_{place}", place);
        _placeText.text = Kit.Digits(place);
        _tookPlaceBadge.Node.Active = medal != null;
        if (medal != null) _tookPlaceBadge.Sprite = Art.Get(medal);
    }

    IEnumerator OpenBox()
    {
        yield return Wait.Seconds(_autoOpenDelay);
        // From here the player can claim, without waiting for the prizes to land.
        _claimButton.Interactable = true;
        panel.OpenButtonsGap();
        _claimButton.Node.Get<CanvasGroup>()?.FadeTo(1, Theme.Motion.Slow);
        cat.Appear();
        _prizeBox.Play("reward_open_fade2");
        // With nothing to show, the popup claims and closes by itself, as if the button had been
        // pressed; otherwise the player would face an empty box.
        if (_rewards == null)
        {
            OnClaimClick();
            yield break;
        }

        yield return Wait.RealSeconds(LidTime);
        GoldenFishAudioEvents.RewardBoxOpen();
        GoldenFishAudioEvents.RewardBoxConfetti();
        confetti.Active = true;
        int count = Math.Min(_rewards.Length, Slots);
        for (int i = 0; i < count; i++)
        {
            yield return Wait.Seconds(Theme.Motion.Normal);
            // Centres the row on 0: three prizes go to -265, 0 and 265, four to -397.5, -132.5,
            // 132.5 and 397.5. The division must be by 2f, since whole numbers would push an even
            // row off centre.
            LetFly(_rewards[i], _rewardViewLoaders[i], (i - (count - 1) / 2f) * SlotPitch);
        }
    }

    void LetFly(GoldenFishesRewardDto reward, FashionRewardViewLoader slot, float x)
    {
        // For an unknown item the slot stays off and its place in the row stays empty, since x was
        // worked out from the full count.
        if (Core.Get<ItemDB>()?.GetItemSafe(reward.itemGuid) is not { } item) return;
        (slot.Node.Active, slot.Node.LocalScale) = (true, Vector2.Zero);
        slot.Setup(item, reward.quantity, EItemPartViewMode.QuestReward);
        slot.Load();
        slot.Node.ScaleTo(1, FlyTime).WithEase(Theme.Motion.Come);
        slot.Node.Rect!.SlideXTo(x, FlyTime).WithEase(Theme.Motion.Come);
        OnRewardItemStartFlyAnimationCallback();
    }

    void OnClaimClick()
    {
        if (!_acceptInput) return;
        // Cleared before the claim, so that a second click can't claim again.
        _acceptInput = false;
        GoldenFishAudioEvents.RewardCollect();
        Fishes.ClaimRewards();
        HideAndDestroy();
    }
}
