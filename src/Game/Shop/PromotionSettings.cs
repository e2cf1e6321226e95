namespace Purlpaws;

/// <summary>Packages that are shown once, to a player who has won a certain level.</summary>
public sealed class PromotionSettings
{
    static PromotionSettings? instance;

    static PromotionSettings() => Statics.OnReset(static () => instance = null);

    public PromotionSetting[] packages = [];

    public static PromotionSettings GetInstance() =>
        instance ??= new PromotionSettings { packages = [.. StoreTables.ReadPromotions(new Tables())] };

    /// <summary>
    /// There is a package to promote after that level, which the player hasn't got or been shown yet. Whoever shows it
    /// adds it to <see cref="CharacterData.promotedGuids"/>.
    /// </summary>
    public static bool HaveAvailablePromotion(int levelNumber, out string packageGuid)
    {
        var shown = PlayerSave.Find()?.characterData.promotedGuids ?? [];
        packageGuid = Array.Find(GetInstance().packages,
            promotion => promotion.levelNumber == levelNumber && !shown.Contains(promotion.guid)
                && !IsOwned(promotion.guid))?.guid ?? "";
        return packageGuid != "";
    }

    static bool IsOwned(string packageGuid) => Core.GetOrDefault<Inventory>() is { } inventory
        && Core.GetOrDefault<StoreDB>()?.FindPackageByGUID(packageGuid)?.FirstItem() is { } item
        && PackageHelpers.IsOutOfOrder(item, inventory);
}
