using System.Collections;

namespace Purlpaws;

public sealed partial class SessionAssistant
{
    /// <summary>Mixes the simple chips until there is a move; without one the level is lost.</summary>
    /// <param name="force">Even if there is a move.</param>
    public IEnumerator Shuffle(bool force) => throw new NotImplementedException();

    /// <summary>Exchanges two chips at once; false if something is in the way.</summary>
    public bool SwapSlots(Slot a, Slot b) => throw new NotImplementedException();

    /// <summary>Shakes the picture of the board, which is a board event too.</summary>
    public void ShakeBoard(float strength, float duration) => throw new NotImplementedException();
}
