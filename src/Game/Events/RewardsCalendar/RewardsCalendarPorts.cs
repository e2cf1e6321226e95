/*
 * Joins the calendar's rules to the player's profile and inventory through two narrow interfaces.
 * The record is looked up in the profile's saved data on each call and changed in place, so a
 * change counts at once in memory and is handed to the save system by Save.
 * SaveLastPresentationTime does both steps itself.
 */
namespace Purlpaws.RewardsCalendar;

// All that the calendar's rules know of the player.

public interface IRewardsCalendarSaves
{
    event Action? OnUserLevelUpdate;

    /// <summary>The record itself, no copy: change it, and <see cref="Save"/>.</summary>
    RewardsCalendarData Load();

    void Save();
    int GetCurrentUserLevel();
    DateTime GetLastPresentationTime();
    void SaveLastPresentationTime(DateTime time);
}

public sealed class RewardsCalendarSaves(ProfileAssistant profileAssistant) : IRewardsCalendarSaves
{
    public event Action? OnUserLevelUpdate
    {
        add => profileAssistant.onLevelUpdate += value;
        remove => profileAssistant.onLevelUpdate -= value;
    }

    public RewardsCalendarData Load() =>
        profileAssistant.userProfile.persistedData.questProgressData.rewardsCalendarData;

    public void Save() => SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    public int GetCurrentUserLevel() => profileAssistant.CurrentLevel;
    public DateTime GetLastPresentationTime() => Load().lastPresentationTime;

    public void SaveLastPresentationTime(DateTime time)
    {
        Load().UpdateLastPresentationDate(time);
        Save();
    }
}

public interface IRewardsCalendarInventory
{
    bool HasCloth(string? guid);
}

public sealed class RewardsCalendarInventory(Inventory? inventory) : IRewardsCalendarInventory
{
    public bool HasCloth(string? guid)
    {
        // Without an inventory this logs and answers false. So does a guid that nobody owns, or
        // one whose item is NotClothes, because the pattern below needs a found item of another
        // type.
        if (inventory == null) EngineLog.Error("Inventory items are null");
        return inventory?.AllInventoryItems.Find(owned => owned.item?.guid == guid)
            is { item.clothesType: not ClothesType.NotClothes };
    }
}
