namespace Purlpaws;

public sealed partial class SessionAssistant
{
    /// <summary>The cell to which the player has moved a chip, and in which direction.</summary>
    public int2 swipeCoord { get; private set; } = int2.Null;
    public Side swipeDirection { get; private set; }

    /// <summary>One swap, from the gesture to the verdict.</summary>
    /// <param name="onlyForMatching">It stands even without a match.</param>
    /// <param name="byAI">No player made it: no move is spent.</param>
    public void SwapByPlayer(Chip a, Slot slotB, bool onlyForMatching = false, bool byAI = false, float swipeSpeed = 1) =>
        throw new NotImplementedException();

    public bool CanSwapByPlayer(Chip chipA, Slot slotB, bool byAI = false) => throw new NotImplementedException();

    /// <summary>Lets two chips react.</summary>
    public void MixChips(Chip a, Chip b) => throw new NotImplementedException();

    /// <summary>Moths that like to flutter now and then.</summary>
    public void AddToIdleAnimationPool(Branch branch) => throw new NotImplementedException();
    public void RemoveFromIdleAnimationPool(Branch branch) => throw new NotImplementedException();
}
