namespace Purlpaws.Analytic;

/// <summary>Reports how the first hour goes.</summary>
public partial interface ITutorialAnalyticsLogger
{
    void LogFTUEComplete();
}
