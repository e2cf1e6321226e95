using System.Collections;
using Purlpaws.DLC;
using State = Purlpaws.ZeppelinController.State;

namespace Purlpaws;

// The next world is fetched while the player nears it, and its zeppelin shows how far that has come.
public sealed partial class Map
{
    const float DownloadPollTime = 0.2f;

    Routine? _worldDownloadCor;
    NoConnectionPopup? connectionPopup;

    /// <summary>The player has tapped the zeppelin, so a download that fails is worth a popup.</summary>
    bool _showConnectionPopup;

    /// <summary>How many levels before a world's end the download of the next world starts.</summary>
    public int NextWorldLoadingThreshold { get; init; } = 20;

    /// <summary>The world after the current one; null if there is none, or it is not enabled.</summary>
    World? NextWorld => Worlds.GetNext(CurrentWorld?.worldGUID) is { enabled: true } next ? next : null;

    public void CheckWorldDownloading(int currentLevel, int startLevel)
    {
        if (startLevel + CurrentWorld?.GetLevelsCount() - NextWorldLoadingThreshold < currentLevel)
            StartWorldDownloadSafe(null, showConnectionPopup: false);
    }

    /// <summary>Starts to download the next world. True while it is still on its way.</summary>
    /// <param name="button">Shows the progress.</param>
    public bool StartWorldDownloadSafe(ZeppelinButton? button, bool showConnectionPopup)
    {
        if (NextWorld is not { } next || Downloads.IsWorldDownloaded(next.index)) return false;
        _showConnectionPopup = showConnectionPopup;
        if (_worldDownloadCor != null) return true;

        Downloads.PreloadWorld(next.index).Forget();
        if (Node.Active && button != null && !Downloads.IsWorldDownloaded(next.index))
            _worldDownloadCor = StartRoutine(WatchDownload(next.index, button));
        return true;
    }

    public State GetActualZeppelinButtonState(ZeppelinButton button)
    {
        if (button.movingSide == ZeppelinController.Side.Down) return State.Available;
        if (NextWorld is not { } next) return State.Missing;
        if (Downloads.IsWorldDownloaded(next.index)) return State.Available;
        return Core.Get<ProfileAssistant>()!.CompletedLastAvailableLevel() ? State.Downloading : State.Missing;
    }

    void OnLevelEnd(int level, bool isUnlimited, bool isWon)
    {
        if (isWon && !isUnlimited) CheckWorldDownloading(level, StartLevel);
    }

    IEnumerator WatchDownload(int world, ZeppelinButton button)
    {
        bool hasGivenUp = false;
        while (button.IsAlive() && !hasGivenUp && !Downloads.IsWorldDownloaded(world))
        {
            bool hasFailed = Downloads.HasAnyErrors || Downloads.IsWorldRetryPending;
            Show(hasFailed ? State.Missing : State.Downloading);
            button.SetDownloadingProgress(Downloads.GetWorldDownloadProgress(world));
            if (hasFailed && _showConnectionPopup)
            {
                connectionPopup = Popups.ShowNoConnectionPopup(Retry, GiveUp);
                connectionPopup?.Show();
                yield return Wait.While(() => connectionPopup.IsAlive());
            }
            yield return Wait.Seconds(DownloadPollTime);
        }
        Show(Downloads.IsWorldDownloaded(world) ? State.Available : State.Missing);
        _worldDownloadCor = null;

        void GiveUp()
        {
            connectionPopup?.HideAndDestroy();
            hasGivenUp = true;
        }

        void Retry()
        {
            connectionPopup?.HideAndDestroy();
            Downloads.ForceRetry();
            Show(State.Downloading);
        }

        // Setting a state starts the zeppelin's clip anew.
        void Show(State state)
        {
            if (button.IsAlive() && button.state != state) button.SetState(state);
        }
    }

    /// <summary>Clouds hide the scenery of the player's world while newer content replaces it.</summary>
    void OnBeforeDLCUpdate(Domain domain, ContentLocation from, List<string> guids)
    {
        if (domain != Domain.Locations || from != ContentLocation.Remote) return;
        if (Worlds.GetWorld(Profile.GetCurrentWorld())?.locations.Exists(place => guids.Contains(place.guid)) == true)
            mapView?.ShowDLCClouds(force: true).Forget();
    }

    void OnDLCLoadComplete(Domain domain, ContentLocation from, List<string> guids)
    {
        // A trip takes its clouds away by itself.
        if (domain != Domain.Locations || from != ContentLocation.Remote || isTravelling) return;
        _acceptInput = true;
        mapView?.HideDLCClouds();
    }
}
