namespace Purlpaws;

/// <summary>What a quest pays. To pay it once only, go through <see cref="QuestManager"/>.</summary>
public interface IReward
{
    /// <summary>It is known what is paid, and that can be shown.</summary>
    bool RewardIsReady { get; }

    /// <summary>Its quest has become active.</summary>
    void OnStart(string questGuid);

    /// <summary>The player claims it.</summary>
    void CollectReward(Payload? payload = null);

    /// <summary>Its quest completes: a garment to knit is handed over without a claim.</summary>
    void CollectKnittingOrAccessoryReward();

    /// <summary>Its quest begins afresh.</summary>
    void Reset();
}

/// <summary>Pays something else to a player who owns its item already.</summary>
public interface IAlternativeReward
{
    string? AlternativeItemGuid { get; }
    int AlternativeQuantity { get; }
}

/// <summary>Has to know its quest, also while that is not active.</summary>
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
