namespace Purlpaws;

/// <summary>The helpers that a player can use during a level.</summary>
public enum BoosterType
{
    None = 0,
    Pin = 1,
    Basket = 2,
    Clock = 3,
    ExtraMoves = 4,
    Cross = 5,
    PawBooster = 6,
}
