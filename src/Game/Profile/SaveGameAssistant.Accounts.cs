namespace Purlpaws;

// One player's progress never goes into the account of another, and none is lost when they take turns: a save that
// makes room for another player's waits here for its owner.
public sealed partial class SaveGameAssistant
{
    /// <summary>The player with whom this start began; empty until the platform has named one.</summary>
    string firstPlayer = "";

    /// <summary>
    /// The save was written by another device, as when the player has copied it to a new computer or restored a backup.
    /// Nobody has said yet which account goes on with it.
    /// </summary>
    bool wasBroughtHere;

    static string KeyOf(string player) => $"{SaveProgressKey}-{Uri.EscapeDataString(player)}";

    /// <summary>Puts the save by, even if the backend has all of it: the change of player may be a mistake.</summary>
    public void KeepForOwner()
    {
        // A game that never began must not take the place of what its player has left here before.
        if (Document.commonData.firstPass) return;
        GameLogger.UserProfile.Info("The save at level {0} waits for its player", Document.importantData.currentLevel);
        string owner = Owner(Document);
        Write();
        SaveFiles.Move(SaveProgressKey, KeyOf(owner));
    }

    /// <summary>
    /// The login and the choice of the save are made for one player: if another comes during the splash, both begin
    /// again. Once the game is in play, <c>ProfileStart</c> handles a change of player.
    /// </summary>
    void WatchPlayerOnSplash()
    {
        if (IsInPlay || hasLeft || PlayerId == "") return;
        if (firstPlayer == "") firstPlayer = PlayerId;
        if (PlayerId == firstPlayer) return;
        Leave();
        Helpers.ResetApp("splash");
    }

    /// <summary>Brings the player's own save into place. False if the running game still has that of another.</summary>
    bool TakeOwnSave(string player)
    {
        string owner = Owner(Document);
        bool isOther = owner != player && (owner != "" || Document.commonData.isDoingLogout);
        // Another player has logged in during the game, which is about to start afresh.
        if (isOther && IsInPlay) return false;

        if (isOther && (wasBroughtHere || !CanLogIn(owner)))
        {
            // The player who is named in the file may never be able to log in on this computer, and the backend has
            // another game's save.
            GameLogger.UserProfile.Info("The save of {0} goes on as that of {1}", owner, player);
            Document.importantData.playerOrvantaId = player;
            Document.commonData.ClearSyncedVersions();
            Document.commonData.dataSyncWasRequested = false;
        }
        else if (isOther)
        {
            KeepForOwner();
            Document.Clear();
        }
        if (Document.commonData.firstPass && SaveFiles.Read(KeyOf(player)) is { } kept)
        {
            userProfile.persistedData = kept;
            SaveFiles.Move(KeyOf(player), SaveProgressKey);
        }
        wasBroughtHere = false;
        return true;
    }

    /// <summary>False for a player whom the local backend doesn't know, as after a change of its folder.</summary>
    static bool CanLogIn(string player) =>
        !LocalBackend.Serves(BackendHelper.GetTovariURL()) || LocalBackend.Open().IsKnown(player);

    static string Owner(PersistedData document) =>
        document.importantData.playerOrvantaId is { Length: > 0 } id ? id : document.commonData.loggedOffOrvantaId;
}
