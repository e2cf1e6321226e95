using System.Collections;
using LoadScreenType = Purlpaws.FadeController.LoadScreenType;

namespace Shell;

// One change of screen, step by step. Foreign code runs in routines of its own: when it fails, only that one ends.
public partial class SceneManager
{
    IEnumerator Change(Request request)
    {
        _loadState = SceneLoadState.Transition;
        ShowOverlayButton(false);
        Scene? from = CurrentScene == null ? null : SceneName.ToScene(CurrentScene.SceneName);
        var to = SceneName.ToScene(request.Name);
        SceneLoading.SafeInvoke(from, to);

        var fades = request.WithFading ? Core.Get<FadeController>() : null;
        if (fades != null) yield return StartRoutine(fades.WaitFadeIn(LoadScreenTypeOf(from, to)));

        if (CurrentScene.IsAlive())
        {
            yield return StartRoutine(Leave(CurrentScene));
            CurrentScene.Node.Active = false;
        }
        _nextSceneName = request.Next.SceneName;
        yield return StartRoutine(PrepareEngineScene(request));

        request.Next.Node.Active = true;
        _loadState = SceneLoadState.Load;
        yield return StartRoutine(Enter(request));
        if (request.Next != CurrentScene)
        {
            CurrentScene = request.Next;
            SceneHelper.LogEnableScene(request.Name);
        }

        if (fades != null)
        {
            _loadState = SceneLoadState.Fading;
            yield return StartRoutine(fades.WaitFadeOut());
        }
        else
        {
            yield return EndSplash();
        }

        _loadState = SceneLoadState.Completed;
        OnSceneLoaded(to);
        if (queued is { } next)
        {
            queued = null;
            LoadScene(next.Name, next.Context, next.WithFading);
            yield break;
        }
        StartRoutine(BringBackOverlayButton());
    }

    // What a screen does before its first wait can fail too, so it has to happen inside.
    static IEnumerator Leave(PseudoScene scene)
    {
        yield return scene.OnExit();
    }

    static IEnumerator Enter(Request request)
    {
        yield return request.Next.OnEnter(request.Context);
    }

    /// <summary>
    /// The first screen lies behind the splash until that has had its time, and then behind its curtain. A popup that
    /// came now would begin its show unseen.
    /// </summary>
    static IEnumerator EndSplash()
    {
        if (Core.GetOrDefault<ISplash>() is not { } splash) yield break;
        yield return null;
        while (splash.IsAlive() && !splash.SequenceWasComplete) yield return null;
        splash.Alive()?.DestroySplashScreen();
        while (splash.IsAlive()) yield return null;
    }

    IEnumerator PrepareEngineScene(Request request)
    {
        string engineScene = request.Next.Level.ToEngineSceneName();
        if (Scenes.Active != engineScene || request.Context?.ForceReloadEngineScene == true)
        {
            CurrentScene.Alive()?.CleanBeforeSceneDestroyed();
            yield return StartRoutine(LoadEngineScene(engineScene));
        }
        yield return Assets.FreeUnused();
        Art.Tidy();
    }

    static IEnumerator LoadEngineScene(string name)
    {
        yield return Scenes.LoadAsync(name);
    }

    static LoadScreenType LoadScreenTypeOf(Scene? from, Scene to) => (from, to) switch
    {
        (Scene.Splash, Scene.CatScreen) => LoadScreenType.GetReady,
        (Scene.Map or Scene.PreLevel, Scene.PreLevel) => LoadScreenType.GetReady,
        (Scene.CatScreen or Scene.Map or Scene.Shop, Scene.Wardrobe) => LoadScreenType.Wardrobe,
        (Scene.Map or Scene.Wardrobe or Scene.PreLevel, Scene.Knitting) => LoadScreenType.PreparingYarn,
        _ => LoadScreenType.Loading,
    };

    static void ShowOverlayButton(bool visible) =>
        Core.GetOrDefault<OrvantaController>()?.ShowMenuButton(visible, OrvantaController.OverlayState.None);

    /// <summary>The platform's button would lie over a popup.</summary>
    IEnumerator BringBackOverlayButton()
    {
        while (Core.GetOrDefault<UIManager>() is { IsShowingPopup: true } or { IsShowingSystemPopup: true })
            yield return null;
        if (IsSceneFullyLoaded && CurrentScene.IsAlive()) ShowOverlayButton(CurrentScene.DoShowOverlayOnLoad);
    }
}
