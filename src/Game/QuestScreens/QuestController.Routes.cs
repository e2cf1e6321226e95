using Purlpaws.MonthlyCollection.Actions;
using Tab = Purlpaws.Wardrobe.WardrobeTabType;

namespace Purlpaws;

// Starting a quest changes nothing about it: it takes the player to where it is played.
public sealed partial class QuestController
{
    /// <summary>The wardrobe's tab for a quest that no other tab helps with.</summary>
    const Tab DEFAULT_FASHION_POWER_TAB = Tab.FashionPower;

    readonly LevelNavigator _levelNavigator = new();
    readonly CollectionActionFactory _places = new();

    /// <param name="guid">The GUID of a quest, or of a garment whose pattern is missing, or a streak's name.</param>
    public void StartQuestOnClick(string guid)
    {
        DestroyQuestPopups();
        onQuestStartClick.SafeInvoke(guid);
        CheckQuestStart(guid, fromMap: false, prevQuestGuid: "", withArrow: true);
    }

    /// <param name="fromMap">The map, which was opened for this quest, is asking where to scroll.</param>
    /// <param name="prevQuestGuid">The quest that the map returns to after knitting.</param>
    public void CheckQuestStart(string guid, bool fromMap, string prevQuestGuid, bool withArrow)
    {
        if (questManager.GetQuest(guid) is { } quest)
        {
            switch (quest.questType)
            {
                case QuestType.AcquirePattern or QuestType.VisitMapEvent:
                    CheckMapQuests(quest, fromMap, withArrow);
                    break;
                case QuestType.Daily or QuestType.Seasonal or QuestType.General or QuestType.SocialPromotion:
                    GoToGoal(quest, fromMap, withArrow);
                    break;
                case QuestType.KnitCloth: CheckKnittingQuest(quest, prevQuestGuid); break;
            }
        }
        else if (GarmentWay.Find(guid) != null && TurnToMap(guid, fromMap, withArrow))
        {
            GoToPattern(guid);
        }
        if (Streaks?.GetStreak(guid) != null) CheckStreaks(guid, fromMap, withArrow);
    }

    public Tab GetQuestWardrobeTabType(QuestTargetType targetType) => targetType switch
    {
        QuestTargetType.BuyHat => Wardrobe.CharSlotToTabType(CharacterSlotType.Head),
        QuestTargetType.BuyScarf => Wardrobe.CharSlotToTabType(CharacterSlotType.Neck),
        QuestTargetType.BuySweater => Wardrobe.CharSlotToTabType(CharacterSlotType.Chest),
        QuestTargetType.ReachFashionPower => GetFashionPowerWardrobeTabType(),
        _ => Wardrobe.CharSlotToTabType(CharacterSlotType.None),
    };

    /// <summary>Leads to the place where the quest's goal can be reached, whatever kind of quest it is.</summary>
    void GoToGoal(Quest quest, bool fromMap, bool withArrow)
    {
        switch (QuestManager.GetQuestTargetType(quest))
        {
            case QuestTargetType.SharePhoto or QuestTargetType.ShareLink:
                CheckShareQuests(quest);
                return;
            case QuestTargetType.BuyHat or QuestTargetType.BuyScarf or QuestTargetType.BuySweater
                or QuestTargetType.ReachFashionPower:
                CheckWardrobeQuests(quest);
                return;
            // The open tab lists them.
            case QuestTargetType.CompleteDailyQuest when IsQuestUIAlive:
                return;
        }
        var place = _places.CreateAction(quest.guid, quest.SuccessConditions.FirstOrDefault());
        if (place is OpenLevelWithTriggerAction or OpenCurrentLevelAction)
        {
            CheckMapQuests(quest, fromMap, withArrow);
            return;
        }
        onQuestUICloseClick.SafeInvoke();
        place.Run();
    }

    void CheckMapQuests(Quest quest, bool fromMap, bool withArrow)
    {
        if (!TurnToMap(quest.guid, fromMap, withArrow)) return;
        if (quest.questType == QuestType.AcquirePattern) MoveToNextPatternQuest(quest);
        else if (quest.questType == QuestType.VisitMapEvent) MoveToNextEventQuest(quest, withArrow);
        else _levelNavigator.GoToLevel(_levelNavigator.GetLevelForConditions(quest.guid, quest.SuccessConditions));
    }

