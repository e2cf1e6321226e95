using System.Collections;

namespace Purlpaws;

// What happens when the disk is full, or the folder can't be written to.
public sealed partial class SaveGameAssistant
{
    const float SecondsToNextAttempt = 2;
    const int FailuresBeforeNotice = 3;

    /// <summary>Tries again until the save is written. The player is told once, and can go on.</summary>
    IEnumerator WatchDisk()
    {
        for (bool isTold = false; ;)
        {
            while (!SaveFiles.HasFailed) yield return null;
            if (!isTold && CanAskPlayer)
            {
                isTold = true;
                Popups?.TellNotSaved();
            }
            yield return Wait.RealSeconds(SecondsToNextAttempt);
            SaveFiles.TryAgain();
        }
    }

    /// <summary>
    /// Tells the player once that the folder of a shared backend takes nothing: all other computers would lack what is
    /// played now. A folder that is away for a while is no trouble, nor is one that another game keeps for a moment.
    /// </summary>
    IEnumerator WatchSharedFolder()
    {
        while (failedUploads < FailuresBeforeNotice || !CanAskPlayer) yield return null;
        Popups?.TellNotShared();
    }

    /// <summary>
    /// At the end of the game, when nothing else may change: as long as the save isn't written, the player chooses
    /// between another attempt and going without it.
    /// </summary>
    public static void WriteOrAsk()
    {
        while (!SaveFiles.Finish() && WantsToTryAgain())
        {
            SaveFiles.TryAgain();
            Preferences.Flush();
        }
    }

    static bool WantsToTryAgain() => Device.Ask(
        LocalizationAssistant.ForSystemBox("start/title"),
        LocalizationAssistant.ForSystemBox("save/not_saved", Folders.Data),
        LocalizationAssistant.ForSystemBox("network/retry"),
        LocalizationAssistant.ForSystemBox("save/quit_anyway")) == false;
}
