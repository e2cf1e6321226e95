using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Decides whether the fashion hut is open to the player. Whoever asks hides or skips the way there.</summary>
public sealed class SocialHubUIController : SingleCoreController
{
    public bool DlcLoaded => Core.Get<Resolver>() is { AllContentReady: true };

    /// <param name="unlockLevel">The level at which the hut opens; null while it isn't known.</param>
    public bool IsFashionHutLocked(out int? unlockLevel)
    {
        unlockLevel = Core.Get<ISocialHubController>()?.RequiredLevelToEnter;
        if (unlockLevel == null) return true;
        // Gifts that wait in there can be fetched, whatever level a newer configuration asks for.
        return (PlayerSave.Find()?.importantData.currentLevel < unlockLevel
            && Core.GetOrDefault<IFashionWeekController>() is not { CanCollectRewardsForPreviousWeek: true })
            || !DlcLoaded;
    }

    /// <summary>The fashion hut is closed to the player. Also true as long as this service doesn't exist.</summary>
    public static bool IsHutLocked => Core.GetOrDefault<SocialHubUIController>()?.IsFashionHutLocked(out _) ?? true;
}
