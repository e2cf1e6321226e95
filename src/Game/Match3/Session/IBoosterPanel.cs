namespace Purlpaws;

/// <summary>What a hint needs of the boosters' buttons.</summary>
public interface IBoosterPanel
{
    /// <summary>The booster that the player is about to use, or None.</summary>
    BoosterType ActiveBooster { get; }

    void BoosterFlash(BoosterType type);
}
