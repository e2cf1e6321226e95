namespace Purlpaws;

/// <summary>One lesson; it shows as long as it is in the scene.</summary>
public abstract partial class BaseTutorialEntry : Component;
