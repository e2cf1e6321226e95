using Purlpaws.DLC;
using State = Purlpaws.ZeppelinController.State;

namespace Purlpaws;

// The next world is fetched while the player nears it, and its zeppelin shows how far that has come.
public sealed partial class Map
{
    readonly WorldDownload nextWorldDownload;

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
        nextWorldDownload.Start(next.index, button, showConnectionPopup);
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
