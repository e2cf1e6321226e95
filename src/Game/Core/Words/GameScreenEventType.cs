namespace Purlpaws;

/// <summary>Moments of play that are worth a look from the pet.</summary>
public enum GameScreenEventType
{
    BirdCreate = 0,
    FlowerCreate = 1,
    ButtonCreate = 2,
    MulticolorCreate = 3,
    UseSpecialChip = 4,
    UseBoosterPin = 5,
    UseBoosterHorn = 6,
    UseBoosterBasket = 7,
    MultiMatch = 8,
    ChainReaction = 9,
    TargetUpdate = 10,
    EmptyMove = 11,
    Idle = 12,
    GotStar = 13,
    MixUse = 14,
    Feed = 15,
    Victory = 16,
    TargetReached = 17,
    Lose = 18,
    Hint = 19,
    UseBoosterCross = 20,
}
