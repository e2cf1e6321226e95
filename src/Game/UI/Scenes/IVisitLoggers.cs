namespace Purlpaws.Analytic;

// Visits of the shop and of the wardrobe. The screen is the one from which the player comes, or to which they go.

public interface IShopAnalyticsLogger
{
    void LogShopVisit(string? screen);
}

public interface IWardrobeAnalyticsLogger
{
    /// <summary>
    /// Reports that the wardrobe is left, and whether the pet's look has changed since <see cref="LogWardrobeEnter"/>.
    /// </summary>
    void LogWardrobeExit(string? screen);

    void LogWardrobeEnter(string? screen);
}
