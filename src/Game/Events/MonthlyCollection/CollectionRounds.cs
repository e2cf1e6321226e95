/*
 * Turns the designers' file into the document of monthly collections. Write reads what all
 * collections share, then the rounds with their themes, and makes one pack for each round that it
 * keeps around today. Colours follow from a pack's place and weekly tasks from its month, so both
 * rely on the rounds being whole months without a gap. Requirements on the file are checked while
 * it is read.
 */
using Purlpaws.MonthlyCollection.Data;

namespace Purlpaws.MonthlyCollection;

/// <summary>Writes the collections from the designers' rounds, which last a month each. Their times are UTC.</summary>
static class CollectionRounds
{
    /// <summary>A coupon's colour follows from its collection's place in the document.</summary>
    const int CouponColours = 4;

    /// <summary>
    /// Only the first three weeks have seven days; the fourth runs on to the end of the month.
    /// </summary>
    const int DaysInWeek = 7, WeeksInMonth = 4;

    /// <summary>
    /// How many days a collection stays in the document after its end, at most: the oldest one there has to have the
    /// first colour. A player who was away still gets what was earned before.
    /// </summary>
    const int DaysBack = 190;

    public static MonthlyCollectionConfig Write(Row file, DateTime today)
    {
        var shopAlone = Period.Read(file, "shop_alone");
        int weeklyCoupons = file.Int("weekly_coupons", least: 1);
        int monthlyCoupons = file.Int("monthly_coupons", least: 1);
        var weeks = file.Rows("weeks", row => ReadTasks(row, weeklyCoupons, QuestPace.Week));
        var offers = file.Rows("offers", ReadOffer);
        var rounds = new Rounds<Theme>(file, row => ReadTheme(row, monthlyCoupons));
        // WriteWeek takes a remainder by this count, which would be a division by zero for an
        // empty list.
        file.Require(weeks.Count > 0, "there are no weekly tasks");

        return new MonthlyCollectionConfig
        {
            Version = "1",
            UserLevelRequired = file.Int("from", least: 1),
            FirstEntryMinTimeLeft = Period.Read(file, "first_entry").Longest,
            Collections =
            [
                .. rounds.Around(today, DaysBack)
                    .SkipWhile(static round => MonthOf(round) % CouponColours != 0).Select(WritePack),
            ],
        };

        TasksPackData WritePack(Round<Theme> round)
        {
            string id = round.Id(round.Theme.Name);
            // Tasks end earlier than the collection closes, by the time in which only the shop
            // stays open. With two days of it and a round that ends on 1 June, they end on 30 May.
            var end = shopAlone.AddTo(round.End, -1);
            return new TasksPackData
            {
                Id = id,
                MainTitle = round.Theme.Title,
                MontlyTasks = WriteList($"{id}_month", round.Start, end, round.End, round.Theme.Tasks),
                WeeklyTasks = [.. Enumerable.Range(0, WeeksInMonth).Select(WriteWeek)],
                Shop = [.. round.Theme.Offers, .. offers],
            };

            TasksCollectionData WriteWeek(int week)
            {
                // For a round from 1 May, the weeks start on the 1st, 8th, 15th and 22nd.
                var start = round.Start.AddDays(week * DaysInWeek);
                var next = start.AddDays(DaysInWeek);
                // The last one takes what is left of the month.
                bool isLast = week == WeeksInMonth - 1;
                // The lists are dealt out in turn, counted from January, and start over when they
                // run out. With five lists, the second week of March takes (2 * 4 + 1) % 5 = 4,
                // the last one. The same month gets the same lists in every year, as long as their
                // number and order stay.
                return WriteList($"{id}_week_{week + 1}", start, isLast ? end : next, isLast ? round.End : next,
                    weeks[(MonthOf(round) * WeeksInMonth + week) % weeks.Count]);
            }
        }
    }

    /// <summary>
    /// Counts from zero, so the oldest pack kept is one from January, May or September. As twelve
    /// is a multiple of four, month and place in the document keep in step across the new year.
    /// </summary>
    static int MonthOf(Round<Theme> round) => round.Start.Month - 1;

    static TasksCollectionData WriteList(
        string id, DateTime start, DateTime end, DateTime close, List<TaskData> tasks) => new()
        {
            Id = id,
            StartTime = new SerializableDateTime(start),
            EndTime = new SerializableDateTime(end),
            CloseTime = new SerializableDateTime(close),
            Tasks = [.. tasks],
        };

    static Theme ReadTheme(Row row, int coupons)
    {
        string name = row.Declare("collection").Name;
        // The theme keeps only the last part of a name with slashes, while the title's key has the
        // whole name.
        return new Theme(Path.GetFileName(name), row.Phrase($"{name}/title", Longest.Title),
            ReadTasks(row, coupons, QuestPace.Month), row.Rows("offers", ReadOffer));
    }

    static List<TaskData> ReadTasks(Row row, int coupons, int games)
    {
        var tasks = row.Rows("tasks", task => ReadTask(task, coupons, games));
        // Compares ids, which don't contain the count: the same goal with two different counts is
        // refused too. The same goal may stand in different lists.
        row.Require(tasks.DistinctBy(static task => task.Id).Count() == tasks.Count, "it has the same goal twice");
        return tasks;
    }

    /// <summary>Reads a task. Its goal is also its id.</summary>
    static TaskData ReadTask(Row row, int coupons, int games)
    {
        // A goal "collect" with the colour "red" becomes "collect_red", which is also the end of
        // the key for its description.
        string goal = row.Text("goal") + (row.Has("colour") ? $"_{row.Text("colour")}" : "");
        var condition = QuestGoals.Read(row);
        QuestPace.Note(row, QuestGoals.CountOf(row), games);
        row.Require(QuestManager.GetQuestTargetType(condition) != QuestTargetType.None,
            "there is no picture for this goal");
        return new TaskData
        {
            Id = goal,
            DescLocale = row.Phrase($"collection/task/{goal}", Longest.Goal),
            Condition = condition,
            TaskReward = coupons,
        };
    }

    static MonthlyCollectionShopData ReadOffer(Row row)
    {
        // Decides both the flag and the GUID below, so that they agree: without "instead", the
        // flag is false and the GUID empty.
        bool hasAlternative = row.Has("instead");
        return new MonthlyCollectionShopData
        {
            PackageGuid = row.GuidOf("package", "package"),
            Limit = row.Int("limit", least: 1),
            HasAlternativeReward = hasAlternative,
            AltRewardGuid = hasAlternative ? row.GuidOf("instead", "package") : "",
        };
    }

    sealed record Theme(
        string Name, LocalizedString Title, List<TaskData> Tasks, List<MonthlyCollectionShopData> Offers);
}
