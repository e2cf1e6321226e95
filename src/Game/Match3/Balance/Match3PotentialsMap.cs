namespace Purlpaws;

/// <summary>What things are worth to the balancers.</summary>
public sealed class Match3PotentialsMap : ScriptableSettings<Match3PotentialsMap>
{
    int targetChip = 200, simpleChip = 1, fish = 10, simpleBomb = 7, bird = 100, thimble = 1, multiColorBomb = 20,
        duck = 75, extraMoves = 1, stone = 15, blockerLevel = 10, beadBoxColor = 50, basketSpawnAmountMultiplier = 3,
        pinCushionColor = 50;
    int sidePillow = 10, sideHiddenObject = 10;

    /// <summary>Anything that the goal counts.</summary>
    public static int TargetChip => GetInstance().targetChip;

    public static int SimpleChip => GetInstance().simpleChip;
    public static int Fish => GetInstance().fish;
    public static int SimpleBomb => GetInstance().simpleBomb;
    public static int Bird => GetInstance().bird;
    public static int Thimble => GetInstance().thimble;

    /// <summary>The worth of a multicolour chip, for each cell of the board.</summary>
    public static int MultiColorBomb => GetInstance().multiColorBomb;
    public static int Duck => GetInstance().duck;
    public static int ExtraMoves => GetInstance().extraMoves;
    public static int Stone => GetInstance().stone;

    /// <summary>The worth of an obstacle, for each hit that it still takes.</summary>
    public static int BlockerLevel => GetInstance().blockerLevel;
    public static int BeadBoxColor => GetInstance().beadBoxColor;

    /// <summary>The worth of a basket, for each chip that comes out.</summary>
    public static int BasketSpawnAmountMultiplier => GetInstance().basketSpawnAmountMultiplier;
    public static int PinCushionColor => GetInstance().pinCushionColor;

    /// <summary>The worth of a pillow beside a chip that is destroyed.</summary>
    public static int SidePillow => GetInstance().sidePillow;
    public static int SideHiddenObject => GetInstance().sideHiddenObject;

    /// <summary>All these values for the level being played, to weigh moves on a simulated board.</summary>
    public static Potential ToPotential()
    {
        int cells = LevelInPlay.Profile is { } level ? level.width * level.height : 0;
        return new Potential(TargetChip, SimpleChip, Fish, SimpleBomb, Bird, MultiColorBomb * cells, Thimble, Duck,
            ExtraMoves, Stone, BlockerLevel, BeadBoxColor, BasketSpawnAmountMultiplier, PinCushionColor, SidePillow,
            SideHiddenObject);
    }
}
