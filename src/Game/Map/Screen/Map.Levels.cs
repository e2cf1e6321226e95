using System.Collections;

namespace Purlpaws;

// Starting a level: by its button, by the endless button, or by the bar's Play tab.
public sealed partial class Map
{
    /// <summary>The first tap on each level up to this one is a step of the first hours, for analytics.</summary>
    const int LastFirstStepsLevel = 20;

    const int FewerThanAllStars = 2;

    /// <summary>Raised with the number of the level that is being started.</summary>
    public event Action<int>? onLevelClick;

    /// <summary>Whether the level is being started.</summary>
    public bool OnLevelButtonClick(LevelButton button) =>
        acceptInput && OnLevelButtonClick(button.level, isUnlimited: false);

    public bool OnInfiniteLevelButtonClick() =>
        acceptInput && OnLevelButtonClick(LevelsHelper.GetOrCreateCurrentUnlimitedLevelNumber(), isUnlimited: true);

    public bool OnLevelButtonClick(int level, bool isUnlimited)
    {
        if (IsOpeningSomething) return false;
        LoadLevelAndGoToGame(level, isUnlimited).Forget();
        if (level <= LastFirstStepsLevel) AnalyticHelper.LogDynamicFtue($"tap_icon_level{level}");
        return true;
    }

    /// <summary>
    /// Starts the player's level. At the map's end without endless play, that is the last level that lacks a star.
    /// </summary>
    public void StartCurrentLevel()
    {
        if (!acceptInput) return;
        if (LevelsHelper.IsUnlimitedLevels())
        {
            OnInfiniteLevelButtonClick();
            return;
        }

        int level = Saved.currentLevel, total = Worlds.GetTotalLevels();
        if (level >= total)
            level = Core.Get<LevelDB>()?.FindLastLevelWithStars(FewerThanAllStars, total)?.levelNumber ?? total;
        if (level > StartLevel && level < GetEndLevelInWorld() && mapView is { } view)
        {
            if (GetLevelButton(level) is { } button) OnLevelButtonClick(button);
            else StartRoutine(ScrollAndStartLevel(view, level));
            return;
        }

        if (!LevelsHelper.IsWorldReadyForLevel(level) && LevelsHelper.GetLastDownloadedWorld() is { } last)
            level = Math.Min(level, Worlds.GetEndLevel(last));
        OnLevelButtonClick(level, isUnlimited: false);
    }

    IEnumerator ScrollAndStartLevel(MapView view, int level)
    {
        yield return view.ScrollToLevelCor(level, force: false, withArrow: false);
        if (GetLevelButton(level) is { } button) OnLevelButtonClick(button);
    }

    async Task LoadLevelAndGoToGame(int level, bool isUnlimited)
    {
        LevelProfileAsset? asset;
        SetInputEnabled(false);
        Bar.ShowLoading();
        try
        {
            asset = await LevelsHelper.FindLevel(level);
        }
        finally
        {
            Bar.HideLoading();
            SetInputEnabled(true);
        }

        if (asset == null)
        {
            LevelsHelper.ReportMissingLevel($"Level {level} not associated with Level button");
            return;
        }
        onLevelClick.SafeInvoke(asset.levelNumber);
        EngineLog.Info($"Level selected {asset.guid}");
        LevelsHelper.GoToGame(asset, isUnlimited, reloadsScene: false);
    }
}
