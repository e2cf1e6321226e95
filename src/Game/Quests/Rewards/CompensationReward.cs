namespace Purlpaws;

/// <summary>What a seasonal quest pays when its time runs out: the more, the further the player has come.</summary>
public sealed class CompensationReward : IReward, IRewardWithGuid
{
    public enum CompensationType
    {
        None = 0,
        Percent = 1,
    }

    public CompensationType compensationType;

    /// <summary>The item that is paid. Its own quantity is not used.</summary>
    public ConfigItem? configItem = new();

    public int quantityPerType = 1;
    public int percentModifier = 1;

    string _questGuid = "";

    public string? ItemGuid => configItem?.ItemGuid;

    /// <summary>How much is paid now. Never cached: a screen may ask long before the quest's time is over.</summary>
    public int Quantity => GetQuantity();

    public bool RewardIsReady => configItem != null;

    public int GetQuantity() =>
        compensationType == CompensationType.Percent && Core.Get<QuestManager>()?.GetQuest(_questGuid) is { } quest
            ? quest.progressPercent * quantityPerType * percentModifier : 0;

    public void CollectReward(Payload? payload = null)
    {
        if (RewardPayment.Find(ItemGuid) is { itemTag: not ItemTag.KnittingItem } item)
            RewardPayment.Award(item, Quantity, payload);
    }

    public void OnStart(string questGuid) => AssignGuid(questGuid);
    public void AssignGuid(string questGuid) => _questGuid = questGuid;

    public void CollectKnittingOrAccessoryReward() { }
    public void Reset() { }
}
