using Purlpaws.Analytic;

namespace Purlpaws;

/// <summary>What the rest of the game tells analytics.</summary>
public static partial class AnalyticHelper
{
    /// <summary>Told of every first step that is reported, also of repeated ones.</summary>
    public static event Action<FTUEEventType>? FtueReported;

    static AnalyticHelper() => Statics.OnReset(() => FtueReported = null);

    public static EAnalyticTargetType ConvertToTarget(FieldTarget target) => (EAnalyticTargetType)target;

    /// <summary>Reports a first step; of each kind only the first counts.</summary>
    public static void LogFtue(FTUEEventType type) => FtueReported?.Invoke(type);
}
