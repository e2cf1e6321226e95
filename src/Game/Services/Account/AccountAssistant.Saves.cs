using System.Collections;

namespace Purlpaws;

public sealed partial class AccountAssistant
{
    /// <summary>Sends the named parts as they are now. The backend refuses if another device has been faster.</summary>
    public IEnumerator PushData(PersistedData data, PersistedDataFlags parts, Action onSuccess, Action onFail)
    {
        if (versionCollection == null || Status != Statuses.Online)
        {
            GameLogger.Backend.Warn("The save cannot be sent before the login");
            onFail();
            yield break;
        }

        string id = player, device = DeviceId;
        var expected = versionCollection.ToVersionPair();
        var snapshot = Snapshot.Of(data);
        var sent = Ask(backend => new UploadAnswer(backend.Upload(id, device, expected,
            BackendHelper.Texts(snapshot, parts))));
        yield return sent;

        if (sent.Result is { Heads: { } heads })
        {
            versionCollection = new HeadVersionCollection(heads);
            onSuccess();
            yield break;
        }
        onFail();
        // Without an answer, the next upload is soon enough.
        if (sent.Result == null) yield break;
        GameLogger.Backend.Warn("Push User Data request failed: Conflict version. Reset");
        // Learns what the backend has now, which also starts a synchronisation.
        TryUpdateCurrentUser();
    }

    /// <summary>The save that the backend has; null if it could not be fetched whole.</summary>
    public IEnumerator FetchUserDataCor(Action<PersistedData?> onLoad)
    {
        string id = player;
        var fetched = Ask(backend =>
        {
            var (heads, parts) = backend.Fetch(id);
            return new FetchAnswer(heads, BackendHelper.Document(parts));
        });
        yield return fetched;
        if (fetched.Result is { } answer) versionCollection = new HeadVersionCollection(answer.Heads);
        onLoad(fetched.Result?.Document);
    }

    /// <summary>
    /// Gives the player what the game's makers have sent. It is on the disk before the backend forgets it, and
    /// remembered there, so that it is given exactly once.
    /// </summary>
    public void TryFetchAndApplyPatchData() => StartRoutine(ApplyPatches());

    IEnumerator ApplyPatches()
    {
        string id = player;
        var fetched = Ask(backend => backend.Patches(id));
        yield return fetched;
        if (fetched.Result is not { patches.Count: > 0 } all) yield break;

        yield return Helpers.WaitForSubsystemCor<Inventory>(static inventory => inventory.initialized);
        if (Core.Get<SaveGameAssistant>() is not { } saves || Core.Get<Inventory>() is not { } inventory) yield break;

        var done = saves.userProfile.persistedData.commonData.appliedPatches;
        var due = new AdminPatchData { patches = all.patches.Where(patch => !done.Contains(patch.patch)).ToList() };
        inventory.ApplyAdminPatchData(due);
        done.AddRange(due.patches.Select(static patch => patch.patch));
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: true);
        if (!SaveFiles.Finish()) yield break;

        var deleted = Ask(backend =>
        {
            backend.DeletePatches(id, all);
            return all;
        });
        yield return deleted;
        if (deleted.Result == null) yield break;
        done.RemoveAll(name => all.patches.Exists(patch => patch.patch == name));
        SaveGameAssistant.Save(ESaveCaterogy.Common, force: false);
    }

    /// <param name="Heads">Null if the backend refused.</param>
    sealed record UploadAnswer(VersionKeyPair[]? Heads);

    sealed record FetchAnswer(VersionKeyPair[] Heads, PersistedData Document);
}
