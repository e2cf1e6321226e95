namespace Purlpaws;

/// <summary>What things are worth to the balancers.</summary>
public static class Match3PotentialsMap
{
    /// <summary>Anything that the goal counts.</summary>
    public const int TargetChip = 200;

    public const int SimpleChip = 1;
    public const int Fish = 10;
    public const int SimpleBomb = 7;
    public const int Bird = 100;
    public const int Thimble = 1;

    /// <summary>For each cell of the board.</summary>
    public const int MultiColorBomb = 20;
    public const int Duck = 75;
    public const int ExtraMoves = 1;
    public const int Stone = 15;

    /// <summary>For each hit that an obstacle still takes.</summary>
    public const int BlockerLevel = 10;
    public const int BeadBoxColor = 50;
    public const int BasketSpawnAmountMultiplier = 3;
    public const int PinCushionColor = 50;

    /// <summary>Beside a chip that goes.</summary>
    public const int SidePillow = 10;
    public const int SideHiddenObject = 10;
}
