/*
 * Keeps the grids of cells as lists of ItemRowData, whose slots say which cell stands where.
 * CreatePacksRows appends cells at the end. TryRemoveItemFromRowList takes one out and leaves a
 * gap, TryReplaceItemInFirstRawWithNonCat can fill a gap in the first row from further down, and
 * ReformatRows closes what gap remains and drops empty rows.
 */
namespace Purlpaws;

// The grids: rows of three cells, which close up when one is bought.
public sealed partial class ShopUI
{
    public const int MaxItemsInRaw = 3;

    public sealed class ItemRowData(Node row)
    {
        /// <summary>The parent of its cells.</summary>
        public Node Row => row;

        public ShopCurrencyTemplateBase?[] Items { get; } = new ShopCurrencyTemplateBase?[MaxItemsInRaw];

        public int ItemsCount => Items.Count(static cell => cell != null);
        public bool IsEmpty => ItemsCount == 0;
    }

    /// <summary>Fills the last of the rows first.</summary>
    void CreatePacksRows(IEnumerable<Package> packages, PackageTap onClick, int restrictionLevel, Template template,
        List<ItemRowData> rows, Action<Package>? newPkgVisible = null,
        bool allowItemDownload = false, bool specialBackground = false)
    {
        foreach (var package in packages)
        {
            // With two cells in the last row, four packages fill it with one and put three into a
            // new row.
            if (rows is [] or [.., { ItemsCount: MaxItemsInRaw }])
                rows.Add(new ItemRowData(_rawTemplate.Create(_contentRoot)));

            var row = rows[^1];
            var cell = template.Create(row.Row).Get<ShopCurrencyTemplateItem>()!;
            cell.Setup(package, onClick, restrictionLevel, _scrollVisibilityRect, IsNewPkg(package), newPkgVisible,
                allowItemDownload);
            if (specialBackground) cell.ApplySpecialBackground();
            // The count serves as the next free slot, which holds only while the row has no gap
            // before its last cell.
            row.Items[row.ItemsCount] = cell;
        }
    }

    /// <returns>Where the package's cell was.</returns>
    static (int Row, int Slot)? TryRemoveItemFromRowList(List<ItemRowData> rows, Package package)
    {
        foreach (var (index, row) in rows.Index())
        {
            int slot = Array.FindIndex(row.Items, cell => cell?.Pack == package);
            if (slot < 0) continue;

            row.Items[slot]?.Node.Destroy();
            row.Items[slot] = null;
            return (index, slot);
        }
        return null;
    }

    /// <summary>Fills a gap in the first row with a garment from further down; pets are passed over.</summary>
    void TryReplaceItemInFirstRawWithNonCat(int emptySlot)
    {
        // The gap moves to the row that gave the garment. If no row further down has one, it stays
        // where it was.
        foreach (var row in _itemRows.Skip(1))
        {
            int slot = Array.FindIndex(row.Items, static cell => cell?.Pack.itemType == ItemTag.ShopItem);
            if (slot < 0) continue;

            Move(row, slot, _itemRows[0], emptySlot);
            return;
        }
    }

    /// <summary>Passes the one gap on to the end of the grid.</summary>
    static void ReformatRows(List<ItemRowData> rows)
    {
        const int last = MaxItemsInRaw - 1;
        // For example, A_C, DEF, G: the first row becomes AC_ and takes D, the second becomes EF_
        // and takes G, and the third is left empty and goes.
        foreach (var (index, row) in rows.Index())
        {
            int gap = Array.IndexOf(row.Items, null);
            for (; gap is >= 0 and < last && row.Items[gap + 1] != null; gap++)
                (row.Items[gap], row.Items[gap + 1]) = (row.Items[gap + 1], null);

            if (gap == last && rows.ElementAtOrDefault(index + 1) is { Items: [not null, ..] } next)
                Move(next, 0, row, last);
        }

        // Destroyed while still in the list, as the list is the way to their nodes.
        foreach (var row in rows.Where(static row => row.IsEmpty)) row.Row.Destroy();
        rows.RemoveAll(static row => row.IsEmpty);
    }

    static void Move(ItemRowData from, int fromSlot, ItemRowData to, int toSlot)
    {
        (to.Items[toSlot], from.Items[fromSlot]) = (from.Items[fromSlot], null);
        // The node has to follow its slot into the other row; shifts within a row change just the
        // array.
        to.Items[toSlot]?.Node.SetParent(to.Row);
    }
}
