/*
 * Opens each popup on a fresh Stage and saves the screen a second later, once for every window and
 * language. The table pairs a file name with the action that shows the popup, and Draw runs that
 * action only when the stage is up. Popups about saved games get made-up data from Save.
 */
using Purlpaws.SaveData;

namespace Purlpaws.Tools;

/// <summary>Every popup in each language, in a narrow and a wide window.</summary>
static class PopupPictures
{
    public static readonly (string Name, int Width, int Height)[] Windows = [("narrow", 540, 960), ("wide", 720, 960)];

    /// <summary>
    /// These have to be actions, not finished popups: each is created anew for every picture, on
    /// the stage of that moment.
    /// </summary>
    static readonly (string Name, Action Show)[] popups =
    [
        ("update", () => Helpers.CreateInstance<ForceUpdateUI>(Footprint.ForceUpdatePopup)!.Show(null, true)),
        ("content", () => Helpers.CreateInstance<ForceUpdateUI>(Footprint.IncomingUpdatePopup)!.Show()),
        ("protocol", () => Core.Get<UIManager>()!.ShowProtocolMismatchPopup()),
        ("error", () => NetworkErrorPopup.CreateAndShow(NetworkErrorType.Server)),
        ("retry", () => NetworkErrorPopup.CreateAndShow(NetworkErrorType.NoConnection, null, () => { })),
        ("patience", () => Helpers.CreateInstance<HintUI>(Footprint.LoadingProgress)!.Show()),
        ("saves", () => Helpers.CreateInstance<ResolveSaveDataUI>(Footprint.PopupResolveSave)!
            .ShowComparison(Save(12, 3400, 20), Save(118, 12650, 140), false)),
        ("sure", () => Helpers.CreateInstance<ResolveSaveConfirmationUI>(Footprint.PopupResolveConfirmation)!.Fill(
            Save(118, 12650, 140), new() { localizationKey = "save/online_game" },
            new() { localizationKey = "save/confirm" }, new(2026, 9, 28, 21, 45, 0))),
    ];

    /// <summary>
    /// Builds a save in memory with just the values that the comparison needs; the item names come
    /// from the inventory's initial data.
    /// </summary>
    static PersistedData Save(int level, int coins, int diamonds)
    {
        var items = new Inventory.InventoryInitialData();
        var save = new PersistedData();
        save.importantData.currentLevel = level;
        // Half past six in the evening of the current day, whatever the time of the run, so only
        // the date in the picture changes.
        save.importantData.lastSave = DateTime.Today.AddHours(18.5);
        save.importantData.inventoryData.Add(new InventoryItemData(items.coinsItem, coins));
        save.importantData.inventoryData.Add(new InventoryItemData(items.diamondsItem, diamonds));
        return save;
    }

    public static void Draw(string folder, string[] languages)
    {
        foreach (var (window, width, height) in Windows)
        foreach (var (popup, show) in popups)
        foreach (string language in languages)
        {
            // A new stage for each picture keeps an earlier popup from staying on the screen.
            using var stage = new Stage(width, height, language: language);
            stage.Play(0.05);
            show();
            // Gives the popup a second of game time to appear before the picture is taken.
            stage.Play(1);
            stage.Save(Path.Combine(folder, $"{popup}-{window}-{language}.png"));
        }
    }
}
