/*
 * Plays the payment of a finished task as a chain in which each stage starts the next. Play brings
 * in the coupon and the reward; on arrival, Cut and ShowEnvelope start side by side. An event in
 * the coupon's animation then leads to OnCouponEvent, which frees the reward from the bones and
 * sends it to the envelope, and CloseEnvelope ends the chain. ResetAll prepares the starting state
 * that Play relies on, so a second run goes through Replay.
 */
using Purlpaws.MonthlyCollection.Views;

namespace Purlpaws.MonthlyCollection.Animations;

/// <summary>
/// Shows how a finished task is paid: its coupon comes in, scissors cut the reward off, and that flies into an
/// envelope.
/// </summary>
public sealed class MonthlyCollectionRewardAnimator : Component
{
    public const int MIN_SKIN_ID = 1, MAX_SKIN_ID = 4;

    const string COUPON_SKIN_FORMAT = "coupon_color_{0}", ENVELOPE_SKIN_FORMAT = "coupon_color_{0}";
    const string EMPTY_SKIN = "coupon_empty";
    const string COUPON_STATIC = "coupon_static", COUPON_CROP_START = "coupon_crop_start";
    const string COUPON_CROPING = "coupon_croping", ANIM_COUPON_CROP_FINISHED = "coupon_crop_finished";
    const string ENVELOPE_COUPONS_CLOSE = "envelope_coupons_close", ENVELOPE_COUPONS_OPEN = "envelope_coupons_open";

    // Shares of the flight.
    const float REWARD_FADE_TIME_KOEF = 0.33f, REWARD_FADE_DELAY_KOEF = 0.55f;

    /// <summary>
    /// True from ResetAll until the coupon is cut. While it is set, OnFrame places the reward on
    /// its bone at every frame, which would work against the flight.
    /// </summary>
    bool _followBones;

    /// <summary>The reward is in the envelope.</summary>
    public event Action? onTargetReached;

    /// <summary>
    /// Raised CloseDelay seconds after onTargetReached, just before TapToContinue begins to fade
    /// in.
    /// </summary>
    public event Action? onAnimationsEnd;

    public required Skeleton Coupon { get; init; }
    public required Skeleton Envelope { get; init; }
    public required Skeleton GodRays { get; init; }

    /// <summary>The task, on the coupon's upper half.</summary>
    public required TaskView Task { get; init; }

    /// <summary>The reward, on the coupon's lower half until that is cut off.</summary>
    public required RewardDataView Reward { get; init; }

    /// <summary>The lower half itself, which flies with the reward. Before that, it would cover the scissors.</summary>
    public required Node Stub { get; init; }

    public required CanvasGroup RewardRoot { get; init; }
    public required CanvasGroup EnvelopeTexts { get; init; }
    public CanvasGroup? TapToContinue { get; init; }

    /// <summary>Holds the coupon.</summary>
    public required Node TopContainer { get; init; }

    /// <summary>Holds the envelope.</summary>
    public required Node BottomContainer { get; init; }

    public Node? Confetti { get; init; }

    // Places to go from and to.
    public required Node TopStart { get; init; }
    public required Node TopTarget { get; init; }
    public required Node BottomStart { get; init; }
    /// <summary>
    /// Both the envelope's resting place and the goal of the reward's flight.
    /// </summary>
    public required Node BottomTarget { get; init; }
    /// <summary>
    /// Where RewardRoot comes to rest together with the coupon, not where it sets out: ResetAll
    /// puts it further off.
    /// </summary>
    public required Node RewardStart { get; init; }

    public float AppearTime { get; init; } = 0.5f;
    public float AppearFadeTime { get; init; } = 0.15f;
    public Ease AppearEase { get; init; } = Ease.InOutCirc;
    public float EnvelopeFadeTime { get; init; } = 0.25f;
    public float EnvelopeAppearTime { get; init; } = 0.5f;
    public Ease EnvelopeAppearEase { get; init; } = Ease.InOutCirc;
    public float RewardMoveTime { get; init; } = 0.5f;
    public Ease RewardMoveEase { get; init; } = Ease.InOutCirc;
    public float FadeOutTime { get; init; } = 0.5f;
    public float CloseDelay { get; init; } = 1.5f;

