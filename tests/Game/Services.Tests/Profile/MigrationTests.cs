/*
 * Checks what the game does with saves of older versions, and with one of a newer version. Leave
 * writes an old save to the device, Start loads it, and the tests look at the migrated Document.
 * Some migrations need quests or items from the databases and wait for them. Those tests start
 * with zero seconds, wait for the database, add their own entries and only then play on.
 */
namespace Purlpaws.Tests.Profile;

public class MigrationTests : ProfileTest
{
    static readonly string ftueQuest = ProfileConstants.FtueGuids[0];

    /// <summary>A save as an older game left it.</summary>
    void Leave(int version, int level, Action<PersistedData>? change = null)
    {
        var old = new PersistedData();
        old.commonData.firstPass = false;
        old.importantData.ProfileDataVersion = version;
        old.importantData.currentLevel = level;
        // Runs after the basic values are set, so a test can add to them or replace them.
        change?.Invoke(old);
        Folders.Use(FolderOf("desk"));
        UserProfileUtils.WriteProfileOnDevice(SaveGameAssistant.SaveProgressKey,
            new UserProfile { persistedData = old });
        // The save must be completely written before Start reads it.
        SaveFiles.Finish();
    }

    [Fact]
    public void Who_had_hardly_begun_begins_anew()
    {
        // Level 6 is the last that begins anew; the next test keeps its progress with level 7.
        Leave(version: 1, level: 6);
        Start();

        Assert.True(Profile.isReady);
        Assert.Equal(1, Profile.CurrentLevel);
        Assert.Equal(9, Document.importantData.ProfileDataVersion);
        Assert.Single(Document.importantData.inventoryData,
            item => item.guid == Core.Get<Inventory>()!.initialData.coinsItem);
    }

    [Fact]
    public void Who_had_come_further_keeps_the_progress_and_is_done_with_the_first_hour()
    {
        Leave(version: 1, level: 7, old => old.questProgressData.activeQuestsGUIDs.Add(ftueQuest));
        Start(seconds: 0);
        StepUntil(static () => Core.GetOrDefault<QuestDB>() is { IsLoaded: true });
        // The quest must be known before the game plays on, because the migration moves it from
        // the active quests to the consumed ones.
        Core.Get<QuestDB>()!.Add(new Quest { guid = ftueQuest });
        Play(1);

        Assert.Equal(7, Profile.CurrentLevel);
        Assert.True(Document.questProgressData.FTUECompleted);
        Assert.Equal(QuestFlags.MapScroll, Document.questProgressData.questFlags);
        Assert.Contains(ftueQuest, Document.questProgressData.consumedQuestsGUIDs);
        Assert.Empty(Document.questProgressData.activeQuestsGUIDs);
        Assert.Equal(CharacterSlotType.Wings, Assert.Single(Document.characterData.equippedItems).slotType);
        Assert.Empty(Document.importantData.unfinishedMigrations);
    }

    [Fact]
    public void A_save_of_a_newer_game_keeps_its_number()
    {
        Start();
        Document.importantData.ProfileDataVersion = ImportantData.PROFILE_DATA_VERSION + 1;
        Quit();
        Start();
        // Lowering the number to the present version would make the newer game migrate the save a
        // second time.
        Assert.Equal(ImportantData.PROFILE_DATA_VERSION + 1, Document.importantData.ProfileDataVersion);
    }

    [Fact]
    public void A_migration_that_was_cut_short_is_done_at_the_next_start()
    {
        Leave(version: 4, level: 20,
            old => old.questProgressData.consumedQuestsGUIDs.AddRange(["hat", "unknown", "hat"]));
        Start(seconds: 0);
        while (!Profile.isReady) GameLoop.Step();
        // Saves as soon as the profile is ready, before "hat" is in the database, and then the
        // game is killed. The save therefore has to remember that the migration is still to be
        // done.
        SaveGameAssistant.SaveAll(forceUpload: false);
        GameLoop.Step();
        Kill();

        Start(seconds: 0);
        StepUntil(static () => Core.GetOrDefault<QuestDB>() is { IsLoaded: true });
        Core.Get<QuestDB>()!.Add(new Quest { guid = "hat", questType = QuestType.KnitCloth });
        Play(1);
        // Both entries of "hat" are gone, since it is now known as a KnitCloth quest. "unknown"
        // isn't in the database and stays.
        Assert.Equal(["unknown"], Document.questProgressData.consumedQuestsGUIDs);
    }

    /// <summary>
    /// The worn copy stays, here B. If none is worn, the last one stays, here C.
    /// </summary>
    [Theory]
    [InlineData("B", "AC")]
    [InlineData("", "AB")]
    public void One_copy_of_each_knitted_thing_stays_and_the_yarn_of_the_others_comes_back(string worn, string removed)
    {
        Leave(version: 3, level: 20, old =>
        {
            foreach (string copy in new[] { "A", "B", "C" })
            {
                var sweater = new InventoryItemData("sweater", 1) { refItemGUID = copy };
                sweater.viewParams!.partParams.Add(new ItemPartParams
                {
                    itemPartName = " sleeves", color = ChipColor.None, patternGUID = GuidHelper.AQUA_PATTERN_GUID,
                });
                old.importantData.inventoryData.Add(sweater);
                // What is still on the needles isn't worn, and has no fashion power yet.
                if (removed.Contains(copy))
                    old.characterData.timeKnittingItems.Add(
                        new CharacterData.KnitTimeEntry(copy, default, new(), false));
            }
            old.importantData.inventoryData.Add(new InventoryItemData(GuidHelper.AQUA_PATTERN_GUID, 5));
            if (worn != "") old.characterData.equippedItems.Add(new EquippedItemEntry(CharacterSlotType.Chest, worn));
        });
        Start(seconds: 0);
        var sweater = new Item
        {
            guid = "sweater", itemTag = ItemTag.KnittingItem, charSlotType = CharacterSlotType.Chest,
            fashionPower = new ConfigInt("", 7),
        };
        sweater.knittingSettings.values.Add(new KnittingSettings.Entry { layerName = "sleeves", layerCost = 10 });
        StepUntil(Core.Exists<ItemDB>);
        Core.Get<ItemDB>()!.Add(new ItemAsset { item = sweater });
        Play(1);

        var items = Document.importantData.inventoryData;
        // Compares letters: "ABC" without the removed ones against the first letter of each
        // sweater's refItemGUID.
        Assert.Equal("ABC".Except(removed), items.Where(item => item.guid == "sweater")
            .Select(item => item.refItemGUID![0]));
        // 5 were there, and each of the two removed copies gives back the 10 that its sleeves
        // cost: 5 + 2 * 10 = 25.
        Assert.Equal(25, items.Single(item => item.guid == GuidHelper.AQUA_PATTERN_GUID).quantity);
        Assert.Empty(Document.characterData.timeKnittingItems);
        // Only the copy that stays has an entry, with the 7 of its item.
        Assert.Equal(7, Assert.Single(Document.importantData.fpData!).fp);
    }
}
