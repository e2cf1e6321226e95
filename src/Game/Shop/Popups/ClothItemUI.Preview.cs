namespace Purlpaws;

// The garment itself, on the popup's field.
public sealed partial class ClothItemUI
{
    const float PreviewScale = 1.4f;

    /// <summary>
    /// Loads the item's view; null if it can't be loaded. It is destroyed with the popup, and its asset released.
    /// </summary>
    /// <param name="yarnOf">The colours and patterns to show it in; null for its own.</param>
    internal async Task<ItemView?> LoadPreview(
        Item item, Func<ItemView, ItemViewParams?> yarnOf, int order, CancellationToken token)
    {
        ItemView? preview = null;
        try
        {
            preview = await ItemLease.Load(item, token);
            if (preview == null) return null;
            preview.Node.Active = false;
            var yarn = yarnOf(preview);
            preview.Setup(item, EItemPartViewMode.ChestView);
            await preview.SetupViewParams(yarn);
            DestroyToken.ThrowIfCancellationRequested();
            preview.Node.SetParent(Node, keepWorld: false);
            preview.SetScaleOffset(PreviewScale);
            Helpers.SetRendererLayerAndOrder(preview.Node, DrawLayers.Popup, order, delta: true);
            preview.Node.Active = true;
            return preview;
        }
        catch (Exception error)
        {
            if (error is not OperationCanceledException) EngineLog.Error($"{item.name} cannot be shown: {error}");
            preview?.Node.Destroy();
            return null;
        }
    }
}