    // The snips, from the moment in which the scissors begin to cut.
    public float ScissorsCutDelay1 { get; init; }
    public float ScissorsCutDelay2 { get; init; }

    public string CouponTopBone { get; init; } = "Coupon top5";
    public string CouponBottomBone { get; init; } = "Coupon p bottom5";
    public float RotationOffsetTop { get; init; } = 180;
    public float RotationOffsetBottom { get; init; } = -90;

    /// <summary>The colour of coupon and envelope.</summary>
    public int SkinId { get; init; } = MIN_SKIN_ID;

    public string CouponSkinName => string.Format(COUPON_SKIN_FORMAT, ClampedSkinId);
    public string EnvelopeSkinName => string.Format(ENVELOPE_SKIN_FORMAT, ClampedSkinId);

    /// <summary>
    /// Keeps the skin names within the known range: a SkinId of 0 gives coupon_color_1, and 7 gives
    /// coupon_color_4.
    /// </summary>
    int ClampedSkinId => Math.Clamp(SkinId, MIN_SKIN_ID, MAX_SKIN_ID);

    public void Replay()
    {
        ResetAll();
        Play();
    }

    public void Play()
    {
        AudioAssistant.Shot("mc_task_complete");
        Coupon.FadeTo(1, AppearFadeTime);
        GodRays.FadeTo(1, AppearFadeTime);
        RewardRoot.FadeTo(1, AppearFadeTime);
        Confetti?.Active = true;
        // Time and ease are the same as for TopContainer below, and ResetAll gives both the same
        // vertical distance, so reward and coupon come in as one piece. Change them together.
        RewardRoot.Node.MoveTo(RewardStart.Position, AppearTime).WithEase(AppearEase);
        TopContainer.MoveTo(TopTarget.Position, AppearTime).WithEase(AppearEase).Completed(() =>
        {
            Cut();
            ShowEnvelope();
        });
    }

    protected override void OnCreate()
    {
        // The skeletons are initialized first, because ResetAll already sets their skins and plays
        // animations on them.
        Coupon.Initialize();
        Envelope.Initialize();
        GodRays.Initialize();
        Coupon.EventReached += OnCouponEvent;
        ResetAll();
    }

    protected override void OnFrame()
    {
        if (!_followBones) return;
        if (Find(CouponTopBone) is { } top) Task.Node.LocalRotation = DegreesOf(top) + RotationOffsetTop;
        if (Find(CouponBottomBone) is not { } bottom) return;
        Reward.Node.LocalPosition = bottom.ToFigure.Translation;
        Reward.Node.LocalRotation = DegreesOf(bottom) + RotationOffsetBottom;
    }

    protected override void OnDestroy()
    {
        Coupon.EventReached -= OnCouponEvent;
        StopMoving();
    }

    void ResetAll()
    {
        _followBones = true;
        Confetti?.Active = false;
        Stub.Active = false;
        // Stops the moves before the positions are set below; a tween still running would carry
        // the containers away from their starts again.
        StopMoving();
        (Coupon.Skin, Envelope.Skin) = (CouponSkinName, EnvelopeSkinName);
        Coupon.ClearAll();
        Envelope.ClearAll();
        Coupon.ToSetupPose();
        Envelope.ToSetupPose();
        Coupon.Play(COUPON_STATIC);
        var closed = Envelope.Play(ENVELOPE_COUPONS_CLOSE);
        // Jumps to the last frame, so that the envelope stands closed from the start and isn't
        // seen closing.
        closed?.JumpTo(closed.EndTime);

        Coupon.Alpha = Envelope.Alpha = GodRays.Alpha = EnvelopeTexts.Alpha = RewardRoot.Alpha = 0;
        TapToContinue?.Alpha = 0;
        (TopContainer.Position, BottomContainer.Position) = (TopStart.Position, BottomStart.Position);
        // Sets the reward off by the way the coupon has to travel. With TopStart at a height of
        // 900 and TopTarget at 100, it begins 800 above RewardStart.
        RewardRoot.Node.Position =
            RewardStart.Position + new Vector2(0, TopStart.Position.Y - TopTarget.Position.Y);
        Reward.Show();
    }

