/*
 * Fills the page of achievements with one row for each quest. FillAchievements sorts what the
 * manager knows and passes it on to FillAchieve, which makes a row, fills it and notes it in
 * _achievements. That list keeps a repeated fill from adding a quest twice, but rows already there
 * are not sorted anew.
 */
namespace Purlpaws;

// The page of achievements, built when it is first turned to.
public sealed partial class QuestUI
{
    public sealed record AchievementEntry(string guid, AchievementTemplateUI template);

    readonly List<AchievementEntry> _achievements = [];
    bool _achievementsWasLoaded;

    /// <summary>Completed ones first; then by the steps done, and by the progress of the next step.</summary>
    public static List<Quest> SortAchievements(List<Quest> quests, AchievementManager manager) =>
    [
        .. quests.Where(static quest => quest.state == Quest.State.Completed),
        .. quests.Where(static quest => quest.state != Quest.State.Completed)
            .Where(quest => manager.GetAchievementLevel(quest) < Medal.Levels)
            .OrderByDescending(manager.GetAchievementLevel)
            .ThenByDescending(manager.GetAchievementCurrentProgressPercent),
    ];

    void FillAchievements()
    {
        // Without a manager the flag below stays false, so the page doesn't count as loaded.
        if (Core.Get<AchievementManager>() is not { } manager) return;
        _achievementsWasLoaded = true;
        foreach (var quest in SortAchievements(manager.GetAchievements(), manager)) FillAchieve(quest, manager);
    }

    void FillAchieve(Quest quest, AchievementManager manager)
    {
        if (_achievements.Exists(entry => entry.guid == quest.guid)) return;
        // Checked before a row is made, so a quest without its texts leaves no half-filled row. An
        // empty title passes, and the row then keeps the title of its template.
        if (quest.PayloadText(AchievementPopupUI.DESCRIPTION_KEY) is not { } goal
            || quest.PayloadText(Quest.TitleKey) is not { } title)
        {
            GameLogger.Quests.Error("The achievement {0} lacks its title or its description", quest.description);
            return;
        }
        if (Helpers.CreateInstance<AchievementTemplateUI>(AchievementTemplateUI.Path, _achievementContent.Node)
            is not { } row) return;

        // Noted only once the row exists; a quest whose row could not be made can be tried again.
        _achievements.Add(new AchievementEntry(quest.guid, row));
        int target = manager.GetAchievementTargetProgress(quest);
        row.Setup(quest, manager.GetAchievementLevel(quest));
        // A target of 0 leaves nothing to measure, so the bar is shown full.
        row.SetProgress(target > 0 ? Quest.CalcProgress(manager.GetAchievementCurrentProgress(quest), target) : 1);
        row.SetDescription(goal, target);
        if (title != "") row.SetTittle(title);
        // Only the first reward is shown; with an empty list the row goes without.
        if (manager.GetPartItemRewards(quest) is [var reward, ..]) ShowReward(row, reward);
        row.ScaleIcon();
    }

    /// <summary>Boosters and money; anything else has no picture here.</summary>
    void ShowReward(AchievementTemplateUI row, ItemReward reward)
    {
        if (RewardPayment.Find(reward.ItemGuid) is not { } item) return;
        if (item.itemTag == ItemTag.BoosterItem)
        {
            // One above this screen's canvas, to be drawn over it. The call isn't awaited, so the
            // caller goes on to scale the icon without waiting for it.
            row.SetItemReward(item, reward.Quantity, DrawLayers.BottomPanel, canvas!.SortingOrder + 1).Forget();
            return;
        }
        foreach (var currency in new[] { PriceType.Diamonds, PriceType.Coins, PriceType.Coupons })
        {
            // A currency is recognised by the guid of its item in the inventory; an item that
            // matches none of the three sets no reward.
            if (Core.Get<Inventory>()?.GetCurrencyItem(currency)?.baseGUID == item.guid)
                row.SetCurrencyReward(currency, reward.Quantity);
        }
    }
}
