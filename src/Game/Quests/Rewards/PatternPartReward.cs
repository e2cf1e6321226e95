namespace Purlpaws;

/// <summary>Half of a garment's pattern. It is only shown: the quest that joins the halves pays the garment.</summary>
public sealed class PatternPartReward : IReward, IMailBoxItem
{
    public ConfigItem? Item = new();

    public string? ItemPartGuid => Item?.ItemGuid;

    public bool RewardIsReady => true;

    public string? GetName() => ItemPartGuid;
    public string GetDescription() => $"Part of pattern item {ItemPartGuid}";

    public void OnStart(string questGuid) { }
    public void CollectReward(Payload? payload = null) { }
    public void CollectKnittingOrAccessoryReward() { }
    public void Reset() { }
    public void CollectMailBoxItem() { }
}
