namespace Purlpaws;

/// <summary>Remembers which screen the player sees, which one came before, and since when.</summary>
public sealed class SceneController : SingleCoreController
{
    double _openSceneTime, _openSceneTimeRealtime;

    public Scene _initialScene { get; init; } = Scene.Splash;

    public Scene PrevScene { get; private set; }
    public Scene CurrentScene { get; private set; }

    /// <summary>A screen is shown now; hearing it twice changes nothing.</summary>
    public void SetSceneEnabled(Scene scene)
    {
        if (scene == CurrentScene) return;
        TellShopAndWardrobe(scene);
        (PrevScene, CurrentScene) = (CurrentScene, scene);
        if (Core.GetOrDefault<ISessionAnalyticsLogger>() is { } session)
        {
            session.LogPlayerExitScreen(PrevScene, GetSceneOpenedTime(realtime: false));
            session.LogPlayerEnterScreen(CurrentScene, 0);
        }
        StartClock();
    }

    /// <summary>Seconds since the current screen was opened.</summary>
    public float GetSceneOpenedTime(bool realtime) =>
        (float)(realtime ? Time.Real - _openSceneTimeRealtime : Time.Now - _openSceneTime);

    protected override void OnRegister()
    {
        CurrentScene = _initialScene;
        StartClock();
    }

    void StartClock() => (_openSceneTime, _openSceneTimeRealtime) = (Time.Now, Time.Real);

    /// <summary>Knitting belongs to the wardrobe: between the two nobody leaves or enters it.</summary>
    void TellShopAndWardrobe(Scene next)
    {
        if (CurrentScene == Scene.Wardrobe && next != Scene.Knitting)
            Core.Map<IWardrobeAnalyticsLogger>(log => log.LogWardrobeExit(next.ToString()));

        if (next == Scene.Shop)
            Core.Map<IShopAnalyticsLogger>(log => log.LogShopVisit(CurrentScene.ToString()));
        else if (next == Scene.Wardrobe && CurrentScene != Scene.Knitting)
            Core.Map<IWardrobeAnalyticsLogger>(log => log.LogWardrobeEnter(CurrentScene.ToString()));
    }
}
