/*
 * Waits until a shape on the board is uncovered, then runs the flight that counts it. Init has to
 * come first: it picks the skeleton, has FitArt place it, subscribes to pillow events and fills
 * _jellyCoords. OnJellyCrush empties that list, and the last removal starts CollectRoutine, which
 * ends in Release. OnDisable drops the subscription and the tweens.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>A sock under the pillows. When the last pillow over it is gone, it flies to the goal.</summary>
public sealed partial class HiddenObject : Component, IPoolObject
{
    const int SCORE = 1000;
    const float FLY_DELAY = 0.8f, DEFAULT_FLY_DURATION = 1;
    const string SFX_SCROLL_IN = "ho_scroll_in", SFX_FLY = "ho_fly", SFX_COLLECT = "ho_target_collect";

    static readonly Ease FLY_EASE = Ease.InBack;

    /// <summary>The cells of the sock that still have a pillow.</summary>
    readonly List<int2> _jellyCoords = new(64);

    Slot? _slot;
    string _scrollAnimName = "";
    float _flyDuration = DEFAULT_FLY_DURATION;

    public required IReadOnlyList<HiddenObjectSkeletonData> _skeletons { get; init; }

    /// <summary>The picture. Its parent stands at a corner of the first cell, so that scaling starts there.</summary>
    public required Skeleton _art { get; init; }

    Node Holder => _art.Node.Parent!;

    static SessionEventBus? Bus => Core.GetOrDefault<SessionEventBus>();

    public void Init(HiddenObjectRootData hiddenObjectData, HiddenObjectType objectType)
    {
        if (_skeletons.FirstOrDefault(entry => entry.type == objectType) is not { } shape)
        {
            GameLogger.Match3.Error("Couldn't find SkeletonDataAsset for {0}", objectType);
            GameLogger.Match3.Error("{0} Initialization abort. SkeletonDataAsset is null", Node.Name);
            return;
        }
        _slot = Slot.GetSlot(hiddenObjectData.coord);
        _art.Data = shape.skeleton;
        FitArt(hiddenObjectData, objectType);

        string size = hiddenObjectData.scale == 2 ? "_big" : "";
        _scrollAnimName = "scroll" + size;
        _art.Play("static" + size);

        Bus?.onJellyCrush += OnJellyCrush;
        // A coordinate without a slot counts as covered too, and stays listed until an event
        // reports it destroyed.
        _jellyCoords.AddRange(hiddenObjectData.parts.Select(static part => part.coord)
            .Where(static coord => Slot.GetSlot(coord) is null or { jelly.level: > 0 }));
        if (_jellyCoords.Count == 0) StartRoutine(CollectRoutine());
    }

    /// <summary>
    /// CollectRoutine reads the value when the flight begins, so a change during a flight affects
    /// only later ones.
    /// </summary>
    public void SetFlyDuration(float flyDuration)
    {
        if (flyDuration < 0) GameLogger.Match3.Error("'flyDuration' value should be > 0");
        else _flyDuration = flyDuration;
    }

    /// <summary>
    /// The holder keeps its place and scale here; FitArt sets them again for the next use.
    /// </summary>
    public void Release()
    {
        _slot = null;
        _jellyCoords.Clear();
        GoalFlight.ReturnToBoard(Node, _art, SortingLayer);
        PoolManager.ReleaseOrDestroy(this);
    }

    protected override void OnDisable()
    {
        Bus?.onJellyCrush -= OnJellyCrush;
        Tweens.Kill(this);
    }

    /// <summary>Turns, mirrors and scales the picture over the cells that it covers.</summary>
    void FitArt(HiddenObjectRootData data, HiddenObjectType type)
    {
        if (!HiddenObjectPatternInfo.spineFlipOffset.TryGetValue(type, out var offset))
        {
            GameLogger.Match3.Error("Art compensation error. Can't find offset data for {0}", type);
            return;
        }
        if (!HiddenObjectPatternInfo.hiddenObjectCorner.TryGetValue((data.rotate, data.flip), out var corner))
        {
            GameLogger.Match3.Error("Art compensation error. Can't find corner data for {0} of variant: {1}, {2}",
                type, data.rotate, data.flip);
            return;
        }
        // With inverseCoords the mirroring changes axes: a flip of (-1, 1) gives a = 1 and b = -1.
        var (a, b) = offset.inverseCoords ? (data.flip.y, data.flip.x) : (data.flip.x, data.flip.y);
        Holder.LocalPosition = new Vector2(corner.x, corner.y) * ProjectParameters.SlotOffset / 2;
        Holder.LocalScale = new Vector2(data.scale);
        // Cancels the holder's shift at scale 1. At scale 2 with corner (-1, 1), the picture ends
        // up half a cell right and down of the piece's origin, so the corner itself stays put.
        _art.Node.LocalPosition = -Holder.LocalPosition;
        _art.Node.LocalRotation = offset.rotation - (data.rotate ? 90 : 0);
        _art.Node.LocalScale = new Vector2(offset.flip.x * a, offset.flip.y * b);
    }

    void OnJellyCrush(bool destroyed, int2 coord)
    {
        // A coordinate can be removed only once, so a repeated event can't start a second flight.
        if (destroyed && _jellyCoords.Remove(coord) && _jellyCoords.Count == 0) StartRoutine(CollectRoutine());
    }

    IEnumerator CollectRoutine()
    {
        if (Core.GetOrDefault<SessionAssistant>() is not { } session)
        {
            Release();
            yield break;
        }
        CameraHelper.SwitchFromBoardScreenToUIScreen(Holder, _art);
        float scrollTime = _art.PlayFor(_scrollAnimName);
        session.DisableGravityForSecond(scrollTime);
        _slot?.SetScore(SCORE * M3Helper.GetBonusMultiplier());
        AudioAssistant.Shot(SFX_SCROLL_IN);
        yield return Wait.Seconds(FLY_DELAY);

        Holder.MoveTo(M3Helper.GetTargetImagePosition(), _flyDuration).WithEase(FLY_EASE).Id(this);
        Holder.ScaleTo(1, _flyDuration).WithEase(FLY_EASE).Id(this);
        // Brings the picture to the holder's origin, so that its own origin, and not the scaling
        // corner, lands on the icon.
        _art.Node.MoveLocalTo(Vector2.Zero, _flyDuration).WithEase(FLY_EASE).Id(this);
        AudioAssistant.Shot(SFX_FLY);
        // FLY_DELAY has already passed, so only the rest of the scroll clip counts. A clip of 2.2
        // seconds leaves 1.4, which outlasts a flight of 1; a clip of 1.5 leaves 0.7, and the
        // flight decides. Release clears the clips, so both must be over.
        yield return Wait.Seconds(MathF.Max(scrollTime - FLY_DELAY, _flyDuration));

        session.currentHiddenObjectsCount++;
        PoolManager.GetParticles("fx-target-hit", Holder.Position);
        AudioAssistant.Shot(SFX_COLLECT);
        Release();
    }
}
