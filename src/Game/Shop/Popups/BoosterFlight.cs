namespace Purlpaws;

/// <summary>Flies boosters that have been bought from a popup's picture into the panel that counts them.</summary>
static class BoosterFlight
{
    /// <summary>Added to the sorting orders of the flying booster and of the panel.</summary>
    public const int ViewOrder = 16, PanelOrder = 10;

    /// <summary>
    /// Lets bought boosters of one kind fly into a panel, which opens for this and closes when it has counted them.
    /// </summary>
    /// <param name="bought">How many of those that the player has now are new.</param>
    /// <param name="buttons">The row whose place the panel takes; by default it comes from the screen's edge.</param>
    /// <param name="cb">Also called if there is nothing to show, but not once the popup is gone.</param>
    public static async Task Play(Image from, string itemGuid, int bought, Action? cb, float scale = 1,
        string layer = DrawLayers.Popup, int viewOrder = ViewOrder, int panelOrder = PanelOrder,
        Node? buttons = null)
    {
        var view = await ShopViews.CopyOf(Core.Get<ItemDB>()?.GetItem(itemGuid), from.DestroyToken);
        if (!from.IsAlive()) return;
        if (view == null || CreatePanel(layer, panelOrder) is not { } panel)
        {
            view?.Node.Destroy();
            cb.SafeInvoke();
            return;
        }

        Place(view, from, from.Node, scale, layer, viewOrder);
        if (buttons != null) panel.StandIn(buttons);
        panel.SetupInitialQuantity(itemGuid, Owned(itemGuid) - bought);
        panel.Store(view, Owned(itemGuid), cb, autoDestroy: true);
    }

    public static CollectBoosterUI? CreatePanel(string layer = DrawLayers.Popup, int order = PanelOrder)
    {
        if (Helpers.CreateInstance<CollectBoosterUI>(Footprint.CollectBoosterPopup) is not { } panel) return null;

        Helpers.SetRendererLayerAndOrder(panel.Node, layer, order, delta: true);
        panel.Prepare(layer);
        return panel;
    }

    /// <param name="scale">Times the picture's own.</param>
    public static void Place(
        ItemView view, Image picture, Node at, float scale, string layer = DrawLayers.Popup, int order = ViewOrder)
    {
        Helpers.SetRendererLayerAndOrder(view.Node, layer, order, delta: true);
        view.Node.Position = at.Position;
        view.Node.LocalScale = picture.Node.WorldScale * scale;
    }

    public static int Owned(string itemGuid) =>
        Core.Get<Inventory>()?.GetOrCreateInventoryItemByGUID(itemGuid).quantity ?? 0;
}
