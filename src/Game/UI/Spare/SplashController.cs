/*
 * Runs the splash pages and the wait for disk space side by side, and loads the next scene once
 * both are done. OnRegister starts ShowPages, which holds until signedInit is set from outside;
 * OnStart starts WaitForDiskSpace. They meet in LoadSceneIfDue through isTransitionReady and
 * isTransitionAllowed, so either may finish first. SplashScaler works apart from this and only
 * adjusts the object that it is on.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>Shows pages one after another, each faded in and out, and ends in another scene.</summary>
public sealed class SplashController : SingleCoreController
{
    const float ASPECT_RATIO_FOR_WIDESCREEN = 1.5f, ASPECT_RATIO_FOR_PORTRAIT = 0.6666667f;
    const string SplashIPhoneAnim = "splash_iphone", SplashIPadAnim = "splash_ipad";
    const float fadeInTau = 0.9f, fadeOutTau = 0.9f;

    /// <summary>What the fades and their frames take of a page's time; the last page doesn't fade out.</summary>
    const float PageOverhead = 2, LastPageOverhead = 1.1f;

    /// <param name="duration">How long it stays in all.</param>
    public readonly record struct PageInfo(Node page, Skeleton? animation, Color backgroundColor, float duration);

    /// <summary>
    /// Set once and not cleared again, so the scene is asked for a single time however often the
    /// two conditions are reported.
    /// </summary>
    bool isTransitionInProgress;

    /// <summary>Told the number of each page that has faded in, from 1.</summary>
    public event Action<int>? onPageStartLoad;

    public required UIRect canvasTransform { get; init; }
    public required IReadOnlyList<PageInfo> splashPages { get; init; }
    public required Image imageBackground { get; init; }
    public required Image imageForeground { get; init; }
    public required string nextSceneName { get; init; }

    /// <summary>The pages wait for this.</summary>
    public bool signedInit { get; set; }

    /// <summary>All pages were shown.</summary>
    public bool isTransitionReady { get; private set; }

    /// <summary>
    /// Each assignment checks at once whether the scene is due. Setting it back to false holds the
    /// scene only until loading has begun.
    /// </summary>
    public bool isTransitionAllowed
    {
        get;
        set
        {
            field = value;
            LoadSceneIfDue();
        }
    }

    /// <summary>
    /// In portrait, 3:4 gives 0.75, which is above 0.667 and picks the iPad animation; 9:16 gives
    /// 0.5625 and picks the iPhone one.
    /// </summary>
    bool IsWideScreen
    {
        get
        {
            float aspect = canvasTransform.Width / canvasTransform.Height;
            return aspect >= (aspect > 1 ? ASPECT_RATIO_FOR_WIDESCREEN : ASPECT_RATIO_FOR_PORTRAIT);
        }
    }

    protected override void OnRegister()
    {
        foreach (var page in splashPages) page.page.Active = false;
        imageBackground.Node.Active = imageForeground.Node.Active = true;
        StartRoutine(ShowPages());
    }

    protected override void OnStart() => StartRoutine(WaitForDiskSpace());

    protected override void OnDestroy()
    {
        base.OnDestroy();
        imageBackground.Node.Active = imageForeground.Node.Active = false;
    }

    IEnumerator ShowPages()
    {
        yield return Wait.For(() => signedInit);
        for (int i = 0; i < splashPages.Count; i++)
        {
            var page = splashPages[i];
            bool isLast = i == splashPages.Count - 1;
            // From the second page on, the foreground has been faded back to 1 by now, so it
            // covers the change of page, animation and background.
            page.page.Active = true;
            page.animation?.Play(IsWideScreen ? SplashIPadAnim : SplashIPhoneAnim, loop: true);
            imageBackground.Color = page.backgroundColor;

            yield return imageForeground.FadeTo(0, fadeInTau);
            yield return null;
            onPageStartLoad.SafeInvoke(i + 1);
            if (!isLast)
            {
                yield return imageForeground.FadeTo(1, fadeOutTau);
                page.page.Active = false;
            }
            // A page of 3 seconds has 1 left to wait here, or 1.9 if it is the last. A rest of
            // about zero skips the wait.
            float rest = page.duration - (isLast ? LastPageOverhead : PageOverhead);
            if (!Floats.AboutEqual(rest, 0)) yield return Wait.Seconds(rest);
        }
        isTransitionReady = true;
        LoadSceneIfDue();
    }

    IEnumerator WaitForDiskSpace()
    {
        if (Nodes.First<DiskSpaceChecker>() is { } disk)
        {
            EngineLog.Info("SplashController.Start: wait for enough space");
            while (!disk.enoughSpace) yield return null;
            EngineLog.Info("SplashController.Start: enough disk space checker, so allow transition");
        }
        else
        {
            EngineLog.Info("SplashController.Start: not disk space checker, so allow transition");
        }
        isTransitionAllowed = true;
    }

    /// <summary>
    /// Called from both sides, by the end of the pages and by the setter of isTransitionAllowed;
    /// the later of the two gets past the check.
    /// </summary>
    void LoadSceneIfDue()
    {
        if (!isTransitionReady || !isTransitionAllowed || isTransitionInProgress) return;
        isTransitionInProgress = true;
        Core.Get<FadeController>()?.FadeIn(
            FadeController.LoadScreenType.Loading, () => Scenes.LoadAsync(nextSceneName));
    }
}

/// <summary>Stretches a picture on two shapes of screens that it would not quite fill.</summary>
public sealed class SplashScaler : Component
{
    /// <summary>
    /// Multiplies the scale that the object already has: 10:16 (0.625) gets a tenth more width,
    /// 18:37 (about 0.486) 11 percent more height.
    /// </summary>
    protected override void OnStart()
    {
        if (Floats.AboutEqual(Screen.Aspect, 10f / 16)) Node.LocalScale *= new Vector2(1.1f, 1);
        else if (Floats.AboutEqual(Screen.Aspect, 18f / 37)) Node.LocalScale *= new Vector2(1, 1.11f);
    }
}
