namespace Purlpaws;

public sealed partial class Inventory
{
    /// <summary>The items that the code itself has to know.</summary>
    public sealed partial record InventoryInitialData
    {
        public string coinsItem { get; init; } = "5936bacc-2c97-40d1-bc66-72be32ebac86";
        public string diamondsItem { get; init; } = "45367422-a8e0-4ab7-9712-0b082e64a17c";
    }
}
