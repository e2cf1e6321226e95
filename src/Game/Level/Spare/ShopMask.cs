namespace Purlpaws;

/// <summary>Keeps the mask of a shop's list together with what it cuts, for finding faults of layout.</summary>
public sealed class ShopMask : Component
{
    public Component? mask { get; init; }
    public Node? root { get; init; }
    public Component? currentShopPage { get; set; }

    public void Position() => EngineLog.Error($"mask {Node.LocalPosition}");
}
