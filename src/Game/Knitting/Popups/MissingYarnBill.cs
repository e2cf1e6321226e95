namespace Purlpaws;

/// <summary>
/// What has to be bought before a garment can be finished. The price on the table, the one in the popup and the
/// payment all come from here, so they agree.
/// </summary>
public sealed class MissingYarnBill
{
    readonly List<(Package Package, int Count)> lines = [];

    /// <param name="coils">How many are lacking of each plain yarn.</param>
    /// <param name="patterns">And of each pattern.</param>
    public MissingYarnBill(
        IReadOnlyDictionary<InventoryItem, int> coils, IReadOnlyDictionary<InventoryItem, int> patterns)
    {
        Add(Core.Get<StoreDB>()?.FindPackageByGUID(GuidHelper.YarnRefillPackageId), coils.Values.Sum());
        foreach (var (pattern, lack) in patterns)
        {
            var package = Helpers.GetPatternPackage(pattern);
            int inOne = Math.Max(1, package?.GetByGUID(pattern.baseGUID)?.quantity ?? 1);
            Add(package, (lack + inOne - 1) / inOne);
        }
    }

    /// <summary>The plain yarn first, as one line.</summary>
    public IReadOnlyList<(Package Package, int Count)> Lines => lines;

    /// <summary>All yarn on the bill can be bought for coins.</summary>
    public bool IsOnSale { get; private set; } = true;

    /// <summary>The price of all lines in coins. Each line is rounded by itself, as the store does.</summary>
    public int Total(int discount) =>
        lines.Sum(line => line.Package.GetPriceWithExternalDiscount(discount, line.Count));

    void Add(Package? package, int count)
    {
        if (count < 1) return;
        if (package is { Price.type: PriceType.Coins }) lines.Add((package, count));
        else IsOnSale = false;
    }
}