    void CheckStreaks(string guid, bool fromMap, bool withArrow)
    {
        if (TurnToMap(guid, fromMap, withArrow)) _levelNavigator.GoToLevel(_levelNavigator.GetCurrentLevel());
    }

    /// <returns>Whether the map is there to be scrolled. If not, it is opened and asks again.</returns>
    bool TurnToMap(string guid, bool fromMap, bool withArrow)
    {
        bool isThere = fromMap || CurrentSceneName == SceneName.Map;
        if (isThere) onMapScrollStart.SafeInvoke();
        else onForceToMap.SafeInvoke(new MapSceneContext(guid) { withArrow = withArrow });
        return isThere;
    }

    void MoveToNextPatternQuest(Quest quest)
    {
        GoToPattern(GetRewardFromQuest(quest)?.guid);
        OpenPopup?.HideAndDestroy();
    }

    /// <summary>Leads to the first level that has a missing part of the garment's pattern.</summary>
    void GoToPattern(string? garment)
    {
        if (GarmentWay.Find(garment) is { PatternLevels: [var level, ..] }) _levelNavigator.GoToLevel(level);
    }

    void MoveToNextEventQuest(Quest quest, bool withArrow)
    {
        var (sign, world) = (quest.PayloadText(LinkedQuestKey) ?? "", quest.PayloadText(WorldKey) ?? "");
        ShownMap?.ShowParty(sign, world, withArrow);
        OpenPopup?.HideAndDestroy();
    }

    void CheckShareQuests(Quest quest)
    {
        var home = sceneManager?.CurrentScene as IPetHome;
        switch (quest.SuccessConditions.OfType<ConditionTrigger>().FirstOrDefault()?.trigger)
        {
            case ShareTrigger:
                home?.ShowArrowOnShare();
                onForceToMainMenu.SafeInvoke(new MainMenuSceneContext { ShowShareArrow = true });
                break;
            case PhotoSharedTrigger:
                home?.ForceShowPhoto();
                onForceToMainMenu.SafeInvoke(new MainMenuSceneContext { ShowPhotoPopup = true, ShowPhotoArrow = true });
                break;
        }
    }

    void CheckWardrobeQuests(Quest quest)
    {
        var target = QuestManager.GetQuestTargetType(quest);
        var route = CurrentSceneName == SceneName.Wardrobe ? onForceWardrobeSwitch : onForceToWardrobe;
        route.SafeInvoke(GetQuestWardrobeTabType(target), target);
    }

    Tab GetFashionPowerWardrobeTabType() =>
        GetFpPackageTabType() is var tab and not DEFAULT_FASHION_POWER_TAB ? tab : GetFpInventoryTabType();

    /// <summary>The tab where the player can buy something with fashion power.</summary>
    Tab GetFpPackageTabType()
    {
        if (Core.Get<ItemDB>() is not { } items) return DEFAULT_FASHION_POWER_TAB;
        return TabOf(Core.Get<StoreDB>()?.AllPackages.Where(pack => pack.available && pack.IsPackageAvailable(items))
            .Select(pack => items.GetItemSafe(pack.entryData.FirstOrDefault()?.itemGUID)).OfType<Item>()
            .Where(static item => item.itemTag == ItemTag.ShopItem || item.charSlotType != CharacterSlotType.None)
            .FirstOrDefault(item => inventory.GetBaseItemsCount(item.guid) == 0));
    }

    /// <summary>The tab where the player can knit something with fashion power.</summary>
    Tab GetFpInventoryTabType() => TabOf(inventory.AllInventoryItems.Select(static owned => owned.item).FirstOrDefault(
        item => item is { itemTag: ItemTag.KnittingItem } && inventory.GetBaseItemsCount(item.guid) == 1));

    static Tab TabOf(Item? item) =>
        item == null ? DEFAULT_FASHION_POWER_TAB : Wardrobe.CharSlotToTabType(item.charSlotType);
}
