/*
 * Pays for a finished popup, saves, and only then plays the show. A press starts
 * FinishQuestRoutine, which pays a quest or a streak's stage and then waits while Celebrate runs
 * on the popup. The wait ends when the show is through or the popup has died, and the row and the
 * popup are cleared away after it. A garment adds LiftOut and DressPet to the show, and DressPet
 * also removes the currency bar if the routine had to make one.
 */
using System.Collections;

namespace Purlpaws;

// The finish button of a popup: the reward is paid and saved at once, and celebrated afterwards.
public sealed partial class QuestController
{
    const float _fadeAnimTime = 0.2f, _fadeBgTime = 0.3f, _fadeBgDelay = 0.1f, _endFadeVal = 0;
    const Ease _fadeEase = Ease.OutQuad;

    /// <summary>A garment's way out of its box to the middle of the screen.</summary>
    const float PlacingTime = 0.8f, PlacingGrowth = 1.35f;

    const int DressingOrder = 20;

    /// <summary>The currency bar was made here, and has to be destroyed here.</summary>
    bool _coinViewTemporary;

    /// <summary>
    /// Holds the popup and not the guid, so a later popup with the same guid takes a press again.
    /// </summary>
    QuestPopupUI? finishedPopup;

    /// <summary>Collects the reward of the open popup. Only the first press counts.</summary>
    public void FinishQuestOnClick(string guid)
    {
        if (_uiQuestPopup.Alive() is not { } popup || popup == finishedPopup) return;
        finishedPopup = popup;
        StartRoutine(FinishQuestRoutine(guid, popup));
        onQuestFinishClick.SafeInvoke(guid);
    }

    /// <summary>
    /// Only pays. PayQuest lists the quest as consumed, and FinishQuestRoutine saves.
    /// </summary>
    public void CollectQuestReward(Quest quest, bool isOverDue)
    {
        if (isOverDue) questManager.CollectCompensation(quest);
        else questManager.CollectItemReward(quest);
    }

    IEnumerator FinishQuestRoutine(string guid, QuestPopupUI popup)
    {
        popup.BlockCloseButtons();
        // Null for other rewards, which skips the temporary bar, the lifting and the dressing.
        var clothing = popup.RewardItemView.Alive() is { Model.itemTag: ItemTag.Accessory or ItemTag.ShopItem } view
            ? view : null;
        // DressPet hands CoinView.Current to the dressing, so a bar has to exist by then.
        _coinViewTemporary = clothing != null && CoinView.Current == null;
        if (_coinViewTemporary)
        {
            var bar = CoinView.Prefab.Instantiate();
            bar.ApplySetupFlags(CoinView.Setups.None);
            bar.SetFashionPowerLiveLabel(false);
        }

        // A guid that no quest answers to is taken for the id of a streak.
        if (questManager.GetQuest(guid) is { } quest) PayQuest(quest, isOverdue: popup.IsCompensation);
        else PayStage(guid);
        // Comes after both the payment and the consumed entry, so that they are stored together
        // even if the game is closed during the show.
        Save(force: true);

        // On the popup, so that the show ends with it if its screen is left meanwhile.
        bool isShown = false;
        popup.StartRoutine(Celebrate());
        while (!isShown && popup.IsAlive()) yield return null;

        // The row may have gone with its screen during the show, so it is checked again here.
        if (_uiEntries.Find(row => row.guid == guid) is { } entry && entry.cellUI.IsAlive())
        {
            entry.cellUI.Node.Destroy();
            _uiEntries.Remove(entry);
        }
        onQuestPopupClose.SafeInvoke();
        if (popup.IsAlive()) DestroyQuestPopups();

        IEnumerator Celebrate()
        {
            if (clothing != null) popup.RemoveBoneFollower();
            yield return popup.CollectRewardAnimationRoutine();
            yield return popup.FadeSpineArt(_endFadeVal, _fadeAnimTime, _fadeEase);
            if (clothing != null)
            {
                // Only starts the movement. The fade on the next line runs beside it, and DressPet
                // waits for the rest.
                LiftOut(clothing, popup);
                yield return popup.FadePopup(_endFadeVal, _fadeBgTime, null, _fadeBgDelay, Ease.Linear);
                yield return DressPet(clothing);
            }
            yield return popup.FadeBg(_endFadeVal, _fadeBgTime, null, _fadeBgDelay, Ease.Linear);
            // Not reached if the popup dies first; the waiting loop then ends through IsAlive.
            isShown = true;
        }
    }

    void PayQuest(Quest quest, bool isOverdue)
    {
        CollectQuestReward(quest, isOverdue);
        ListAsConsumed(quest.guid);
        if (isOverdue) Timed?.RemoveOverdueTimedEvent(quest);
    }

    void PayStage(string streak)
    {
        // Null means that no stage is waiting, and nothing is paid.
        if (StreakRecords.TakeStage(streak) is not { } progress) return;
        Streaks?.CollectStreak(streak, progress);
        CollectStreakReward(streak, progress);
    }

    void CollectStreakReward(string id, int progress)
    {
        // Pays the stages at exactly this progress: with 3, a stage at 2 is not paid along.
        foreach (var stage in StagesAt(id, progress))
        {
            var payload = new Payload { ["event_id"] = "daily_reward", ["is_reward"] = true };
            var (itemGuid, quantity) = stage.Reward;
            // An item that can't be found is not paid, but the stage is still announced and
            // logged.
            if (RewardPayment.Find(itemGuid) is { } item)
            {
                inventory.IncCount(inventory.GetOrCreateInventoryItemByGUID(itemGuid), quantity, payload);
                inventory.AddFashionPower(item);
            }
            questManager.eventBus.FireWinStreakCollect(stage);
            Core.GetOrDefault<IEconomyAnalyticsLogger>()?.LogCollectWinStreakReward(payload);
            AnalyticHelper.rewardCollectGroupData.Clear();
        }
    }

    static void LiftOut(ItemView clothing, QuestPopupUI popup)
    {
        var holder = clothing.Node.Parent ?? clothing.Node;
        // Out of the part of the popup that fades.
        holder.SetParent(popup.Node);
        Helpers.ChangeRendererSortOrder(holder, UiDressingCatSequenceController.PetOrder, delta: true);
        holder.MoveYTo(0, PlacingTime).WithEase(Ease.InOutQuart);
        // Multiplies the present scale: a holder at 0.8 grows to 1.08.
        holder.ScaleTo(holder.LocalScale * PlacingGrowth, PlacingTime).WithEase(Ease.InOutSine);
    }

    IEnumerator DressPet(ItemView clothing)
    {
        // The garment travels for 0.8 s, of which the popup's fade has used 0.3 + 0.1, so 0.4 s
        // remain. The three constants have to be changed together.
        yield return Wait.Seconds(PlacingTime - _fadeBgTime - _fadeBgDelay);
        var bar = CoinView.Current;
        yield return UiDressingCatSequenceController.Create().PlaySequence(new SequenceContext(clothing)
        {
            coinView = bar,
            withAccessories = AccessorySortMask.All,
            iconViewParams = new AbilityViewParams
            {
                animationOrder = DressingOrder, animationOrderDelta = true,
                canvasOrder = DressingOrder, canvasOrderDelta = true,
            },
        });
        // A bar that was there before is left alone.
        if (_coinViewTemporary) bar.Alive()?.Destroy();
        _coinViewTemporary = false;
    }
}
