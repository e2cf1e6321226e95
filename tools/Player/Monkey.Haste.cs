namespace Purlpaws.Tools;

// The hasty temper: double and triple clicks, bursts of the back key, buttons that are still on their way, and swaps as
// soon as the board allows them.
public sealed partial class Monkey
{
    const int MostPresses = 4, LeastGap = 3, LongestGap = 18, LongestLook = 30, Patience = 90;

    void ActInHaste(Witness witness)
    {
        switch (chance.Range(0, 100))
        {
            case < 20: PressInHaste(witness, null); break;
            case < 60 when FindButton() is { } button:
                PressInHaste(witness, ScreenAreaOf(button.Node).Center);
                break;
            case < 90 when IsPlayersTurn:
                witness.Note("swap");
                MakeMove();
                break;
            case < 93: PressInHaste(witness, Anywhere()); break;
            case < 95:
                witness.Note("resize");
                ResizeWindow();
                break;
            default:
                witness.Note("swipe");
                SwipeAnywhere();
                break;
        }
    }

    /// <param name="place">Null is the back key.</param>
    void PressInHaste(Witness witness, Vector2? place)
    {
        witness.Aim(place);
        // Now and then the player looks on, or nothing would ever be there to be used.
        witness.Wait(chance.Range(0, chance.Range(0, 6) == 0 ? Patience : LongestLook));
        for (int presses = chance.Range(1, MostPresses + 1); presses > 0; presses--)
        {
            witness.Press();
            if (presses > 1) witness.Wait(chance.Range(LeastGap, LongestGap + 1));
        }
    }
}
