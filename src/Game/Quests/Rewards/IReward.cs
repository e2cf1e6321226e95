namespace Purlpaws;

/// <summary>What a quest pays. To pay it once only, go through <see cref="QuestManager"/>.</summary>
public interface IReward
{
    /// <summary>What the reward pays has been decided, and its picture can be shown.</summary>
    bool RewardIsReady { get; }

    /// <summary>Called when the reward's quest becomes active.</summary>
    void OnStart(string questGuid);

    /// <summary>Pays the reward, when the player claims it.</summary>
    void CollectReward(Payload? payload = null);

    /// <summary>Called when the quest is completed: hands over a garment to knit, which needs no claim.</summary>
    void CollectKnittingOrAccessoryReward();

    /// <summary>Called when the quest begins afresh.</summary>
    void Reset();
}

/// <summary>A reward that pays something else to a player who owns its item already.</summary>
public interface IAlternativeReward
{
    string? AlternativeItemGuid { get; }
    int AlternativeQuantity { get; }
}

/// <summary>A reward that has to know its quest, also while that is not active.</summary>
public interface IRewardWithGuid
{
    void AssignGuid(string questGuid);
}

/// <summary>Something that a mailbox can list.</summary>
public interface IMailBoxItem
{
    string GetDescription();
    void CollectMailBoxItem();
    string? GetName();
}
