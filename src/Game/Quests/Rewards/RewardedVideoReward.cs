namespace Purlpaws;

/// <summary>Names what a watched video pays. Whoever shows the video sets the item and pays it.</summary>
public sealed class RewardedVideoReward : IReward, ICoreEventListener
{
    public string? Placement = "";

    public string questGuid { get; private set; } = "";
    public string? ItemGuid { get; set; }
    public int Quantity { get; set; }

    public bool RewardIsReady => !string.IsNullOrEmpty(ItemGuid);

    public void OnStart(string questGuid) => this.questGuid = questGuid;

    public void CollectReward(Payload? payload = null) { }
    public void CollectKnittingOrAccessoryReward() { }
    public void Reset() { }
    public void Clear() { }
    public void HandleSubsystemRegister(Type type) { }
    public void HandleSubsystemUnregister(Type type) { }
}
