using System.Collections;
using Purlpaws.DLC;
using State = Purlpaws.ZeppelinController.State;

namespace Purlpaws;

/// <summary>The download of the next world, and its zeppelin, which shows how far that has come.</summary>
sealed class WorldDownload(Map map)
{
    const float PollTime = 0.2f;

    Routine? _worldDownloadCor;
    NoConnectionPopup? connectionPopup;

    /// <summary>The player has tapped the zeppelin, so a download that fails is worth a popup.</summary>
    bool _showConnectionPopup;

    static Resolver Downloads => Core.Get<Resolver>()!;

    /// <param name="button">Shows the progress.</param>
    public void Start(int world, ZeppelinButton? button, bool showConnectionPopup)
    {
        _showConnectionPopup = showConnectionPopup;
        if (_worldDownloadCor != null) return;

        Downloads.PreloadWorld(world).Forget();
        if (map.Node.Active && button != null && !Downloads.IsWorldDownloaded(world))
            _worldDownloadCor = map.StartRoutine(Watch(world, button));
    }

    /// <summary>The map is left, and its routines end. The download itself goes on.</summary>
    public void Unwatch()
    {
        _worldDownloadCor = null;
        connectionPopup.Alive()?.Node.Destroy();
    }

    IEnumerator Watch(int world, ZeppelinButton button)
    {
        bool hasGivenUp = false;
        while (button.IsAlive() && !hasGivenUp && !Downloads.IsWorldDownloaded(world))
        {
            bool hasFailed = Downloads.HasAnyErrors || Downloads.IsWorldRetryPending;
            Show(hasFailed ? State.Missing : State.Downloading);
            button.SetDownloadingProgress(Downloads.GetWorldDownloadProgress(world));
            if (hasFailed && _showConnectionPopup)
            {
                connectionPopup = Core.Get<UIManager>()!.ShowNoConnectionPopup(Retry, GiveUp);
                connectionPopup?.Show();
                yield return Wait.While(() => connectionPopup.IsAlive());
            }
            yield return Wait.Seconds(PollTime);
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
}
