namespace Purlpaws;

/// <summary>Sets up analytics and the A/B groups.</summary>
sealed class AnalyticsSetup : Subsystem
{
    // TODO(analytics): register the templates, services and screens here
}
