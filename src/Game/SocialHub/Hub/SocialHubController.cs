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

/// <inheritdoc cref="ISocialHubController"/>
public sealed class SocialHubController : SingleCoreController<ISocialHubController>, ISocialHubController
{
    public bool IsFashionWeekActiveNow => CurrentSocialWeekTheme != null;
    public LocalizedString? CurrentSocialWeekTheme => Weeks?.CurrentFashionWeek?.Title;
    public int? RequiredLevelToEnter => Weeks?.UserLevelRequired;

    static IFashionWeekDataProvider? Weeks =>
        Core.GetOrDefault<IGlobalConfig>() is { IsReady: true } config ? config.FashionWeek : null;

    public void OpenHub(SocialHubType hubType, Action? fallback)
    {
        if (hubType != SocialHubType.FashionHut)
            throw new ArgumentOutOfRangeException(nameof(hubType), hubType, null);
        if (Core.Get<IFashionWeekController>() is not { } contest) return;
        if (contest.ActiveFashionWeek != null)
        {
            contest.CheckEarlyBirdStatus(
                isEarlyBird => Enter(new() { IsEarlyBirdStatus = isEarlyBird }), fallback, skipErrors: false);
            return;
        }
        contest.GetRewardsForPreviousWeek(rewards => Enter(new() { PreviousWeekRewards = rewards }), fallback);
    }

    static void Enter(FashionHutSceneContext context)
    {
        Core.Get<UIBottomPanelManager>()?.DestroyUi();
        Core.Get<SceneManager>()?.LoadScene(SceneName.FashionHut, context, withFading: true);
        Core.Get<IFashionAnalyticsLogger>()?.LogVisitFashionHut();
    }
}
