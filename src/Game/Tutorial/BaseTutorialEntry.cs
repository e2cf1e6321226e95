namespace Purlpaws;

/// <summary>One lesson; it shows as long as it is in the scene.</summary>
public abstract partial class BaseTutorialEntry : Component
{
    /// <summary>By which analytics know it.</summary>
    public string tutorialName { get; init; } = "";
}
