namespace Purlpaws;

/// <summary>Sits on a fish of the board, and changes its look.</summary>
public sealed class GoldenFishesSkeletonSwitcher(Skeleton art) : Component
{
    public const string GoldenSkin = "golden_fish";

    readonly string originalSkin = art.StartSkin!;

    public void SetupSkeleton(bool isGolden) => art.Skin = art.StartSkin = isGolden ? GoldenSkin : originalSkin;
}
