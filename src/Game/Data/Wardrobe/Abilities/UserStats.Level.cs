using Purlpaws.Abilities;

namespace Purlpaws;

// What the chosen ability does in a level.
public sealed partial class UserStats
{
    public bool HasExtraChipsOnStart => StartChip != ChipType.None;
    public bool HasBowlFillOnStartModifier => SelectedActiveAbilityType == AbilityType.BowlFillOnStart;
    public bool HasBowlFillSpeedModifier => SelectedActiveAbilityType == AbilityType.BowlFillSpeed;

    /// <summary>Moves that are bought come with a flower.</summary>
    public bool ExtraMovesBonusEnabled => SelectedActiveAbilityType == AbilityType.ExtraMovesBonus;

    // Per cent of the plate, also while another ability is chosen.
    public int BowlFillOnStartModifier => TryGetModifier(AbilityType.BowlFillOnStart);
    public int BowlFillSpeedModifier => TryGetModifier(AbilityType.BowlFillSpeed);

    public Dictionary<Ability, ExtraChip> ExtraChipsOnStart =>
        HasExtraChipsOnStart && SelectedActiveAbility is { } ability
            ? new() { [ability] = new ExtraChip(StartChip, ChipColor.Random, TryGetModifier(ability.Type)) }
            : new();

    /// <summary>Moves on top of the level's limit.</summary>
    public int ExtraMoves => 0;

    public int ExtraScorePerCent => 0;

    // A double tap sets off … No ability switches these on.
    public bool BirdTapDestroyEnabled { get; set; }
    public bool BombTapDestroyEnabled { get; set; }
    public bool CrossTapDestroyEnabled { get; set; }

    // Birds that fly along when a bird is mixed with …
    public int AdditionalBirdsOnBirdBirdMix => 0;
    public int AdditionalBirdsOnBirdBombMix => 0;
    public int AdditionalBirdsOnBirdCrossMix => 0;
    public int AdditionalBirdsOnBirdHorBombMix => 2;
    public int AdditionalBirdsOnBirdVertBombMix => 2;

    internal ChipType StartChip => SelectedActiveAbilityType switch
    {
        AbilityType.ExtraBirdOnStart => ChipType.Bird,
        AbilityType.ExtraFlowerOnStart => ChipType.SimpleBomb,
        AbilityType.ExtraButtonOnStart => ChipType.CrossBomb,
        _ => ChipType.None,
    };
}
