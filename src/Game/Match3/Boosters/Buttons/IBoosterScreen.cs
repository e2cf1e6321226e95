namespace Purlpaws;

/// <summary>The screen at whose foot the boosters lie.</summary>
public interface IBoosterScreen
{
    /// <summary>The boosters may be tapped: the level is under way, and nothing lies over it.</summary>
    bool isAcceptInput { get; }
}
