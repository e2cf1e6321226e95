namespace Purlpaws;

/// <summary>Shows a package to the players who have won that level.</summary>
/// <param name="guid">Of a package.</param>
public sealed record PromotionSetting(string guid, int levelNumber);
