using System.Collections;

namespace Purlpaws;

/// <summary>Small changes to what figures wear and play.</summary>
public static class SpineHelper
{
    /// <summary>Takes off what hangs in those slots.</summary>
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
        if (skeleton.Slot(slotName) is { } slot) slot.Replace(imageName, image.Sprite);
        else GameLogger.Error("Couldn't find mesh attachment for slot {0} and atachment {1}", slotName, imageName);
    }

    /// <param name="skipEvents">Doesn't tell the events on the way.</param>
    /// <param name="stop">Stands still from there on.</param>
    public static TrackEntry? JumpToTime(
        Skeleton? skeletonAnimation, int trackNumber, float time, bool skipEvents, bool stop) =>
        JumpToTime(skeletonAnimation.Alive()?.Current(trackNumber), time, skipEvents, stop);

    public static TrackEntry? JumpToTime(TrackEntry? trackEntry, float time, bool skipEvents, bool stop)
    {
        if (trackEntry == null) return null;
        if (skipEvents) trackEntry.JumpTo(time);
        else trackEntry.Time = time;
        if (stop) trackEntry.TimeScale = 0;
        return trackEntry;
    }

    /// <summary>Holds the first picture of what the figure plays.</summary>
    public static void ResetCurrent(Skeleton skeletonAnimation) =>
        JumpToTime(skeletonAnimation, 0, 0, skipEvents: true, stop: true);

    /// <summary>In the world; the world's middle if there is no such bone.</summary>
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
    /// <summary>In real seconds.</summary>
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
