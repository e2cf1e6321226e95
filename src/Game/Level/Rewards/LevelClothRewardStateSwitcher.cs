namespace Purlpaws;

/// <summary>A pillow with a garment: in chains, to be claimed or knitted, on the needles, or done.</summary>
public sealed class LevelClothRewardStateSwitcher : LevelRewardStateSwitcherBase
{
    public required Node _chainRoot { get; init; }
    public required Node _pillowShine { get; init; }

    /// <summary>
    /// The area that takes taps, also while the garment is on the needles and the <see cref="Plate"/> is hidden.
    /// </summary>
    public required Node _button { get; init; }

    public required Node Plate { get; init; }
    public required TextProxy _buttonText { get; init; }
    public required Particles _sparksParticles { get; init; }
    public required BaseTimer _timer { get; init; }

    public LocalizedString _claimText { get; init; } = new() { localizationKey = "map/claim" };
    public LocalizedString _knitText { get; init; } = new() { localizationKey = "map/knit" };
    public LocalizedString _reknitText { get; init; } = new() { localizationKey = "map/reknit" };

    public Item? _item { get; private set; }

    public override void Init(bool active, bool hasParams, bool claimed, Item? item)
    {
        _item = item;
        bool isKnitting = ItemIsKnitting(item?.guid), isKnitItem = item?.itemTag == ItemTag.KnittingItem;

        _sparksParticles.Node.Active = active && !claimed;
        _chainRoot.Active = !active;
        _pillowShine.Active = active && !(claimed && (isKnitting || (isKnitItem && hasParams)));
        Plate.Active = active && (!claimed || (!isKnitting && (isKnitItem || hasParams)));
        _button.Active = Plate.Active || (active && isKnitting);
        _buttonText.Say((hasParams ? _reknitText : isKnitItem ? _knitText : _claimText).localizationKey);
        _timer.Node.Active = isKnitting;
        if (isKnitting) _timer.Setup(GetFinishKnitTime(item?.guid));
    }

    protected override void OnCreate() => _timer.OnTimeExpired += OfferToTakeOffNeedles;

    void OfferToTakeOffNeedles()
    {
        _timer.Node.Active = false;
        _pillowShine.Active = Plate.Active = true;
        _buttonText.Say(_claimText.localizationKey);
    }

    static bool ItemIsKnitting(string? baseGuid) =>
        TimeKnittingManager.IsKnittingNow() && TimeKnittingManager.ItemIsKnitting(KnittedCopyOf(baseGuid));

    static DateTime GetFinishKnitTime(string? baseGuid) =>
        TimeKnittingManager.GetFinishKnitTime(KnittedCopyOf(baseGuid));

    /// <summary>The reference GUID of the player's knitted copy of a garment; empty if there is none.</summary>
    static string KnittedCopyOf(string? baseGuid) =>
        Core.GetOrDefault<Inventory>()?.GetItemWithParamsByBaseGUID(baseGuid)?.referenceGUID ?? "";
}
