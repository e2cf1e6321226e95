namespace Purlpaws;

// The places that the pet can live in, and the one that it does.
public sealed partial class MainMenu
{
    /// <summary>
    /// Added to the level of locked places. It is more than any level, so that they are sorted behind all others.
    /// </summary>
    const int LockedOrder = 100500;

    static readonly string[] _catLocations = [Homes.Default];
    static readonly LocalizedString unlockText = new() { localizationKey = "ui/locked_background/unlock_condition" };

    static CharacterData? Saved => PlayerSave.Find()?.characterData;

    static List<InventoryItem> OwnedPlaces => Core.GetOrDefault<Inventory>()?.LocationItems ?? [];

    static List<string> AvailableLocations =>
        [.. _catLocations, .. OwnedPlaces.Select(static place => place.item?.name ?? "")];

    /// <summary>The name of the place that the player has chosen; empty without a profile.</summary>
    public static string GetCurrentLocationName()
    {
        if (Saved is not { } saved) return "";
        var available = AvailableLocations;
        // The name first: the index points elsewhere once the inventory's order has changed.
        if (saved.currentLocationName is { Length: > 0 } name && available.Contains(name)) return name;
        return saved.currentlocationLevel < 0 ? ""
            : available.ElementAtOrDefault(saved.currentlocationLevel) ?? Homes.Default;
    }

    /// <summary>All places, the player's own first, in the order in which they are won.</summary>
    public static List<CatEditUICarouselLocationItem> GetCarouselLocationsList() =>
    [
        .. ItemsOf(ItemTag.Location).Select(GetCarouselLocationItem)
            .Concat(_catLocations.Select(static name => new CatEditUICarouselLocationItem(name)))
            .OrderBy(static place => (place.IsLocked ? LockedOrder : 0) + place.SortingIndex),
    ];

    public static CatEditUICarouselLocationItem GetCarouselLocationItem(Item item)
    {
        bool isLocked = !OwnedPlaces.Exists(owned => owned.baseGUID == item.guid);
        var place = new CatEditUICarouselLocationItem(item.name) { Item = item, IsLocked = isLocked };
        if (QuestThatLeadsTo(item) is not { } quest) return place;

        string party = QuestHelpers.GetQuestValueTypeString(quest, QuestValueType.QuestEventName);
        return place with
        {
            SortingIndex =
                quest.EnableConditions.OfType<ConditionCurrentLevelNumber>().FirstOrDefault()?.levelNumber ?? 0,
            LocalizedUnlockCondition = isLocked ? unlockText.Format(EventButton.LevelBeside(quest), party) : "",
        };
    }

    /// <summary>The quest that has to be completed before the one that gives the item.</summary>
    static Quest? QuestThatLeadsTo(Item item)
    {
        var quests = Core.GetOrDefault<QuestDB>()?.dataList ?? [];
        string? guid = quests.Find(quest => quest.GetItemRewards().Exists(reward => reward.ItemGuid == item.guid))
            ?.EnableConditions.OfType<ConditionQuestCompleted>().FirstOrDefault()?.questGuid;
        return guid == null ? null : quests.Find(quest => quest.guid == guid);
    }

    static IEnumerable<Item> ItemsOf(ItemTag tag) =>
        Core.GetOrDefault<ItemDB>()?.allItems.Where(item => item.itemTag == tag) ?? [];

    void SetCurrentLocation() => View?.SetCurrentLocation(GetCurrentLocationName());

    void OnSelectLocation(string name)
    {
        int index = AvailableLocations.IndexOf(name);
        if (index < 0 || Saved is not { } saved) return;
        View?.SetCurrentLocation(name);
        (saved.currentlocationLevel, saved.currentLocationName) = (index, name);
        SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
        AnalyticHelper.LogFtue(FTUEEventType.tap_right_arrow_background);
    }
}
