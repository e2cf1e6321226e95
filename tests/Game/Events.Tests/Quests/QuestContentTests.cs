/*
 * Checks the game's own quests against the levels, items, texts and seasons they refer to. One
 * group of tests starts a game at a level, plays boards or raises events, and asks Manager and the
 * saved data what came of it. The other group, at the end, writes rows or slips into a
 * TemporaryContent and reads them through QuestTables or ContentCheck, so the real content stays
 * as it is.
 */
using System.Text.Json;
using System.Text.RegularExpressions;
using Purlpaws.Tools;

namespace Purlpaws.Tests.Quests;

/// <summary>The quests that the game comes with.</summary>
public class QuestContentTests : RunningQuestsTest
{
    [Fact]
    public void A_real_win_hands_over_the_first_pattern()
    {
        StartAt(1);
        Assert.True(LevelPlayer.Play(LevelFiles.Read("001")!, seed: 1, hasSpecials: true).IsWon);
        Assert.Equal((Quest.State.Completed, 1), (Named("first_pattern").state, Owned("hat_beret")));
        Assert.Equal(Quest.State.Active, Named("first_garment").state);
        // The win must open the next step alone, not the whole chain of lessons behind it.
        Assert.Equal(Quest.State.None, Named("opinions_pattern").state);
    }

    [Theory]
    [InlineData("006", "easy_purple easy_flowers easy_birds easy_fish")]
    [InlineData("010", "easy_boxes easy_pillows")]
    [InlineData("011", "medium_toys")]
    [InlineData("021", "medium_nets")]
    [InlineData("026", "medium_walls")]
    [InlineData("031", "hard_eggs")]
    public void Dailies_count_what_happens_on_real_boards(string board, string dailies)
    {
        StartAt(1);
        var quests = dailies.Split(' ').Select(Named).ToList();
        // The dailies are switched on by hand, as the test is about their counting and not about
        // when they are offered.
        quests.ForEach(static quest => quest.ForceEnable());
        LevelPlayer.Play(LevelFiles.Read(board)!, seed: 1);
        // Any progress will do, because the board need not be won. The fixed seed makes the same
        // moves come up in each run.
        Assert.All(quests, static quest => Assert.True(quest.currentProgress > 0, quest.description));
    }

    [Fact]
    public void The_map_learns_what_each_level_holds_and_the_screens_which_garment_a_quest_is_about()
    {
        StartAt(15);
        Named("teapot_cosy_part1").ForceComplete();
        Manager.FillLevelRewardsMap(8, 20, out var rewards, out var clothes);
        // The range includes its lower end, since level 8 is itself among the keys. Rewards and
        // garments come back in separate maps, so level 14 has a garment without being a key here.
        Assert.Equal([8, 18], rewards.Keys);
        Assert.Equal([ERewardType.PatternPart], rewards[18]);
        Assert.Equal(GuidOf("item/hat_teapot_cosy"), clothes[14].guid);
        Assert.Equal(Named("envelope_ribbon"), Manager.GetAccessoryQuestForLevel(17));
        Assert.NotNull(Manager.GetRewardSprite(ERewardType.PatternPart));

        // The goal text is borrowed from another quest. The title must fill it with the localized
        // name of the garment that this quest is about.
        var knit = new LocalizedString { localizationKey = "quest/busy_needles/goal" };
        Assert.Contains(Core.Get<ItemDB>()!.GetItem(clothes[14].guid)!.localizedName.value,
            QuestHelpers.GetQuestTargetTitle(Named("teapot_cosy_pattern"), knit, [QuestValueType.ConditionKnitItem]));
        Assert.Equal((2, 3),
            QuestHelpers.GetClothIndexesForPartyQuest(Named("lane_party").guid, GuidOf("item/jumper_digging")));
    }

    [Fact]
    public void A_party_is_listed_until_its_visit_is_over()
    {
        StartAt(40);
        var (party, finish, listed) = (Named("lane_party"), Named("lane_party.finish"), Named("lane_party.part2"));
        // The listed quest is tied to its party by name alone: the description of the party with
        // _part2 at the end.
        Assert.Equal(listed, Manager.GetQuestWithDescription($"{party.description}_part2"));
        party.ForceComplete();
        Assert.Equal((Quest.State.Active, Quest.State.Active), (finish.state, listed.state));
        // The visit ends with an event named after the description of the finish quest, and that
        // one event has to complete both quests.
        Core.Get<MapEventBus>()!.StartSpecialEvent(finish.description);
        Assert.Equal((Quest.State.Completed, Quest.State.Completed), (finish.state, listed.state));
    }

