/*
 * Shows the pet, a gift box and the reward, then ends the survey. Fill runs before Show and sets
 * up the box with the reward on one of its bones. Show starts three routines side by side: the
 * light and confetti, the opening of the box, and the pet's cheers. They share _acceptInput with
 * the buttons: OpenBox sets it and the first accepted press clears it. That press claims the
 * reward, and leads to OnSurveyExit either at once or after CollectAndCloseSequence.
 */
using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws.Survey.View;

/// <summary>The thanks at a survey's end: a gift box opens, and any way out claims what is in it.</summary>
public sealed class SurveyRewardPopup : SurveyNotice
{
    const string CAT_APPEAR_NAME = "QUEST_POPUP_Appear", CAT_TAP_NAME = "QUEST_POPUP_Happy_0";
    const string CAT_FINISH_NAME = "QUEST_POPUP_Play", RewardDummy = "reward_dummy";
    const float ShowTime = 0.94f, ButtonTime = 0.8f, FadeTime = 0.2f, multipleFinishFadeDelay = 2.5f;

    static readonly string[] cheers = ["QUEST_POPUP_Happy", "QUEST_POPUP_Happy2"];

    readonly Skeleton artShine, rewardCompleteBoxAnimation;
    readonly Node surveyCompleteRewardImageParent, confetti, confettiOnBoxOpen, coinsParent;
    readonly TextProxy multipleFinishCountText;

    /// <summary>
    /// True from the moment the box starts to open until the first accepted press. The back key,
    /// the main button, taps on the pet and its cheers depend on it.
    /// </summary>
    bool _acceptInput;

    SurveyRewardPopup(PopupWindow window) : base(window, PetMood.Happy)
    {
        var field = window.AddYarnField(640);
        artShine = window.AddPrizeLight();
        rewardCompleteBoxAnimation = field.AddRect("Box").At(0, -130).Scaled(0.9f).Node
            .Add(new Skeleton { Data = SkeletonData.Get("quests/gift_box"), StartSkin = "box_4" });
        // Two nodes, one in the other: the outer one follows the box, the inner one holds the
        // picture and fades.
        surveyCompleteRewardImageParent = field.AddRect("Rider").AddRect("Reward").Node;
        multipleFinishCountText = field.AddText("Count", "", Theme.Count with { Size = 120 }, new(340, 170))
            .At(340, 60).AsGain();
        confetti = field.AddRect("Confetti").Off().At(0, 600).Node.Add(new Particles(Celebration.Shower)).Node;
        confettiOnBoxOpen = field.AddRect("Fountain").Off().Node.Add(new Particles(Celebration.Fountain)).Node;
        coinsParent = window.AddCurrencyPlace();
        Pet.AddElement("Touch", new(300, 400), new TouchArea()).At(0, 250).Node
            .Add(new Button { Look = ControlLook.None, Wired = CatTap });
    }

    public override bool CanBack => _acceptInput;

