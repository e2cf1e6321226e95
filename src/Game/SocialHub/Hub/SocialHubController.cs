/*
 * Reads the fashion week from the global configuration and leads the player into the hut. OpenHub
 * first sends the contest one of two requests; only its answer, packed into a context, lets Enter
 * load the scene. Nothing is stored here, so the properties follow the configuration at each read.
 */
using Purlpaws.SocialHub;

namespace Purlpaws;

/// <inheritdoc cref="ISocialHubController"/>
public sealed class SocialHubController : SingleCoreController<ISocialHubController>, ISocialHubController
{
    public bool IsFashionWeekActiveNow => CurrentSocialWeekTheme != null;
    public LocalizedString? CurrentSocialWeekTheme => Weeks?.CurrentFashionWeek?.Title;
    public int? RequiredLevelToEnter => Weeks?.UserLevelRequired;

    /// <summary>
    /// Null until the configuration is ready; the properties above then answer false, null and null
    /// instead of throwing.
    /// </summary>
    static IFashionWeekDataProvider? Weeks =>
        Core.GetOrDefault<IGlobalConfig>() is { IsReady: true } config ? config.FashionWeek : null;

    public void OpenHub(SocialHubType hubType, Action? fallback)
    {
        if (hubType != SocialHubType.FashionHut)
            throw new ArgumentOutOfRangeException(nameof(hubType), hubType, null);
        if (Core.Get<IFashionWeekController>() is not { } contest) return;
        // A running week needs the early bird answer, otherwise the gifts of the last one are
        // fetched.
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