    [Fact]
    public void No_quest_asks_for_one_things()
    {
        StartAt(1);
        // A target of 1 would read badly in a plural phrase. A text passes if it has no
        // placeholder, ends in ": {0}" or contains "{0}-mal": "Photos: {0}" is fine, but "Send {0}
        // photos" would become "Send 1 photos".
        var alone = Manager.quests
            .Where(static quest =>
                quest is { targetProgress: 1, questType: QuestType.Daily or QuestType.SocialPromotion })
            .Select(QuestManager.GetQuestTargetType).ToList();
        // Assert.All passes on an empty list, so without this line the test could succeed without
        // checking a text.
        Assert.NotEmpty(alone);
        foreach (string language in (string[])["English", "German"])
        {
            var phrases = LocalizationAssistant.LoadLocal(language);
            Assert.All(alone,
                target => Assert.Matches(@"^[^{]+$|: \{0\}$|\{0\}-mal", phrases[$"quest/target/{target}"]));
        }
    }

    [Fact]
    public void Every_garment_that_bars_the_way_is_handed_over_before_its_level_and_every_season_has_its_quest()
    {
        StartAt(1);
        var patterns = Manager.GetListOfQuestsWithType(QuestType.AcquirePattern);
        Assert.All(Manager.GetListOfQuestsWithType(QuestType.KnitCloth), knit =>
        {
            // Single also fails when a garment has no pattern quest or has two.
            var pattern = Assert.Single(patterns, it => QuestController.GetParentKnittingQuest(it) == knit);
            // The recursion follows the quests that the pattern depends on, with no upper limit on
            // the level. The highest level found is the one after which the pattern is in hand,
            // and it may not lie beyond the level that the garment bars.
            var levels = Quest.FillDependentLevelNumbers([], Database, pattern, recursive: true, int.MaxValue);
            Assert.True(levels.Max() <= knit.PayloadNumber(Quest.KnitLevelkey));
        });

        string seasons = ContentFiles.ReadText("events/seasons.json");
        // Splitting at each mention gives one piece more than there are mentions, so two mentions
        // make three pieces. A season that names a quest which is not a timed event makes the left
        // side larger.
        Assert.Equal(seasons.Split("\"quest/").Length - 1,
            Manager.GetTimeLimitedEvents().Count(quest => seasons.Contains($"\"{quest.name}\"")));
    }

    [Fact]
    public void The_wardrobe_names_the_level_that_brings_the_pattern()
    {
        StartAt(1);
        // A lookup gives an empty sequence for an unknown garment. Max then throws, so a garment
        // with neither a pattern quest nor a milestone fails the test.
        var milestones = MilestoneRewardsConfig.Rewards.rewards.ToLookup(
            static milestone => milestone.PrimaryDisplayItemGuid, static milestone => milestone.level);
        Assert.All(
            Core.Get<ItemDB>()!.allItems
                .Where(static it => it is { itemTag: ItemTag.KnittingItem, IsSpecialOrigin: false }),
            garment =>
            {
                var levels = Manager.GetQuestByItemReward(garment.guid) is { } pattern
                    ? Manager.GetLevelsOfHalves(pattern).Concat(pattern.EnablingLevels) : milestones[garment.guid];
                // RestrictionLevel is one less than the level that brings the pattern: for level
                // 14 it must be 13. The name stands on both sides so that a failure tells which
                // garment is wrong.
                Assert.Equal((garment.name, levels.Max()), (garment.name, garment.RestrictionLevel + 1));
            });
    }

