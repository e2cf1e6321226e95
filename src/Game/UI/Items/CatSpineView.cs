namespace Purlpaws;

/// <summary>Who moves a bone: the clips, or code.</summary>
public enum BoneMode
{
    Follow = 0,
    Override = 1,
}

/// <summary>What carries the pet over the map.</summary>
public enum ZeppelinType
{
    Default = 0,
    Elevator = 1,
}

/// <summary>
/// The figure in a pet's body. It knows the rig's bones, and names the templates that show the same pet elsewhere.
/// </summary>
public sealed class CatSpineView : Component
{
    /// <summary>How high a pet without a hat sits, up to its ears.</summary>
    public const float BareHeight = 450;

    /// <summary>The paws that lie over a popup's edge, and the pet behind it.</summary>
    public sealed record TargetPopup(AssetReference? front, AssetReference? back);

    public sealed record WinLosePopup(AssetReference? win, AssetReference? lose);
    public sealed record QuestPopup(AssetReference? back);
    public sealed record DailyRewardPopup(AssetReference? cat);

    BoneMode mode = BoneMode.Override;
    Vector2 eyesOffset;
    Vector2? neckHome;

    public required Skeleton anim { get; init; }

    /// <summary>A <see cref="CatPaw"/> in this pet's fur.</summary>
    public required AssetReference paw { get; init; }

    public required TargetPopup targetPopup { get; init; }
    public required WinLosePopup winLosePopup { get; init; }
    public required QuestPopup questPopup { get; init; }
    public required DailyRewardPopup dailyRewardPopup { get; init; }
    public required AssetReference quitPopup { get; init; }
    public required AssetReference zeppelin { get; init; }
    public required AssetReference elevator { get; init; }

    public HideEar HideEarsParams { get; set; }
    public DisableEarsAnimation DisabledEarsAnimations { get; set; }

    public Node root => anim.Node;

    public SkeletonBone AccessoryHead => Bone("head");
    public SkeletonBone AccessoryNeck => Bone("throat");
    public SkeletonBone AccessoryStatic => Bone("root");

    /// <summary>The bone that the wings move with.</summary>
    public SkeletonBone Back => Bone("body");

    /// <summary>The bone of both irises, which are one picture and look the same way.</summary>
    public SkeletonBone eyes => Bone("gaze");

    // An ear is folded away with these; the clips turn the bones above them.
    public SkeletonBone leftEar => Bone("ear_left_fold");
    public SkeletonBone rightEar => Bone("ear_right_fold");

    /// <summary>The point of the world between the eyes.</summary>
    public Vector2 EyesPosition => Bone("eyes").Position;

    public void ShowEars(HideEar hidden)
    {
        HideEarsParams = hidden;
        anim.FoldEars(hidden);
    }

    /// <summary>Holds ears still, and the sides of the hat that they would lift.</summary>
    public void ProcessEarsAnimationSetting(DisableEarsAnimation held)
    {
        DisabledEarsAnimations = held;
        anim.HoldEars(held);
    }

    /// <summary>Whether the eyes do as the clip says, or as <see cref="Look"/> does.</summary>
    public void SetMode(BoneMode newMode)
    {
        mode = newMode;
        eyes.IsDriven = mode == BoneMode.Override;
        if (eyes.IsDriven) eyes.At = eyesOffset;
    }

    /// <summary>Moves eyes and head away from where they rest; units and degrees.</summary>
    public void Look(Vector2 eyesBy, Vector2 headBy, float headTurn)
    {
        eyesOffset = eyesBy;
        SetMode(mode);
        var neck = Bone("neck");
        neckHome ??= neck.At;
        neck.IsDriven = true;
        (neck.At, neck.Turn) = (neckHome.Value + headBy, headTurn);
    }

    /// <summary>The caller waits for the handle and releases it.</summary>
    public AssetHandle<Template> GetZeppelinAsyncHandle(ZeppelinType type) =>
        Assets.Load<Template>((type == ZeppelinType.Elevator ? elevator : zeppelin).Key);

    protected override void OnCreate()
    {
        if (((string[])["gaze", "ear_left_fold", "ear_right_fold"]).Any(name => anim.Bone(name) == null))
        {
            EngineLog.Warning(
                "Field is not initialized. Check eyes and ears (Transform param values) of the CatSpineView component");
        }
    }

    /// <summary>
    /// The bone of that name. A broken figure may lack it; then the root is returned, which every figure has.
    /// </summary>
    SkeletonBone Bone(string name) => anim.Bone(name) ?? anim.Bones[0];
}
