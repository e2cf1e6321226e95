using System.Collections;

namespace Purlpaws;

/// <summary>
/// Hides a change of screen behind the loading screen, and keeps fingers and keys away until it is over.
/// </summary>
public sealed class FadeController : SingleCoreController
{
    /// <summary>The texts of the loading screen.</summary>
    public enum LoadScreenType
    {
        GetReady = 0,
        Album = 1,
        Wardrobe = 2,
        DoYouKnow = 3,
        Loading = 4,
        PreparingYarn = 5,
    }

    LoadingScreen? _loadingUI;
    bool _allowToMakeScreenShot = true;

    /// <summary>The loading screen comes or goes.</summary>
    public bool IsFading { get; private set; }

    public void FadeIn(LoadScreenType type, Action? callback = null) => StartRoutine(WaitFadeIn(type, callback));
    public void FadeOut(Action? callback = null) => StartRoutine(WaitFadeOut(callback));

    /// <summary>
    /// Shows the loading screen. The player can do nothing until <see cref="WaitFadeOut"/> has ended.
    /// </summary>
    public IEnumerator WaitFadeIn(LoadScreenType type, Action? callback = null)
    {
        UIEvents.Enabled = false;
        var hold = new PopupHold();
        hold.Take(this);
        while (IsFading) yield return null;

        IsFading = true;
        yield return StartRoutine(Show(type));
        Art.IsHidden = true;
        IsFading = false;
        callback.SafeInvoke();
        hold.LetGo();
    }

    public IEnumerator WaitFadeOut(Action? callback = null)
    {
        var hold = new PopupHold();
        hold.Take(this);
        _allowToMakeScreenShot = true;
        IsFading = true;
        // The first picture of the new screen asks for its art. After a slow frame it comes only some steps later.
        yield return Wait.Frames(Pacer.MostAtOnce);
        while (Art.IsAwaited) yield return null;
        if (_loadingUI.IsAlive())
        {
            yield return StartRoutine(_loadingUI.WaitHide());
            _loadingUI.Deactivate();
            _loadingUI.Reset();
        }
        else
        {
            GameLogger.Error("Trying to fade out without without fade in! You are doing something wrong!");
        }
        IsFading = Art.IsHidden = false;
        yield return null;

        UIEvents.Enabled = true;
        Core.GetOrDefault<UIManager>()?.UncoveredSince = Time.Unscaled;
        hold.LetGo();
        callback.SafeInvoke();
    }

    /// <summary>
    /// The loading screen is there at once; the player keeps the controls. One that shows already stays as it is.
    /// </summary>
    public void InstantShow(LoadScreenType type)
    {
        if (LoadingUI() is not { Node.Active: false } screen) return;
        screen.MakeScreenShot();
        screen.Activate();
        screen.InstantShowText(type);
    }

    protected override void OnRegister()
    {
        Node.KeepAcrossScenes();
        // The game may have started afresh in the middle of a fade.
        UIEvents.Enabled = true;
        Art.IsHidden = false;
    }

    /// <summary>Built before it is needed, so that it answers a click at once.</summary>
    protected override void OnStart() => LoadingUI();

    IEnumerator Show(LoadScreenType type)
    {
        if (LoadingUI() is not { } screen) yield break;
        if (_allowToMakeScreenShot) screen.MakeScreenShot();
        _allowToMakeScreenShot = false;
        screen.Activate();
        yield return screen.WaitShow(type);
    }

    LoadingScreen? LoadingUI()
    {
        if (_loadingUI.IsAlive()) return _loadingUI;
        _loadingUI = Helpers.CreateInstance<LoadingScreen>(Footprint.LoadingUI);
        _loadingUI?.Node.Active = false;
        return _loadingUI;
    }
}
