namespace Purlpaws;

/// <summary>An obstacle that reaches over the edge of its cell, so that neighbours need a fixed order.</summary>
public interface IReorderable
{
    /// <summary>
    /// Draws the obstacle so many places further back. The board counts such obstacles as it builds them.
    /// </summary>
    void Reorder(int positionIndex);
}
