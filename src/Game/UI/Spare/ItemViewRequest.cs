/*
 * Turns a view's record into a request for the view itself; the two lookups by guid find the
 * record first and then go through GetPrefabAsync.
 */
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Loads the view that a record names.</summary>
public sealed class ItemViewRequest(ItemViewRef reference)
    : ResourceRequest<ItemView>(reference, Core.Get<ItemViewDBLoader>()!)
{
    public ItemView? view => Resource;
}

public static class ItemViewRequests
{
    public static ItemViewRequest GetPrefabAsync(this ItemViewDB views, ItemViewRef reference) => new(reference);

    /// <summary>
    /// Null means that no record was found, so check the result before waiting for it.
    /// </summary>
    public static ItemViewRequest? GetPrefabByViewGuidAsync(this ItemViewDB views, string viewGuid) =>
        views.Get(viewGuid) is { } found ? views.GetPrefabAsync(found) : null;

    public static ItemViewRequest? GetPrefabByModelGuidAsync(this ItemViewDB views, string itemGuid) =>
        views.FindByModel(itemGuid) is { } found ? views.GetPrefabAsync(found) : null;
}
