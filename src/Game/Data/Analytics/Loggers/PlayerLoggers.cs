/*
 * Turns account deletion and changes of the pet into events, and takes calls about sharing without
 * sending anything. The deletion asks for no shared groups, while pet events ask for the player's
 * balances as well. Methods with empty bodies let callers report such moments without knowing
 * whether an event exists for them.
 */
namespace Purlpaws.Analytic;

// The small topics around the player: the account, the pet and sharing.

public sealed class AccountAnalyticsLogger(IAnalyticController controller)
    : TopicLogger(controller), IAccountAnalyticsLogger
{
    const string EVENT_NAME = "deletedPlayer";

    public void LogDeletePlayerEvent() => Send(EVENT_NAME, Payload.Empty);
}

public interface ICatAnalyticsLogger
{
    void LogPlayerPlacesClothingItemOnCat(string? clothingName);
    void LogPlayerRemovesClothingItemFromCat(string? clothingName);
    void LogPlayerSetCatAsInactive(string? catName);
    void LogPlayerSetCatAsActive(string? id);
    void LogPlayerCatNameChange(string? id);
}

public sealed class CatAnalyticsLogger(IAnalyticController controller) : TopicLogger(controller), ICatAnalyticsLogger
{
    const string EVENT_NAME = "catUpdate";
    /// <summary>
    /// The groups filled in here are those of Balances: Standart, AbGroup, ClothesData, Location,
    /// UserStats and Inventory. Flags and Character add none by themselves.
    /// </summary>
    const PL FLAGS = GroupSets.Balances | PL.Flags | PL.Character;

    public void LogPlayerSetCatAsActive(string? id) => LogEvent("id_change", id);
    public void LogPlayerCatNameChange(string? id) => LogEvent("name_change", id);

    // The catalogue has no events for these.
    public void LogPlayerPlacesClothingItemOnCat(string? clothingName) { }
    public void LogPlayerRemovesClothingItemFromCat(string? clothingName) { }
    public void LogPlayerSetCatAsInactive(string? catName) { }

    /// <summary>
    /// Both changes go out under one event name, so only "action" tells them apart.
    /// </summary>
    void LogEvent(string action, string? id) => Send(EVENT_NAME, new() { ["action"] = action, ["catId"] = id }, FLAGS);
}

public interface ISocialAnalyticsLogger
{
    void LogPlayerSocialShareSend(EAnalyticShareName shareName);
    void LogSavePhoto(Payload? payload);
}

/// <summary>The catalogue has no events for sharing.</summary>
public sealed class SocialAnalyticsLogger : ISocialAnalyticsLogger
{
    public void LogPlayerSocialShareSend(EAnalyticShareName shareName) { }
    public void LogSavePhoto(Payload? payload) { }
}
