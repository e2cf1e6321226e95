/*
 * Decides which surveys the player is offered. Config, language, locale and profile come in
 * through the Update methods, which set one input and, unless silent, call Reevaluate. That
 * filters the config's surveys with CheckSurveyCondition, sorts them by priority and tells
 * listeners if the set has changed. OnCreate waits for each source and hooks up its events, and
 * OnStart adds the passing of time. StartPendingSurvey opens one survey from the list in a
 * navigator of its own.
 */
using Purlpaws.Survey.Models;
using Purlpaws.Survey.View;
using static Purlpaws.Survey.Models.SurveyProgress;

namespace Purlpaws.Survey;

using Survey = Models.Survey;

/// <inheritdoc cref="ISurveyService"/>
public sealed partial class SurveyService : Component, ISurveyService
{
    /// <summary>
    /// What conditions are judged against: player, language and locale. Until it is ready,
    /// Reevaluate offers nothing.
    /// </summary>
    readonly ConditionContext _conditionContext = new();
    /// <summary>
    /// Reevaluate replaces the list and doesn't edit it, so a caller that is still walking the
    /// previous one isn't disturbed.
    /// </summary>
    List<Survey> _pendingSurveys = [];
    SurveyConfig? _currentConfig;
    SurveyFlowNavigator? _activeSurveyFlow;

    /// <summary>
    /// Raised when a survey joins or leaves the list, not when only the order or a status changes.
    /// </summary>
    public event Action? OnPendingSurveysUpdated;

    /// <summary>The surveys that the player may be offered now, the most important first.</summary>
    public IReadOnlyList<Survey> PendingSurveys => _pendingSurveys;

    public bool HasPendingSurveys => _pendingSurveys.Count > 0;
    public LocalizedString? SurveyTitle => _pendingSurveys.FirstOrDefault()?.title;
    public bool DisplayPrizeBox => !string.IsNullOrEmpty(_pendingSurveys.FirstOrDefault()?.reward?.guid);

    /// <summary>Seconds since 1970.</summary>
    internal static long Now => UnbiasedTime.ServerTime.ToLinuxTimestamp();

    static UserProfile? Profile => Core.GetOrDefault<ProfileAssistant>()?.userProfile;

    /// <summary>
    /// Empty without a config; null entries in it are skipped.
    /// </summary>
    IEnumerable<Survey> AllSurveys => _currentConfig?.surveys.OfType<Survey>() ?? [];

    public bool CheckSurveyCondition(Survey survey) => CheckSurveyCondition(survey, ProgressOf(survey));

    /// <summary>
    /// The order of the checks matters: a pending reward passes before version, activity and dates
    /// are looked at, so it outlives the survey's end.
    /// </summary>
    public bool CheckSurveyCondition(Survey survey, SurveyProgress? progress)
    {
        if (string.IsNullOrWhiteSpace(survey.id)) return false;
        // A reward that was earned waits for as long as the config has the survey.
        if (progress is { HasReward: true }) return true;
        if (!string.IsNullOrWhiteSpace(survey.minClientVersion)
            && VersionHelpers.IsAppVersionLowerThan(survey.minClientVersion)) return false;
        // Both ends belong to the period: with a start of 100 and an end of 200, the survey is
        // open at 100 and at 200, but not at 201.
        if (!survey.isActive || Now < survey.startTime || Now > survey.endTime) return false;
        // Conditions are judged only while there is no progress, so a begun survey stays open even
        // if the player no longer meets them. A survey without conditions is not offered to a
        // newcomer.
        return progress?.InProgress ?? survey.conditions?.Evaluate(_conditionContext) == true;
    }

    /// <summary>Opens the most urgent survey: an unclaimed reward goes first, then a survey that was begun.</summary>
    public bool StartPendingSurvey()
    {
        if (_activeSurveyFlow.IsAlive()) return Refuse("Can't start survey, another survey is in progress!", false);
        // The sort is stable, so surveys of equal urgency keep their order by priority. With a new
        // one at priority 9, a begun one at 5 and a reward at 1, the reward is opened.
        var survey = _pendingSurveys.OrderByDescending(one => ProgressOf(one) is { HasReward: true })
            .ThenByDescending(one => ProgressOf(one) != null).FirstOrDefault();
        if (survey == null) return Refuse("Can't start survey, no pending surveys!", false);
        if (!CheckSurveyCondition(survey))
        {
            // The survey has ended since the list was made; its ribbon is removed, too.
            Reevaluate();
            return Refuse($"Can't start survey [{survey.id}], condition requirements aren't met!", false);
        }
        _activeSurveyFlow = new Node("Survey").Add(new SurveyFlowNavigator());
        return _activeSurveyFlow.StartSurvey(survey, StatusOf(survey), this);
    }

    public void UpdateConfig(SurveyConfig? config, bool silent = false) =>
        Update(silent, () => _currentConfig = config);

    public void UpdateCurrentLanguage(string? language, bool silent = false) =>
        Update(silent, () => _conditionContext.CurrentLanguage = language);

    public void UpdateCurrentLocale(string? locale, bool silent = false) =>
        Update(silent, () => _conditionContext.CurrentLocale = locale);

