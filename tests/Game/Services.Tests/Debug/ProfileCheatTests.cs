/*
 * Checks the cheats that push a profile forward: completing levels, sorting quests by area and
 * skipping the first hour. Each test starts a game, goes to the map, calls the static cheat and
 * compares the saved data. Saved goes through Stage.AwaitSave at each use, so the checks see what
 * was stored.
 */
using static Purlpaws.DebugProfileAssistant;

namespace Purlpaws.Tests.Debugging;

public class ProfileCheatTests : GameTest
{
    static PersistedData Saved => Stage.AwaitSave();

    [Fact]
    public void Completed_levels_bring_their_quests_and_leave_those_of_later_areas()
    {
        StartGame().SkipToMap();
        CompleteLevelsUpToFast(20, CompleteMode.Standard, stars: 2);

        // Splits the pattern quests at level 20: those under true must be consumed, those under
        // false must not be completed.
        var patterns = Core.Get<QuestDB>()!.All.Where(static quest => quest.questType == QuestType.AcquirePatternPart)
            .ToLookup(static quest => quest.FindLevelNumber() <= 20);
        Assert.All(patterns[true],
            static quest => Assert.Contains(quest.guid, Saved.questProgressData.consumedQuestsGUIDs));
        Assert.All(patterns[false], static quest => Assert.NotEqual(Quest.State.Completed, quest.state));
        Assert.Equal((21, 20), (Saved.importantData.currentLevel, Saved.importantData.passedLevelsCount));
        // Levels 0 and 21 lie just outside the completed range and must have no stars.
        Assert.Equal((0, 2, 2, 0), (Stars(0), Stars(1), Stars(20), Stars(21)));
        // Saving, quest reports and the tutorial must all be on once the cheat is done.
        Assert.True(SaveGameAssistant.ForceSaveAllowed && Quest.ReportsEnabled);
        Assert.True(Core.Get<TutorialController>()!.enableTutorial);

        // A lower number takes nothing back.
        CompleteLevelsUpToFast(5, CompleteMode.Standard, stars: -1);
        // Stars of -1 gave level 5 three stars. Level 6 lies beyond the new limit and keeps its
        // two.
        Assert.Equal((21, 3, 2), (Saved.importantData.currentLevel, Stars(5), Stars(6)));
    }

    [Fact]
    public void Areas_are_known_by_the_codes_of_their_quests()
    {
        StartGame().SkipToMap();
        var areas = GetQuestPrefixes();
        Assert.Equal(["a1_", "a2_"], areas.Take(2));
        // Levels count from 1 and the list from 0. Level 10 still belongs to the first area, level
        // 11 to the second.
        Assert.Equal(["a1_", "a1_", "a2_"], new[] { 1, 10, 11 }.Select(static level => GetWorldPrefixes()[level - 1]));
        // The difference is the number of areas kept: none for level 0, one for levels 1 to 20,
        // two from 21.
        Assert.Equal([0, 1, 1, 2],
            new[] { 0, 1, 20, 21 }.Select(level => areas.Count - GetPrefixesToIgnore(level).Count));
        Assert.NotEmpty(GetQuests(4, recursive: false));
    }

    [Fact]
    public void Skipping_the_first_hour_pays_the_start_balance_once()
    {
        StartGame().SkipToMap();
        // The flag is cleared so that the first call has something to complete. The second finds
        // it set and must pay nothing.
        Saved.questProgressData.FTUECompleted = false;
        int gems = Gems();
        CompleteFTUE();
        Assert.True(Saved.questProgressData.FTUECompleted);
        int paid = Gems() - gems;
        Assert.True(paid >= InitialDataSettings.GetGems());
        Assert.Single(Core.Get<Inventory>()!.AllInventoryItems, static owned => owned.item?.itemTag == ItemTag.CatItem);
        CompleteFTUE();
        Assert.Equal(paid, Gems() - gems);

        static int Gems() => Core.Get<Inventory>()!.DiamondsItem.quantity;
    }

    static int Stars(int level) =>
        Saved.mapProgressData.levelData.Find(entry => entry.levelId == level)?.stars ?? 0;
}
