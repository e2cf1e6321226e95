using System.Collections;

namespace Purlpaws;

/// <summary>One pet to choose: it looks out of its frame, and comes to the middle when it is picked.</summary>
public sealed partial class TutorialChooseCatEntity : Component
{
    const string MeowEvent = "sound_cat_meow";
    const float Squeezed = 0.95f;

    Node? _initial, _default, _centered;
    Routine? _animationLoop, happy;

    /// <summary>Raised when the picked pet has come to the middle and has played its happy clip there.</summary>
    public event Action? onMoveComplete;

    public Action<TutorialChooseCatEntity>? OnSelect;

    /// <summary>The resting loop, and then the pastimes.</summary>
    public string[] AnimationsList { get; init; } = ["idle", "IDLE_2_PAWS", "IDLE_4_BLUM_LONG", "IDLE_5_BLUM_SHORT"];

    public string happyAnimation { get; init; } = "EVENT_HAPPY_IDLE";

    /// <summary>
    /// The slots of the figure that <see cref="_catPaws"/> shows in its place, while the pet sits in its frame.
    /// </summary>
    public string[] hideSlots { get; init; } = [];

    /// <summary>The GUID of the pet's item.</summary>
    public required string Guid { get; init; }

    public required Skeleton _catAnimation { get; init; }
    public required Skeleton _catPaws { get; init; }
    public required Button _button { get; init; }
    public required RectMask _mask { get; init; }

    /// <summary>The pictures of the frame and its name plate.</summary>
    public required Drawable[] _allArt { get; init; }

    Vector2 DefaultScale => _default?.LocalScale ?? Vector2.One;

    /// <summary>
    /// Sets the markers for where the pet comes from, where it waits, and where it goes when it is picked.
    /// </summary>
    public void SetTargetTransforms(Node initial, Node @default, Node centered)
    {
        (_initial, _default, _centered) = (initial, @default, centered);
        (Node.Position, Node.Rotation, Node.LocalScale) = (_initial.Position, _initial.Rotation, DefaultScale);
    }

    /// <summary>The pet waits elsewhere from now on, and goes there unless it is picked.</summary>
    public void SetFramePlace(Node place)
    {
        if (_default == place) return;
        _default = place;
        if (_mask.Enabled) RestorePosition();
    }

    public void SetupSkeletonAnimations(SkeletonData cat, SkeletonData? paws)
    {
        _catAnimation.Data = cat;
        _catAnimation.Initialize();
        _catPaws.Data = paws ?? cat;
        _catPaws.Initialize();
        TryOverrideMaterials();
    }

    /// <summary>Parts the figure, so that the frame's ledge lies between body and paws.</summary>
    public void TryOverrideMaterials()
    {
        foreach (var slot in _catAnimation.Slots) slot.IsHidden = hideSlots.Contains(slot.Name);
        foreach (var slot in _catPaws.Slots) slot.IsHidden = !hideSlots.Contains(slot.Name);
    }

    public void InitialShow()
    {
        if (_default == null) return;
        Node.MoveTo(_default.Position, 0.5f);
        Node.TurnTo(_default.Rotation, 0.5f).Completed(() => new Sequence()
            .Append(Node.ScaleTo(DefaultScale * Squeezed, 0.1f).WithEase(Ease.InOutQuad))
            .Append(Node.ScaleTo(DefaultScale, 0.2f).WithEase(Ease.InOutQuad)).Id(this).LivingWith(this));
    }

    public void ClickReaction()
    {
        StopMoving();
        Node.ScaleTo(DefaultScale * Squeezed, 0.1f);
        Node.ScaleTo(DefaultScale, 0.1f).WithEase(Ease.InQuad).After(0.1f);
    }

