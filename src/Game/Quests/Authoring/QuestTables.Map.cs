namespace Purlpaws;

// The quests along the map: lessons, patterns and their halves, garments to knit, envelopes and parties.
sealed partial class QuestTables
{
    const int LevelsOfALocation = 10, LocationsOfAWorld = 4, BoxesOfAParty = 3;

    /// <summary>What a lesson can wait for within a level.</summary>
    enum Moment { PlateWaits }

    static Quest Lesson(Quest quest, Row row)
    {
        quest.questType = QuestType.TutorialQuest;
        if (row.Has("level")) PlayIn(quest, Level(row));
        else if (row.Has("from")) OpenAt(quest, Level(row, "from"));
        else PlaceAt(quest, level: 1);
        if (row.Has("after")) quest.enableConditions!.Add(Completed(row.GuidOf("after", NameKind)));
        if (row.Has("when") && row.Choice<Moment>("when") == Moment.PlateWaits)
            OpenInLevel(quest, nameof(SessionEventBus.onCatBowlFilled));
        quest.successConditions = [QuestGoals.Read(row)];
        if (row.Has("item")) quest.AddReward(Reward(row));
        return quest;
    }

    static Quest Half(Quest quest, Row row)
    {
        quest.questType = QuestType.AcquirePatternPart;
        WinIn(quest, Level(row));
        quest.AddReward(new PatternPartReward { Item = Stack(Item(row, "garment"), 1) });
        return quest;
    }

    /// <summary>Hands over the garment to knit: for a level, or for the halves of its pattern.</summary>
    static Quest Pattern(Quest quest, Row row)
    {
        quest.questType = QuestType.AcquirePattern;
        quest.showInQuestsUI = true;
        quest.AddReward(new ItemReward { Item = Stack(Item(row, "garment"), 1) });
        if (!row.Has("halves"))
        {
            WinIn(quest, Level(row));
            return quest;
        }

        OpenAt(quest, Level(row, "from"));
        quest.successConditions = [.. row.Rows("halves", static half => Completed(half.GuidOf("name", NameKind)))];
        row.Require(quest.successConditions.Count == 2, "a pattern has two halves");
        return quest;
    }

    /// <summary>Fills in a quest to knit a garment, which bars the way after its level.</summary>
    static Quest Knit(Quest quest, Row row)
    {
        int level = Level(row);
        string garment = Item(row, "garment");
        quest.questType = QuestType.KnitCloth;
        OpenAt(quest, level);
        Show(quest, row);

        // Either will do: whoever has knitted it ahead of its level would never get past it otherwise.
        quest.successConditions =
            [new ConditionTrigger(new ItemKnittedTrigger { itemGuid = garment }, 1), OwnsKnitted(garment)];
        (quest.requireFullCompletion, quest.minRequiredSuccessConditions) = (false, 1);

        quest.payload = new() { [Quest.KnitLevelkey] = $"{level}", [Quest.PAYLOAD_KNIT_INDEX] = $"{level}" };
        // After the very first garment comes level 2, not the map.
        if (level > 1) quest.payload[Quest.BlocksTransitionFromKey] = $"{level}";
        return quest;
    }

    static Quest Envelope(Quest quest, Row row)
    {
        quest.questType = QuestType.Envelope;
        WinIn(quest, Level(row));
        quest.AddReward(Reward(row));
        return quest;
    }

    /// <summary>
    /// Three quests: the garments with the gift boxes, the visit with its gift, and the row in the quest tab. The
    /// party's screen pays the first two, so only the third is shown.
    /// </summary>
    List<Quest> Party(Quest party, Row row)
    {
        var (finish, listed) = (Companion(party, "finish"), Companion(party, "part2"));
        int level = Level(row, "from");
        string title = TextKey(party, row, "name", Longest.Title);
        string world = row.GuidOf("world", "world"), scenery = PartyScenes.NameOf(row.Text("world"));
        row.Picture(PartyScenes.ArtOf(scenery));

        party.questType = listed.questType = QuestType.VisitMapEvent;
        OpenAt(party, level);
        party.successConditions = [.. row.Rows("wears", static garment => OwnsKnitted(Item(garment, "name")))];
        party.rewards = row.Rows("boxes", Reward);
        row.Require(party.successConditions.Count > 0, "the cat needs something to wear");
        row.Require(party.rewards.Count == BoxesOfAParty, $"a party has {BoxesOfAParty} gift boxes");
        party.payload = new()
        {
            ["finish_quest"] = finish.guid, ["event_bg"] = scenery, ["world_guid"] = world,
            [Quest.PayloadLocalizedNameKey] = title,
        };

        finish.description = $"{party.description}_finish";
        finish.enableConditions = [Completed(party.guid)];
        finish.successConditions = [new ConditionTrigger(new SpecialEventTrigger(finish.description), 1)];
        finish.AddReward(Reward(row));

        (listed.label, listed.description) = (party.label, $"{party.description}_part2");
        listed.enableConditions = [FromLevel(level)];
        listed.successConditions = [Completed(finish.guid)];
        listed.payload = new()
        {
            ["quest"] = party.guid, ["world_guid"] = world, [Quest.PayloadLocalizedNameKey] = title,
        };
        if (row.Has("place"))
        {
            Item(row, "place");
            listed.payload[PartyQuestCellLayout.IconKey] = Path.GetFileName(row.Text("place"));
        }
        Show(listed, row);
        listed.AddReward(new ItemReward { Item = Stack(row.GuidOfName("item/coins"), row.Int("coins", least: 1)) });
        return [party, finish, listed];
    }

    static int Level(Row row, string column = "level") => row.Int(column, least: 1);

    /// <summary>Active from when the player has come to that level.</summary>
    static void OpenAt(Quest quest, int level)
    {
        PlaceAt(quest, level);
        quest.enableConditions = [FromLevel(level)];
    }

    /// <summary>Active from the start of that level until another one is played.</summary>
    static void PlayIn(Quest quest, int level)
    {
        PlaceAt(quest, level);
        quest.enableConditions = [new ConditionLevel { levelNumber = level, compOp = CompOp.Equal }];
        quest.disableConditions = [new ConditionLevel { levelNumber = level, compOp = CompOp.NotEqual }];
    }

    /// <summary>Active from that moment of a level to the level's end. If it is missed, the next one will do.</summary>
    static void OpenInLevel(Quest quest, string moment)
    {
        quest.enableConditions!.Add(Once(moment));
        quest.disableConditions = [Once(nameof(SessionEventBus.onGameEnd))];

        static ConditionTrigger Once(string eventName) =>
            new(QuestGoals.InLevel(eventName), 1) { resetOnStop = true };
    }

    static void WinIn(Quest quest, int level)
    {
        PlayIn(quest, level);
        quest.successConditions = [new ConditionTrigger(QuestGoals.InLevel(nameof(SessionEventBus.onWin)), 1)];
    }

    /// <summary>The cheats tell a quest's location by the start of its description: "a1_" to "e4_".</summary>
    static void PlaceAt(Quest quest, int level)
    {
        var (world, location) = Math.DivRem((level - 1) / LevelsOfALocation, LocationsOfAWorld);
        quest.description = $"{(char)('a' + world)}{location + 1}_{quest.description}";
    }

    static ConditionInventoryContainsCrafted OwnsKnitted(string garment) =>
        new() { itemGuid = garment, checkForCrafted = true, targetProgress = 1 };
}
