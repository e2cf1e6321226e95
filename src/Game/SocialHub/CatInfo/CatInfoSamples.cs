/*
 * Supplies sample views of the window about a look and of the popup about one garment. Each sample
 * names a footprint and a variant, with a script that opens the window through Show and, for a
 * popup, taps a cell in it.
 */
using static Purlpaws.CatInfoWindow;

namespace Purlpaws;

/// <summary>The window about a look, and the popups that open from it.</summary>
sealed class CatInfoSamples : SampleSet
{
    const string Hat = "hat_cabbage_inspector";

    /// <summary>
    /// "everything" asks for three garments and three accessories, at most two full rows of three;
    /// "naked" asks for none and so brings up the picture for an empty list.
    /// </summary>
    protected override Sample[] Samples =>
    [
        new(Footprint.CatInfoWindow, "", static () => Open(Hat)),
        new(Footprint.CatInfoWindow, "everything", static () => Open(
            Hat, "accessory_daisy", "accessory_reading_glasses", "hat_paper_boat")),
        new(Footprint.CatInfoWindow, "naked", static () => Show(NewLook([], null, null, null))),
        new(Footprint.PopupCloth, "seen-on-another", static () =>
        {
            Open(Hat);
            // Show has played 1.5 already. Together that makes 2, the window's longest wait for
            // pictures, and a tap opens no popup before the window is complete.
            Play(0.5);
            Tap("Price");
        }),
        new(Footprint.PopupCloth, "knitted-by-another", static () =>
        {
            Open(Hat);
            Tap("Worn Item");
        }),
    ];

    /// <summary>A pet in that hat, a jumper and a scarf.</summary>
    static void Open(string hat, params string[] accessories)
    {
        Shopper.Become(level: 25, coins: 900);
        Show(NewLook([.. accessories.Select(static name => Dresser.Kind(name).guid)],
            Outfitter.Make(hat), Outfitter.Make(Outfitter.Jumper, 1), Outfitter.Make(Outfitter.Scarf, 2)));
    }

    static CatLook NewLook(string[] accessories, InventoryItem? hat, InventoryItem? jumper, InventoryItem? scarf) =>
        new("", GuidHelper.BLACK_CAT_GUID, "Tora", accessories, hat, jumper, scarf);

    static void Show(CatLook look)
    {
        CatInfoWindow.Show(look, ScreenMode.Voting);
        Play(1.5);
    }
}
