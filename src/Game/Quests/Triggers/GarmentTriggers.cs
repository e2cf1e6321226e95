namespace Purlpaws.EventSystem.Triggers;

// What the player knits, and puts on the pet.

/// <summary>A thing is knitted. The first filter that is set decides; with none, the GUID does.</summary>
public sealed class ItemKnittedTrigger : BaseTrigger
{
    public bool anyItem;
    public bool filterByType;
    public ClothesType type;
    public bool filterByPattern;
    public bool shouldBePattern;
    public string? itemGuid;

    /// <summary>Counts only later knittings of a garment, not the first one.</summary>
    public bool CheckReKnit;

    /// <summary>The start of a timed knitting counts, and the end of a first one doesn't.</summary>
    public bool CheckStartKnitting;

    protected override object? KeyFields => (itemGuid, anyItem, filterByType, type, filterByPattern, shouldBePattern);

    protected override void OnStart()
    {
        Listen<InventoryEventBus>(bus => bus.onItemKnitted += OnItemKnitted, bus => bus.onItemKnitted -= OnItemKnitted);
        Listen<InventoryEventBus>(
            bus => bus.onItemReKnitted += OnItemReKnitted, bus => bus.onItemReKnitted -= OnItemReKnitted);
        Listen<InventoryEventBus>(
            bus => bus.onItemTimeKnitStarted += OnItemStartKnitting,
            bus => bus.onItemTimeKnitStarted -= OnItemStartKnitting);
    }

    void OnItemKnitted(InventoryItem owned) => FireIf(!CheckReKnit && !CheckStartKnitting && Passes(owned));
    void OnItemReKnitted(InventoryItem owned) => FireIf((CheckReKnit || CountsAnew(owned)) && Passes(owned));
    void OnItemStartKnitting(InventoryItem owned) => FireIf(CheckStartKnitting && Passes(owned));

    /// <summary>
    /// A pattern counts on a garment that is knitted again, too. One that takes no time is also told as a new one.
    /// </summary>
    bool CountsAnew(InventoryItem owned) =>
        this is { anyItem: false, filterByType: false, filterByPattern: true, shouldBePattern: true }
        && !CheckStartKnitting && owned.item is { } kind && TimeKnittingManager.TakesTime(kind);

    bool Passes(InventoryItem owned)
    {
        if (anyItem) return true;
        if (owned.item is not { } kind) return false;
        if (filterByType) return kind.clothesType == type;
        return filterByPattern ? IsPatternKnit(owned) == shouldBePattern : kind.guid == itemGuid;
    }

    /// <summary>A knitted part has a pattern that is more than a plain colour.</summary>
    static bool IsPatternKnit(InventoryItem owned) => owned.itemViewParams?.partParams.Exists(part =>
        owned.item?.knittingSettings?.values.Exists(layer => layer.LayerNameTrimmed == part.ItemPartNameTrimmed) == true
        && !string.IsNullOrEmpty(part.patternGUID) && !GuidHelper.IsColorPattern(part.patternGUID)) == true;
}

/// <summary>A timed knitting starts: once for each of its parts in this colour.</summary>
public sealed class KnitYarnUsedTrigger : BaseTrigger
{
    public ChipColor requiredClothColor = ChipColor.Random;

    protected override object? KeyFields => requiredClothColor;

    protected override void OnStart() =>
        Listen<InventoryEventBus>(
            bus => bus.onItemTimeKnitStarted += OnItemStartKnitting,
            bus => bus.onItemTimeKnitStarted -= OnItemStartKnitting);

    void OnItemStartKnitting(InventoryItem owned)
    {
        foreach (var part in owned.itemViewParams?.partParams ?? []) FireIf(part.color == requiredClothColor);
    }
}

/// <summary>The pet puts a thing on, or takes it off.</summary>
public sealed class ItemWearTrigger : BaseTrigger
{
    public enum WearMode
    {
        Wear = 0,
        Unwear = 1,
        Any = 2,
    }

    public WearMode mode;
    public ItemDescription? itemDescription = new();

    protected override object? KeyFields => (mode, itemDescription);

    protected override void OnStart()
    {
        Listen<InventoryEventBus>(
            bus => bus.onNewItemWearOn += OnItemWearOn, bus => bus.onNewItemWearOn -= OnItemWearOn);
        Listen<InventoryEventBus>(bus => bus.onItemWearOff += OnItemWearOff, bus => bus.onItemWearOff -= OnItemWearOff);
    }

    void OnItemWearOn(InventoryItem? owned) =>
        FireIf(mode != WearMode.Unwear && !string.IsNullOrEmpty(owned?.item?.guid) && Matches(owned));

    void OnItemWearOff(InventoryItem? owned) => FireIf(mode != WearMode.Wear && Matches(owned));

    bool Matches(InventoryItem? owned) => owned?.item is { } kind && itemDescription?.Matches(kind) == true;
}
