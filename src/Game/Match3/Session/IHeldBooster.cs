namespace Purlpaws;

/// <summary>
/// The booster in the player's hand, as the board knows it. It is registered in <see cref="Core"/> under this interface
/// until it has acted or is put back.
/// </summary>
public interface IHeldBooster
{
    /// <summary>The booster has begun to act.</summary>
    bool isInUse { get; }

    /// <summary>Ends the use of the booster, and gives the board back to the player.</summary>
    void Cancel();
}
