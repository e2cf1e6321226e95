/*
 * Lists states of the map and the party, each under a name and variant with the steps that bring
 * the game there. MapVisit supplies the steps for travelling and tapping. Whatever the pet wears
 * or the player has knitted is set up before ArriveAt.
 */
using static Purlpaws.Tools.MapVisit;

namespace Purlpaws;

/// <summary>The map as the player finds it, and the party at a world's end.</summary>
sealed class MapSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(SceneName.Map, "", () => { }),
        new(SceneName.Map, "second-world", () => ArriveAt(43)),
        new(SceneName.Map, "endless", () => ArriveAt(LastLevel + 1)),
        new(SceneName.Map, "in-a-hat", () =>
        {
            Outfitter.AdoptBramble();
            Outfitter.DressUp();
            ArriveAt(15);
        }),
        PartySample("", "lane_party"),
        PartySample("woolly-downs", "downs_party"),
        PartySample("herring-harbour", "harbour_party"),
        PartySample("mitten-peaks", "peaks_party"),
        PartySample("evergreen-fair", "fair_party"),
        new(Footprint.EventPopup, "diamonds", () => OpenBox(2)) { Seconds = 1.2f },
        new(Footprint.EventPopup, "booster", () => OpenBox(3)) { Seconds = 1.2f },
        new(Footprint.EventDescription, "", () =>
        {
            KnitForParty();
            ArriveAt(40);
        }),
    ];

    static Sample PartySample(string variant, string party) =>
        new(SceneName.MapEvent, variant, () => GoToParty(party)) { Seconds = 2 };

    /// <summary>
    /// The tap finds its box by the name that MapEventUI.AddBox gives it, so both must change
    /// together: 2 is the middle box, 3 the right one.
    /// </summary>
    static void OpenBox(int number)
    {
        GoToParty();
        Play(1.5);
        Tap($"Box {number}");
    }
}
