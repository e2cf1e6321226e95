using System.Collections;

namespace Purlpaws;

/// <summary>How the save asks the player something, or tells what keeps it from being read or written.</summary>
public interface ISavePopups : ISingleCoreControllerContract
{
    /// <summary>
    /// The player is neither at the end of a level, nor between two screens, nor busy with a popup or a lesson: a
    /// question would get lost there.
    /// </summary>
    bool CanAsk { get; }

    /// <summary>Ends when the player has picked one of two saves, or at once if the question can't be shown.</summary>
    IEnumerator AskWhichSave(PersistedData local, PersistedData remote, Action<PersistedData> onPicked);

    /// <summary>Shows two saves as the question does, for testers: whatever is picked only closes it.</summary>
    void ShowBothSaves(PersistedData local, PersistedData remote);

    /// <summary>
    /// Tells the player that the backend can't be asked for a save now, as nobody should begin anew without knowing it.
    /// If the network isn't to blame, trying again may never help: then a new game is offered, too.
    /// </summary>
    /// <param name="isDamaged">The backend has a save that it can't hand over.</param>
    void AskToTryAgain(bool isDamaged, Action retry, Action playAnew);

    /// <summary>Nobody has to try again any more.</summary>
    void StopAsking();

    /// <summary>No readable save was found, neither on this device nor at the backend.</summary>
    void TellLostSave();

    /// <summary>The disk takes nothing.</summary>
    void TellNotSaved();

    /// <summary>The folder of a shared backend takes nothing.</summary>
    void TellNotShared();
}
