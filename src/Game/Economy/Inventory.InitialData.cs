/*
 * Names the currencies and boosters that Inventory handles by GUID. SetFirstEntryData writes a
 * save record for all six, and FindBooster picks among the last three, so a changed value no
 * longer matches records saved under the old one.
 */
namespace Purlpaws;

public sealed partial class Inventory
{
    /// <summary>The items that the code itself has to know.</summary>
    public sealed partial record InventoryInitialData
    {
        public string coinsItem { get; init; } = "5936bacc-2c97-40d1-bc66-72be32ebac86";
        public string diamondsItem { get; init; } = "45367422-a8e0-4ab7-9712-0b082e64a17c";
        public string couponsItem { get; init; } = "c38357bf-fd81-494b-9006-f5390bf98a30";
        public string pinBoosterItem { get; init; } = "f378d132-872d-4238-b5f6-fd8dd82d7c3f";
        public string basketBoosterItem { get; init; } = "5148d2df-85e7-4505-8b76-13c2e156b71a";
        public string pawBoosterItem { get; init; } = "eb325a20-4c7a-4487-afe4-85d090fb0bae";
    }
}
