/*
 * Turns chip events of the level's SessionEventBus into counts for quests. Start runs OnStart,
 * which attaches one handler through Listen, and Stop detaches it. The handler tests the event's
 * arguments against the trigger's public fields as they stand at that moment, and FireIf counts 1
 * if they pass.
 */
namespace Purlpaws.EventSystem.Triggers;

// What happens to chips. Random, as a type or a colour, means any.

/// <summary>A chip is destroyed.</summary>
public sealed class ChipDestroyTrigger : BaseTrigger
{
    public ChipType chipType = ChipType.Random;
    public ChipColor chipColor = ChipColor.Random;

    /// <summary>int2.Null for any cell.</summary>
    public int2 coord = int2.Null;

    /// <summary>Only fish and candy count, whatever <see cref="chipColor"/> says.</summary>
    public bool FoodColor;

    public ChipDestroyTrigger() { }

    public ChipDestroyTrigger(ChipType chipType, ChipColor chipColor, int2 coord) =>
        (this.chipType, this.chipColor, this.coord) = (chipType, chipColor, coord);

    protected override object? KeyFields => (chipType, chipColor, coord);

    protected override void OnStart() =>
        Listen<SessionEventBus>(bus => bus.onChipDestroy += OnChipDestroy, bus => bus.onChipDestroy -= OnChipDestroy);

    void OnChipDestroy(ChipType type, ChipColor color, int2 cell)
    {
        // None lets any type through here, just as Random does.
        bool isType = chipType is ChipType.None or ChipType.Random || chipType == type;
        // FoodColor replaces the colour test instead of narrowing it: with chipColor set to Fish,
        // a destroyed Candy chip still passes.
        bool isColor = FoodColor ? color is ChipColor.Fish or ChipColor.Candy
            : chipColor is ChipColor.None or ChipColor.Random || chipColor == color;
        FireIf(isType && isColor && (coord == int2.Null || coord == cell));
    }
}

/// <summary>A special is made.</summary>
public sealed class BonusCreateTrigger : BaseTrigger
{
    public ChipType ChipType = ChipType.Random;
    public ChipColor ChipColor = ChipColor.Random;
    public int levelNumber;
    public bool checkLevelNumber;

    protected override object? KeyFields => (ChipType, ChipColor, levelNumber, checkLevelNumber);

    protected override void OnStart() =>
        Listen<SessionEventBus>(bus => bus.onBonusCreate += OnBonusCreate, bus => bus.onBonusCreate -= OnBonusCreate);

    /// <summary>
    /// Only Random is a wildcard here; None is compared like any other value. The event's level
    /// stands on the left of the comparison and levelNumber on the right, and compOp has no effect
    /// unless checkLevelNumber is set.
    /// </summary>
    void OnBonusCreate(ChipType type, ChipColor color, int level) =>
        FireIf((!checkLevelNumber || Compare(level, levelNumber, compOp))
            && (ChipType == ChipType.Random || ChipType == type)
            && (ChipColor == ChipColor.Random || ChipColor == color));
}

/// <summary>Two specials are swapped into each other, in either order. Both types have to be named.</summary>
public sealed class MixTrigger : BaseTrigger
{
    public ChipIdentity first = ChipIdentity.None;
    public ChipIdentity secondary = ChipIdentity.None;

    protected override void OnStart() =>
        Listen<SessionEventBus>(bus => bus.onMix += Check, bus => bus.onMix -= Check);

    /// <summary>
    /// A pair that fits in both orders still fires once, because both orders are joined in one
    /// condition.
    /// </summary>
    void Check(Tuple<ChipType, ChipColor> a, Tuple<ChipType, ChipColor> b) =>
        FireIf(Fits(first, a) && Fits(secondary, b) || Fits(first, b) && Fits(secondary, a));

    /// <summary>
    /// None as type or colour rejects every chip, so one unset side keeps the whole trigger silent.
    /// Random is a wildcard for the colour only; as a type it has to match literally.
    /// </summary>
    static bool Fits(ChipIdentity wanted, Tuple<ChipType, ChipColor> chip) =>
        wanted is { type: not ChipType.None, color: not ChipColor.None }
        && wanted.type == chip.a && (wanted.color == ChipColor.Random || wanted.color == chip.b);
}
