using System.Collections;

namespace Purlpaws;

/// <summary>
/// The player's pet: which one it is, what it is called and what it wears. All that is in the save; a
/// <see cref="CatView"/> only shows it.
/// </summary>
public sealed partial class Character : SingleCoreController, IPet, IPetStats
{
    public const string DEBUG_ADDITIONAL_CHIP_COUNT = "debug_additional_chip_count";

    static readonly CharacterSlotType[] singleSlots =
        [CharacterSlotType.Head, CharacterSlotType.Neck, CharacterSlotType.Chest, CharacterSlotType.Wings];

    InventoryEventBus? _eventBus;

    /// <inheritdoc cref="PlayerSave.HasPet"/>
    public static bool IsChosen => PlayerSave.HasPet;

    /// <summary>The fashion power has been counted. Who comes later than the event asks this.</summary>
    public bool IsStatsReady { get; private set; }

    public event Action? onStatsReady;

    public UserStats currentStats { get; set; } = new();

    // What the player has bought for the start of the next level.
    public StatType preStatType { get; set; }
    public ChipType preChipType { get; set; } = ChipType.None;
    public int preChipNumber { get; set; }

    public UserProfile? userProfile => Core.Get<SaveGameAssistant>()?.userProfile;

    static InventoryEventBus? Bus => Core.GetOrDefault<InventoryEventBus>();

    /// <summary>A new player's pet wears nothing.</summary>
    public void InitFirstPass(Action? done)
    {
        PlayerSave.Character.equippedItems = [.. singleSlots.Select(static slot => new EquippedItemEntry(slot, ""))];
        done?.Invoke();
    }

    /// <param name="chipType">None leaves type and number as they are.</param>
    public void SetPreBoosterStats(StatType statType, ChipType chipType = ChipType.None, int number = 0)
    {
        preStatType = statType;
        if (chipType != ChipType.None) (preChipType, preChipNumber) = (chipType, number);
    }

    /// <summary>Puts what the player has bought for this level on the board.</summary>
    public void AddPreBoosters()
    {
        if (preStatType == StatType.ExtraChips) Core.Get<FieldAssistant>()?.AddPreBoosters(preChipType, preChipNumber);
    }

    public void ClearPreBooster() => (preStatType, preChipType, preChipNumber) = (StatType.None, ChipType.None, 0);

    public void UpdateDebugInfo()
    {
        if (!Core.Exists<DebugPanel>()) return;
        AddButton("Force additional chip generation (1)", 1);
        AddButton("Force additional chip generation (all)", -1);
        AddButton("Clear additional chip generation", 0);

        static void AddButton(string name, int count)
        {
            const string category = "Match3";
            if (DebugPanel.GetDelegate(name, category) == null)
                DebugPanel.AddDelegate(name, category, () => Preferences.SetInt(DEBUG_ADDITIONAL_CHIP_COUNT, count));
        }
    }

    public static void Log(string message, params ReadOnlySpan<object?> values) => EngineLog.Info(
        $"<color=magenta>[Character] ::</color> {(values.IsEmpty ? message : string.Format(null, message, values))}");

    protected override void OnRegister()
    {
        Core.Register<IPet>(this);
        Core.Register<IPetStats>(this);
        CatView.OnCatRelease += OnCatRelease;
        StartRoutine(CountStats());
        StartRoutine(WatchInventory());
        StartRoutine(FindCurrentPet());
    }

    protected override void OnUnregister()
    {
        _catView.Alive()?.onClothClick -= OnClothClick;
        (_catView, _catItemView) = (null, null);
        CatView.OnCatRelease -= OnCatRelease;
        _eventBus?.onItemAdded -= OnAddInventoryItem;
        _eventBus?.onItemKnitted -= OnItemKnitted;
        Core.Unregister<IPet>(this);
        Core.Unregister<IPetStats>(this);
    }

    IEnumerator CountStats()
    {
        yield return WaitForInventory();
        Core.Get<Inventory>()?.RecalculateFashionPower(initial: true);
        IsStatsReady = true;
        onStatsReady.SafeInvoke();
    }

    IEnumerator WatchInventory()
    {
        yield return Helpers.WaitForSubsystemCor<InventoryEventBus>();
        yield return WaitForInventory();
        TidyUp();
        _eventBus = Bus;
        _eventBus?.onItemAdded += OnAddInventoryItem;
        _eventBus?.onItemKnitted += OnItemKnitted;
    }

    IEnumerator FindCurrentPet()
    {
        yield return Helpers.WaitForSubsystemCor<ProfileAssistant>(static profile => profile.isReady);
        yield return WaitForInventory();
        if (Pets.Count > 0) SetupCurrentCatGuid();
    }

    static IEnumerator WaitForInventory() =>
        Helpers.WaitForSubsystemCor<Inventory>(static inventory => inventory.initialized);

    static InventoryItem? Owned(string referenceGuid) => Core.Get<Inventory>()?.GetInventoryItemByGUID(referenceGuid);

    static void Save() => SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
}

/// <summary>What a booster that is bought before a level does.</summary>
public enum StatType
{
    None = 0,
    ExtraChips = 8,
}
