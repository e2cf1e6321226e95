using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Decides whether the fashion hut is open to the player. Whoever asks hides or skips the way there.</summary>
public sealed class SocialHubUIController : SingleCoreController
{
    public bool DlcLoaded => Core.Get<Resolver>() is { AllContentReady: true };

    /// <param name="unlockLevel">Null while it isn't known.</param>
    public bool IsFashionHutLocked(out int? unlockLevel)
    {
        unlockLevel = Core.Get<ISocialHubController>()?.RequiredLevelToEnter;
        if (unlockLevel == null) return true;
        var saved = Core.GetOrDefault<SaveGameAssistant>()?.userProfile?.persistedData?.importantData;
        // Who has been there stays welcome, whatever level a newer configuration asks for.
        return (saved?.currentLevel < unlockLevel && string.IsNullOrEmpty(saved.lastAnnouncedFwId)) || !DlcLoaded;
    }

    /// <summary>Also while there is nobody to ask.</summary>
    public static bool IsHutLocked => Core.GetOrDefault<SocialHubUIController>()?.IsFashionHutLocked(out _) ?? true;
}
