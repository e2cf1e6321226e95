namespace Purlpaws;

/// <summary>The picture of one of the current level's goals; what is collected flies to it.</summary>
public sealed class TargetImageLoader : Component
{
    public required Skeleton Figure { get; init; }

    /// <summary>Which of the colours that the level wants, from 0.</summary>
    public int targetYarnColorsIndex { get; init; }

    /// <summary>The chip it stands for, if it is one.</summary>
    public ChipType chipType { get; private set; } = ChipType.None;

    public ChipColor chipColor { get; private set; } = ChipColor.None;

    public void Init()
    {
        (chipType, chipColor) = (ChipType.None, ChipColor.None);
        string? skin = LevelInPlay.Profile is { } level ? IconFor(level)?.Skin : null;
        Figure.Enabled = skin != null;
        if (skin != null) Figure.Skin = skin;
    }

    /// <summary>Gives a figure other data, with its first skin and clip, and shows it.</summary>
    /// <param name="initialize">It starts anew at once.</param>
    public static void SetSkeletonAsset(
        Skeleton skeleton, SkeletonData data, string? animationName, string? skinName, bool initialize)
    {
        skeleton.Enabled = true;
        (skeleton.Data, skeleton.StartClip, skeleton.StartSkin) = (data, animationName, skinName);
        if (initialize) skeleton.Initialize();
    }

    /// <summary>Shows another figure, standing still at the start of a clip.</summary>
    public void SetAnim(SkeletonData data, string? animationName)
    {
        bool hasClip = !string.IsNullOrEmpty(animationName);
        SetSkeletonAsset(Figure, data, hasClip ? animationName : null, skinName: null, initialize: true);
        Figure.TimeScale = 0;
    }

    protected override void OnEnable() => Init();

    TargetIcon? IconFor(LevelProfile level) => level.target switch
    {
        FieldTarget.Color => IconForColor(level),
        FieldTarget.SugarDrop =>
            UIConfig.targetSugarAssets[Math.Clamp(level.sugarTypeIndex, 0, UIConfig.targetSugarAssets.Count - 1)],
        var goal => GoalKind.Of(goal).Icon,
    };

    TargetIcon? IconForColor(LevelProfile level)
    {
        var colors = level.GetTargetColorCounts();
        int fish = colors.FindIndex(static wanted => wanted.color == ChipColor.Fish);
        int food = fish >= 0 ? fish : colors.FindIndex(static wanted => Chip.IsFoodColor(wanted.color));
        int shown = food >= 0 ? food : targetYarnColorsIndex;
        if (shown >= colors.Count) return null;
        (chipType, chipColor) = (ChipType.SimpleChip, colors[shown].color);
        return UIConfig.targetChipAssets(chipColor);
    }
}
