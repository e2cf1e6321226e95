/*
 * Lists which skeleton, skin and clips present each ability, and registers a template that builds
 * the figure. The controller looks a model up by ability type, and the view then creates the
 * figure by the model's template name, so Register has to run before that. An ability without a
 * model still gets its card and words.
 */
using Purlpaws.Abilities;
using static Purlpaws.Abilities.AbilityType;

namespace Purlpaws;

/// <summary>The little play that shows what an ability does.</summary>
/// <param name="Figure">In content/skeletons/abilities.</param>
public sealed record AbilityHintModel(AbilityType type, string Figure, string? Skin = null)
{
    /// <summary>The plays of all abilities, except the three that give a booster.</summary>
    internal static readonly AbilityHintModel[] All =
    [
        new(ExtraBirdOnStart, "start_bird"),
        new(ExtraFlowerOnStart, "start_flower"),
        new(ExtraButtonOnStart, "start_button"),
        new(BowlFillOnStart, "fill_start"),
        new(BowlFillSpeed, "fill_speed"),
        new(ExtraMovesBonus, "moves_bonus"),
        new(ExtraCoins, "earnings", "win"),
        new(ExtraCoinsDaily, "earnings", "daily_coins"),
        new(ExtraYarnDaily, "earnings", "daily_yarn"),
        new(ExtraMovesDiscount, "discount_moves"),
        new(PinsDiscount, "discount", "pin"),
        new(RainbowDiscount, "discount", "basket"),
        new(ThreadDiscount, "discount", "yarn"),
        new(ClothesDiscount, "discount", "clothes"),
        new(PawBoosterDiscount, "discount", "paw"),
        new(BirdOnBowl, "plate_birds") { shouldShowPlate = true },
        new(FlowerOnBowl, "plate_special", "flower") { shouldShowPlate = true },
        new(ButtonOnBowl, "plate_special", "button") { shouldShowPlate = true },
        new(LuckyOnBowl, "plate_specials") { shouldShowPlate = true },
        new(PawOnBowl, "plate_paw") { shouldShowPlate = true },
        new(TailOnBowl, "plate_tail") { shouldShowPlate = true },
    ];

    /// <summary>The template of the ability's figure.</summary>
    public string animationPrefab => $"AbilityAnimation/{type}";

    /// <summary>Played once, one after the other.</summary>
    public IReadOnlyList<string> startAnimations { get; init; } = ["appear"];

    /// <summary>The clip after those, by the ability's level.</summary>
    public string animationTierKey { get; init; } = "tier{0}_loop";
    /// <summary>
    /// Applies to the tier clip alone: level 3 asks for tier3_loop, or tier1_loop if the figure
    /// lacks it.
    /// </summary>
    public bool isTierAnimationLooped { get; init; } = true;

    /// <summary>
    /// Brings in the view's bowl and scales the figure to 1.1; otherwise it gets 1.35 and sits 100
    /// lower.
    /// </summary>
    public bool shouldShowPlate { get; init; }

    internal static void Register()
    {
        // The name holds the type, not the figure, since several types share one skeleton with
        // different skins.
        foreach (var model in All) Templates.Register(model.animationPrefab, model.Build);
    }

    Node Build()
    {
        var play = new Node(type.ToString()) { Layer = "UI" };
        // Sits on the root node, because the view asks the template for a Skeleton.
        play.Add(new Skeleton { Data = SkeletonData.Get($"abilities/{Figure}"), StartSkin = Skin });
        // The prefix matches "discount_moves" as well as "discount". The text stays empty until
        // OnAbilityAnimationCreated finds it and writes the percentage; its canvas lets it be
        // ordered one above the figure.
        if (Figure.StartsWith("discount", StringComparison.Ordinal))
            play.AddText("Percentage", "", Theme.Title with { Size = 92 }).Node.Add(new Canvas());
        return play;
    }
}
