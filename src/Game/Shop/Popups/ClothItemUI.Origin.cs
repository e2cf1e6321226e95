namespace Purlpaws;

// The line that tells where a garment comes from, or from which level.
public sealed partial class ClothItemUI
{
    const float SomeRoom = 1.05f, MuchRoom = 1.2f;

    static readonly LocalizedString _containsFormat = Origin("owned");
    static readonly LocalizedString _shopFormat = Origin("shop"), _shopLockedFormat = Origin("shop_locked");
    static readonly LocalizedString _knitAvailableFormat = Origin("knit"), _knitLockedFormat = Origin("knit_locked");
    static readonly LocalizedString _collectionFormat = Origin("collection"), _specialActiveFormat = Origin("wings");

    public required UIRect _specialRoot { get; init; }
    public required TextProxy _origin { get; init; }

    /// <summary>Marks a garment that only an event gives.</summary>
    public required Node _specialRibbon { get; init; }

    public required Node _wingsGlow { get; init; }

    public void InfoStoreItemSetup(Item item)
    {
        if (PackageHelpers.IsLocked(item))
        {
            _specialRibbon.Active = item.IsSpecialOrigin;
            ShowOrigin(_shopLockedFormat.Format(item.RestrictionLevel + 1), MuchRoom);
        }
        else if (Inventory.AlreadyContains(item.guid)) ShowOrigin(_containsFormat.value, SomeRoom);
        else ShowOrigin(_shopFormat.value, MuchRoom);
    }

    public void InfoNonStoreItemSetup(Item item)
    {
        var way = GarmentWay.Find(item.guid);
        if (way == null) _specialRibbon.Active = item.IsSpecialOrigin;
        SetupInfoOrigin(
            Core.Get<Inventory>()?.GetWearable(item.guid) != null ? _containsFormat.value
            : way is { HasPattern: true } ? _knitAvailableFormat.value
            : item.IsSpecialOrigin ? EventOriginOf(item)
            : way != null ? _knitLockedFormat.Format(way.Level) : "");
    }

    /// <summary>Names the event that has the garment now. Of any other, it is only said that there is one.</summary>
    public static string EventOriginOf(Item item) => GarmentWay.Find(item.guid) switch
    {
        { SoldIn: { } collection } => _collectionFormat.Format(collection.value),
        { WonIn: { } contest } => PrizeOf(contest),
        _ => item.GetCustomOriginValue(),
    };

    public void SetupInfoOrigin(string text) => ShowOrigin(text, SomeRoom);

    /// <summary>The winner's wings name the contest in which they were won.</summary>
    public void SetupForWings(string itemGuid)
    {
        if (itemGuid != GuidHelper.WingsGuid || Core.GetOrDefault<IFashionWeekController>() is not { } contest) return;
        if ((contest.PreviousFashionWeek ?? contest.ActiveFashionWeek) is { } week)
            _origin.text = PrizeOf(week.Title);
        _wingsGlow.Active = true;
    }

    /// <summary>Gives the origin line more room; the panel grows with it.</summary>
    public void ResizeForInfo(float coef) => _specialRoot.Height *= coef;

    static string PrizeOf(LocalizedString contest) =>
        _specialActiveFormat.value.Replace(Character.PREV_FW_TOKEN, contest.value);

    static LocalizedString Origin(string name) => new() { localizationKey = $"cloth/origin/{name}" };

    void ShowOrigin(string text, float room)
    {
        _specialRoot.Node.Active = true;
        _origin.text = text;
        ResizeForInfo(room);
    }
}
