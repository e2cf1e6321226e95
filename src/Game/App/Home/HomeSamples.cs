/*
 * Puts the home screen into set states, each named by a footprint and a variant. An entry's action
 * plays the visit through the helpers of HomeVisit: it moves in, then presses buttons or picks
 * thumbs by position. What a state needs in the inventory is added before moving in.
 */
using static Purlpaws.Tools.HomeVisit;

namespace Purlpaws;

/// <summary>The home screen, and the choice of pet, name and place.</summary>
sealed class HomeSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(SceneName.Cat, "", () => MoveIn()),
        new(Footprint.MainMenu, "laundry-with-events", ShowEvents),
        new(Footprint.MainMenu, "pets", () =>
        {
            MoveIn("cat_black");
            Press("Edit");
        }),
        new(Footprint.MainMenu, "pet-on-offer", () =>
        {
            MoveIn();
            Press("Edit");
            Pick(2);
        }),
        new(Footprint.LocationUnlockTooltip, "", () =>
        {
            MoveIn();
            Press("Edit", "Places");
            // The sample counts on a locked place at this position, as only such a pick brings up
            // the tooltip.
            Pick(1);
        }) { Seconds = 0 },
        new(Footprint.ToyStorage, "", OpenToys),
        new(Footprint.ToyStorage, "playing", () =>
        {
            OpenToys();
            Tap("Rattle");
        }) { Seconds = 0.7 },
        new(Footprint.MainMenuSelectorUI, "", () =>
        {
            MoveIn();
            Create<MainMenuSelectorUI>(Footprint.MainMenuSelectorUI).OnCatChangeClick();
        }),
    ];

    /// <summary>
    /// Shared by both samples of the storage; the rattle has to be in stock for the second one to
    /// tap it.
    /// </summary>
    static void OpenToys()
    {
        Core.Get<Inventory>()!.IncToy(ToysType.BowTie, 3);
        Core.Get<Inventory>()!.IncToy(ToysType.Rattle, 1);
        MoveIn();
        Press("Toys");
    }

    /// <summary>
    /// Sets the ribbons on the view itself, without an event running: one with a time 20 hours from
    /// now, the other with none.
    /// </summary>
    static void ShowEvents()
    {
        MoveIn(Laundry);
        View.SetTopButton(withToys: true);
        View.FashionWeekRibbon.SetRibbonVisible(true, UnbiasedTime.Now.AddHours(20));
        View.GoldenFishesRibbon.SetRibbonVisible(true, null);
        View.GoldenFishesRibbon.ShowBadge();
    }
}
