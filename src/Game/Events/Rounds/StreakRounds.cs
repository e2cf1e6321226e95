/*
 * Turns the streak rounds file into the settings record that running streaks are built from. Write
 * picks the rounds around the given day and reads the small gifts, which all streaks share.
 * ReadTheme and ReadStage check the content and collect its phrases, and WriteStreak joins a theme
 * with the dates of its round.
 */
using static Purlpaws.WinStreakSettings;

namespace Purlpaws;

/// <summary>Writes the win streaks and their small gifts. Their times are UTC.</summary>
static class StreakRounds
{
    public static MapData Write(Row file, DateTime today) => new()
    {
        Collection = [.. new Rounds<Theme>(file, ReadTheme).Around(today, Round.DaysToCollect).Select(WriteStreak)],
        MicroRewardsCollection = file.Rows("smallGifts", ReadSmallGift),
    };

    /// <summary>
    /// The name comes from the round as well as the theme, and it is what the save's records of
    /// paid stages are matched by.
    /// </summary>
    static WinStreakSettings.StreakData WriteStreak(Round<Theme> round) => new()
    {
        streakName = round.Id(round.Theme.Name),
        microStreak = true,
        _startTime = new SerializableDateTime(round.Start),
        _endTime = new SerializableDateTime(round.End),
        title = round.Theme.Title,
        storyStart = round.Theme.Story,
        streakRange = round.Theme.Stages,
    };

    static Theme ReadTheme(Row row)
    {
        string name = row.Declare("streak").Name;
        var stages = row.Rows("stages", stage => ReadStage(stage, name));
        // Zip pairs each stage with its successor: wins of 3, 5, 5 fail at 5 < 5, while no stage
        // or a single one passes. Streak relies on this order, as it takes the last stage for the
        // final goal.
        row.Require(stages.Zip(stages.Skip(1)).All(static pair => pair.First.progress < pair.Second.progress),
            "each stage needs more wins than the one before");
        // Path.GetFileName keeps what follows the last slash, while the phrase keys use the whole
        // name.
        return new Theme(Path.GetFileName(name), row.Phrase($"{name}/title", Longest.Title),
            row.Phrase($"{name}/story", Longest.Story), stages);
    }

    /// <summary>
    /// Phrase keys contain the number of wins, so a stage at 5 reads title_5, start_5 and finish_5;
    /// changing its wins means renaming those texts.
    /// </summary>
    static StreakSettingsEntry ReadStage(Row row, string theme)
    {
        int wins = row.Int("wins", least: 1);
        // Without "instead", the alternative stays empty with quantity 0, and insteadQuantity is
        // not read.
        bool hasAlternative = row.Has("instead");
        return new StreakSettingsEntry
        {
            progress = wins,
            rewardItem = row.GuidOf("item", "item"),
            quantity = row.Int("quantity", least: 1),
            alternativeRewardItem = hasAlternative ? row.GuidOf("instead", "item") : "",
            alternativeQuantity = hasAlternative ? row.Int("insteadQuantity", least: 1) : 0,
            title = row.Phrase($"{theme}/title_{wins}", Longest.Title),
            storyStart = row.Phrase($"{theme}/start_{wins}", Longest.Story),
            storyFinish = row.Phrase($"{theme}/finish_{wins}", Longest.Story),
        };
    }

    static WinStreakMicroRewards ReadSmallGift(Row row) => new()
    {
        guid = row.GuidOf("item", "item"),
        amount = row.Int("quantity", least: 1),
        weight = row.Int("weight", least: 1),
    };

    sealed record Theme(string Name, LocalizedString Title, LocalizedString Story, List<StreakSettingsEntry> Stages);
}
