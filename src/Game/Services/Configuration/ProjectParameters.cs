namespace Purlpaws;

/// <summary>
/// The numbers that concern the whole game. The plain ones stand in the settings file; the <see cref="ConfigValue{T}"/>
/// ones can be changed without a new build and stand in the configuration, under the key that stands with the default.
/// </summary>
public sealed partial class ProjectParameters : ScriptableSettings<ProjectParameters>
{
    static ProjectParameters Own => GetInstance();

    /// <summary>Knitting always takes its time.</summary>
    public static bool TimeKnitting => true;

    /// <summary>How the analysts count returning players.</summary>
    public static RetentionMetricType RetentionMetricType
    {
        get
        {
            string? name = Own.retentionMetricType;
            if (Enum.TryParse(name, ignoreCase: true, out RetentionMetricType type) && Enum.IsDefined(type))
                return type;
            GameLogger.Error("Retention metric type value '{0}' not parsed; Return default value!", name);
            return RetentionMetricType.Rolling;
        }
    }
    ConfigString retentionMetricType = new(nameof(RetentionMetricType), "Rolling");
}

public enum RetentionMetricType
{
    Rolling = 0,
    Classic = 1,
}
