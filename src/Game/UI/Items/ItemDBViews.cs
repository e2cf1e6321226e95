namespace Purlpaws;

/// <summary>The shared views of the <see cref="ItemDB"/>'s items.</summary>
public static class ItemDBViews
{
    /// <summary>Loads the item's shared view, and holds it under the item's GUID; null for an unknown item.</summary>
    public static Task<ItemView?> GetItemViewAsync(this ItemDB items, string guid) =>
        items.GetComponentAsync<ItemView>(items.GetViewAssetReference(guid), guid);

    public static Task<ItemView?> GetItemViewAsync(this ItemDB items, string guid, CancellationToken token) =>
        items.GetComponentAsync<ItemView>(items.GetViewAssetReference(guid), guid, token);

    /// <summary>
    /// Loads the shared view with that GUID, and holds it under the same GUID; null if it is unknown.
    /// </summary>
    public static Task<ItemView?> GetItemViewByViewGUIDAsync(
        this ItemDB items, string viewGuid, CancellationToken token) =>
        items.GetComponentAsync<ItemView>(items.GetItemContainerByViewGUID(viewGuid)?.ItemView, viewGuid, token);
}
