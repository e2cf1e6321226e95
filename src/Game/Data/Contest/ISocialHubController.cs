using Purlpaws.SocialHub;

namespace Purlpaws;

/// <summary>Tells other screens what goes on in the fashion hut, and leads there.</summary>
public interface ISocialHubController : ISingleCoreControllerContract
{
    bool IsFashionWeekActiveNow { get; }

    /// <summary>The theme of the current week; null between two weeks.</summary>
    LocalizedString? CurrentSocialWeekTheme { get; }

    /// <summary>The level at which the hut opens; null while the global config isn't ready.</summary>
    int? RequiredLevelToEnter { get; }

    /// <param name="fallback">Called if what the hub has to know can't be had; the player stays where they are.</param>
    void OpenHub(SocialHubType hubType, Action? fallback);
}
