using System.Collections;

namespace Purlpaws;

/// <summary>
/// The pet's paws and tail, which reach into the picture. They live in the main camera's world; places that are handed
/// in are the board's unless a camera comes with them.
/// </summary>
public sealed partial class CatPaw : Component
{
    /// <summary>From which edge of the screen a paw reaches a place.</summary>
    /// <param name="Delta">The point between the two edges that lies on its way.</param>
    /// <param name="Theta">How far the paw is turned; at 0 it comes from below.</param>
    /// <param name="Size">From the middle of the screen to that edge.</param>
    public readonly record struct AnimCalcMeta(
        Vector2 MovementVector, Vector2 Delta, float Theta, float Sign, float Size)
    {
        public static AnimCalcMeta Of(Vector2 position, Camera camera, bool isVerticalMoveAllowed)
        {
            bool isVertical = isVerticalMoveAllowed && MathF.Abs(position.X) <= MathF.Abs(position.Y);
            float sign = (isVertical ? position.Y : position.X) >= 0 ? 1 : -1;
            return isVertical
                ? new(Vector2.UnitY, new(position.X, 0), sign > 0 ? 180 : 0, sign, camera.Size)
                : new(Vector2.UnitX, new(0, position.Y), sign * 90, sign, camera.Size * camera.Aspect);
        }

        /// <summary>A place just beyond the edge of the screen.</summary>
        public Vector2 GetTweenEndPos() => Delta + MovementVector * Sign * Size * BOARD_SCALE_COEF;
    }

    const float BOARD_SCALE_COEF = 1.125f, WIDE_SCREEN_COEF = 1.25f, DEFAULT_TWEEN_TIME = 0.16f;
    const string DRAG_RIGHT_ANIM = "POW_Drag_Right", POWERUP_ANIM = "POW_Play_powerup";
    const string PLAY_BOTH_ANIM = "POW_Play_Both", PLAY_BOTH_2_ANIM = "POW_Play_Both2";
    const string DEFAULT_SOUND = "CatsPaw", TouchEvent = "touch";

    /// <summary>How far a playing paw begins from its place, how far the long tail's root is above its tip, and how far
    /// the short one's is below.</summary>
    const float PlayDistance = 190, TailLength = 1000, ShortTailDrop = 200;

    /// <summary>The two parts of the tail's clip, in seconds, and when in it the tip sets out along the row.</summary>
    const float TailArrival = 0.6f, TailSwing = 0.4f, TailTouch = 0.37f;

    const float TailSoundDelay = 0.4f, LeastTimeScale = 0.1f;

    static readonly Vector2 DEFAULT_POSITION = new(10000, 10000);
    static readonly string[] _defaultPlayAnims = [PLAY_BOTH_ANIM, PLAY_BOTH_2_ANIM];
    static readonly string[] _defaultPowerupAnims = [POWERUP_ANIM];

    /// <summary>The paws.</summary>
    public required Skeleton skeletonAnimation { get; init; }

    /// <summary>The tail.</summary>
    public required Skeleton artTale { get; init; }

    /// <summary>The paw may come from above and below, not only from the sides.</summary>
    public bool isVerticalMoveAllowed { get; set; }

    /// <summary>The tail comes from the side; a long one hangs down from above.</summary>
    public bool shortTail { get; set; }

    /// <summary>Unscaled for strikes that go on while the game stands still.</summary>
    public Clock Clock { get => skeletonAnimation.Clock; set => skeletonAnimation.Clock = value; }

    static Camera BoardCamera => Core.Get<CameraManager>()!.board;
    static Camera MainCamera => Core.Get<CameraManager>()!.main;

    public static Vector2 TransformPositionToCamera(Vector2 position, Camera from, Camera to) =>
        from == to ? position : from.CameraToCameraPoint(to, position);

    public void Show()
    {
        Reset();
        Node.Active = true;
    }

    public void Hide()
    {
        Node.Active = false;
        HideElements();
        Reset();
    }

    public void HideElements()
    {
        HidePaws();
        HideTail();
    }

    public void ShowPaws() => skeletonAnimation.Node.Active = true;
    public void HidePaws() => skeletonAnimation.Node.Active = false;
    public void ShowTail() => artTale.Node.Active = true;
    public void HideTail() => artTale.Node.Active = false;

    public void Reset()
    {
        Node.Position = DEFAULT_POSITION;
        foreach (var figure in (ReadOnlySpan<Skeleton>)[skeletonAnimation, artTale])
        {
            figure.ClearAll();
            figure.ToSetupPose();
        }
    }

    /// <summary>The seconds that a clip of the paws lasts.</summary>
    public float GetWaitTime(TrackEntry? track) => SecondsOf(track, skeletonAnimation);

    public Tween MoveTween(Vector2 end, float time, Action? callback, CancellationToken cancellation = default) =>
        Node.MoveTo(end, time).WithEase(Ease.OutSine).On(Clock).Completed(() => callback?.Invoke())
            .WithCancellation(cancellation);

    /// <summary>Strikes a place of the board.</summary>
    /// <param name="touched">Called when it lands there.</param>
    public IEnumerator PlayDragAnim(Vector2 position, float animTime, float timeScale, Action? touched = null) =>
        PlayDragAnim(position, BoardCamera, animTime, timeScale, DEFAULT_SOUND, soundDelay: 0, touched);

