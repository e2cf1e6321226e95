using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Starts levels from any screen, and knows which worlds are on this machine.</summary>
public static partial class LevelsHelper
{
    static PersistedData Saved => Core.Get<SaveGameAssistant>()!.userProfile.persistedData;

    public static bool IsWorldReadyForLevel(int level) =>
        IsWorldDownloaded(Core.GetOrDefault<WorldDB>()?.GetWorldWithLevel(level));

    public static bool IsWorldDownloaded(World? world) =>
        world != null && Core.Get<Resolver>()?.IsWorldDownloaded(world.index) == true;

    /// <summary>The last one before the first gap. The first world comes with the game.</summary>
    public static World? GetLastDownloadedWorld() => Core.Get<WorldDB>()?.dataList
        .TakeWhile(static (world, position) => position == 0 || IsWorldDownloaded(world)).LastOrDefault();

    /// <summary>The next level of the map, or in endless play the one on offer.</summary>
    public static Task PlayCurrentLevel() => IsUnlimitedLevels()
        ? LoadLevelAndGoToGame(GetOrCreateCurrentUnlimitedLevelNumber(), isUnlimited: true)
        : LoadLevelAndGoToGame(Saved.importantData.currentLevel, isUnlimited: false);

    /// <summary>False for a level that the player has not reached, or that is missing.</summary>
    public static async Task<bool> PlayLevel(int level) =>
        level <= Saved.importantData.currentLevel && await LoadLevelAndGoToGame(level, isUnlimited: false);

    /// <summary>False for a level that is missing; the player is then told to check the connection.</summary>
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
        var saved = Saved.importantData;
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
