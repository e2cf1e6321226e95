using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Starts levels from any screen, and knows which worlds are on this machine.</summary>
public static partial class LevelsHelper
{
    /// <summary>The level that is played next; 0 while endless play has not chosen any.</summary>
    public static int NextLevel =>
        IsUnlimitedLevels() ? PlayerSave.Important.currentUnlimLevel : PlayerSave.Important.currentLevel;

    /// <summary>The newest level is won and there is none after it.</summary>
    public static bool CompletedLastAvailableLevel(this ProfileAssistant profile) =>
        profile.userProfile.GetStars(profile.CurrentLevel) != 0
        && Core.Get<LevelDB>()?.FindLevelInfo(profile.CurrentLevel + 1) == null;

    public static bool IsWorldReadyForLevel(int level) =>
        IsWorldDownloaded(Core.GetOrDefault<WorldDB>()?.GetWorldWithLevel(level));

    public static bool IsWorldDownloaded(World? world) =>
        world != null && Core.Get<Resolver>()?.IsWorldDownloaded(world.index) == true;

    /// <summary>The last world before the first gap in the downloads. The first world comes with the game.</summary>
    public static World? GetLastDownloadedWorld() => Core.Get<WorldDB>()?.dataList
        .TakeWhile(static (world, position) => position == 0 || IsWorldDownloaded(world)).LastOrDefault();

    /// <summary>The next world, if the player has come to it and the pet has yet to fly there.</summary>
    public static World? WorldToFlyTo()
    {
        if (Core.GetOrDefault<WorldDB>() is not { } worlds) return null;
        var saved = PlayerSave.Important;
        var next = worlds.GetNext(worlds.GetWorldWithLevel(saved.previousAvatarLevel)?.worldGUID);
        return next is { enabled: true } && next == worlds.GetWorldWithLevel(saved.currentLevel)
            && IsWorldDownloaded(next) ? next : null;
    }

    /// <summary>
    /// The way to the level leads over the map: its world is still to be downloaded, or the pet has to fly there first.
    /// </summary>
    public static bool LeadsOverMap(int level) => !IsWorldReadyForLevel(level)
        || (WorldToFlyTo() is { } next && next == Core.Get<WorldDB>()!.GetWorldWithLevel(level));

    /// <summary>
    /// Starts the next level of the map, or in endless play the one on offer. If the pet has yet to fly to a new world,
    /// the map opens instead.
    /// </summary>
    public static async Task PlayCurrentLevel()
    {
        if (IsUnlimitedLevels())
            await LoadLevelAndGoToGame(GetOrCreateCurrentUnlimitedLevelNumber(), isUnlimited: true);
        else if (WorldToFlyTo() != null)
        {
            // The map shows it again, with its own tab lit. First, as loading would keep it from leaving the quests.
            Core.GetOrDefault<UIBottomPanelManager>()?.HideUI(animated: false);
            // Built anew, or the popup that led there would still lie over it.
            Core.Get<SceneManager>()?.LoadScene(SceneName.Map, new SceneContext { ForceReloadEngineScene = true });
        }
        else await LoadLevelAndGoToGame(PlayerSave.Important.currentLevel, isUnlimited: false);
    }

    /// <summary>Starts a level. False if the player has not reached it, or if it is missing.</summary>
    public static async Task<bool> PlayLevel(int level) =>
        level <= PlayerSave.Important.currentLevel && await LoadLevelAndGoToGame(level, isUnlimited: false);

    /// <summary>
    /// Loads a level and starts it. False if it is missing; the player is then told to check the connection.
    /// </summary>
    public static async Task<bool> LoadLevelAndGoToGame(int level, bool isUnlimited)
    {
        if (await FindLevel(level) is not { } asset)
        {
            ReportMissingLevel($"Can't find Level {level}");
            return false;
        }
        // While it was loading, the player may have chosen another way.
        if (Core.Get<SceneManager>() is { IsInTransition: false }) GoToGame(asset, isUnlimited, reloadsScene: true);
        return true;
    }

    internal static async Task<LevelProfileAsset?> FindLevel(int level) =>
        Core.Get<LevelDB>() is { } levels && levels.FindLevelInfo(level) is { } info
            ? await levels.LoadLevelProfile(info) : null;

    internal static void GoToGame(LevelProfileAsset asset, bool isUnlimited, bool reloadsScene)
    {
        var saved = PlayerSave.Important;
        if (saved.currentLevel == asset.levelNumber) saved.lastClickedLevel = saved.currentLevel;
        Core.Get<SceneManager>()?.LoadScene(SceneName.Game, new GameSceneContext
        {
            LevelProfileAsset = asset,
            isUnlimitedLevel = isUnlimited,
            ForceReloadEngineScene = reloadsScene,
        });
        Core.GetOrDefault<UIBottomPanelManager>()?.HideUI(animated: false);
    }

    internal static void ReportMissingLevel(string message)
    {
        EngineLog.Error(message);
        NetworkErrorPopup.CreateAndShow(NetworkErrorType.NoConnection, null, null);
    }
}
