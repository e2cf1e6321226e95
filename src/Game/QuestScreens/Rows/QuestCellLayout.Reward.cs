namespace Purlpaws;

// Which reward a row promises, and the words around its picture.
public partial class QuestCellLayout
{
    /// <summary>The GUID of coins; empty until the row is set up.</summary>
    public string coinGuid => RowInventory?.CoinsItem.baseGUID ?? "";

    /// <summary>The GUID of gems; empty until the row is set up.</summary>
    public string gemGuid => RowInventory?.DiamondsItem.baseGUID ?? "";

    protected Item? _rewardItem { get; private set; }
    protected int _questItemRewardQuantity { get; private set; }

    Inventory? RowInventory => _inited ? Core.Get<Inventory>() : null;

    protected virtual void SetupStreakReward()
    {
        if (_isMicro) ShowMicroStreakReward();
        else if (Stage?.Reward is var (item, quantity)) ShowQuestReward(item, quantity);
    }

    protected virtual void ShowMicroStreakReward()
    {
        Core.Get<WinStreaksController>()?.GetMicroRewardIcon(Parts._questRewardImageParent).SetupAsShopIcon();
        // It has the size of a row's picture already.
        Parts._questRewardImageParent.LocalScale = Vector2.One;
        Parts._boxesView.Active = false;
        ShowRewardCaptions(false);
        ChangeRewardViewLoadingState(LoadingState.Ready);
    }

    protected virtual void ShowQuestReward(string itemGuid, int quantity)
    {
        (_rewardItem, _questItemRewardQuantity) = (RewardPayment.Find(itemGuid), quantity);
        SetupRewardText();
    }

    /// <summary>Writes the text of the reward: the name of a single thing, or the number of several.</summary>
    protected void SetupRewardText()
    {
        Parts._multipleCountLabel.Active = _questItemRewardQuantity > 1;
        Parts._multipleCountText.text = Kit.Digits(_questItemRewardQuantity);
        Parts._questRewardDescription.Node.Active = _questItemRewardQuantity == 1;
        Parts._questRewardDescription.text = _rewardItem?.localizedName.value ?? "";
    }

    protected void ShowRewardCaptions(bool shown) =>
        Parts._questRewardTitle.Node.Active = Parts._questRewardDescription.Node.Active = shown;

    void SetupQuestReward(Quest quest)
    {
        if (QuestController.ShownRewardOf(quest) is ({ Length: > 0 } guid, int quantity))
        {
            ShowQuestReward(guid, quantity);
            return;
        }
        ShowRewardCaptions(false);
        GameLogger.Quests.Error("Quest reward is null or empty! {0} : {1} : {2} : {3}",
            quest.guid, quest.questType, quest.description, _targetType);
    }
}
