namespace Purlpaws;

/// <summary>Sets up the fashion contest.</summary>
sealed class SocialHubSetup : Subsystem
{
    // TODO(contest): register the templates, services and screens here
}
