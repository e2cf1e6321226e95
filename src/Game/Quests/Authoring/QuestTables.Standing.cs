namespace Purlpaws;

// The goals that have no place on the map: general and social quests, dailies, seasonal quests and achievements.
sealed partial class QuestTables
{
    /// <summary>The "from" of a daily that was taken out of the game.</summary>
    const int Retired = 9999;

    /// <summary>The last index given within each difficulty. Seasonal quests have none, and count under None.</summary>
    Dictionary<QuestDifficultyType, int> lastIndexes = [];

    /// <summary>Fills in a quest that is listed from its level on, until it is done.</summary>
    static Quest Standing(Quest quest, Row row, QuestType type)
    {
        quest.questType = type;
        quest.enableConditions = [FromLevel(Level(row, "from"))];
        ShowGoal(quest, row);
        bool isShared =
            QuestManager.GetQuestTargetType(quest) is QuestTargetType.SharePhoto or QuestTargetType.ShareLink;
        row.Require(isShared == (type == QuestType.SocialPromotion),
            "a social quest asks for photos or links, and a general one for anything else");
        return quest;
    }

    Quest Daily(Quest quest, Row row, QuestDifficultyType difficulty)
    {
        (quest.questType, quest.difficultyType) = (QuestType.Daily, difficulty);
        // Nobody gets a retired one any more, but who has it goes on with it.
        if (!row.Has("from") || Level(row, "from") != Retired)
        {
            QuestPace.Note(row, QuestGoals.CountOf(row), games: difficulty switch
            {
                QuestDifficultyType.Easy => QuestPace.Easy,
                QuestDifficultyType.Medium => QuestPace.Medium,
                _ => QuestPace.Hard,
            });
        }
        return Switched(quest, row, Quest.PayloadDailyKey);
    }

    Quest Seasonal(Quest quest, Row row)
    {
        quest.questType = QuestType.Seasonal;
        Switched(quest, row, Quest.PayloadSeasonalKey);
        QuestPace.Note(row, QuestGoals.CountOf(row), QuestPace.Season);
        TextKey(quest, row, "special_tittle", Longest.Goal);
        TextKey(quest, row, "story_compensation", Longest.Story);
        string title = TextKey(quest, row, "name", Longest.Title);
        (quest.payload ??= [])[Quest.PayloadLocalizedNameKey] = title;
        if (row.Has("look"))
        {
            string look = row.Text("look");
            row.Picture($"seasons/{look}");
            row.Picture($"seasons/{look}_banner");
            quest.payload[SeasonalQuestCellLayout.SeasonalNameInternalPayloadKey] = look;
            quest.payload[SeasonalQuestCellLayout.SeasonalNameUIPayloadKey] = title;
        }
        quest.AddReward(new CompensationReward
        {
            compensationType = CompensationReward.CompensationType.Percent,
            configItem = Stack(row.GuidOfName("item/coins"), 1),
            quantityPerType = row.Int("coins_per_percent", least: 1),
        });
        return quest;
    }

    /// <summary>
    /// Fills in a quest that runs from its "On" to its "Off". Its progress outlasts the "Off", for the compensation.
    /// </summary>
    Quest Switched(Quest quest, Row row, string indexKey)
    {
        var difficulty = quest.difficultyType;
        int index = lastIndexes[difficulty] = lastIndexes.GetValueOrDefault(difficulty) + 1;
        quest.payload = new() { [indexKey] = $"{index}" };
        quest.enableConditions = [Switch(SwitchType.On)];
        if (row.Has("from")) quest.enableConditions.Add(FromLevel(Level(row, "from")));
        quest.disableConditions = [Switch(SwitchType.Off)];
        ShowGoal(quest, row);
        return quest;

        ConditionTrigger Switch(SwitchType type) =>
            new(new DailySwitchTrigger(type, difficulty, index), 1) { resetOnStop = true };
    }

    static void ShowGoal(Quest quest, Row row)
    {
        quest.successConditions = [QuestGoals.Read(row)];
        row.Require(QuestManager.GetQuestTargetType(quest) != QuestTargetType.None,
            "the quest tab has no picture for this goal");
        quest.AddReward(Reward(row));
        Show(quest, row);
    }

    /// <summary>A quest for each step, and one that counts them. All steps count from the start.</summary>
    List<Quest> Achievement(Quest master, Row row)
    {
        var steps = row.Rows("steps", static step => (Count: step.Int("count", least: 1), Reward: Reward(step)));
        row.Require(steps.Count > 0 && steps.Zip(steps.Skip(1)).All(static it => it.First.Count < it.Second.Count),
            "each step needs a higher count than the one before");

        master.questType = QuestType.Achievement;
        master.description = $"achievement/{master.label}";
        master.payload = new()
        {
            [AchievementManager.ICON_URL_KEY] = master.label,
            [Quest.TitleKey] = TextKey(master, row, "title", Longest.Title),
            ["description_key"] = TextKey(master, row, "goal", Longest.Goal),
        };

        var parts = new List<Quest>();
        foreach (var (count, reward) in steps)
        {
            var part = Companion(master, $"{parts.Count + 1}");
            part.questType = QuestType.AchievementPart;
            part.description = $"{master.description}/{parts.Count + 1}";
            part.successConditions = [QuestGoals.Read(row, count)];
            QuestPace.Note(row, count, QuestPace.Lifetime);
            part.AddReward(reward);
            parts.Add(part);
        }
        master.successConditions = [.. parts.Select(static part => Completed(part.guid))];
        return [master, .. parts];
    }
}