    public void ScaleToCenter()
    {
        if (_centered == null) return;
        StopMoving();
        Node.MoveLast();
        FadeFrame(0, 0.3f);
        Node.MoveOnto(_centered, 0.6f).WithEase(Ease.InOutQuad).Completed(MovePaws);
        Node.ScaleTo(_centered.LocalScale, 0.6f);
        Node.TurnTo(0, 0.4f);
        _mask.Enabled = _button.Enabled = false;
        foreach (var slot in _catAnimation.Slots) slot.IsHidden = false;
        _catPaws.FadeTo(0, 0.3f);
    }

    public void MovePaws() => happy = StartRoutine(BeHappy());

    public void FadeOut()
    {
        StopMoving();
        foreach (var part in (Drawable[])[.. _allArt, _catAnimation, _catPaws])
            part.FadeTo(0, 0.25f).WithEase(Ease.InQuad);
        Node.ScaleTo(0, 0.25f).WithEase(Ease.InQuad);
        _mask.Enabled = false;
    }

    public void FadeIn()
    {
        StopMoving();
        Node.LocalScale = DefaultScale;
        _catAnimation.FadeTo(1, 0.5f);
        ComeBack();
    }

    /// <summary>Takes the pick back; <see cref="onMoveComplete"/> is not raised then.</summary>
    public void RestorePosition()
    {
        StopMoving();
        happy?.Stop();
        _animationLoop ??= StartRoutine(Idle());
        Node.ScaleTo(DefaultScale, 0.5f);
        ComeBack();
    }

    public string GetRandomAnimation() =>
        AnimationsList[AnimationsList.Length > 1 ? RandomSource.Shared.Range(1, AnimationsList.Length) : 0];

    protected override void OnCreate()
    {
        TryOverrideMaterials();
        _button.Wired = () => OnSelect.SafeInvoke(this);
        // The pillow under a picked pet keeps to the windowsill.
        Screen.Fit(this, () =>
        {
            if (happy is { IsDone: false } && _centered != null) Node.Position = _centered.Position;
        });
    }

    protected override void OnEnable() => _animationLoop = StartRoutine(Idle());

    void ComeBack()
    {
        if (_default != null)
        {
            Node.MoveTo(_default.Position, 0.5f);
            Node.TurnTo(_default.Rotation, 0.5f);
        }
        FadeFrame(1, 0.5f);
        _catPaws.FadeTo(1, 0.5f);
        TryOverrideMaterials();
        _mask.Enabled = _button.Enabled = true;
    }

    void StopMoving()
    {
        Tweens.Kill(Node);
        Tweens.Kill(this);
    }

    void FadeFrame(float alpha, float seconds)
    {
        foreach (var part in _allArt) part.FadeTo(alpha, seconds);
    }

    /// <returns>Null if the figure has no such clip.</returns>
    TrackEntry? Play(string clip, bool loop = false)
    {
        if (!_catAnimation.HasClip(clip)) return null;
        _catPaws.Play(clip, loop);
        return _catAnimation.Play(clip, loop);
    }

    IEnumerator Idle()
    {
        Play(AnimationsList[0], loop: true);
        yield return Wait.Seconds(RandomSource.Shared.Range(2f, 4f));
        while (true)
        {
            yield return Play(GetRandomAnimation());
            Play(AnimationsList[0], loop: true);
            yield return Wait.Seconds(RandomSource.Shared.Range(3f, 5f));
        }
    }

    IEnumerator BeHappy()
    {
        _animationLoop?.Stop();
        _animationLoop = null;
        if (Play(happyAnimation) is { } joy)
        {
            joy.EventReached += (_, moment) =>
            {
                if (moment.Name == MeowEvent) AudioAssistant.Shot(GuidHelper.IsDog(Guid) ? "DogBark" : "CatMeow");
            };
            yield return joy;
        }
        if (Core.GetOrDefault<IDynamicAppIconsService>() is { } icons)
            yield return icons.SetIconForItemCoroutine(Guid, timeout: 2, resolution: 0.5f);
        onMoveComplete.SafeInvoke();
    }
}