    [Fact]
    public void Errands_are_listed_from_their_level_on_and_pay_once()
    {
        StartAt(33);
        var (hat, picture) = (Named("new_hat"), Named("by_request"));
        Assert.Equal((Quest.State.Active, Quest.State.Active), (hat.state, picture.state));
        Assert.Contains(hat.guid, Saved.newQuestsGUIDs);
        Core.Get<ExternalEventBus>()!.OnPhotoShared(default);
        // The list must hold the picture and nothing else, so the photo may not complete the hat
        // or be entered twice.
        Assert.Equal([picture.guid], Saved.completedQuestsGUIDs);
        Core.Get<Inventory>()!.eventBus.PurchaseItem(Outfitter.Give("hat_fruit"), 1);
        Assert.Equal(Quest.State.Completed, hat.state);
    }

    [Fact]
    public void An_errand_that_is_done_at_home_is_no_news_on_the_tab()
    {
        StartAt(33);
        HomeVisit.MoveIn();
        // The badge may be hidden while the player is at home, so inactive nodes are searched too.
        var badge = Nodes.First<QuestBadge>(inactive: true)!.Count.Text;
        string before = badge.text;
        Core.Get<ExternalEventBus>()!.OnPhotoShared(default);
        Play(1);
        // The text must have changed as well as be right, which shows that the badge was refreshed
        // after the photo.
        Assert.NotEqual(before, badge.text);
        Assert.Equal($"{Quester.Screens.GetNewQuestCount()}", badge.text);
    }

    [Fact]
    public void Every_goal_stands_in_the_designers_guide()
    {
        string guide = ContentFiles.ReadText("quests/README.md");
        Assert.All(Enum.GetNames<QuestGoals.Goal>(),
            goal => Assert.Contains($"`{JsonNamingPolicy.SnakeCaseLower.ConvertName(goal)}`", guide));
    }

    [Fact]
    public void Designers_can_ask_for_all_that_the_tab_has_a_picture_of()
    {
        // Some entries close the goal's own string and add a further key. The yarn entry becomes
        // "goal": "yarn", "colour": "red" once it is put into the row.
        string[] goals =
        [
            "bought_scarves", "bought_jumpers", "knitted_hats", "knitted_scarves", "knitted_jumpers", "streak_gifts",
            "yarn\", \"colour\": \"red", "stars\", \"ability\": \"bowl_fill_speed",
            "abilities\", \"ability\": \"lucky_on_bowl",
            "votes", "dailies", "new_levels",
        ];
        var rows = goals.Select(static (goal, i) => $$"""
            { "name": "quest/errand_{{i}}", "kind": "general", "from": 9, "goal": "{{goal}}", "story": "new_hat",
              "item": "item/coins" }
            """);
        using var content = new TemporaryContent();
        content.Copy("texts/English");
        content.Write("quests/errands.json", $"[{string.Join(',', rows)}]");
        var quests = QuestTables.Read(new Tables(report: Assert.Fail));
        // The 12 goals must give 10 different target types, so the 2 allows for goals that share a
        // type with another. A further shared type would break the sum.
        Assert.Equal(goals.Length, quests.Select(QuestManager.GetQuestTargetType).Distinct().Count() + 2);
    }

    /// <summary>
    /// The second argument is a regular expression and the third its replacement, applied to each
    /// match in the file. In the achievements all counts thus become 50, and no step is higher than
    /// the one before.
    /// </summary>
    [Theory]
    [InlineData("errands", "\"photos\"", "\"votes\"", "a social quest asks for photos or links")]
    [InlineData("dailies", "\"goal\": \"flowers\"", "\"goal\": \"worn\"", "the quest tab has no picture for this goal")]
    [InlineData("dailies", "daily_fish", "daily_fishes", "there is no English text 'quest/daily_fishes/story_start'")]
    [InlineData("map-1", "\\[\"quest/digging_part1\"", "[\"quest/digging_part3\"", "declares 'quest/digging_part3'")]
    [InlineData("achievements", "\"count\": \\d+", "\"count\": 50", "each step needs a higher count")]
    public void The_check_finds_a_designers_slip(string file, string sound, string faulty, string fault)
    {
        using var content = new TemporaryContent();
        content.Copy("quests");
        content.Copy("texts/English");
        string path = $"quests/{file}.json";
        // If the expression no longer matches, the file is written back unchanged and the test
        // fails for want of a fault, which tells that the row needs a new one.
        content.Write(path, Regex.Replace(ContentFiles.ReadText(path), sound, faulty));
        Assert.Contains(ContentCheck.FindFaults(), found => found.StartsWith(path) && found.Contains(fault));
    }
}
