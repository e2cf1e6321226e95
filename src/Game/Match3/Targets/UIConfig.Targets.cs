namespace Purlpaws;

/// <summary>The picture of a goal. All but the star for points are skins of one figure.</summary>
public sealed record TargetIcon(string Skin)
{
    public static SkeletonData Figure => SkeletonData.Get("board/target");
}

public static partial class UIConfig
{
    public static TargetIcon targetJellyAsset => new("pillow");
    public static TargetIcon targetBlockAsset => new("box");
    public static TargetIcon targetThimbleAsset => new("thimble");
    public static TargetIcon targetBagAsset => new("bag");
    public static TargetIcon targetBubbleAsset => new("bubble");
    public static TargetIcon targetEggsAsset => new("chick");
    public static TargetIcon targetPyramidAsset => new("pyramid");
    public static TargetIcon targetHiddenObjectAsset => new("sock");
    public static TargetIcon targetPearlsAsset => new("pearl");
    public static TargetIcon targetPinCushionAsset => new("pincushion");
    public static TargetIcon targetCandyAsset => targetChipAssets(ChipColor.Candy);

    /// <summary>The toys, by a level's <see cref="LevelProfile.sugarTypeIndex"/>.</summary>
    public static IReadOnlyList<TargetIcon> targetSugarAssets => [new("bow"), new("comb"), new("rattle")];

    /// <summary>Yarn of a colour, or a kind of food.</summary>
    public static TargetIcon targetChipAssets(ChipColor color) => new(Types.ChipColorToName(color));
}
