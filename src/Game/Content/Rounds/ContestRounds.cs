namespace Purlpaws;

/// <summary>Writes the weeks of the fashion contest. Their times are UTC.</summary>
static class ContestRounds
{
    const int LowestRewardedRating = 3, HighestRating = 5;

    // TODO(contest): the opening level and the two reward items move here, by name, from GlobalConfig.json
    public static FashionWeekDataDto[] Write(Row file, DateTime today)
    {
        var rounds = new Rounds<Theme>(file, ReadTheme);
        file.Require(rounds.HasBreaks, "gifts are claimed only between two weeks: they need a break");
        FashionWeekRewardConditionDto[] gifts = [.. file.Rows("gifts", ReadGift)];

        return [.. rounds.Around(today).Select(round => new FashionWeekDataDto
        {
            id = round.Id(round.Theme.Name),
            name = round.Theme.Title,
            conditionDescription = round.Theme.Task,
            detailedConditionText = round.Theme.Details,
            startTime = round.Start.ToLinuxTimestamp(),
            endTime = round.End.ToLinuxTimestamp(),
            rewardConditions = gifts,
        })];
    }

    // TODO(contest): a theme's three dress codes, its splash and what the shop offers for it
    static Theme ReadTheme(Row row)
    {
        string name = row.Declare("contest").Name;
        return new Theme(Path.GetFileName(name), row.Phrase($"{name}/title", Longest.Title),
            row.Phrase($"{name}/task", Longest.Goal), row.Phrase($"{name}/details", Longest.Story));
    }

    static FashionWeekRewardConditionDto ReadGift(Row row) => new()
    {
        targetRating = row.Int("rating", LowestRewardedRating, HighestRating),
        rewards = [.. row.Rows("prizes", static prize => new FashionWeekRewardDto
        {
            itemGuid = prize.GuidOf("item", "item"),
            quantity = prize.Int("quantity", least: 1),
        })],
    };

    sealed record Theme(string Name, LocalizedString Title, LocalizedString Task, LocalizedString Details);
}