    /// <summary>Strikes a place that a camera shows, and ends when the paw has left.</summary>
    /// <param name="animTime">How long it takes to leave.</param>
    public IEnumerator PlayDragAnim(Vector2 position, Camera camera, float animTime, float timeScale,
        string soundName, float soundDelay, Action? touched = null)
    {
        var place = TransformPositionToCamera(position, camera, MainCamera);
        var meta = AnimCalcMeta.Of(place, MainCamera, isVerticalMoveAllowed);
        var track = BeginClip(DRAG_RIGHT_ANIM, figureTimeScale: 1);
        track?.TimeScale = timeScale;
        track?.EventReached += (_, moment) =>
        {
            if (moment.Name == TouchEvent) touched?.Invoke();
        };
        (Node.Rotation, Node.Position) = (meta.Theta, meta.GetTweenEndPos());

        float seconds = GetWaitTime(track);
        Node.MoveTo(place, seconds / 4).On(Clock);
        PlaySound(soundName, soundDelay);
        yield return Clock == Clock.Scaled ? Wait.Seconds(seconds) : Wait.RealSeconds(seconds);
        yield return MoveTween(meta.GetTweenEndPos(), animTime, HideElements);
    }

    /// <summary>Puts something down on a place of the board.</summary>
    public IEnumerator PlayPowerupAnim(Vector2 position, Action? callback = null)
    {
        yield return PlayAnims(position, _defaultPowerupAnims, timeScale: 0.33f);
        callback?.Invoke();
    }

    /// <summary>Plays with what lies on a place of the board: one of these clips, or by default with both paws.
    /// </summary>
    public IEnumerator PlayAnims(Vector2 position, IReadOnlyList<string>? names, float timeScale,
        CancellationToken cancellation = default)
    {
        var place = TransformPositionToCamera(position, BoardCamera, MainCamera);
        var meta = AnimCalcMeta.Of(place, MainCamera, isVerticalMoveAllowed);
        Node.Position = DEFAULT_POSITION;
        string clip = (names ?? _defaultPlayAnims).GetRandomElement(PLAY_BOTH_ANIM);
        float seconds = GetWaitTime(BeginClip(clip, timeScale));
        // Out of sight until the clip has given it its first pose.
        yield return null;

        (Node.Rotation, Node.Position) = (meta.Theta, place + meta.MovementVector * meta.Sign * PlayDistance);
        AudioAssistant.Shot(DEFAULT_SOUND);
        yield return new WaitForSecondsCts(seconds - Time.Delta, cancellation);
        yield return MoveTween(meta.GetTweenEndPos(), DEFAULT_TWEEN_TIME, HideElements, cancellation);
    }

    /// <summary>The tail sweeps along a row, from a place of the board to the edge of the screen.</summary>
    /// <param name="direction">Below 0 for the left.</param>
    /// <param name="waitDuration">Together with <paramref name="outDuration"/>, how long it swings out.</param>
    /// <param name="end">Where on the board the sweep ends after <paramref name="waitDuration"/>; null for a tail that
    /// only swings.</param>
    public IEnumerator UseOnRow(
        int direction, Vector2 position, float waitDuration, float outDuration, Vector2? end = null)
    {
        HideElements();
        float sign = direction < 0 ? -1 : 1, edge = sign * MainCamera.Size * MainCamera.Aspect;
        float size = shortTail ? 1
            : BOARD_SCALE_COEF * BOARD_SCALE_COEF * (AspectHelper.IsWideScreen ? WIDE_SCREEN_COEF : 1);
        var place = TransformPositionToCamera(position, BoardCamera, MainCamera);
        var usualScale = Node.LocalScale;
        Node.LocalScale *= new Vector2(size * sign, size);
        Node.Rotation = 0;
        Node.Position = shortTail
            ? new Vector2(edge, place.Y - ShortTailDrop * BoardCamera.ScaleTo(MainCamera))
            : place + new Vector2(0, size * TailLength);

        ShowTail();
        artTale.TimeScale = M3TimeScaleService.GetTimeScaleData().timeSettings.AbilityTimeScale;
        float seconds = SecondsOf(artTale.Play("move"), artTale), arrival = TailArrival / artTale.TimeScale;
        if (end is { } last)
            Node.MoveXTo(TransformPositionToCamera(last, BoardCamera, MainCamera).X, waitDuration)
                .WithEase(Ease.Linear).After(TailTouch / artTale.TimeScale);
        PlaySound("CatsTail", TailSoundDelay);
        yield return Wait.Seconds(arrival);

        artTale.TimeScale = TailSwing / (waitDuration + outDuration);
        yield return Wait.Seconds((seconds - arrival) / Math.Max(artTale.TimeScale, LeastTimeScale));
        yield return Node.MoveXTo(edge, DEFAULT_TWEEN_TIME).WithEase(Ease.OutSine);
        Node.LocalScale = usualScale;
        HideElements();
    }

    protected override void OnCreate()
    {
        HideElements();
        Reset();
    }

    static float SecondsOf(TrackEntry? track, Skeleton figure) => track == null ? 0
        : figure.DurationOf(track.Clip) / Math.Max(track.TimeScale * figure.TimeScale, LeastTimeScale);

    TrackEntry? BeginClip(string clip, float figureTimeScale)
    {
        HideTail();
        ShowPaws();
        skeletonAnimation.ToSetupPose();
        skeletonAnimation.TimeScale = figureTimeScale;
        return skeletonAnimation.Play(clip);
    }

    void PlaySound(string sound, float delay)
    {
        if (delay <= 0) AudioAssistant.Shot(sound);
        else Tweens.After(delay, () => AudioAssistant.Shot(sound), Clock.Unscaled).LivingWith(this);
    }
}
