using System.Collections;

namespace Purlpaws;

// How the popup comes, how its gift box opens, and the steps with which the controller lets it go.
public partial class QuestPopupUI
{
    const string BoxSkin = "box_4", ShutBoxClip = "reward_static", OpenBoxClip = "reward_opened_static_topless";

    /// <summary>The bone and the slot that the reward rides on.</summary>
    const string RewardDummy = "reward_dummy";

    /// <summary>Seconds until the popup takes input.</summary>
    const float ShowTime = 0.94f;

    const float TargetFadeTime = 0.5f;

    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(cb, args);
        canvasGroup.PopIn();
        // It comes unasked, too: a press as it appears was meant for the map, and the backdrop takes it.
        canvasGroup.CatchesTouches = false;
        Tweens.After((float)DoublePress.Reaction, () => canvasGroup.CatchesTouches = true, Clock.Unscaled)
            .LivingWith(this);
        StartRoutine(PlayCatAnimationRoutine(isHappy: Pays, isShort: false, delay: 0));
        FinishShowing().Forget();
    }

    public IEnumerator PlayCatAnimationRoutine(bool isHappy, bool isShort, float delay)
    {
        if (isHappy) AudioAssistant.Shot("quest_complete");
        yield return Wait.Seconds(delay);

        artShine.TimeScale = 1;
        _confetti.Active = IsCompleted;
        yield return artShine.Play(isHappy ? "quest_popup_appear_shine" : "quest_popup_appear");
        artShine.Play(isHappy ? "quest_popup_shine_idle" : "quest_popup_idle", loop: true);
    }

    /// <summary>Opens the gift box, then shows the finish button.</summary>
    public void PlayCompleteAppearAnimation()
    {
        StartRoutine(Appear());

        IEnumerator Appear()
        {
            const string opening = "reward_open_topless";
            _rewardCompleteBoxAnimation.Play(opening);
            yield return Wait.Seconds(0.65f * _rewardCompleteBoxAnimation.DurationOf(opening));
            // The back key may have collected the reward meanwhile.
            if (isBlocked) yield break;

            var (button, group) = (_finishQuest.Node, _finishQuest.Node.GetOrAdd<CanvasGroup>());
            (button.LocalScale, group.Alpha, _finishQuest.Enabled, button.Active) = (Vector2.Zero, 0, false, true);
            group.FadeTo(1, 0.5f);
            yield return button.ScaleTo(1, 0.8f).WithEase(Ease.OutBack);
            _finishQuest.Enabled = closeButton.Enabled = !isBlocked;
        }
    }

    public IEnumerator CollectRewardAnimationRoutine()
    {
        const string collecting = "reward_collect";
        Tweens.Kill(_multipleFinishCanvasGroup);
        _multipleFinishCanvasGroup.FadeTo(0, Theme.Motion.Normal);
        _rewardCompleteBoxAnimation.Play(collecting);
        AudioAssistant.Shot("PresentAppear");
        float time = _rewardCompleteBoxAnimation.DurationOf(collecting);
        CoinView.Current?.Fetch(_questCompleteRewardImageRoot, _questItemRewardGuid, _questItemRewardQuantity, time);
        yield return Wait.Seconds(time);
    }

    public IEnumerator FadeSpineArt(float endValue, float animTime, Ease ease)
    {
        foreach (var art in artToFade) art.FadeTo(endValue, animTime).WithEase(ease);
        yield return Wait.Seconds(animTime);
    }

    /// <summary>Fades all but the backdrop and a collected reward. The target's picture always fades out.</summary>
    /// <param name="cb">Not used.</param>
    public IEnumerator FadePopup(float val, float animTime, Action? cb, float delay, Ease ease)
    {
        _allRoot.Get<CanvasGroup>()?.FadeTo(val, animTime).After(delay).WithEase(ease);
        _questTargetView?.mainViewContainer.GetOrAdd<CanvasGroup>().FadeTo(0, TargetFadeTime);
        yield return Wait.Seconds(animTime + delay);
    }

    /// <summary>
    /// Fades the popup together with its backdrop; <paramref name="cb"/> is called when the backdrop has faded.
    /// </summary>
    public IEnumerator FadeBg(float val, float animTime, Action? cb, float delay, Ease ease)
    {
        bg.FadeTo(val, animTime).After(delay).WithEase(ease).Completed(cb.SafeInvoke);
        yield return FadePopup(val, animTime, cb, delay, ease);
    }

    /// <summary>Keeps the reward where it is and in sight, even if its box has not opened yet.</summary>
    public void RemoveBoneFollower()
    {
        foreach (var root in (Node[])[_questRewardImageRoot, _questCompleteRewardImageRoot])
        {
            if (root.Get<BoneFollower>() is not { } follower) continue;
            follower.Destroy();
            root.ScaleTo(_boneFollowerScaleKoef, Theme.Motion.Quick);
        }
        RewardItemView?.FadePart(1, Theme.Motion.Quick);
    }

    async Task FinishShowing()
    {
        await SetupCat();
        DestroyToken.ThrowIfCancellationRequested();
        SetBg();
        _acceptInput = false;
        Tweens.After(ShowTime, AcceptInput, Clock.Unscaled).LivingWith(this);
        _questTargetView?.LoadView();
    }

    void SetBg()
    {
        if (bg.Node.Get<BgTransparencyAnimator>() is not { } backdrop) return;
        if (Pays) backdrop.Become(PrizeBackdrop.Plum);
        backdrop.Play();
    }

    void AcceptInput()
    {
        // A compensation can be collected before this.
        if (isBlocked) return;
        _acceptInput = closeButton.Interactable = _smallCloseButton.Enabled = true;
        onShowAnimationCompleted.SafeInvoke();
    }

    void PrepareBox(Skeleton box, string clip)
    {
        box.Skin = BoxSkin;
        box.ClearAll();
        box.Play(clip);
        box.EventReached += OnRewardBoxAnimationEvent;
    }

    void OnRewardBoxAnimationEvent(TrackEntry entry, SkeletonEvent moment)
    {
        if (moment.Name != "reward_appear") return;
        _confettiOnBoxOpen.Active = true;
        AudioAssistant.Shot("OpenGiftBox");
    }

    void SetupBoneFollower()
    {
        if (_isMicro) return;
        (Pays ? _questCompleteRewardImageRoot : _questRewardImageRoot).Add(new BoneFollower
        {
            Skeleton = Pays ? _rewardCompleteBoxAnimation : _rewardBoxAnimation,
            Bone = RewardDummy,
            ScaleFactor = _boneFollowerScaleKoef,
            AlphaSlot = RewardDummy,
            Fades = Pays ? _questCompleteRewardImageParent : _questRewardImageParent,
        });
    }

    void OnQuestTargetViewLoaded()
    {
        if (_questTargetView is not { mainViewContainer: var picture } view) return;
        view.onViewLoaded -= OnQuestTargetViewLoaded;
        view.ReorderLoadedViews("UI", DrawLayers.Popup, ItemOrder);
        var group = picture.GetOrAdd<CanvasGroup>();
        (group.Alpha, picture.Active) = (0, true);
        group.FadeTo(1, TargetFadeTime);
    }
}