    public override void Back() => OnOk();

    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(cb, args);
        Pet.Play(CAT_APPEAR_NAME, loop: false);
        StartRoutine(Shine());
        StartRoutine(OpenBox());
        StartRoutine(RandomEmotion());
    }

    internal static void Register() => Register(static window => new SurveyRewardPopup(window));

    /// <summary>It fades where it stands, as the popups of quests do.</summary>
    protected override void OnHide(Action? cb, object?[] args)
    {
        // The base method is not called, so the back key is given up here.
        Core.GetOrDefault<UIManager>()?.UnRegisterBackable(this);
        Backdrop?.FadeOut();
        // The callback waits for the end of the fade, so what follows can't cut it short.
        mainPanel!.GetOrAdd<CanvasGroup>().FadeTo(0, 0.29f).WithEase(Ease.InCubic).Completed(() => cb.SafeInvoke());
    }

    /// <summary>
    /// Sets the state from which the routines start: the button disabled and scaled to nothing, the
    /// number transparent, the box at rest. If no item is found, the box still opens, without
    /// picture or number.
    /// </summary>
    protected override void Fill()
    {
        Write(Survey.rewardPopup);
        (okButton.Enabled, okButton.Node.LocalScale, multipleFinishCountText.Alpha) = (false, Vector2.Zero, 0);
        rewardCompleteBoxAnimation.Play("reward_static");
        surveyCompleteRewardImageParent.Parent!.Add(new BoneFollower
        {
            Skeleton = rewardCompleteBoxAnimation,
            Bone = RewardDummy,
            AlphaSlot = RewardDummy,
            Fades = surveyCompleteRewardImageParent,
        });
        if (Core.Get<ItemDB>()?.GetItemSafe(Survey.reward?.guid) is { } reward)
            SetupReward(reward, Survey.reward!.quantity);
    }

    protected override void OnOk()
    {
        if (!_acceptInput) return;
        // Cleared before the claim, so a second press can't claim again. OpenBox also reads it,
        // and then leaves the button disabled.
        _acceptInput = okButton.Enabled = false;
        if (_viewModel.OnSurveyClaimReward()) StartRoutine(CollectAndCloseSequence());
        else _viewModel.OnSurveyExit();
    }

    void SetupReward(Item reward, int quantity)
    {
        this.ShowReward(reward, surveyCompleteRewardImageParent, EItemPartViewMode.QuestReward, 0.6f).Forget();
        // A thing to wear moves with the box, which is not seen.
        bool isWearable = reward.charSlotType != CharacterSlotType.None;
        // Only the drawing is hidden. The skeleton still plays, so its bone moves the reward and
        // its clips time the routines.
        if (isWearable) rewardCompleteBoxAnimation.Node.Add(new CanvasGroup { Alpha = 0 });
        // One piece needs no number: a quantity of 1 gives an empty text, 5 gives its digits.
        multipleFinishCountText.text = isWearable || quantity < 2 ? "" : Kit.Digits(quantity);
        // The delay counts from Fill, just before Show. As the box starts to open at 0.94, the
        // number begins to appear about 1.56 seconds after that.
        multipleFinishCountText.Label!.FadeTo(1, 0.5f).After(multipleFinishFadeDelay);

        // Only coins and gems go on to get a counter.
        if (reward.guid is not (GuidHelper.CoinsGUID or GuidHelper.GemsGUID)) return;
        var counter = reward.guid == GuidHelper.CoinsGUID ? CoinView.Setups.Coins : CoinView.Setups.Gems;
        _ = new CoinViewLoan(this, coinsParent, CoinView.Anchor.Wardrobe, counter);
    }

    void CatTap()
    {
        // At other times a tap would cut into the clip of the pet's arrival or of its farewell.
        if (_acceptInput) Pet.Play(CAT_TAP_NAME, loop: false);
    }

    IEnumerator Shine()
    {
        AudioAssistant.Shot("quest_complete");
        AudioAssistant.Shot("Confetti");
        confetti.Active = true;
        // The idle loop must wait for this clip, or it would replace it at once.
        yield return artShine.Play("quest_popup_appear_shine");
        artShine.Play("quest_popup_shine_idle", loop: true);
    }

    IEnumerator OpenBox()
    {
        const string opening = "reward_open_topless";
        yield return Wait.RealSeconds(ShowTime);
        // Input opens before the button is there, so the back key can already claim while the box
        // opens.
        _acceptInput = true;
        // Confetti and sound hang on an event within the clip, not on a timer, and so keep in step
        // with the picture.
        rewardCompleteBoxAnimation.Play(opening)?.EventReached += (_, moment) =>
        {
            if (moment.Name != "reward_appear") return;
            confettiOnBoxOpen.Active = true;
            AudioAssistant.Shot("OpenGiftBox");
        };
        // The button comes before the clip ends: with a clip of 2 seconds, after 1.3.
        yield return Wait.Seconds(0.65f * rewardCompleteBoxAnimation.DurationOf(opening));
        // The player may have claimed during the wait; then the button stays away.
        if (!_acceptInput) yield break;
        var group = okButton.Node.GetOrAdd<CanvasGroup>();
        group.Alpha = 0;
        group.FadeTo(1, 0.5f);
        yield return okButton.Node.ScaleTo(1, ButtonTime).WithEase(Ease.OutBack);
        // A claim may also come while the button grows, so it takes the flag's present value
        // instead of true.
        okButton.Enabled = _acceptInput;
    }

    IEnumerator RandomEmotion()
    {
        while (true)
        {
            yield return Wait.Seconds(RandomSource.Shared.Range(2, 5));
            // If a cheer or the tap's clip is still playing, or input is closed, this turn is
            // skipped and a new pause begins.
            if (!_acceptInput || cheers.Append(CAT_TAP_NAME).Any(Pet.View.IsAnimationPlaying)) continue;
            string cheer = cheers[RandomSource.Shared.Range(0, cheers.Length)];
            Pet.Play(cheer, loop: false);
            // Waits the cheer out, so the next pause counts from its end.
            yield return Wait.Seconds(Pet.View.catSpineView?.anim.DurationOf(cheer) ?? 0);
        }
    }

    IEnumerator CollectAndCloseSequence()
    {
        // After this clip the pet would idle on, at its full size.
        Pet.View.catSpineView?.anim.Play(CAT_FINISH_NAME)?.Ended += _ => Pet.IsSeen = false;
        AudioAssistant.Shot("PresentAppear");
        // On a group of its own: in a hurry, the number has yet to fade in.
        multipleFinishCountText.Node.GetOrAdd<CanvasGroup>().FadeTo(0, FadeTime);
        const string collecting = "reward_collect";
        // The clip is kept and awaited further down, so that the reward can fly to its counter
        // while the box empties.
        var emptying = rewardCompleteBoxAnimation.Play(collecting);
        if (Survey.reward is { } reward)
        {
            CoinView.Current?.Fetch(surveyCompleteRewardImageParent.Parent!, reward.guid, reward.quantity,
                rewardCompleteBoxAnimation.DurationOf(collecting));
        }
        yield return emptying;
        // Not awaited: the light fades together with the box, in the same time.
        artShine.FadeTo(0, FadeTime);
        yield return rewardCompleteBoxAnimation.FadeTo(0, FadeTime);
        // Comes last, as leaving sooner would hide the popup in the middle of the clips.
        _viewModel.OnSurveyExit();
    }
}
