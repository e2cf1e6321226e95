/*
 * Opens the popups that concern the save: a choice between two saves, a comparison to look at, a
 * question after a failed load, and three notices. The choice hands its result to a callback from
 * within a coroutine. The failed-load question keeps its popup in a field, so that one stands at a
 * time and StopAsking can close it.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>Shows what the save has to ask and to tell.</summary>
public sealed class SavePopups : SingleCoreController<ISavePopups>, ISavePopups
{
    AnimatedUI? errorPopup;

    /// <summary>
    /// A service that is missing forbids nothing: only a SessionAssistant whose routine is over, or
    /// a UIManager whose screen is taken, makes this false.
    /// </summary>
    public bool CanAsk => Core.GetOrDefault<SessionAssistant>() is not { IsTargetRoutineOver: true }
        && Core.GetOrDefault<UIManager>() is not { IsScreenFree: false };

    public IEnumerator AskWhichSave(PersistedData local, PersistedData remote, Action<PersistedData> onPicked)
    {
        // Without a popup the routine ends and onPicked is not called.
        if (Helpers.CreateInstance<ResolveSaveDataUI>(Footprint.PopupResolveSave) is not { } popup) yield break;
        popup.Node.KeepAcrossScenes();
        popup.ShowComparison(local, remote, isNewGame: false);
        yield return popup.WaitForSelectData(local, onPicked);
    }

    public void ShowBothSaves(PersistedData local, PersistedData remote)
    {
        if (Helpers.CreateInstance<ResolveSaveDataUI>(Footprint.PopupResolveSave) is not { } popup) return;
        popup.ShowComparison(local, remote, isNewGame: false);
        popup.onDataSelected = _ => popup.HideAndDestroy();
    }

    public void AskToTryAgain(bool isDamaged, Action retry, Action playAnew)
    {
        // While a popup stands, a further call is dropped together with its callbacks.
        if (errorPopup.IsAlive()) return;
        var (tryAgain, beginAnew) = (Closed(retry), Closed(playAnew));
        // Damage goes before the folder check. The network popup gets quit and retry, so playAnew
        // is out of reach there.
        errorPopup = isDamaged ? StartTroublePopup.ShowDamagedSave(tryAgain, beginAnew)
            : LocalBackend.Serves(BackendHelper.GetTovariURL()) ? StartTroublePopup.ShowAwayFolder(
                LocalBackend.Folder is { Length: > 0 } shared ? shared : Folders.Data, tryAgain, beginAnew)
            : NetworkErrorPopup.CreateAndShow(NetworkErrorType.Unknown, Device.Quit, tryAgain);

        Action Closed(Action then) => () =>
        {
            // Emptied before the callback runs, so a retry that asks again at once is not turned
            // away by the check above.
            errorPopup = null;
            then();
        };
    }

    public void StopAsking() => errorPopup.Alive()?.HideAndDestroy();

    public void TellLostSave() => StartTroublePopup.ShowLostSave(SaveFiles.Folder);
    public void TellNotSaved() => StartTroublePopup.ShowNotSaved(Folders.Data);
    public void TellNotShared() => StartTroublePopup.ShowNotShared(LocalBackend.Folder);
}
