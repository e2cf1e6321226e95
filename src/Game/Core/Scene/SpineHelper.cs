using System.Collections;

namespace Purlpaws;

/// <summary>Small changes to what figures wear and play.</summary>
public static class SpineHelper
{
    public static void RemoveAttachments(Skeleton skeleton, params ReadOnlySpan<string> slotNames)
    {
        foreach (string name in slotNames) skeleton.Slot(name)?.Empty();
    }

    /// <summary>Draws an object as it stands in a rectangle of the world,
    /// and lets the figure wear the picture.</summary>
    public static void RenderAndReplaceAttachment(
        Skeleton skeleton, string slotName, string imageName, Node thing, Area world, RenderImage image)
    {
        image.Clear();
        image.RenderLimitedSizeObject(thing, world);
        MixAndMatchSpineSprite(skeleton, image.Sprite, skeleton.Skin, slotName, imageName);
    }

    /// <summary>Shows a picture in place of one of the figure's own, at the same place and size.</summary>
    /// <param name="textureRect">The part of the picture to show; all of it unless given.</param>
    /// <param name="renderQueue">Where the slot is drawn among the others; it stays unless given.</param>
    /// <param name="updateSkeleton">Brings the figure back to its set-up pose, with no slot emptied.</param>
    public static void ReplaceSpineTextureForMeshAttachment(Skeleton skelAnim, Sprite texture, string skinName,
        string slotName, string attachmentName, Area? textureRect = null, int? renderQueue = null,
        bool updateSkeleton = true)
    {
        if (skelAnim.Slot(slotName) is not { } slot || !slot.Has(attachmentName, skinName))
        {
            GameLogger.Error("Couldn't find mesh attachment for slot {0} and atachment {1}", slotName, attachmentName);
            return;
        }
        slot.Replace(attachmentName, MakeAtlasRegion(texture, textureRect), skinName);
        if (renderQueue is { } queue) slot.Queue = queue;
        if (updateSkeleton) skelAnim.ToSetupPose();
    }

    public static void MixAndMatchSpineSprite(
        Skeleton skeleton, Sprite sprite, string skin, string slot, string attachment) =>
        ReplaceSpineTextureForMeshAttachment(skeleton, sprite, skin, slot, attachment);

    /// <summary>
    /// A sprite for a slot. A part of a picture is copied; the whole picture follows its render image.
    /// </summary>
    public static Sprite MakeAtlasRegion(Sprite texture, Area? textureRect = null) =>
        textureRect is { } part && part != new Area(0, 0, texture.Size.X, texture.Size.Y) ? texture.Cut(part) : texture;

    /// <summary>Where the middle of a picture is, seen from its pivot.</summary>
    public static Vector2 CalcSpriteRegionOffset(Sprite sprite) => sprite.Bounds.Center;

    /// <summary>
    /// Shows a figure only where the comparison holds between the reference and the number of sprite masks there, 1 or
    /// 0. The usual pair, 1 and <see cref="CompOp.EqualLess"/>, shows it inside the masks.
    /// </summary>
    public static void SetupMaskableMaterialsOverrides(Skeleton skeleton, int stencilRef, CompOp stencilComp)
    {
        bool inside = CompOpHelpers.Compare(stencilRef, 1, stencilComp);
        bool outside = CompOpHelpers.Compare(stencilRef, 0, stencilComp);
        skeleton.Masking = inside == outside ? Masking.None : inside ? Masking.Inside : Masking.Outside;
        if (!inside && !outside) skeleton.Enabled = false;
    }

    /// <param name="skipEvents">Doesn't tell the events on the way.</param>
    /// <param name="stop">Stands still from there on.</param>
    public static TrackEntry? JumpToTime(
        Skeleton? skeletonAnimation, int trackNumber, float time, bool skipEvents, bool stop) =>
        skeletonAnimation.IsAlive() ? JumpToTime(skeletonAnimation.Current(trackNumber), time, skipEvents, stop) : null;

    public static TrackEntry? JumpToTime(TrackEntry? trackEntry, float time, bool skipEvents, bool stop)
    {
        if (trackEntry == null) EngineLog.Error("null");
        else if (skipEvents) trackEntry.JumpTo(time);
        else trackEntry.Time = time;
        if (stop) trackEntry?.TimeScale = 0;
        return trackEntry;
    }

    /// <summary>Holds the first picture of what the figure plays.</summary>
    public static void ResetCurrent(Skeleton skeletonAnimation)
    {
        if (skeletonAnimation.Alive()?.Current() is { } entry) JumpToTime(entry, 0, skipEvents: true, stop: true);
    }

    /// <summary>The place of a bone in the world; the world's middle if there is no such bone.</summary>
    public static Vector2 GetBonePosition(Skeleton? skeleton, string boneName) =>
        skeleton.Alive()?.Bone(boneName)?.Position ?? Vector2.Zero;

    /// <summary>Where a value lies between two others: 0 at the first, 1 at the second.</summary>
    public static float InverseLerp(float a, float b, float value) => (value - a) / (b - a);
}

/// <summary>What is drawn over what while a figure plays a clip, and after it.</summary>
public sealed record AnimationRenderQueueData(
    string animationName, int trackIndex, int onStartRenderQueue, int onEndRenderQueue);

/// <summary>Lets a figure begin to move a little later, so that several of them don't move as one.</summary>
public sealed class SpineStartDelay : Component
{
    /// <summary>The delay in real seconds.</summary>
    public float _delay { get; init; }

    protected override void OnStart()
    {
        if (Node.Get<Skeleton>() is { } skeleton) StartRoutine(Run(skeleton));
        else GameLogger.Error("Can't find skeleton animation on {0}", Node.Name);
    }

    IEnumerator Run(Skeleton skeleton)
    {
        float speed = skeleton.TimeScale;
        skeleton.TimeScale = 0;
        yield return Wait.RealSeconds(_delay);
        skeleton.TimeScale = speed;
    }
}

/// <summary>Gives the figure beside it an alpha that a clip or a tween drives.</summary>
public sealed class UpdateSpineAlpha : Component
{
    Skeleton? _skeletonAnimation;

    public float val { get; set; } = 1;

    protected override void OnCreate() => _skeletonAnimation = Node.Get<Skeleton>();
    protected override void OnFrame() => _skeletonAnimation.Alive()?.Alpha = val;
}
