namespace Purlpaws;

/// <summary>
/// Has the player's whole attention: meanwhile the back key answers only to views that lie over it, and the clock of a
/// timed level stands still.
/// </summary>
public interface ILesson
{
    static bool IsAnyShown => Nodes.All<ILesson>().Exists(static it => it.IsShown);

    bool IsShown { get; }
}
