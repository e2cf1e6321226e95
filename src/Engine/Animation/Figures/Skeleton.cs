namespace Purlpaws.Engine;

/// <summary>
/// A figure that moves, in the world as on canvases. Clips play on tracks 0 to 24, higher ones over lower ones; see
/// <c>Skeleton.Tracks</c>. It is one item in the drawing order.
/// </summary>
public sealed partial class Skeleton : Drawable, IStepped
{
    SkeletonData data = SkeletonData.None;
    string skin = "default";
    bool isInitialised;

    /// <summary>The figure. Another one takes over in its set-up pose, with nothing playing.</summary>
    public SkeletonData Data
    {
        get => data;
        set
        {
            ClearAll();
            data = value;
            skin = data.FindSkin(skin) ?? data.Skins[0];
            BuildPose();
        }
    }

    /// <summary>The clip that is shown from the start, and after <see cref="Initialize"/>.</summary>
    public string? StartClip { get; set; }
    public bool StartLoops { get; set; } = true;
    public string? StartSkin { get; set; }

    /// <summary>An unknown skin changes nothing but the log.</summary>
    public string Skin
    {
        get => skin;
        set
        {
            if (TrySetSkin(value) is not { } problem) return;
            EngineLog.Warning(problem);
            MissingContent.Tell($"skin of {data.Name}", value);
        }
    }

    public float TimeScale { get; set; } = 1;
    public Clock Clock { get; set; }

    /// <summary>Puts on a skin. Without one of that name the skin stays, and the answer is the reason.</summary>
    public string? TrySetSkin(string name)
    {
        if (data.FindSkin(name) is not { } found) return $"The skeleton '{data.Name}' has no skin '{name}'";
        if (found == skin) return null;
        skin = found;
        foreach (var slot in slots) slot.SkinChanged();
        return null;
    }

    public bool HasClip(string clip) => data.HasClip(clip);

    /// <summary>The length of a clip in seconds; 0 if the figure does not have it.</summary>
    public float DurationOf(string clip) => data.DurationOf(clip);

    /// <summary>Begins anew: set-up pose, start skin and start clip.</summary>
    public void Initialize()
    {
        isInitialised = true;
        StartAfresh();
        ClearAll();
        ToSetupPose();
        if (StartSkin != null) Skin = StartSkin;
        if (StartClip != null) Play(StartClip, StartLoops);
    }

    protected override void OnCreate()
    {
        if (!isInitialised && !IsPlaying) Initialize();
    }

    protected override void OnEnable()
    {
        StartAfresh();
        Wake();
    }
}
