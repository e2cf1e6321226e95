/*
 * Fetches the patches that wait for the logged-in player, applies those the save doesn't list yet,
 * and then has the backend delete them. TryFetchAndApplyPatchData ends with the answer and starts
 * TryDeleteAndApplyPatchData as a routine of its own, which finishes through DeletePatches.
 * PatchState links the two, as the second goes on only from GetSuccess. The save's list
 * appliedPatches decides what is still due.
 */
using System.Collections;

namespace Purlpaws;

// What the game's makers give to a player, exactly once: the gift and its name are saved before the backend is asked to
// delete the gift, and the name is kept until the backend has.
public sealed partial class AccountAssistant
{
    public enum GetPatchStates
    {
        Idle = 0,
        Get = 1,
        GetSuccess = 2,
        GetError = 3,
        /// <summary>
        /// Covers the wait for the belongings and the applying too, not just the request that
        /// deletes.
        /// </summary>
        Delete = 4,
        DeleteSuccess = 5,
        DeleteFailed = 6,
    }

    public GetPatchStates PatchState { get; private set; }

    /// <summary>A routine that ends with the backend's answer; the patches are applied after it.</summary>
    public IEnumerator TryFetchAndApplyPatchData(PersistedData data)
    {
        GameLogger.Backend.Info("TryFetchAndApplyPatchData");
        PatchState = GetPatchStates.Get;
        var request = BackendHelper.GetAdminPatchData(TovariToken);
        yield return Run(request);
        if (request.error is { } error)
        {
            PatchState = GetPatchStates.GetError;
            LogFailure("FetchPatchData", "FetchPatchData rawResult {0}", request.rawResult, error);
            yield break;
        }

        PatchState = GetPatchStates.GetSuccess;
        GameLogger.Backend.Info(Excerpt(request.rawResult));
        GameLogger.Backend.Info("FetchPatchData result success: {0}", Excerpt(request.result?.ToString() ?? "empty"));
        if (request.result is { IsEmpty: false } patches) StartRoutine(TryDeleteAndApplyPatchData(patches, data));
        else GameLogger.Backend.Info("Patch data is null or empty. Skipping delete/apply");
    }

    public IEnumerator TryDeleteAndApplyPatchData(AdminPatchData patches, PersistedData data)
    {
        // GetSuccess is given up before the first wait, so a second call during the work ends
        // here. That patches isn't empty also lets DeletePatches take the first one.
        if (PatchState != GetPatchStates.GetSuccess || patches.IsEmpty) yield break;
        GameLogger.Backend.Info("TryDeleteAndApplyPatchData");
        PatchState = GetPatchStates.Delete;
        yield return Helpers.WaitForSubsystemCor<IBelongings>(static belongings => belongings.initialized);

        if (Core.Get<SaveGameAssistant>() is not { } saves || saves.userProfile.persistedData != data)
        {
            // Another save has been loaded meanwhile. After its own comparison the backend is asked again.
            PatchState = GetPatchStates.Idle;
            yield break;
        }
        var given = data.importantData.appliedPatches;
        // The constructor copies the filtered patches at once, so adding their names below doesn't
        // empty due. With A and B fetched and A in given, only B is applied, yet both are deleted.
        var due = new AdminPatchData(patches.Patches.Where(patch => !given.Contains(patch.Name)));
        given.AddRange(due.Patches.Select(static patch => patch.Name));
        Core.Get<IBelongings>()?.ApplyAdminPatchData(due);
        saves.CheckDirtyFlagsAndSave(withUpload: false);
        // On false the patches stay with the backend; when they are fetched again, the names in
        // given hold them back.
        if (SaveFiles.Finish()) yield return DeletePatches(patches, given);
        PatchState = GetPatchStates.Idle;
    }

    /// <summary>
    /// Patches are sorted newest first, so timestamps 30, 20 and 10 give until 30, and one made
    /// later at 40 is left.
    /// </summary>
    IEnumerator DeletePatches(AdminPatchData patches, List<string> given) =>
        Run(BackendHelper.DeleteAdminPatchData(TovariToken, until: patches.Patches[0].timestamp), deleted =>
        {
            PatchState = GetPatchStates.DeleteSuccess;
            LogSuccess("DeletePatchData", deleted);
            given.RemoveAll(name => patches.Patches.Any(patch => patch.Name == name));
            SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
        }, failed =>
        {
            PatchState = GetPatchStates.DeleteFailed;
            LogFailure("DeletePatchData", "DeletePatchData failed rawResult {0}", failed.rawResult, failed.error!);
        });

    static void LogSuccess(string step, Request<string> request)
    {
        GameLogger.Backend.Info("{0} rawResult {1}", step, Excerpt(request.rawResult));
        GameLogger.Backend.Info("{0} result success: {1}", step, Excerpt(request.result));
    }

    /// <summary>
    /// The rawFormat needs a {0}, which takes the excerpt of rawResult.
    /// </summary>
    static void LogFailure(string step, string rawFormat, string? rawResult, RequestError error)
    {
        GameLogger.Backend.Info(rawFormat, Excerpt(rawResult));
        GameLogger.Backend.Warn("{0} failed with error {1} : {2}", step, error.type, error.message);
    }
}
