namespace Purlpaws;

public sealed partial class SessionAssistant
{
    /// <summary>Who or what controls the level now. The player can make moves only in <see cref="Field"/>.</summary>
    public enum State
    {
        None = 0,
        Field = 1,
        Shuffle = 2,
        BonusGame = 3,
        Booster = 4,
        Pause = 5,
        PopupGame = 6,
        PopupTarget = 7,
        PopupNoMoreMoves = 8,
        PopupWin = 9,
        PopupLose = 10,
        PopupPurchaseBooster = 11,
        ClothesAbilities = 12,
    }

    /// <summary>What changed the board last.</summary>
    public enum ClosenessCheck
    {
        Move = 0,
        Booster = 1,
        Bowl = 2,
        Colors = 3,
    }

    /// <summary>How near the goal was after a move.</summary>
    public readonly record struct MoveCloseness(
        int move, int percent, bool boosterUsed, bool bowlUsed, bool chameleonChange);
}
