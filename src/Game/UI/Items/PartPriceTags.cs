namespace Purlpaws;

/// <summary>What an item's view needs of the knitting table. The table is registered in Core under this type.</summary>
public interface IKnittingPrices
{
    int GetItemPartPrice(string partName);

    /// <summary>A new tag that shows the price once, without prefix or discount.</summary>
    IPartPriceTag CreatePriceTag(Price price);
}

/// <summary>The tag of a layer on the needles; it takes the layer's colour and pattern.</summary>
public interface IPartPriceTag : IHasNode
{
    CanvasGroup canvasGroup { get; }

    void SetTagLayer(int layer);
    void SetBackColor(Color color, bool isColored, bool isPreview);
    void SetBackMaterial(Material mat, bool isColored, bool isPreview, Color previewFontColor);
}

/// <summary>
/// Where a part's price tag hangs, seen from the part, by how many degrees it is turned, and where its thread is tied.
/// </summary>
public readonly record struct KnittingPartParams(Vector2 priceTagOffset, float priceTagAngle, Vector2 TiedTo);

/// <summary>A touch on this object counts as one on the part.</summary>
public sealed class ItemPartProxy : Component
{
    public ItemPartView? itemPartView { get; set; }
}
