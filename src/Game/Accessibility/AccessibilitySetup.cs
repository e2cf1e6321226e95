namespace Purlpaws;

/// <summary>Sets up speech, colour correction and the shapes on chips.</summary>
sealed class AccessibilitySetup : Subsystem
{
    // TODO(accessibility): register the templates, services and screens here
}
