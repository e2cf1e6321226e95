/*
 * Plays quests to their end in a running game and compares what the inventory and the save hold
 * before and after a payment. A test begins with StartAt, since Restart needs the stage that it
 * creates. Quests are completed by ForceComplete and paid by Manager.CollectItemReward, often
 * again after a restart, to show that the save remembers the payment. The last two tests write
 * documents instead and look for a saved draw in their text.
 */
using System.Text;
using Purlpaws.QuestFormat;

namespace Purlpaws.Tests.Quests;

public class RewardTests : RunningQuestsTest
{
    [Fact]
    public void A_claim_pays_once_however_often_it_is_made_and_wherever_the_game_is_closed()
    {
        StartAt(7);
        int pins = Owned("booster_pin");
        Named("envelope_pins").ForceComplete();
        Restart();
        // Completion by itself pays nothing: the pin count is still the old one, and the open
        // claim has outlived the restart.
        Assert.Equal((Quest.State.Completed, pins), (Named("envelope_pins").state, Owned("booster_pin")));

        Manager.CollectItemReward(Named("envelope_pins"));
        Manager.CollectItemReward(Named("envelope_pins"));
        Restart();
        Manager.CollectItemReward(Named("envelope_pins"));
        Assert.Equal(pins + GiftOf(Named("envelope_pins"), "booster_pin"), Owned("booster_pin"));
    }

    [Fact]
    public void Two_halves_hand_over_the_garment_once_and_without_a_claim()
    {
        StartAt(18);
        Named("teapot_cosy_part1").ForceComplete();
        Restart();
        Assert.Equal((1, 0), (Named("teapot_cosy_pattern").currentProgress, Owned("hat_teapot_cosy")));

        Named("teapot_cosy_part2").ForceComplete();
        Assert.Equal(1, Owned("hat_teapot_cosy"));
        // The hat came with the second half, so a later claim or a second completion must leave
        // the count at 1.
        Manager.CollectItemReward(Named("teapot_cosy_pattern"));
        Restart();
        Named("teapot_cosy_pattern").ForceComplete();
        Assert.Equal(1, Owned("hat_teapot_cosy"));
    }

    [Fact]
    public void A_quest_that_was_forced_while_it_ran_is_still_completed_after_a_restart()
    {
        StartAt(18);
        Named("teapot_cosy_pattern").ForceComplete();
        Restart();
        Assert.Equal((Quest.State.Completed, 1), (Named("teapot_cosy_pattern").state, Owned("hat_teapot_cosy")));
    }

    [Fact]
    public void Whoever_owns_the_accessory_gets_coins_for_it()
    {
        StartAt(17);
        int coins = Owned("coins");
        var envelope = Named("envelope_ribbon");
        Manager.CollectItemReward(envelope);
        Assert.Equal((1, coins), (Owned("accessory_ribbon"), Owned("coins")));

        // Reset opens the claim again while the ribbon stays owned, so the second payment is the
        // first reward's AlternativeQuantity in coins.
        envelope.Reset();
        Manager.CollectItemReward(envelope);
        Assert.Equal((1, coins + envelope.GetItemRewards()[0].AlternativeQuantity),
            (Owned("accessory_ribbon"), Owned("coins")));
    }

    [Fact]
    public void Random_rewards_keep_their_own_draws_over_a_restart_and_one_unknown_item_spoils_no_other()
    {
        ExpectError("Can't find item with given guid: gone");
        // RewardNumber tells the two coil rewards of this quest apart in the save. A restart loads
        // the game's own quests, so this one has to be published again after it.
        void AddQuest() => Publish(static quests => quests.Add(new Quest
        {
            guid = "lucky", successConditions = [new ConditionRewardedVideo()],
            rewards =
            [
                new ItemReward { Item = new() { DefaultValue = new() { ItemGuid = "gone", Quantity = 1 } } },
                new RandomReward { RewardType = RewardType.ColorCoil, Quantity = 3, RewardNumber = 0 },
                new RandomReward { RewardType = RewardType.ColorCoil, Quantity = 4, RewardNumber = 1 },
            ],
        }));
        static List<RandomReward> Draws() => Manager.GetQuest("lucky")!.GetRandomRewards();
        static int Yarn() => Core.Get<Inventory>()!.GetColorYarnsCount();

        StartAt(5);
        Saved.randomRewards.Add(new RandomRewardSaveEntry(RewardType.ColorCoil, "withdrawn", 0, "lucky"));
        AddQuest();
        var drawn = Draws().ConvertAll(static reward => reward.ItemGuid);
        Restart();
        // Exactly two ids may be saved, in the order of the rewards: a leftover "withdrawn" entry
        // would make a third.
        Assert.Equal(drawn, Saved.randomRewards.Select(static entry => entry.itemGuid));
        RandomSource.Shared.Seed(77);
        AddQuest();
        Assert.Equal(drawn, Draws().Select(static reward => reward.ItemGuid));

        Draws()[1].Clear();
        Assert.Equal(0, Assert.Single(Saved.randomRewards).rewardNumber);
        int yarn = Yarn();
        Manager.CollectItemReward(Manager.GetQuest("lucky")!);
        Manager.CollectItemReward(Manager.GetQuest("lucky")!);
        // Coils of 3 and 4 make 7, paid for one of the two claims; the reward with the unknown
        // item holds up neither.
        Assert.Equal(yarn + 7, Yarn());
        Assert.Empty(Saved.randomRewards);
    }

    [Fact]
    public void A_document_holds_the_saved_draw_and_writing_it_draws_nothing()
    {
        StartAt(5);
        string coil = Core.Get<Inventory>()!.inventoryCoils.Values.First().baseGUID;
        Saved.randomRewards.Add(new RandomRewardSaveEntry(RewardType.ColorCoil, coil, 1, "lucky"));
        var rewards = Enumerable.Range(0, 2).Select(static number =>
            new RandomReward { RewardType = RewardType.ColorCoil, RewardNumber = number, questGuid = "lucky" });
        string document = Encoding.UTF8.GetString(QuestDocument.Write([new Quest { rewards = [.. rewards] }]));

        // Split yields one piece more than there are matches, so 2 means that the id is written
        // once, for reward number 1. Number 0 has no entry, and the single one left in the save
        // shows that writing drew none for it.
        Assert.Equal(2, document.Split(coil).Length);
        Assert.Single(Saved.randomRewards);
    }

    [Fact]
    public void A_reward_that_no_quest_has_yet_is_written_without_the_save()
    {
        StartAt(5);
        string coil = Core.Get<Inventory>()!.inventoryCoils.Values.First().baseGUID;
        // The entry names no quest, and the reward written below has no quest guid set either;
        // they must not be matched.
        Saved.randomRewards.Add(new RandomRewardSaveEntry(RewardType.ColorCoil, coil, 0, ""));
        byte[] document = QuestDocument.Write([new Quest { rewards = [new RandomReward()] }]);
        Assert.DoesNotContain(coil, Encoding.UTF8.GetString(document));
    }
}
