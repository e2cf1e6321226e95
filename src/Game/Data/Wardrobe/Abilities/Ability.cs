using System.Globalization;
using System.Text.Json.Serialization;
using static Purlpaws.Abilities.AbilityType;

namespace Purlpaws.Abilities;

/// <summary>One ability of the pet at one level, from 1. Its object is shared: don't change it.</summary>
public sealed class Ability
{
    /// <summary>Between an ability for the start and its twin for the plate: 1 and 17 both bring birds.</summary>
    const int TwinBit = 16;

    /// <summary>The abilities that a full plate sets off.</summary>
    public static IReadOnlyList<AbilityType> BowlActivateAbilities { get; } =
        [BirdOnBowl, FlowerOnBowl, ButtonOnBowl, PawOnBowl, TailOnBowl, LuckyOnBowl];

    /// <summary>The player takes one of these into a level; all others are always in force.</summary>
    public static IReadOnlyList<AbilityType> ActiveAbilities { get; } =
    [
        ExtraBirdOnStart, ExtraFlowerOnStart, ExtraButtonOnStart, BowlFillOnStart, BowlFillSpeed, ExtraMovesBonus,
        .. BowlActivateAbilities,
    ];

    public AbilityType Type;
    public int Level;

    [JsonIgnore] public bool IsActive => ActiveAbilities.Contains(Type);
    [JsonIgnore] public bool IsBowlActivateAbility => BowlActivateAbilities.Contains(Type);
    [JsonIgnore] public bool IsBoosterRewardAbility => GetBoosterRewardType() != BoosterType.None;

    [JsonIgnore] public string LocalizationKeyBase => Type.Word() is { } word ? $"ability/{word}/" : "";
    [JsonIgnore] public string TitleLocalizationKey => LocalizationKeyBase + "title";
    [JsonIgnore] public string DescriptionLocalizationKey => LocalizationKeyBase + "description";
    [JsonIgnore] public string Title => Say(TitleLocalizationKey);
    [JsonIgnore] public string Description => Say(DescriptionLocalizationKey);

    public BoosterType GetBoosterRewardType() => Type switch
    {
        PinBoosterReward => BoosterType.Pin,
        MulticolorBoosterReward => BoosterType.Basket,
        PawBoosterReward => BoosterType.PawBooster,
        _ => BoosterType.None,
    };

    public int GetRewardAmount() => 1;

    /// <summary>A level that recommends an active ability recommends its twin too.</summary>
    public bool IsRecommended(AbilityType recommended) => recommended == Type
        || ActiveAbilities.Contains(recommended) && ((int)Type & ~TwinBit) == ((int)recommended & ~TwinBit);

    /// <summary>Puts the ability's strength in for {0}.</summary>
    public string ApplyAbilityModifiersText(string text) => text.Contains("{0}")
        ? string.Format(CultureInfo.InvariantCulture, text, UserStats.GetAbilityModifier(this)) : text;

    public override string ToString() => $"{Type} {Level}";

    string Say(string key) => ApplyAbilityModifiersText(LocalizedString.Of(key));
}

/// <summary>The specials that an ability puts on the board.</summary>
public sealed class ExtraChip(ChipType chipType, ChipColor chipColor, int count)
{
    public ChipType chipType = chipType;
    public ChipColor chipColor = chipColor;
    public int count = count;

    public ExtraChip() : this(default, default, 0) { }

    public ExtraChip(ExtraChip other) : this(other.chipType, other.chipColor, other.count) { }
}
