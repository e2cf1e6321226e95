/*
 * Builds the default chests and milestones, one entry to a row, and checks the levels across rows
 * as it reads. LevelsExtraRewardsConfig and MilestoneRewardsConfig call it on first need and keep
 * the result until a reset.
 */
using static Purlpaws.LevelsExtraRewardsConfig;
using static Purlpaws.MilestoneRewardsConfig;

namespace Purlpaws;

/// <summary>Turns the tables of content/rewards into chests and milestones.</summary>
static class LevelRewardTables
{
    public static LevelsExtraRewards ReadChests(Tables tables)
    {
        // Chests may stand in any order, so a repeated level shows only against all levels read
        // before it.
        var levels = new HashSet<int>();
        return new()
        {
            rewardsList = tables.Read("rewards/chests.csv", row =>
            {
                var chest = new LevelExtraReward
                {
                    id = row.Declare("chest").Name,
                    level = row.Int("level", least: 1),
                    rewardItem = row.GuidOf("item", "item"),
                    quantity = row.Int("quantity", least: 1),
                };
                row.Require(levels.Add(chest.level), $"level {chest.level} has a chest already");
                return chest;
            }),
        };
    }

    public static MilestoneRewardsData ReadMilestones(Tables tables)
    {
        // Levels start at 1, so 0 lets any first milestone pass.
        int lastLevel = 0;
        return new()
        {
            rewards = tables.Read("rewards/milestones.json", row =>
            {
                var milestone = new MilestoneReward
                {
                    id = row.Declare("milestone").Name,
                    level = row.Int("level", least: 1),
                    rewardItems = row.Rows("items", static entry => new MilestoneRewardItem
                    {
                        itemGuid = entry.GuidOf("item", "item"),
                        quantity = entry.Int("quantity", least: 1),
                    }),
                };
                // Equal levels fail too: after 10, another 10 is refused and 11 passes. UpTo stops
                // at the first level above its limit, so a lower one behind it would be missed.
                row.Require(milestone.level > lastLevel, "milestones stand in rising order, one a level");
                lastLevel = milestone.level;
                return milestone;
            }),
        };
    }
}
