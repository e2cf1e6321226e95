namespace Purlpaws;

// The pet's score for style, which opens its abilities. Each kind of garment counts once.
public sealed partial class Inventory
{
    const int PatternFactor = 2;

    int _cachedFP;

    public int FashionPowerAmount => _cachedFP + (Core.Exists<ProfileAssistant>() ? Saved.extraFp : 0);

    /// <summary>The garments have been counted; before that, <see cref="FashionPowerAmount"/> is too low.</summary>
    public bool initialFPCalculated { get; private set; }

    public event Action? onInitialFPCalculate;

    static List<FashionPowerEntry> FpEntries => Saved.fpData ??= [];

    /// <summary>Counts a garment if it is new, and doubles it the first time that it has a pattern.</summary>
    /// <returns>False for a garment that is yet to be knitted, which counts only when it is finished.</returns>
    public bool AddFashionPower(Item? item, bool knittedWithPattern = false)
    {
        if (item == null)
        {
            GameLogger.Error("Trying to add FP for NULL item");
            return false;
        }
        if (IsYetToBeKnitted(item)) return false;
        var entry = GetFpEntryForGuid(item.guid);
        if (entry == null) FpEntries.Add(entry = new FashionPowerEntry { guid = item.guid, fp = item.FashionPower });
        if (knittedWithPattern && !entry.patternUsed) (entry.fp, entry.patternUsed) = (entry.fp * PatternFactor, true);

        RecalculateFashionPower(initial: false);
        // The garment's own power, also if it has counted before.
        eventBus.AddFashionPower(item.FashionPower);
        Save();
        return true;
    }

    /// <summary>Counts a garment that has been bought, also for the analytics.</summary>
    public void AddPurchasedFashionPower(Item item)
    {
        if (AddFashionPower(item)) CountPurchasedFashionPower(item.FashionPower);
    }

    /// <param name="initial">The first time in this run: the abilities that the pet has are no news.</param>
    public void RecalculateFashionPower(bool initial)
    {
        _cachedFP = FpEntries.Sum(static entry => entry.fp);
        UserStats.Current.UpdateAbilities(initial);
        _isFpDebugDirty = true;
        if (!initial) return;
        onInitialFPCalculate.SafeInvoke();
        initialFPCalculated = true;
    }

    public FashionPowerEntry? GetFpEntryForGuid(string guid) => Saved.fpData?.Find(entry => entry.guid == guid);

    public bool WasItemKnittedWithPattern(Item? item) =>
        item != null && GetFpEntryForGuid(item.guid) is { patternUsed: true };

    /// <summary>What an owned garment counts for; of any other, what it would bring.</summary>
    public int FashionPowerOf(Item item) =>
        GetWearable(item.guid) != null && GetFpEntryForGuid(item.guid) is { } counted ? counted.fp : item.FashionPower;

    // For the debug panel.

    public void AddExtraFashionPower(int amount)
    {
        Saved.extraFp += amount;
        RecalculateFashionPower(initial: false);
        eventBus.AddFashionPower(amount);
    }

    public void RemoveExtraFashionPower()
    {
        Saved.extraFp = 0;
        RecalculateFashionPower(initial: false);
    }

    public void RemoveAllFashionPower()
    {
        FpEntries.Clear();
        RemoveExtraFashionPower();
    }

    public void DumpFashionPower() => GameLogger.Warn("Total: {0}\nExtra Fp: {1}\n{2}",
        FashionPowerAmount, Saved.extraFp, string.Concat(FpEntries.Select(entry =>
            $"From item  {GetInventoryItemByBaseGUID(entry.guid)?.item?.name ?? entry.guid} - {entry.fp}\n")));
}
