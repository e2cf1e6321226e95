namespace Purlpaws;

/// <summary>Tells those who know no screens on which one the player is.</summary>
public interface ICurrentScreen
{
    /// <summary>The name by which the screen is requested; null before the first one.</summary>
    string? Name { get; }
}
