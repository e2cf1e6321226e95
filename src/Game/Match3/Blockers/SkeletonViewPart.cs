namespace Purlpaws;

/// <summary>One figure of an obstacle that is made of several, such as a slice of a cake.</summary>
public class SkeletonViewPart : Component
{
    public const float DEFAULT_TIME_SCALE = 1;

    /// <summary>The figure, with the clips that it plays. Unless the template names one, that of this object.</summary>
    public Skeleton? State { get; set; }

    /// <summary>Plays a clip once, at the usual speed. Null if there is no such clip.</summary>
    public TrackEntry? SetAnimation(string animName)
    {
        var entry = State?.Play(animName);
        ResetTimeScale();
        return entry;
    }

    public void SetTimeScale(float timeScale)
    {
        if (State != null) State.TimeScale = timeScale;
    }

    public void ResetTimeScale() => SetTimeScale(DEFAULT_TIME_SCALE);

    public void SetSortingLayer(string layerName)
    {
        if (State == null) GameLogger.Match3.Error("_meshRenderer is null!");
        else State.SortingLayer = layerName;
    }

    /// <summary>An unknown skin changes nothing but the log.</summary>
    public void SetSkin(string id)
    {
        if (State?.TrySetSkin(id) is { } reason)
            GameLogger.Match3.Error("Set skin to '{0}' failed! Details: '{1}'", id, reason);
    }

    protected override void OnCreate() => State ??= Node.Get<Skeleton>();
}
