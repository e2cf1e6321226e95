namespace Purlpaws;

/// <summary>
/// The pet's plate, as the board knows it: food flies there, and a full one lets the pet reach into the board. It
/// registers itself in <see cref="Core"/> under this interface.
/// </summary>
public interface IPlate
{
    /// <summary>The plate of a level that has food; else null.</summary>
    static IPlate? InPlay => Core.GetOrDefault<IPlate>() is { IsEnabled: true } plate ? plate : null;

    bool IsEnabled { get; }
    bool isFull { get; }

    /// <summary>The pet has the board.</summary>
    bool IsInUse { get; }

    /// <summary>A lesson or the feast keeps the plate from being set off, by a tap or by itself.</summary>
    bool BlockedByTutorial { set; }

    /// <summary>Where food flies to.</summary>
    Node incomingPoint { get; }

    /// <summary>Adds fish to the plate. What it can't hold is lost.</summary>
    void CollectFish(int amount, bool animated);

    /// <summary>Empties the plate.</summary>
    void Refresh(bool animated, bool resetUsage);

    void StopEffects();

    /// <summary>Uses the plate's ability after a move.</summary>
    /// <returns>True if it has taken the board.</returns>
    bool ActivateBowlAbility();

    /// <summary>
    /// Uses a full plate that still waits for its tap when the level runs out: the player has earned it.
    /// </summary>
    /// <returns>True if the pet has taken the board.</returns>
    bool UseBeforeLoss();
}
