/*
 * Checks the stars and attempts stored for each level, first on a bare UserProfile and then
 * through a full start of the game. The last test changes a save, quits and starts again, because
 * gaps in the progress are closed during the start.
 */
namespace Purlpaws.Tests.Profile;

public class LevelProgressTests : ProfileTest
{
    [Fact]
    public void Stars_are_never_lost_and_of_double_entries_the_last_counts()
    {
        var profile = new UserProfile();
        Assert.Equal(-1, profile.GetLevelTotalAttempts(7));
        Assert.Equal(0, profile.GetStars(7));
        profile.SetStars(7, 3);
        profile.SetStars(7, 2);
        // Goes past SetStars to make a second entry for level 7. GetStars still gives 3, while the
        // attempts and the map are taken from this later entry.
        profile.persistedData.mapProgressData.levelData.Add(new LevelDataEntry
        {
            levelId = 7, stars = 1, totalAttempts = 4,
        });

        Assert.Equal(3, profile.GetStars(7));
        Assert.Equal(4, profile.GetLevelTotalAttempts(7));
        Assert.Equal(1, profile.GetLevelDataMap()[7].stars);
    }

    [Fact]
    public void A_look_ahead_on_the_map_puts_no_far_level_between_two_neighbours()
    {
        var profile = new UserProfile();
        // 40 is asked for before 31, so the neighbour of 30 must be found by number and not by the
        // order of asking.
        foreach (int level in new[] { 30, 40, 31 }) profile.GetStars(level);
        Assert.Equal(31, profile.persistedData.mapProgressData.GetTwoLevels(30).Next!.levelId);
    }

    /// <summary>
    /// In the first case levels 3 and 4 lie before the current level without stars and get three
    /// each, while the single star of level 2 stays. In the second the current level has a star
    /// already, so level 6 opens. At 5000 nothing is filled in.
    /// </summary>
    [Theory]
    // Current level, stars of levels 1 to 6 before and after, current level after.
    [InlineData(5, "310000", "313300", 5)]
    [InlineData(5, "333310", "333310", 6)]
    [InlineData(1, "000000", "000000", 1)]
    [InlineData(5000, "300000", "300000", 5000)]
    public void Gaps_on_the_way_are_closed_and_new_levels_open(int level, string before, string after, int levelAfter)
    {
        Start();
        Document.importantData.currentLevel = level;
        Document.mapProgressData.levelData.Clear();
        for (int i = 0; i < before.Length; i++) Saves.userProfile.SetStars(i + 1, before[i] - '0');
        Quit();

        Start();
        Assert.Equal(levelAfter, Profile.CurrentLevel);
        Assert.Equal(after, string.Concat(Enumerable.Range(1, 6).Select(number => Saves.userProfile.GetStars(number))));
    }
}
