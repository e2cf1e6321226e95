using SkiaSharp;

namespace Purlpaws.Engine;

public sealed partial class Skeleton
{
    SkeletonBone[] bones = [], lateBones = [];
    SkeletonSlot[] slots = [];
    SkeletonSlot[] drawn = [];
    Area bounds;
    bool poseIsOld, boundsAreOld, orderIsOld;
    float sinceLastPose;

    /// <summary>How many seconds the figure still takes to pass from an old pose to a new clip.</summary>
    float passingLeft;

    /// <summary>Whether the figure's pose has been seen, and whether it has to pass from that to another now.</summary>
    bool wasSeen, isPassing;

    public IReadOnlyList<SkeletonBone> Bones => bones;

    /// <summary>The slots in the figure's own order, back to front.</summary>
    public IReadOnlyList<SkeletonSlot> Slots => slots;

    // Followers ask in every frame, so nothing may be allocated here.
    public SkeletonBone? Bone(string name)
    {
        foreach (var bone in bones)
            if (bone.Name == name) return bone;
        return null;
    }

    public SkeletonSlot? Slot(string name)
    {
        foreach (var slot in slots)
            if (slot.Name == name) return slot;
        return null;
    }

    /// <summary>Forgets what past clips have left and fills emptied slots again. What plays goes on.</summary>
    public void ToSetupPose()
    {
        lastPoses.Clear();
        foreach (var slot in slots) slot.Refill();
        isPassing = wasSeen;
        PoseChanged();
    }

    public override Area LocalBounds
    {
        get
        {
            UpdatePose();
            if (boundsAreOld) MeasureBounds();
            return bounds;
        }
    }

    /// <summary>Brings the pose up to date; it is worked out only when somebody looks.</summary>
    internal void UpdatePose()
    {
        if (!poseIsOld) return;
        poseIsOld = false;
        foreach (var bone in bones) bone.ToSetup();
        foreach (var slot in slots) slot.ToSetup();
        foreach (var past in lastPoses) past.Motion.Apply(past.Time, bones, slots);
        foreach (var track in tracks) track.Current?.Motion.Apply(track.Current.Time, bones, slots);
        float ofOldPose = data.Passing > 0 ? PassOn() : 0;
        foreach (var bone in bones) bone.Place(sinceLastPose, ofOldPose);
        sinceLastPose = 0;
    }

    /// <summary>There is no old pose to pass from: the figure is new, or was off.</summary>
    void StartAfresh() => (passingLeft, wasSeen, isPassing) = (0, false, false);

    /// <summary>Clips may begin and be cut anywhere: the figure doesn't jump, it keeps less and less of its old pose.
    /// </summary>
    /// <returns>The share of it that is left.</returns>
    float PassOn()
    {
        passingLeft = Math.Max(0, passingLeft - sinceLastPose);
        if (isPassing)
        {
            foreach (var bone in bones) bone.Pass();
            passingLeft = data.Passing;
        }
        (isPassing, wasSeen) = (false, true);
        return Ease.InOutSine.At(passingLeft / data.Passing);
    }

    /// <summary>
    /// Moves the bones that follow late or still leave an old pose. They go on by themselves, also when no clip plays
    /// any more.
    /// </summary>
    /// <returns>Whether something is still on its way.</returns>
    bool MoveLateBones(float seconds)
    {
        sinceLastPose += seconds;
        if (!isPassing && passingLeft <= 0 && Array.TrueForAll(lateBones, static bone => bone.IsAtRest)) return false;
        PoseChanged();
        return true;
    }

    internal void PoseChanged() => poseIsOld = boundsAreOld = true;
    internal void OrderChanged() => orderIsOld = true;

    protected internal override void Draw(Painter painter)
    {
        UpdatePose();
        if (orderIsOld) SortSlots();
        if (data.IsStandIn) DrawStandIn(painter);
        float alpha = Alpha * painter.Alpha;
        if (alpha <= 0) return;
        if (alpha >= 1 || drawn.Length == 1)
        {
            DrawSlots(painter, Color);
            return;
        }
        painter.BeginWhole(LocalBounds, Alpha);
        DrawSlots(painter, Color.WithAlpha(1));
        painter.EndWhole();
    }

    void DrawSlots(Painter painter, Color color)
    {
        foreach (var slot in drawn)
            if (slot.FindArt()) painter.DrawPart(slot.Sprite!, SizeOf(slot), PlaceOf(slot), color * slot.Tint);
    }

    void BuildPose()
    {
        lastPoses.Clear();
        StartAfresh();
        bones = new SkeletonBone[data.Bones.Length];
        for (int i = 0; i < bones.Length; i++)
        {
            var setup = data.Bones[i];
            bones[i] = new SkeletonBone(this, setup, setup.Parent < 0 ? null : bones[setup.Parent]);
        }
        lateBones = Array.FindAll(bones, static bone => bone.IsLate);
        slots = new SkeletonSlot[data.Slots.Length];
        for (int i = 0; i < slots.Length; i++)
            slots[i] = new SkeletonSlot(this, data.Slots[i], bones[data.Slots[i].Bone], i);
        orderIsOld = true;
        PoseChanged();
    }

    void SortSlots()
    {
        orderIsOld = false;
        drawn = slots.OrderBy(slot => slot.Queue).ToArray();
    }

    void MeasureBounds()
    {
        boundsAreOld = false;
        bounds = data.IsStandIn ? standInBounds : Area.None;
        foreach (var slot in slots)
        {
            if (!slot.FindArt()) continue;
            var area = Area.Around(Vector2.Zero, SizeOf(slot)).Transformed(PlaceOf(slot));
            bounds = bounds == Area.None ? area
                : Area.Between(Vector2.Min(bounds.Min, area.Min), Vector2.Max(bounds.Max, area.Max));
        }
    }

    internal static Matrix3x2 PlaceOf(SkeletonSlot slot) =>
        Matrix3x2.CreateTranslation((slot.Filled.Center - new Vector2(0.5f)) * RoomOf(slot))
        * slot.Piece!.ToBone * slot.Bone.ToFigure;

    internal static Vector2 SizeOf(SkeletonSlot slot) => RoomOf(slot) * slot.Filled.Size;
    static Vector2 RoomOf(SkeletonSlot slot) => slot.Piece!.Size ?? slot.Sprite!.Size;

    static readonly Area standInBounds = Area.Around(Vector2.Zero, new Vector2(170));

    /// <summary>A broken figure is seen at once.</summary>
    void DrawStandIn(Painter painter)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 10, Color = SKColors.Magenta,
        };
        var canvas = painter.Canvas;
        canvas.DrawRoundRect(-80, -80, 160, 160, 24, 24, paint);
        canvas.DrawLine(-50, -50, 50, 50, paint);
        canvas.DrawLine(-50, 50, 50, -50, paint);
    }
}
