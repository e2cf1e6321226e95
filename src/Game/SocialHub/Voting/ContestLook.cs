namespace Purlpaws;

/// <summary>Another player's look, as this player may see it.</summary>
static class ContestLook
{
    /// <summary>A player can choose to see only cats, or only dogs. Their own pet stays what it is.</summary>
    public static CatLook AsViewerLikes(this CatLook look)
    {
        if (look.UserId is { Length: > 0 } owner && owner == CatLook.GetUserId()) return look;

        var settings = Core.GetOrDefault<ISpecAbilitiesServiceInstaller>()?.SettingsService;
        return look.AbSplitIfNecessary(settings?.ShowCatsInSocialEvents, settings?.ShowDogsInSocialEvents);
    }

    /// <summary>The pet's name without bad words. A look that has been read holds no markup.</summary>
    public static string CensoredName(this CatLook look) => Censor.CheckWithCensor(look.CatName ?? "");
}
