namespace Purlpaws.GoldenFishes;

/// <summary>Writes the races from the designers' rounds. Their times are UTC.</summary>
static class GoldenFishesRounds
{
    public const string File = "events/fishes.json";

    /// <summary>The races around that day, whether players are to see them yet or not.</summary>
    public static GoldenFishesEventDto[]? Read(DateTime today) => new Tables().Read(File, file =>
    {
        // A member that nobody reads is a fault.
        file.Flag("live");
        return Write(file, today);
    }).FirstOrDefault();

    public static GoldenFishesEventDto[] Write(Row file, DateTime today)
    {
        int from = file.Int("from", least: 1);
        GoldenFishesRewardConditionDto[] gifts = [.. file.Rows("gifts", ReadGift)];
        file.Require(gifts.Any(static gift => gift.targetPlace == 1), "the winner gets no gift");

        return [.. new Rounds<string>(file, static theme => theme.Text("name")).Around(today).Select(round =>
            new GoldenFishesEventDto
            {
                id = round.Id(Path.GetFileName(round.Theme)),
                userLevelRequired = from,
                startTime = round.Start.ToLinuxTimestamp(),
                endTime = round.End.ToLinuxTimestamp() - 1,
                rewardConditions = gifts,
            })];
    }

    static GoldenFishesRewardConditionDto ReadGift(Row row) => new()
    {
        targetPlace = row.Int("place", least: 1),
        rewards = [.. row.Rows("prizes", static prize => new GoldenFishesRewardDto
        {
            itemGuid = prize.GuidOf("item", "item"),
            quantity = prize.Int("quantity", least: 1),
        })],
    };
}