    void StopMoving()
    {
        // Also called from OnDestroy, when some of these nodes may already be gone; TapToContinue
        // is optional.
        foreach (var moved in (Node?[])[RewardRoot.Node, TopContainer, BottomContainer, TapToContinue?.Node])
            if (moved.IsAlive()) Tweens.Kill(moved);
        // The fades run on the group and the moves on its node, so each needs its own Kill.
        Tweens.Kill(RewardRoot);
        if (TapToContinue != null) Tweens.Kill(TapToContinue);
    }

    void Cut()
    {
        Coupon.Play(COUPON_CROP_START);
        // The snips are timed from the start of the queued animation, so they stay in step with
        // the scissors however long the first animation takes.
        Coupon.Queue(COUPON_CROPING)?.Started += _ =>
        {
            SnipAfter(ScissorsCutDelay1);
            SnipAfter(ScissorsCutDelay2);
        };

        void SnipAfter(float delay) =>
            Tweens.After(delay, static () => AudioAssistant.Shot("scissors_cut"), Clock.Unscaled).LivingWith(this);
    }

    /// <summary>
    /// Runs alongside the cut, and the flight doesn't wait for it. The envelope is open in time
    /// only if the coupon's animations last longer than EnvelopeAppearTime.
    /// </summary>
    void ShowEnvelope()
    {
        Envelope.FadeTo(1, EnvelopeFadeTime);
        BottomContainer.MoveTo(BottomTarget.Position, EnvelopeAppearTime).WithEase(EnvelopeAppearEase).Completed(() =>
        {
            Envelope.Play(ENVELOPE_COUPONS_OPEN);
            EnvelopeTexts.FadeTo(1, EnvelopeFadeTime);
        });
    }

    /// <summary>
    /// Waits for the event with which the coupon's animation marks the end of the cut. The reward's
    /// flight starts nowhere else, so an animation without that event would leave the sequence
    /// standing here.
    /// </summary>
    void OnCouponEvent(TrackEntry entry, SkeletonEvent moment)
    {
        if (moment.Name != ANIM_COUPON_CROP_FINISHED) return;
        _followBones = false;
        // The first colour has no number in its skin name: 1 gives coupon_empty, 3 gives
        // coupon_empty_3.
        Coupon.Skin = ClampedSkinId == MIN_SKIN_ID ? EMPTY_SKIN : $"{EMPTY_SKIN}_{ClampedSkinId}";
        Stub.Active = true;
        GodRays.FadeTo(0, FadeOutTime);
        Reward.Show();

        AudioAssistant.Shot("mc_reward_fly_start");
        // The fade ends shortly before the flight does. With a RewardMoveTime of 0.5 it starts
        // after 0.275 seconds and lasts 0.165, so the reward is gone at 0.44.
        RewardRoot.FadeTo(0, RewardMoveTime * REWARD_FADE_TIME_KOEF).After(RewardMoveTime * REWARD_FADE_DELAY_KOEF);
        Reward.Node.MoveTo(BottomTarget.Position, RewardMoveTime).WithEase(RewardMoveEase).Completed(CloseEnvelope);
    }

    void CloseEnvelope()
    {
        RewardRoot.FadeTo(0, FadeOutTime);
        Envelope.Play(ENVELOPE_COUPONS_CLOSE);
        onTargetReached.SafeInvoke();
        AudioAssistant.Shot("mc_envelope_close");
        Tweens.After(CloseDelay, () =>
        {
            onAnimationsEnd.SafeInvoke();
            TapToContinue?.FadeTo(1, AppearFadeTime);
        }, Clock.Unscaled).LivingWith(this);
    }

    SkeletonBone? Find(string name)
    {
        var bone = Coupon.Bone(name);
        if (bone == null) EngineLog.Info("Bone not found: " + name);
        return bone;
    }

    /// <summary>
    /// The direction of the bone's own x axis, in degrees: M11 = 0 and M12 = 1 give 90. A positive
    /// scale cancels out in the quotient.
    /// </summary>
    static float DegreesOf(SkeletonBone bone) =>
        MathF.Atan2(bone.ToFigure.M12, bone.ToFigure.M11) * (180 / MathF.PI);
}
