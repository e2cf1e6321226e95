namespace Purlpaws;

/// <summary>
/// Loads the pictures of what is on sale. Each reference in the <see cref="ItemDB"/> is given back when its holder is
/// destroyed. A load that is cancelled gives null, and so does one that fails, which is logged.
/// </summary>
static class ShopViews
{
    /// <summary>A copy of the item's view, set up as it lies in a chest. The caller destroys it.</summary>
    public static async Task<ItemView?> CopyOf(Item? item, CancellationToken token)
    {
        if (item == null || await Load(item, forceInstantiate: true, token) is not { } view) return null;

        ReleaseWith(view, item);
        view.Setup(item, EItemPartViewMode.ChestView);
        return view;
    }

    public static async Task<Sprite?> SpriteOf(
        Item? item, Component holder, EItemPartViewMode mode = EItemPartViewMode.ChestView)
    {
        if (item == null || await Load(item, forceInstantiate: false, holder.DestroyToken) is not { } view) return null;

        ReleaseWith(holder, item);
        return view.GetPartSprite(mode);
    }

    public static Item? FirstItem(this Package package) =>
        Core.Get<ItemDB>()?.GetItemSafe(package.GetFirstEntry()?.itemGUID);

    /// <summary>The item whose view stands for the whole package.</summary>
    public static Item? CoverItem(this Package package) => Core.Get<ItemDB>()?.GetItemByViewGUID(package.itemViewGUID);

    /// <summary>An image without a sprite would be a white box.</summary>
    public static void ShowOrHide(this Image image, Sprite? sprite) =>
        (image.Sprite, image.Enabled) = (sprite, sprite != null);

    static async Task<ItemView?> Load(Item item, bool forceInstantiate, CancellationToken token)
    {
        try
        {
            return await ItemViewSettings.GetItemViewAsync(item, token, forceInstantiate);
        }
        catch (Exception error)
        {
            if (error is not OperationCanceledException)
                EngineLog.Error($"The view of {item.name} cannot be shown: {error.Message}");
            return null;
        }
    }

    static void ReleaseWith(Component holder, Item item) =>
        holder.DestroyToken.Register(() => Core.GetOrDefault<ItemDB>()?.UnloadAsset(item.guid));
}
