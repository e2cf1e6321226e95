/*
 * Lets the deletion of a player be reported to analytics.
 */
namespace Purlpaws.Analytic;

public interface IAccountAnalyticsLogger
{
    void LogDeletePlayerEvent();
}
