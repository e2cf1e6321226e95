using System.Diagnostics.CodeAnalysis;

namespace Purlpaws;

/// <summary>A pattern or a yarn, drawn once and kept in the save until it is paid: no restart draws another.</summary>
public sealed class RandomReward : IReward, IAlternativeReward, ICoreEventListener, IRewardWithGuid
{
    public RewardType RewardType;
    public int Quantity;

    /// <summary>Tells the random rewards of one quest apart.</summary>
    public int RewardNumber;

    public ConfigItem? AlternativeItem = new();

    /// <summary>
    /// Read and written, but without effect: the alternative is paid whenever the player owns the item.
    /// </summary>
    public bool SetAlternativeReward;

    string? _itemGuid;

    public string? questGuid { get; set; }

    /// <summary>
    /// The GUID of the item that has been drawn, if any. Unlike <see cref="ItemGuid"/>, this never draws.
    /// </summary>
    // Without a quest, the save holds no choice; and tables become a document on a thread that must not look there.
    public string? ChosenItemGuid =>
        string.IsNullOrEmpty(_itemGuid) && questGuid != null && EntryIsInSave(out var entry) ? entry.itemGuid
            : _itemGuid;

    /// <summary>The GUID of the item to pay. Reading it makes the choice, if there is none yet.</summary>
    public string? ItemGuid
    {
        get
        {
            if (string.IsNullOrEmpty(_itemGuid)) CheckProfile();
            return _itemGuid;
        }
        set => _itemGuid = value;
    }

    public string? AlternativeItemGuid => AlternativeItem?.ItemGuid;
    public int AlternativeQuantity => AlternativeItem?.Quality ?? 0;

    public bool RewardIsReady => !string.IsNullOrEmpty(ItemGuid);

    static List<RandomRewardSaveEntry>? Saved => PlayerSave.Find()?.questProgressData.randomRewards;

    public void AssignGuid(string questGuid) => this.questGuid = questGuid;

    public void OnStart(string questGuid)
    {
        AssignGuid(questGuid);
        CheckProfile();
    }

    public void CollectReward(Payload? payload = null)
    {
        string? chosen = ItemGuid;
        if (string.IsNullOrEmpty(chosen) && string.IsNullOrEmpty(AlternativeItemGuid))
        {
            GameLogger.Quests.Error("Random reward Item is empty");
            return;
        }

        // Where there was nothing to draw from, the alternative is better than nothing.
        var (guid, quantity) = string.IsNullOrEmpty(chosen) || Inventory.AlreadyContains(chosen)
            ? (AlternativeItemGuid, AlternativeQuantity) : (chosen, Quantity);
        if (RewardPayment.Find(guid) is { } item) RewardPayment.Award(item, quantity, payload);
        Clear();
    }

    public void Reset() => Clear();

    /// <summary>Forgets the saved choice. <see cref="ItemGuid"/> stays for the screen that shows the payment.</summary>
    public void Clear() => Saved?.RemoveAll(IsOwn);

    /// <summary>Reads the saved choice, or makes one.</summary>
    public void CheckProfile()
    {
        if (Saved == null) return;
        if (EntryIsInSave(out var entry)) _itemGuid = entry.itemGuid;
        else GenerateNewReward();
    }

    /// <summary>Finds the saved choice. False also if the game no longer knows its item.</summary>
    public bool EntryIsInSave([NotNullWhen(true)] out RandomRewardSaveEntry? entry)
    {
        entry = Saved?.Find(IsOwn);
        return entry != null && Core.GetOrDefault<ItemDB>()?.Contains(entry.itemGuid) == true;
    }

    public void GenerateNewReward()
    {
        if (RewardType == RewardType.Pattern) SetupPatternReward();
        else if (RewardType == RewardType.ColorCoil) SetupCoilReward();
    }

    public void SetupPatternReward()
    {
        if (Core.GetOrDefault<ItemDB>() is not { } items) return;
        Draw([.. items.dataList.Where(static asset => asset.item.itemTag == ItemTag.PatternItem)
            .Select(static asset => asset.guid).Where(SpecialCaseSettings.DailyQuestWhitelistPatterns.Contains)]);
    }

    public void SetupCoilReward()
    {
        if (Core.GetOrDefault<Inventory>() is not { } inventory) return;
        inventory.onInventoryInitialized -= SetupCoilReward;
        if (inventory.initialized) Draw([.. inventory.inventoryCoils.Values.Select(static coil => coil.baseGUID)]);
        else inventory.onInventoryInitialized += SetupCoilReward;
    }

    public void SaveGuid(string? guid)
    {
        if (string.IsNullOrEmpty(guid)) return;
        // A choice whose item is gone would stand in front of the new one for ever.
        Clear();
        Saved?.Add(new RandomRewardSaveEntry(RewardType, guid, RewardNumber, questGuid ?? ""));
        _itemGuid = guid;
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    }

    public void HandleSubsystemRegister(Type type)
    {
        if (type == typeof(ProfileAssistant) || type == typeof(Inventory)) CheckProfile();
    }

    public void HandleSubsystemUnregister(Type type) { }
    public void CollectKnittingOrAccessoryReward() { }

    void Draw(List<string> guids)
    {
        if (guids.Count > 0) SaveGuid(guids[RandomSource.Shared.Range(0, guids.Count)]);
    }

    bool IsOwn(RandomRewardSaveEntry entry) =>
        entry.questGuid == (questGuid ?? "") && entry.rewardNumber == RewardNumber;
}
