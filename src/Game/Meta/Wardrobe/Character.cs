using System.Collections;

namespace Purlpaws;

/// <summary>The player's pet and what it wears.</summary>
public sealed partial class Character : SingleCoreController
{
    static readonly CharacterSlotType[] slots =
        [CharacterSlotType.Head, CharacterSlotType.Neck, CharacterSlotType.Chest, CharacterSlotType.Wings];

    /// <summary>The player has a pet. New ones choose theirs before the first level.</summary>
    public static bool IsChosen => Core.GetOrDefault<SaveGameAssistant>() is
    { userProfile.persistedData.characterData.currentCatGUID: not (null or "") };

    public bool IsStatsReady { get; private set; }

    public event Action? onStatsReady;

    static CharacterData Saved => Core.Get<SaveGameAssistant>()!.userProfile.persistedData.characterData;

    protected override void OnRegister() => StartRoutine(Prepare());

    IEnumerator Prepare()
    {
        yield return Helpers.WaitForSubsystemCor<ProfileAssistant>(static profile => profile.isReady);
        yield return Helpers.WaitForSubsystemCor<Inventory>(static inventory => inventory.initialized);
        Core.Get<Inventory>()?.RecalculateFashionPower(initial: true);
        IsStatsReady = true;
        onStatsReady.SafeInvoke();
    }

    /// <summary>A new player's pet wears nothing.</summary>
    public void InitFirstPass(Action done)
    {
        Saved.equippedItems.Clear();
        foreach (var slot in slots) Saved.equippedItems.Add(new EquippedItemEntry(slot, ""));
        done();
    }

    /// <summary>Puts a thing on in its slot, in place of what was there.</summary>
    public void DressItem(InventoryItem item, bool withSound)
    {
        if (item.item is not { charSlotType: not CharacterSlotType.None } kind) return;
        var worn = Saved.equippedItems;
        worn.RemoveAll(entry => entry.slotType == kind.charSlotType);
        worn.Add(new EquippedItemEntry(kind.charSlotType, item.referenceGUID));
        SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
    }
}
