/*
 * Offers three samples: a grid with a card for each ability type, followed by four cards in
 * special states, and the two guide windows. The cards take their abilities from the fashion power
 * map.
 */
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>The abilities on their cards, in their guides, and as they open.</summary>
sealed class AbilitiesSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(Footprint.PowerupUI, "", ShowAllCards),
        new(Footprint.AbilitiesGuideUi, "", () => FpGuideUI.Open(Footprint.AbilitiesGuideUi).Forget()),
        new(Footprint.FPGuideUi, "", () => FpGuideUI.Open(Footprint.FPGuideUi).Forget()),
    ];

    /// <summary>
    /// Takes the first entry of that type, whatever its level. A type without an entry throws here,
    /// so what the samples show has to be in the map.
    /// </summary>
    static Ability Of(AbilityType type) =>
        FashionPowerAbilityMap.Data.Collection.Find(entry => entry.Ability.Type == type)!.Ability;

    static void ShowAllCards()
    {
        var screen = Kit.NewScreen("Cards");
        screen.AddBackdrop();
        var grid = screen.AddGrid("Grid", new(1480, 1780), PowerupUI.Size, new(20));
        foreach (var type in AbilityTypes.All) Add(type);
        Add(AbilityType.TailOnBowl).ShowRecommended();
        Add(AbilityType.FlowerOnBowl).ShowStroke(true);
        Add(AbilityType.LuckyOnBowl).ShowLocked(2100);
        Add(AbilityType.PawOnBowl).ShowLocked();

        PowerupUI Add(AbilityType type) => PowerupUI.Create(Of(type), grid.Node);
    }
}
