namespace Purlpaws;

// Paying a milestone, and noting that it is paid.
public static partial class MilestoneRewardsConfig
{
    /// <summary>Pays all its items, but no clothes if the player owns its garment already.</summary>
    /// <param name="autoEquip">Puts the clothes on the pet and counts their fashion power.</param>
    public static List<GrantedRewardItem> GrantAndClaimMilestoneReward(MilestoneReward milestone, bool autoEquip)
    {
        if (Core.Get<Inventory>() is not { } inventory || Core.Get<ItemDB>() == null) return [];

        var save = PlayerSave.Document;
        bool isDuplicate = IsPrimaryClothingAlreadyOwned(milestone, inventory);
        var granted = Pay(milestone, inventory, withClothes: !isDuplicate, RewardPayload("milestone_reward"));
        foreach (var (item, _, _) in granted)
            if (autoEquip && IsClothing(item) && item.FashionPower > 0) inventory.AddFashionPower(item);

        Claim(milestone, save.mapProgressData);
        if (autoEquip) AutoEquipClothingItems(granted, save);
        LogMilestoneGranted(milestone, isDuplicate ? "duplicate_auto_claim" : "level_win");
        return granted;
    }

    /// <summary>A milestone whose garment is owned is no goal any more: the rest of it is paid now.</summary>
    public static void AutoClaimDuplicate(MilestoneReward milestone, Inventory inventory, MapProgressData progress)
    {
        Pay(milestone, inventory, withClothes: false, RewardPayload("milestone_reward_auto_claim"));
        Claim(milestone, progress);
        LogMilestoneAutoClaimed(milestone);
    }

    public static void AutoEquipClothingItems(List<GrantedRewardItem> granted, PersistedData save)
    {
        var pet = save.characterData;
        bool hasChanged = false;
        foreach (var (item, _, owned) in granted.Where(static it => IsClothing(it.item) && it.inventoryItem.CanBeWorn))
        {
            if (item.charSlotType == CharacterSlotType.Accessory)
            {
                if (pet.IsAccessoryEquipped(owned.referenceGUID)) continue;
                pet.equippedAccessories.Add(new() { slotType = item.charSlotType, guid = owned.referenceGUID });
                hasChanged = true;
            }
            else if (pet.equippedItems.Find(worn => worn.slotType == item.charSlotType) is { } slot)
            {
                slot.guid = owned.referenceGUID;
                hasChanged = true;
            }
        }
        if (hasChanged) SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
    }

    /// <summary>Marks the milestones of skipped levels as claimed. Nothing is paid, and the caller saves.</summary>
    public static void AutoClaimMilestoneRewardsUpTo(int levelNumber)
    {
        foreach (var milestone in UpTo(levelNumber)) Progress?.SetMilestoneRewardClaimed(milestone.id);
    }

    /// <summary>Pays and claims all milestones up to a level, for testers. The caller saves.</summary>
    public static void DebugGrantAndClaimUpTo(int levelNumber)
    {
        if (Progress is not { } progress || Core.GetOrDefault<Inventory>() is not { } inventory) return;
        foreach (var milestone in UpTo(levelNumber))
        {
            if (progress.WasMilestoneRewardClaimed(milestone.id)) continue;
            Pay(milestone, inventory, withClothes: true, payload: null);
            progress.SetMilestoneRewardClaimed(milestone.id);
        }
    }

    static List<GrantedRewardItem> Pay(
        MilestoneReward milestone, Inventory inventory, bool withClothes, Payload? payload)
    {
        var granted = new List<GrantedRewardItem>();
        foreach (var reward in milestone.rewardItems ?? [])
        {
            if (Core.GetOrDefault<ItemDB>()?.GetItemSafe(reward.itemGuid) is not { } item)
            {
                GameLogger.Error("The milestone {0} cannot pay the unknown item {1}", milestone.id, reward.itemGuid);
                continue;
            }
            if (!withClothes && IsClothing(item)) continue;
            var owned = inventory.GetOrCreateInventoryItemByGUID(item.guid);
            inventory.IncCount(owned, reward.quantity, payload);
            granted.Add(new GrantedRewardItem(item, reward.quantity, owned));
        }
        return granted;
    }

    static void Claim(MilestoneReward milestone, MapProgressData progress)
    {
        progress.SetMilestoneRewardClaimed(milestone.id);
        // A milestone has events of its own: the next reward's must not count its items too.
        AnalyticHelper.rewardCollectGroupData.Clear();
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
        SaveGameAssistant.Save(ESaveCaterogy.MapProgress, force: false);
    }

    static Payload RewardPayload(string eventId) => new() { ["event_id"] = eventId, ["is_reward"] = true };
}
