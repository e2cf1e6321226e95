namespace Purlpaws;

/// <summary>Sets up the first-time flow and the lessons.</summary>
sealed class TutorialSetup : Subsystem
{
    // TODO(tutorial): register the templates, services and screens here
}
