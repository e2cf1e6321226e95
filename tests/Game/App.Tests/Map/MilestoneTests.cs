/*
 * Pays milestone rewards into a player's belongings and checks what is granted, left out or
 * reported. Each test calls Start first, which starts the game and then puts milestones built by
 * At in place of the configured ones. The static reward methods work on that list and on the
 * belongings, so a garment given or granted early in a test changes what later milestones pay.
 */
using Purlpaws.Tests.Analytics;
using static Purlpaws.MilestoneRewardsConfig;

namespace Purlpaws.Tests.Maps;

public sealed class MilestoneTests : AnalyticsTest
{
    const string Hat = "item/hat_egg_timer", Daisy = "item/accessory_daisy", Coins = "item/coins";

    static PersistedData Save => Core.Get<ProfileAssistant>()!.userProfile.persistedData;

    [Fact]
    public void The_next_milestone_is_the_first_ahead_whose_garment_is_not_owned()
    {
        Start(At(5, Coins), At(10, Hat, Coins), At(20, Daisy));
        Outfitter.Give("hat_egg_timer");
        int coins = Belongings.CoinsItem.quantity;
        NewEvents();

        // The hat is owned, so the search from 5 passes over milestone 10 and pays its coin on the
        // way. Asking twice shows that it is paid once: the coins grow by 1, not 2.
        Assert.Equal(20, GetNextReward(5)!.level);
        Assert.Equal(20, GetNextReward(5)!.level);

        Assert.Equal(coins + 1, Belongings.CoinsItem.quantity);
        Assert.Equal(1, Belongings.GetInventoryItemByBaseGUID(ItemNamed(Hat).guid)!.quantity);
        Assert.Single(NewTitles(), "milestone_reward_auto_claimed");
        Assert.Null(GetNextReward(20));
        // Only a milestone below the given level counts: 5 has none, 10 gives 5 and 21 gives 20.
        Assert.Equal([null, 5, 20], ((int[])[5, 10, 21]).Select(static level => GetPreviousMilestone(level)?.level));
    }

    [Fact]
    public void A_granted_garment_is_worn_and_a_second_one_is_not_paid()
    {
        Start(At(5, Hat, Daisy, Coins), At(10, Hat, Coins), At(15, Coins, Daisy));
        int power = Belongings.FashionPowerAmount;

        var granted = GrantAndClaimMilestoneReward(GetRewardForLevel(5)!, autoEquip: true);
        var again = GrantAndClaimMilestoneReward(GetRewardForLevel(10)!, autoEquip: true);
        GrantAndClaimMilestoneReward(GetRewardForLevel(15)!, autoEquip: true);

        Assert.True(Save.characterData.IsItemEquipped(granted[0].inventoryItem.referenceGUID));
        Assert.Single(Save.characterData.equippedAccessories);
        // Three milestones name four garments, but the power grows by one hat and one daisy.
        Assert.Equal(power + ItemNamed(Hat).FashionPower + ItemNamed(Daisy).FashionPower,
            Belongings.FashionPowerAmount);
        Assert.Equal(GuidHelper.CoinsGUID, Assert.Single(again).item.guid);
        Assert.Equal(3, Save.mapProgressData.milestoneRewardsData.Count);
        Assert.True(AnalyticHelper.rewardCollectGroupData.IsEmpty());
    }

    [Fact]
    public void An_unknown_item_is_reported_and_the_rest_is_paid()
    {
        Start(At(5, "item/nothing", Coins));
        ExpectError("cannot pay the unknown item");
        Assert.Single(GrantAndClaimMilestoneReward(GetRewardForLevel(5)!, autoEquip: false));
    }

    static MilestoneReward At(int level, params string[] items) => new()
    {
        id = $"{level}",
        level = level,
        rewardItems = [.. items.Select(static name =>
            new MilestoneRewardItem { itemGuid = new Tables().GuidOf(name), quantity = 1 })],
    };

    void Start(params MilestoneReward[] milestones)
    {
        StartQuietly();
        Configuration.MilestoneRewards = new MilestoneRewardsData { rewards = [.. milestones] };
    }
}
