/*
 * Shows how many toys the player has, in the drawer and on the button that opens it. ToyStorageUI
 * fills each ToyStorageItemUI with a picture and a state, and hears its taps through onClick and
 * onUse. ToyStorageButtonUI needs no drawer: while enabled it follows the inventory's bus and sums
 * the counts afresh at each change to a toy.
 */
namespace Purlpaws;

/// <summary>One toy's place in the drawer; grey while there is none.</summary>
public sealed class ToyStorageItemUI : Component
{
    const float Size = 300;

    public event Action? onClick;

    /// <summary>A tap on a toy that is there.</summary>
    public event Action? onUse;

    public required Button btnClick { get; init; }
    public required Image imageItem { get; init; }
    public required TextProxy counter { get; init; }

    public bool isEnabled { get; private set; }

    internal static ToyStorageItemUI AddTo(IHasNode row, ToysType toy)
    {
        var tile = row.AddItem(toy.ToString(), Size);
        tile.Picture.At(0, Size * 0.12f);
        tile.Node.Add(new ButtonClickSound());
        return tile.Node.Add(new ToyStorageItemUI
        {
            btnClick = tile.Node.Add(new Button()),
            imageItem = tile.Picture,
            counter = tile.Count.AsTimes(),
        });
    }

    /// <summary>
    /// Without a sprite the picture's node is switched off, so no empty image is drawn.
    /// </summary>
    public void SetSprite(Sprite? sprite) => (imageItem.Sprite, imageItem.Node.Active) = (sprite, sprite != null);

    public void SetState(bool enabled)
    {
        // Decides what a tap does: a slot that is off still takes taps and raises onClick, but
        // answers with a nudge instead of onUse.
        isEnabled = enabled;
        imageItem.Material = enabled ? null : ItemViewSettings.GrayMaterial;
        imageItem.Alpha = counter.Label!.Alpha = enabled ? 1 : 0.5f;
    }

    protected override void OnCreate() => btnClick.Clicked += () =>
    {
        onClick.SafeInvoke();
        if (isEnabled) onUse.SafeInvoke();
        else imageItem.Nudge();
    };
}

/// <summary>Keeps the number of all toys on the badge of the drawer's button.</summary>
public sealed class ToyStorageButtonUI : Component
{
    InventoryEventBus? bus;

    public required Badge Badge { get; init; }

    protected override void OnEnable() => this.WaitForSubsystem<Inventory>(static it => it.initialized, inventory =>
    {
        // The bus is kept so that OnDisable leaves the very one that was joined. It stays null if
        // the inventory was not ready in time.
        bus = inventory.eventBus;
        bus.onItemAdded += OnInventoryChanged;
        bus.onItemRemoved += OnInventoryChanged;
        // Changes made before the subscription were not heard, so the badge is filled once here.
        ShowTotal();
    });

    protected override void OnDisable()
    {
        bus?.onItemAdded -= OnInventoryChanged;
        bus?.onItemRemoved -= OnInventoryChanged;
        bus = null;
    }

    void OnInventoryChanged(InventoryItem piece, int amount, Payload payload)
    {
        if (ToyStorageController.IsToy(piece)) ShowTotal();
    }

    /// <summary>
    /// With 2, 0 and 3 of the toys the badge gets 5. Without an inventory each counts as 0.
    /// </summary>
    void ShowTotal() => Badge.Show(Enum.GetValues<ToysType>().Sum(ToyStorageController.CountOf));
}
