/*
 * Sets up sample states of the game, each an action listed with a footprint and a name. Three of
 * the four go through EnterLevelWith, which adopts and dresses a pet before it opens a level.
 */
namespace Purlpaws;

/// <summary>The player's own pet in its own clothes, wherever it appears.</summary>
sealed class PetSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(Footprint.CatView, "all-dressed", () => Outfitter.Parade()),
        new(Footprint.CatView, "in-a-level", () => EnterLevelWith("dog_corgi")),
        new(Footprint.CatView, "with-a-booster", ShowBadge),
        new(Footprint.CatView, "in-a-popup", () =>
        {
            EnterLevelWith("cat_black");
            Create<ForceUpdateUI>(Footprint.IncomingUpdatePopup).Show();
        }),
    ];

    static void EnterLevelWith(string pet)
    {
        Outfitter.Adopt(pet);
        Outfitter.DressUp();
        Tap("Tab play");
        AwaitTurn();
    }

    static void ShowBadge()
    {
        EnterLevelWith("cat_white");
        // Needs the level entered first: without a current view this would throw.
        CatView.current!.SetupPreBooster(Art.Get("board/rainbow"));
        CatView.current.SetPreBoosterVisibility(true);
    }
}
