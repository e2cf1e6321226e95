namespace Purlpaws.Survey.Models;

/// <summary>Says whether a survey is meant for a player. A part that is missing is never met.</summary>
public interface ICondition
{
    bool Evaluate(IConditionContext? context);
}

public sealed class AndConditions : ICondition
{
    public ICondition? when;
    public ICondition?[] and = [];

    public bool Evaluate(IConditionContext? context) => and.Prepend(when).All(part => part?.Evaluate(context) == true);
}

public sealed class OrConditions : ICondition
{
    public AndConditions? show;
    public AndConditions?[] or = [];

    public bool Evaluate(IConditionContext? context) => or.Prepend(show).Any(part => part?.Evaluate(context) == true);
}

public sealed class Always : ICondition
{
    public bool Evaluate(IConditionContext? context) => true;
}

public sealed class Never : ICondition
{
    public bool Evaluate(IConditionContext? context) => false;
}

public sealed class LevelIs : ICondition
{
    public ConditionCompareType compareType;
    public int level;

    public bool Evaluate(IConditionContext? context) =>
        context?.CurrentLevel is { } own && compareType.Evaluate(own, level);
}

public sealed class WinStreakCountIs : ICondition
{
    public ConditionCompareType compareType;
    public int wsCount;

    public bool Evaluate(IConditionContext? context) =>
        context?.WinStreaksCount is { } own && compareType.Evaluate(own, wsCount);
}

public sealed class HasFashionWeekParticipation : ICondition
{
    public bool Evaluate(IConditionContext? context) => context?.FashionWeekParticipation is { } entry
        && (entry.hadRewardsBefore || entry.lastSubmitTime > DateTime.UnixEpoch || entry.currentDaySubmitCount > 0);
}

public sealed class LanguageIsIn : ICondition
{
    public string?[] languages = [];

    public bool Evaluate(IConditionContext? context) => context?.CurrentLanguage is { } own && languages.Contains(own);
}

public sealed class LocaleIsIn : ICondition
{
    public string?[] locales = [];

    public bool Evaluate(IConditionContext? context) => context?.CurrentLocale is { } own && locales.Contains(own);
}

public sealed class HasNotParticipatedInSurveys : ICondition
{
    /// <summary>The surveys that the condition asks about; an empty list means all.</summary>
    public string?[] surveys = [];

    public bool Evaluate(IConditionContext? context) => context?.SurveyParticipationData?.surveyResponses
        .Any(record => record.Value is { Participated: true } && IsListed(record.Key)) != true;

    bool IsListed(string surveyId) => surveys is [] || surveys.Contains(surveyId);
}

public enum ConditionCompareType
{
    EqualTo = 0,
    NotEqualTo = 1,
    GreaterThan = 2,
    GreaterThanOrEqualTo = 3,
    LessThan = 4,
    LessThanOrEqualTo = 5,
}

public static class ConditionCompareTypeExtension
{
    public static bool Evaluate(this ConditionCompareType type, int player, int configured) => type switch
    {
        ConditionCompareType.EqualTo => player == configured,
        ConditionCompareType.NotEqualTo => player != configured,
        ConditionCompareType.GreaterThan => player > configured,
        ConditionCompareType.GreaterThanOrEqualTo => player >= configured,
        ConditionCompareType.LessThan => player < configured,
        ConditionCompareType.LessThanOrEqualTo => player <= configured,
        _ => false,
    };
}

/// <summary>All that conditions may know of the player.</summary>
public interface IConditionContext
{
    string? CurrentLanguage { get; }
    string? CurrentLocale { get; }
    int? CurrentLevel { get; }

    /// <summary>Stages of streaks whose reward was collected.</summary>
    int? WinStreaksCount { get; }

    FashionWeekParticipation? FashionWeekParticipation { get; }
    SurveyParticipationData? SurveyParticipationData { get; }
}

public sealed class ConditionContext : IConditionContext
{
    UserProfile? _userProfile;

    public string? CurrentLanguage { get; set; }
    public string? CurrentLocale { get; set; }

    public int? CurrentLevel => Saved?.importantData.currentLevel;
    public int? WinStreaksCount => Saved?.questProgressData.consumedStreaks.Count;
    public FashionWeekParticipation? FashionWeekParticipation => Saved?.importantData.fashionWeekParticipation;
    public SurveyParticipationData? SurveyParticipationData => Saved?.characterData.surveyParticipationData;

    public bool IsReady => _userProfile != null
        && !string.IsNullOrWhiteSpace(CurrentLanguage) && !string.IsNullOrWhiteSpace(CurrentLocale);

    PersistedData? Saved => _userProfile?.persistedData;

    public void InjectUserProfile(UserProfile? profile) => _userProfile = profile;

    public bool ValidateUserProfile(UserProfile? profile) => profile == _userProfile;
}