    public void UpdateUserProfile(UserProfile? userProfile, bool silent = false) =>
        Update(silent, () => _conditionContext.InjectUserProfile(userProfile));

    /// <summary>Reads everything anew that decides which surveys are offered, if all of it is there.</summary>
    public void ForceUpdate()
    {
        // All four sources must be ready, or nothing is changed; a partial update would mix new
        // inputs with old ones.
        if (Core.GetOrDefault<ISurveyConfigProvider>() is not { IsReady: true } provider
            || Core.GetOrDefault<LocalizationAssistant>() is not { current_language.Length: > 0 } texts
            || Core.GetOrDefault<ProfileAssistant>() is not { isReady: true }
            || Core.GetOrDefault<OrvantaController>() is not { IsLoggedIn: true } platform) return;
        // The first three are silent, so the list is rebuilt just once, by UpdateUserProfile at
        // the end.
        UpdateConfig(provider.Config, silent: true);
        UpdateCurrentLanguage(texts.current_language, silent: true);
        UpdateCurrentLocale(LocaleOf(platform), silent: true);
        UpdateUserProfile(Profile);
    }

    public void ReloadConfigs() => ForceUpdate();

    public void OnLevelUpdate() => Reevaluate();

    protected override void OnCreate()
    {
        // A second service removes itself before it registers or subscribes to anything.
        if (Core.Exists<ISurveyService>())
        {
            Destroy();
            return;
        }
        Core.Register<ISurveyService>(this);
        this.WaitForSubsystem<DebugPanel>(_ => DebugPanel.AddDelegate("Reset Progress", DebugCategory, ResetProgress));
        // Subscribes for later configs and also applies the present one, whose update may have
        // come before the subscription.
        this.WaitForSubsystem<ISurveyConfigProvider>(provider =>
        {
            provider.OnConfigUpdated += config => UpdateConfig(config);
            UpdateConfig(provider.Config);
        });
        this.WaitForSubsystem<LocalizationAssistant>(static texts => texts.current_language != "",
            texts => UpdateCurrentLanguage(texts.current_language));
        this.WaitForSubsystem<ProfileAssistant>(static profile => profile.isReady, profile =>
        {
            UpdateUserProfile(profile.userProfile);
            profile.onLevelUpdate += OnLevelUpdate;
        });
        this.WaitForSubsystem<OrvantaController>(static platform => platform.IsLoggedIn,
            platform => UpdateCurrentLocale(LocaleOf(platform)));
        // Packets left over from an earlier session go out as soon as the account has its token.
        this.WaitForSubsystem<AccountAssistant>(static account => account.TovariToken != "", _ => SendPendingPackets());
    }

    /// <summary>Nobody else notices that a survey begins or ends.</summary>
    protected override void OnStart() => this.WaitFor(static () => UnbiasedTime.Synced, () => this.Follow(
        () => (AllSurveys.Count(static one => Now >= one.startTime), AllSurveys.Count(static one => Now > one.endTime)),
        _ => Reevaluate()));

    protected override void OnDestroy()
    {
        Core.GetOrDefault<ProfileAssistant>()?.onLevelUpdate -= OnLevelUpdate;
        // Checks the identity, because a surplus service that destroys itself must not unregister
        // the one in use.
        if (Core.GetOrDefault<ISurveyService>() == this) Core.Unregister<ISurveyService>(this);
    }

    /// <summary>The player's language on the platform; without one, the language of the game.</summary>
    static string? LocaleOf(OrvantaController platform) => platform.GetLocale() is { Length: > 0 } chosen
        ? chosen
        : Core.Get<LocalizationAssistant>()?.CurrentCulture.Name;

    /// <summary>
    /// Logs the reason and hands the result back, so that a caller can refuse in a single return.
    /// </summary>
    static T Refuse<T>(string reason, T result)
    {
        GameLogger.Warn("[SurveyService] {0}", reason);
        return result;
    }

    /// <summary>
    /// Null means that the player has no saved progress with this survey; StatusOf turns that into
    /// None.
    /// </summary>
    SurveyProgress? ProgressOf(Survey survey) =>
        _conditionContext.SurveyParticipationData?.GetSurveyProgress(survey.id ?? "");

    SurveyStatus StatusOf(Survey survey) => ProgressOf(survey)?.surveyStatus ?? SurveyStatus.None;

    void Update(bool silent, Action set)
    {
        set();
        if (!silent) Reevaluate();
    }

    void Reevaluate()
    {
        // The ids are taken before the list is replaced, to compare the two sets at the end.
        var before = _pendingSurveys.Select(static survey => survey.id).ToHashSet();
        _pendingSurveys = _conditionContext.IsReady
            ? [.. AllSurveys.Where(CheckSurveyCondition).OrderByDescending(static survey => survey.priority)]
            : [];
        // Rebuilt even if the list is the same, since a button also shows the status, which may
        // have changed.
        RebuildDebugButtons();
        if (!before.SetEquals(_pendingSurveys.Select(static survey => survey.id))) OnPendingSurveysUpdated.SafeInvoke();
    }
}
