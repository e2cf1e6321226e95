/*
 * Stages the pet in several scenes: each sample pairs a name with a set-up action, and those that
 * enter a level through EnterLevelWith adopt and dress a pet before they tap into play.
 */
namespace Purlpaws;

/// <summary>The player's own pet in its own clothes, wherever it appears.</summary>
sealed class PetSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(Footprint.CatView, "all-dressed", () => Outfitter.Parade()),
        new(Footprint.CatView, "in-a-level", () => EnterLevelWith("dog_corgi")),
        new(Footprint.CatView, "with-a-booster", ShowBadge) { Level = "all-obstacles", Seconds = 0.5 },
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
        // Throws without a current CatView. The badge gets its picture before it becomes visible.
        CatView.current!.SetupPreBooster(Art.Get("board/rainbow"));
        CatView.current.SetPreBoosterVisibility(true);
    }
}
