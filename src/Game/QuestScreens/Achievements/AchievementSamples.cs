/*
 * Stages the achievement views with sample data. Earn completes a part and lets the
 * AchievementController find it, so the popup comes up through the controller; the share card, the
 * screen and the list cells are opened directly. Part finds the quest for a level, counting from
 * 1.
 */
namespace Purlpaws;

/// <summary>An achievement as it is earned, listed and shared.</summary>
sealed class AchievementSamples : SampleSet
{
    static AchievementManager Manager => Core.Get<AchievementManager>()!;

    protected override Sample[] Samples =>
    [
        new(Footprint.AchievementPopup, "coins", () => Earn(level: 1)) { Seconds = 2.4 },
        new(Footprint.AchievementPopup, "gems", () => Earn(level: 3)) { Seconds = 2.4 },
        new(Footprint.AchievementPopup, "booster", () => Earn(level: 2, "item/booster_pin")) { Seconds = 2.4 },
        new(Footprint.AchievementShareUI, "", () => AchievementShareUI.Open(Part(level: 2, "every_colour").guid)),
        new(Footprint.AchievementUI, "", () =>
        {
            foreach (int level in (int[])[1, 2]) Part(level).ForceComplete();
            Create<AchievementUI>(Footprint.AchievementUI).Show();
        }),
        new(AchievementTemplateUI.Path, "", ListLevels),
    ];

    /// <summary>
    /// Level 1 is the part at index 0. The name and the level have to exist, since the result is
    /// taken as not null.
    /// </summary>
    static Quest Part(int level, string name = "birdwatcher") =>
        Manager.GetAchievementPart(QuestStage.Named(name), level - 1)!;

    static void Earn(int level, string? reward = null)
    {
        if (reward != null) QuestStage.Reward(Part(level), reward, 2);
        Part(level).ForceComplete();
        Core.Get<AchievementController>()!.CheckCompletedAchievements(afterPurchase: false);
    }

    static void ListLevels()
    {
        var screen = Kit.NewScreen("Cells");
        screen.AddBackdrop();
        // Each of the first four achievements is drawn at the level of its index, from 0 to 3,
        // which puts the cells at 540, 180, -180 and -540.
        foreach (var (level, master) in Manager.GetAchievements().Take(Medal.Levels + 1).Index())
        {
            var cell = Helpers.CreateInstance<AchievementTemplateUI>(AchievementTemplateUI.Path, screen.Node)!;
            // Setup comes first, because SetProgress takes its target from the quest stored there.
            cell.At(0, 540 - 360 * level).Setup(master, level);
            cell.SetTittle(master.PayloadText(Quest.TitleKey)!);
            cell.SetDescription(master.PayloadText("description_key")!, Manager.GetAchievementTargetProgress(master));
            cell.SetProgress(0.4f);
            if (level == 1) cell.SetItemReward(QuestStage.Item("item/booster_pin"), 2, DrawLayers.Popup, 1).Forget();
            else cell.SetCurrencyReward(level == 0 ? PriceType.Coins : PriceType.Diamonds, 25);
            cell.ScaleIcon();
            // Called by hand, as no list drives this screen; it turns the cell's content on and,
            // from level 1, starts the icon load.
            cell._contentController.OnBecameVisible();
        }
    }
}
