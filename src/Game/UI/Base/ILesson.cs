namespace Purlpaws;

/// <summary>Has the player's whole attention: meanwhile the back key answers only to views that lie over it.</summary>
public interface ILesson
{
    bool IsShown { get; }
}
