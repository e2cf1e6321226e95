/*
 * Builds a large save document in memory, sized by the caller's three counts. Make sets the fixed
 * fields, has Item and AddQuest fill in one entry per call, and returns the document without
 * storing it. Items and quests get new GUIDs each time, so two results differ even for equal
 * counts.
 */
using Purlpaws.Abilities;
using Purlpaws.MonthlyCollection.State;

namespace Purlpaws.Tools;

/// <summary>The save of somebody who has played for long, with something in every corner.</summary>
public static class GrownProfile
{
    /// <summary>
    /// Has milliseconds and is marked as UTC, so a format that drops either gives back a different
    /// value.
    /// </summary>
    static readonly DateTime then = new(2026, 3, 4, 5, 6, 7, 890, DateTimeKind.Utc);

    public static PersistedData Make(int levels, int items, int quests)
    {
        var document = new PersistedData();
        document.commonData.firstPass = false;
        document.commonData.syncedDataVersions = [new VersionKeyPair { key = "importantData", version = 3 }];

        var important = document.importantData;
        important.ProfileDataVersion = ImportantData.PROFILE_DATA_VERSION;
        // One past the last level with an entry: for 20 levels, entries run from 1 to 20 and the
        // player is at 21.
        important.currentLevel = levels + 1;
        important.profileCreationDate = then;
        important.sessionsDurationTotal = TimeSpan.FromHours(100.5);
        important.LastUsedAbilityType = AbilityType.ExtraCoins;
        important.fashionWeekParticipation = new FashionWeekParticipation
        {
            lastSubmitTime = then, outOfOrderItems = ["scarf"],
        };
        important.monthlyCollectionState = new MonthlyCollectionState();
        important.monthlyCollectionState.CurrentState.Id = "march";
        important.monthlyCollectionState.SetTutorialShowState(true);
        important.specialAbilitiesState = SpecialAbilitiesSettingsState.Default();
        important.playerTrackerData!.mainData[TrackerConditionOption.WinStreak] = 4;
        for (int i = 0; i < items; i++) important.inventoryData.Add(Item(i));

        document.characterData.equippedItems.Add(new EquippedItemEntry(CharacterSlotType.Head, "hat", 0.5f, -1.25f));
        // Stars stay within 1 to 3, and every seventh level has 0 attempts: level 7 gets 2 stars
        // and none.
        for (int i = 1; i <= levels; i++)
            document.mapProgressData.levelData.Add(new LevelDataEntry
            {
                levelId = i, stars = 1 + i % 3, totalAttempts = i % 7,
            });
        for (int i = 0; i < quests; i++) AddQuest(document.questProgressData, Guid.NewGuid().ToString());
        return document;
    }

    static InventoryItemData Item(int number)
    {
        // Quantities run from 1 to 9 and start over: item 8 has 9, item 9 has 1.
        var item = new InventoryItemData(Guid.NewGuid().ToString(), quantity: 1 + number % 9);
        for (int part = 0; part < 3; part++)
            item.viewParams!.partParams.Add(new ItemPartParams
            {
                itemPartName = $"layer_{part}",
                color = (ChipColor)(number % 9)
            });
        // Item 0 already qualifies, so a single item brings in non-ASCII letters and quotation
        // marks that need encoding or escaping.
        if (number % 10 == 0) item.customData["name"] = "Größe 中文 \"quoted\"";
        return item;
    }

    static void AddQuest(QuestProgressData quests, string guid)
    {
        // The same GUID is the key of the progress below, so the quest is both consumed and in
        // progress.
        quests.consumedQuestsGUIDs.Add(guid);
        var progress = new ProgressDataEntry();
        progress.successProgress.Add(new Progress(5).Append(new Progress(7)));
        quests.questsProgressData.map[guid] = progress;
    }
}
