/*
 * Turns a save into the bind values shared by the comparison's cards and the confirmation popup.
 * Of gathers them under fixed keys, and each caller adds its own entries, such as captions, before
 * binding.
 */
using System.Globalization;

namespace Purlpaws;

/// <summary>
/// What tells one save from another: when it was played last, how far it has come and how rich it is.
/// </summary>
static class SaveSummary
{
    static readonly LocalizedString caption = new() { localizationKey = "save/last_played" };
    static readonly LocalizedString today = new() { localizationKey = "save/today" };
    static readonly LocalizedString otherDay = new() { localizationKey = "save/other_day" };
    static readonly Inventory.InventoryInitialData items = new();

    /// <summary>
    /// The time comes separately because the confirmation passes the one noted when the comparison
    /// opened. A level of 0 is shown as 1.
    /// </summary>
    public static BindParams Of(PersistedData data, DateTime lastSave) => new BindParams()
        .Add("txt-lastPlayCaption", caption.value)
        .Add("txt-playedValue", LastPlayed(lastSave))
        .Add("txt-gemCount", CountOf(data, items.diamondsItem))
        .Add("txt-coinCount", CountOf(data, items.coinsItem))
        .Add("txt-currentLevel", Math.Max(1, data.importantData.currentLevel));

    static string LastPlayed(DateTime time)
    {
        var culture = Core.GetOrDefault<LocalizationAssistant>()?.CurrentCulture ?? CultureInfo.InvariantCulture;
        var format = time.Date == Device.Now.Date ? today : otherDay;
        // Both texts get the time as first argument and the date as second.
        return format.Format(time.ToString("t", culture), time.ToString("d", culture));
    }

    /// <summary>
    /// A save without an entry for the item gives "-", while an entry with quantity 0 gives "0".
    /// </summary>
    static string CountOf(PersistedData data, string item) =>
        data.importantData.inventoryData
            .Find(entry => entry.guid == item)?.quantity.ToString(CultureInfo.InvariantCulture) ?? "-";
}
