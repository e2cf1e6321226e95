using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>Puts abilities' cards on price tags and tooltips.</summary>
public static class AbilityCards
{
    /// <summary>
    /// Names the pet's ability that lowers the price, by its card. Call it before a popup shows, as the buttons make
    /// room for the card.
    /// </summary>
    public static void ShowAbility(this PriceTag price, AbilityType type)
    {
        if (price.discountBadgeRoot?.Rect is not { } place) return;
        if (UserStats.Current.GetAbility(type) is not { } ability)
        {
            price.KillCurrentBadge();
            return;
        }
        var card = PowerupUI.Create(ability);
        card.DestroyCanvas();
        card.onTooltipClick += static card => Tooltip.Show(
            card, card.Ability!.DescriptionLocalizationKey, UserStats.GetAbilityModifier(card.Ability));
        // The percentage is on the tag already.
        card.HideModifier();
        price.SetupDiscountBadge(card.Node);
        card.Node.LocalScale = place.Size / PowerupUI.Size;
    }

    /// <summary>Shows an ability's card once more, beside the text.</summary>
    public static void AddPowerup(this TooltipUI tooltip, PowerupUI card) =>
        tooltip.AddCard(PowerupUI.Create(card.Ability).Node.Rect!);
}
