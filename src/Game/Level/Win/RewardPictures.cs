namespace Purlpaws;

/// <summary>Puts items' views on the win screen and into the envelope. One that cannot be loaded is left out.</summary>
static class RewardPictures
{
    /// <summary>A copy of the item's view, or null; destroying it gives its asset back.</summary>
    /// <param name="owned">The player's piece, whose yarns the copy shows.</param>
    public static async Task<ItemView?> Load(
        Item? item, EItemPartViewMode mode, CancellationToken token, InventoryItem? owned = null)
    {
        if (item == null) return null;
        ItemView? view = null;
        try
        {
            view = await ItemLease.Load(item, token);
            if (view == null) return null;
            view.Setup(item, mode);
            view.Node.Active = false;
            if (owned != null) await view.SetupViewParams(owned.itemViewParams);
            token.ThrowIfCancellationRequested();
            view.Node.Active = true;
            return view;
        }
        catch (Exception error)
        {
            if (error is not OperationCanceledException)
                EngineLog.Error($"The reward {item.name} has no picture: {error.Message}");
            view.Alive()?.Node.Destroy();
            return null;
        }
    }

    /// <summary>
    /// Loads the item's view into a square of that size, where it is drawn like the other elements of the canvas.
    /// </summary>
    public static async Task<ItemView?> Place(Item? item, EItemPartViewMode mode, Node parent, float size,
        CancellationToken token, InventoryItem? owned = null)
    {
        if (await Load(item, mode, token, owned) is not { } view) return null;
        // The chest's placement is the one that knows the picture's size.
        float scale = view.chestParams.scale * size / ItemPlacements.Chest.X;
        view.Node.SetParent(parent, keepWorld: false);
        view.Node.MoveFirst();
        (view.Node.LocalPosition, view.Node.LocalScale) = (Vector2.Zero, new Vector2(scale));
        DrawInCanvas(view.Node);
        view.DisableContour();
        return view;
    }

    /// <summary>
    /// Draws an object by its place in the hierarchy, so that it never shows through a popup that opens later.
    /// </summary>
    public static void DrawInCanvas(Node thing)
    {
        thing.SetLayerRecursively("UI");
        foreach (var part in thing.GetAllBelow<Drawable>(inactive: true))
            (part.SortingLayer, part.SortingOrder) = (null, 0);
    }

    /// <summary>The item with that GUID; null, without a message, if the GUID is empty.</summary>
    public static Item? Find(string? guid) =>
        string.IsNullOrEmpty(guid) ? null : Core.GetOrDefault<ItemDB>()?.GetItem(guid);
}
