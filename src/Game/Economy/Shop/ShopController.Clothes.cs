namespace Purlpaws;

// Buying a garment, which the pet then puts on.
public sealed partial class ShopController
{
    BaseUI? _clothItemUI;

    // TODO(wardrobe): the cloth popup, its purchase and the dressing, with these two events
    public event Action? onClothPopupShow { add { } remove { } }
    public event Action? onClothPurchaseComplete { add { } remove { } }
}
