using System.Collections;

namespace Purlpaws;

// A button for each slot, with what waits beside it; and the opening of levels that were reached since the last visit.
public sealed partial class MapLocation
{
    // Seconds.
    const float PauseBeforeUnlock = 0.7f, PauseBetweenButtons = 0.1f, PauseBeforeLastButton = 1;

    static PersistedData? Save => PlayerSave.Find();

    /// <param name="firstLevel">The first slot gets the level after this one.</param>
    public Task<List<LevelButton>> CreateButtons(int firstLevel)
    {
        var buttons = new List<LevelButton>();
        if (Node.Find(SlotFolder) is not { } folder) EngineLog.Error("I can't find Buttons folder");
        else if (Save is { } save) AddButtons(folder, firstLevel, save, buttons);
        return Task.FromResult(buttons);
    }

    /// <summary>Opens the buttons one by one once no popup is in the way, and then calls the avatar.</summary>
    public IEnumerator ShowMapButtonsAnims(List<LevelButton> buttons, int currentLevel, float delay)
    {
        if (buttons.Count == 0) yield break;
        yield return Wait.Seconds(PauseBeforeUnlock);
        // The curtain may still be down, and the first popup comes only after it: this waits for the whole greeting.
        // The note on a quest's progress ends that, and is in nobody's way.
        yield return Wait.While(static () => Core.GetOrDefault<Map>() is { IsTellingNews: true }
            || Core.GetOrDefault<UIManager>() is { IsShowingPopup: true, ActivePopup: not QuestProgressUpdate });
        yield return Wait.Seconds(PauseBeforeUnlock);

        AudioAssistant.Shot("location_open");
        bool isEndless = LevelsHelper.IsUnlimitedLevels();
        foreach (var button in buttons)
        {
            if (button != buttons[^1]) Open(button);
            yield return Wait.Seconds(delay);
        }
        Save?.importantData.lastClickedLevel = currentLevel;
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
        yield return Wait.Seconds(PauseBeforeLastButton);
        Open(buttons[^1]);
        OnAvatarJump?.Invoke(this);

        void Open(LevelButton button) => button.Initialize(locked: false, button.level == currentLevel && !isEndless);
    }

    public static void SetMapClothesAsync(
        LevelButton levelButton, bool active, bool haveParams, Item item, bool claimed) =>
        levelButton.SetMapClothes(active, haveParams, item, claimed).Forget();

    void AddButtons(Node folder, int firstLevel, PersistedData save, List<LevelButton> buttons)
    {
        var (current, lastOpened) = (save.importantData.currentLevel, save.importantData.lastClickedLevel);
        int total = Core.Get<WorldDB>()?.GetTotalLevels() ?? 0;
        bool isEndless = LevelsHelper.IsUnlimitedLevels();
        var heldBack = new List<LevelButton>();

        foreach (var (index, slot) in folder.Children.Index())
        {
            if (PoolManager.GetLevelButton(slot) is not { } button)
            {
                EngineLog.Error("Level button prefab not found!");
                continue;
            }
            int level = button.level = firstLevel + index + 1;
            bool isReached = level == 1 || level <= current, isNew = isReached && level > lastOpened;
            button.Initialize(locked: isNew || !isReached, !isNew && level == current && !isEndless);
            if (isNew) heldBack.Add(button);
            button.Enabled = button.Node.Active = level <= total;
            buttons.Add(button);
        }

        DisableAllExtraRewards(folder);
        ShowRewards(buttons, firstLevel + 1, firstLevel + folder.Children.Count, isEndless ? current + 1 : current);
        StartRoutine(ShowMapButtonsAnims(heldBack, current, PauseBetweenButtons));
    }

    /// <param name="firstUnwon">In endless play the current level is won too.</param>
    static void ShowRewards(List<LevelButton> buttons, int from, int to, int firstUnwon)
    {
        if (Core.Get<QuestManager>() is not { } quests) return;
        quests.FillLevelRewardsMap(from, to, out var rewards, out var clothes);
        var chests = LevelsExtraRewardsConfig.GetLevelRewards(from, to);
        foreach (var button in buttons)
        {
            foreach (var type in rewards.GetValueOrDefault(button.level) ?? [])
                button.SetRewardItem(quests.GetRewardSprite(type), type);
            if ((clothes.GetValueOrDefault(button.level) ?? GarmentToKnit(quests, button.level)) is { } garment)
            {
                // It may be knitted as soon as its pattern is whole, before its level.
                var way = GarmentWay.Of(garment);
                SetMapClothesAsync(button, way.HasPattern || button.level < firstUnwon, way.IsBegun, garment,
                    claimed: !rewards.ContainsKey(button.level));
            }
            if (chests.TryGetValue(button.level, out var chest))
                button.SetExtraReward(chest, Save?.mapProgressData.WasLevelExtraRewardClaimed(chest.id) == true);
        }
    }

    /// <summary>The one that bars the way after that level. It is no reward there: its pattern came earlier.</summary>
    static Item? GarmentToKnit(QuestManager quests, int level) => quests
        .GetListOfQuestsWithType(QuestType.KnitCloth)
        .Where(quest => quest.PayloadNumber(Quest.KnitLevelkey) == level)
        .SelectMany(static quest => quest.SuccessConditions).OfType<ConditionInventoryContains>()
        .Select(static wanted => Core.Get<ItemDB>()?.GetItem(wanted.itemGuid)).FirstOrDefault();
}
