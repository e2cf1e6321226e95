namespace Purlpaws;

// One player's progress never goes into the account of another, and none is lost when they take turns: what the backend
// doesn't have yet waits here for its owner.
public sealed partial class SaveGameAssistant
{
    static string KeyOf(string player) => $"{SaveProgressKey}-{Uri.EscapeDataString(player)}";

    /// <summary>Puts the save by for its owner, unless the backend has all of it.</summary>
    public void KeepForOwner()
    {
        string owner = Owner(Document);
        if (owner == "" || Document.commonData.unsentParts == PersistedDataFlags.None) return;
        GameLogger.UserProfile.Info("The save of {0} is not all sent and waits here", owner);
        Write();
        SaveFiles.Move(SaveProgressKey, KeyOf(owner));
    }

    /// <summary>Brings the player's own save into place. False if the running game still has that of another.</summary>
    bool TakeOwnSave(string player)
    {
        string owner = Owner(Document);
        bool isOther = owner != player && (owner != "" || Document.commonData.isDoingLogout);
        // Another player has logged in during the game, which is about to start afresh.
        if (isOther && IsInPlay) return false;

        if (isOther)
        {
            KeepForOwner();
            Document.Clear();
        }
        if (Document.commonData.firstPass && SaveFiles.Read(KeyOf(player)) is { } kept)
        {
            userProfile.persistedData = kept;
            SaveFiles.Move(KeyOf(player), SaveProgressKey);
        }
        return true;
    }

    static string Owner(PersistedData document) =>
        document.importantData.playerOrvantaId is { Length: > 0 } id ? id : document.commonData.loggedOffOrvantaId;
}
