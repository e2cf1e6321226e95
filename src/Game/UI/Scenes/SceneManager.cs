using System.Collections;

namespace Shell;

/// <summary>
/// Leads the player from screen to screen: leaves the old one behind the loading screen, loads the engine scene that
/// the next one needs, and enters it. Whatever fails on the way is logged, and the player gets the controls back.
/// </summary>
public partial class SceneManager : SingleCoreController, ICurrentScreen
{
    public enum SceneLoadState
    {
        None = 0,

        /// <summary>The old screen is being left.</summary>
        Transition = 1,

        /// <summary>The new screen is being entered.</summary>
        Load = 2,

        /// <summary>The loading screen fades out.</summary>
        Fading = 3,

        /// <summary>No change of screens is going on.</summary>
        Completed = 4,
    }

    readonly record struct Request(PseudoScene Next, string Name, SceneContext? Context, bool WithFading);

    SceneLoadState _loadState = SceneLoadState.Completed;
    string _nextSceneName = "";
    Request? queued;

    /// <summary>All screens of the game.</summary>
    public required IReadOnlyList<PseudoScene> scenes { get; init; }

    public PseudoScene? startScene { get; init; }

    public PseudoScene? CurrentScene { get; private set; }

    public bool IsInTransition => _loadState == SceneLoadState.Transition;
    public bool IsSceneFullyLoaded => _loadState == SceneLoadState.Completed;

    string? ICurrentScreen.Name => CurrentScene?.SceneName;

    public string CurrentLevelName => Scenes.Active;

    /// <summary>Raised when a change begins: from which screen, if any, to which.</summary>
    public event Action<Scene?, Scene>? SceneLoading;

    /// <summary>Raised when the player is on the new screen.</summary>
    public event Action<Scene>? SceneLoaded;

    public PseudoScene? SceneByName(string sceneName)
    {
        foreach (var scene in scenes)
            if (scene.IsAlive() && scene.SceneName == sceneName) return scene;
        return null;
    }

    public T? GetScene<T>() where T : PseudoScene
    {
        // Asked for in every frame of a level: a loop over the interface would allocate.
        for (int i = 0; i < scenes.Count; i++)
            if (scenes[i] is T wanted && wanted.IsAlive()) return wanted;
        return null;
    }

    /// <summary>
    /// Goes to another screen, or enters the current one anew. While the old screen is still being left, another
    /// request is refused. From then on, the next request waits until this change is complete, so that a screen can
    /// send the player on.
    /// </summary>
    public void LoadScene(string sceneName, SceneContext? context = null, bool withFading = true)
    {
        if (Accept(sceneName, context, withFading) is { } request) StartRoutine(Change(request));
    }

    /// <summary>
    /// Goes to another screen like <see cref="LoadScene"/>, as a routine that ends when the player is there, or at once
    /// if the request is refused.
    /// </summary>
    public IEnumerator TryLoadSceneCor(string sceneName, SceneContext? context = null, bool withFading = true)
    {
        // The change runs on this object: the caller may be switched off by it.
        if (Accept(sceneName, context, withFading) is { } request) yield return StartRoutine(Change(request));
        else if (queued?.Name == sceneName) yield return Wait.For(() => IsSceneFullyLoaded);
    }

    /// <summary>Builds the engine scene anew after some time.</summary>
    public void Restart(float delay)
    {
        if (IsSceneFullyLoaded) StartRoutine(Reload());

        IEnumerator Reload()
        {
            _loadState = SceneLoadState.Transition;
            yield return Wait.Seconds(delay);
            yield return StartRoutine(LoadEngineScene(Scenes.Active));
            _loadState = SceneLoadState.Completed;
        }
    }

    protected virtual void OnSceneLoaded(Scene scene)
    {
        // Until the player is on a screen, the content may be what prevents the start.
        Assets.ConfirmStart();
        SceneLoaded.SafeInvoke(scene);
    }

    protected override void OnRegister()
    {
        Node.KeepAcrossScenes();
        Core.Register<ICurrentScreen>(this);
    }

    protected override void OnUnregister() => Core.Unregister<ICurrentScreen>(this);

    protected override void OnStart()
    {
        if (startScene != null) EnterStartScene(startScene);
    }

    void EnterStartScene(PseudoScene start)
    {
        foreach (var scene in scenes)
        {
            if (scene == null) EngineLog.Error("Null reference in scene list.");
            else scene.Node.Active = scene == start;
        }
        CurrentScene = start;
        StartRoutine(start.OnEnter(null));
    }

    Request? Accept(string sceneName, SceneContext? context, bool withFading)
    {
        if (IsInTransition)
        {
            if (sceneName != _nextSceneName) EngineLog.Error("Cannot change scene. Already in transition.");
            return null;
        }
        if (SceneByName(sceneName) is not { } next)
        {
            EngineLog.Error($"Scene not found: {sceneName}");
            return null;
        }
        var request = new Request(next, sceneName, context, withFading);
        if (IsSceneFullyLoaded) return request;

        if (queued == null) queued = request;
        else if (queued.Value.Name != sceneName) EngineLog.Error("Cannot change scene. Already in transition.");
        return null;
    }
}
