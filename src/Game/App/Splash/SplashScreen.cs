using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>
/// What the player sees while the game starts: two pages, which lie over everything until the first screen is ready.
/// They also set the pace of the start.
/// </summary>
public sealed class SplashScreen : SingleCoreController, ISplash
{
    public required SplashPage _firstPage { get; init; }
    public required SplashPage _secondPage { get; init; }

    public required Node _background { get; init; }

    /// <summary>The background and both pages.</summary>
    public required UIRect Pictures { get; init; }

    /// <summary>Falls over the pictures at the end, and takes them along.</summary>
    public required UIRect Curtain { get; init; }

    public FashionWeekSplashContentProvider? FWProvider { get; init; }

    /// <summary>Somebody waits for the end of the splash, so it may go past its first page.</summary>
    public bool AllowPlay { get; set; }

    /// <summary>Both pages have been shown for their full time.</summary>
    public bool SequenceWasComplete { get; private set; }

    /// <summary>The next part of the game can start: 1, then 2.</summary>
    public event Action<int>? StepFinished;

    /// <summary>The first screen may be chosen.</summary>
    public event Action? ReadyToContinue;

    public event Action? ShowGDPR;

    /// <summary>Until the curtain is down, the pictures keep touches from the first screen.</summary>
    public void DestroySplashScreen()
    {
        ReleaseFWSplash();
        Curtain.Node.Active = true;
        Curtain.AnchoredPosition = new Vector2(0, LoadingSceneUI.CurtainHeight);
        Curtain.SlideYTo(0, LoadingSceneUI.FallTime).WithEase(Ease.OutCubic).On(Clock.Unscaled).Completed(() =>
        {
            Pictures.Node.Active = false;
            Curtain.SlideYTo(-LoadingSceneUI.CurtainHeight, LoadingSceneUI.MoveContentTime)
                .WithEase(Theme.Motion.Go).On(Clock.Unscaled).Completed(Node.Destroy);
        });
    }

    public void ReleaseFWSplash() => FWProvider?.ReleaseSplash();

    protected override void OnRegister()
    {
        Core.Register<ISplash>(this);
        Node.KeepAcrossScenes();
        _background.Active = _firstPage.Node.Active = _secondPage.Node.Active = false;
    }

    protected override void OnUnregister() => Core.Unregister<ISplash>(this);

    protected override void OnStart() => StartRoutine(Play());

    protected override void OnDestroy()
    {
        base.OnDestroy();
        StepFinished = null;
        ReadyToContinue = null;
    }

    IEnumerator Play()
    {
        _background.Active = true;
        yield return Show(_firstPage);
        yield return Wait.Frames(2);
        yield return Wait.For(() => AllowPlay);
        StepFinished.SafeInvoke(1);
        StepFinished.SafeInvoke(2);
        SceneHelper.LogEnableScene(Scene.Splash);

        yield return WaitForEnd(_firstPage);
        yield return Helpers.WaitForSubsystemCor<Resolver>(static content => content.IsDownloadRequiredContent);
        yield return Show(_secondPage);
        _firstPage.Hide();
        yield return null;

        ShowGDPR.SafeInvoke();
        yield return Wait.For(static () => GDPRNotify.GDPRAccepted);
        var update = ForceUpdateHelper.TryShowForceUpdate();
        yield return Wait.For(() => update.isDone);
        ReadyToContinue.SafeInvoke();

        yield return WaitForEnd(_secondPage);
        SequenceWasComplete = true;
    }

    static IEnumerator Show(SplashPage page)
    {
        page.Prepare();
        yield return Wait.For(() => page.Status == PageStatus.Ready);
        page.Show();
    }

    static IEnumerator WaitForEnd(SplashPage page)
    {
        while (page.IsAlive() && page.Status != PageStatus.Finished) yield return null;
    }
}
