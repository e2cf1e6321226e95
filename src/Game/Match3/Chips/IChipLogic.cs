using System.Collections;

namespace Purlpaws;

/// <summary>What a chip is and what it does when it goes. A component beside the <see cref="Chip"/>.</summary>
public interface IChipLogic
{
    /// <summary>
    /// The chip that this logic belongs to; for a shared logic of the <see cref="LogicPool"/>, the last chip to get it.
    /// </summary>
    Chip chip { get; set; }

    ChipType GetChipType();

    /// <summary>The whole end of the chip: it fires what it has and gives the chip back, or clears
    /// <see cref="Chip.destroying"/> and lets it live.</summary>
    /// <param name="sender">Who caused it: another chip, or nobody.</param>
    IEnumerator Destroying(object? sender);

    /// <summary>The chip takes part in matches of its colour.</summary>
    bool IsMatchable() => M3Helper.IsMatchable(GetChipType());

    /// <summary>What the chip is worth to the balancers.</summary>
    int GetPotencial();

    /// <summary>
    /// What a chip is worth to the balancers. It is passed in because many chips can share this logic.
    /// </summary>
    int GetPotencial(Chip chip) => GetPotencial();

    /// <summary>Adds all chips that go with a chip, itself first. A chip that is in already is not asked
    /// again.</summary>
    /// <param name="chip">The one that is asked about: many can share a logic.</param>
    /// <param name="secondary">The chip that it is swapped with, or that sets it off.</param>
    /// <param name="isMix">The two react with each other.</param>
    /// <param name="toCrush">If given, it gets the cells whose obstacles are hit; these and most chips are
    /// marked.</param>
    void GetDangeredChips(HashSet<Chip> stack, Chip chip, Chip? secondary, bool isMix, List<int2>? toCrush)
    {
        if (stack.Add(chip) && toCrush != null && IsMarkedByPrediction) chip.willDestroy = true;
    }

    /// <summary>
    /// True if a predicted hit sets <see cref="Chip.willDestroy"/> on the chip; birds leave such chips alone.
    /// </summary>
    bool IsMarkedByPrediction => false;
}

/// <summary>Goes off at a cell that it doesn't belong to: a bird or a booster has carried it there.</summary>
public interface IDistantBomb
{
    Chip chip { get; }
    void DistantExplode(int2 coord);
}

/// <summary>Reacts with the chip that it is swapped with.</summary>
public interface IMixingLogic
{
    /// <summary>Starts the reaction, which calls <see cref="FieldAssistant.OnMixEnd"/> once, and returns.</summary>
    void Mix(MixFunction function, Chip secondary);
}

/// <summary>A logic whose chip can change its colour on the board.</summary>
public interface IDynamicColor
{
    void SetColor(ChipColor color, bool animate);
}

/// <summary>Something that takes at most one hit in a board event.</summary>
public interface ICounterResetter
{
    /// <summary>Protects this from further hits in the current board event.</summary>
    void ResetCounter();
}

/// <summary>A chip or an obstacle that reacts to a touch.</summary>
public interface ITappable
{
    void Tap();
}

/// <summary>An obstacle in a chip that reacts when the chip lands.</summary>
public interface IGravityHitListener
{
    void OnGravityHit();
}
