using System.Collections;

namespace Shell;

/// <summary>
/// One screen of the game. Its object is on while it is the current one and outlives engine scenes; see
/// <see cref="SceneManager"/>.
/// </summary>
public abstract class PseudoScene : Component
{
    /// <summary>Whether the platform's menu button comes back on this screen.</summary>
    public virtual bool DoShowOverlayOnLoad => false;

    /// <summary>The name by which the screen is requested.</summary>
    public abstract string SceneName { get; }

    /// <summary>The engine scene that has to be loaded while it is shown.</summary>
    public abstract EngineScene Level { get; }

    public virtual IEnumerator OnExit() => OnBeforeExit();

    /// <param name="context">What the caller wants to tell this screen; perhaps nothing.</param>
    public virtual IEnumerator OnEnter(SceneContext? context) => OnBeforeEnter(context);

    /// <summary>The last chance to let go of things that go with the engine scene.</summary>
    public virtual void CleanBeforeSceneDestroyed() { }

    /// <summary>Called behind the loading screen or the splash: a screen sets itself up here.</summary>
    protected virtual IEnumerator OnBeforeEnter(SceneContext? context)
    {
        yield break;
    }

    /// <summary>Called behind the loading screen or the splash: a screen tears itself down here.</summary>
    protected virtual IEnumerator OnBeforeExit()
    {
        yield break;
    }
}

/// <summary>What one change of screen tells the next screen. Some screens have a form of their own.</summary>
public class SceneContext
{
    /// <summary>Builds the engine scene anew even if it is the loaded one.</summary>
    public bool ForceReloadEngineScene { get; init; }
}
