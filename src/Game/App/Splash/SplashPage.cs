using System.Collections;

namespace Purlpaws;

public enum PageStatus
{
    None = 0,
    Preparing = 1,
    Ready = 2,
    Shown = 3,
    Finished = 4,
}

/// <summary>One picture of the splash, and how long it stays.</summary>
public class SplashPage : Component
{
    /// <summary>Runs as soon as the page is shown.</summary>
    protected Func<IEnumerator>? _executeOnActivation;

    public float _duration { get; init; } = 2;

    public PageStatus Status { get; protected set; }

    public virtual void Prepare()
    {
        if (Status == PageStatus.None) Status = PageStatus.Ready;
    }

    public virtual void Show()
    {
        if (Status != PageStatus.Ready) return;
        Node.Active = true;
        StartRoutine(Stay());
        if (_executeOnActivation != null) StartRoutine(_executeOnActivation());
    }

    public virtual void Hide()
    {
        Node.Active = false;
        Status = PageStatus.None;
    }

    IEnumerator Stay()
    {
        yield return Wait.RealSeconds(_duration);
        Status = PageStatus.Finished;
    }
}

/// <summary>
/// A page with a figure, and a text that asks for patience. Tall and wide screens have each their own.
/// </summary>
public class SimpleSplashPage : SplashPage
{
    public TextProxy? _simpleText { get; init; }
    public TextProxy? _wideText { get; init; }
    public Node? _loadingIndicator { get; init; }
    public Node? _loadingIndicatorWide { get; init; }

    /// <summary>The parent of artwork that replaces the figure.</summary>
    public Node? _splashParent { get; init; }

    public Skeleton? _animation { get; init; }
    public string _wideAnimName { get; init; } = "idle";
    public string _ipadAnimName { get; init; } = "idle";

    public override void Prepare()
    {
        if (Status == PageStatus.None)
        {
            PlayAnimation();
            Status = PageStatus.Ready;
        }
        _executeOnActivation = ShowTexts;
    }

    protected void PlayAnimation()
    {
        if (_animation == null)
        {
            EngineLog.Error("Animation is null!");
            return;
        }
        _animation.StartClip = AspectHelper.IsWideIntro ? _wideAnimName : _ipadAnimName;
        _animation.Initialize();
    }

    IEnumerator ShowTexts()
    {
        yield return Wait.For(static () => GDPRNotify.GDPRAccepted);
        bool isTall = AspectHelper.IsWideIntro;
        _simpleText?.Node.Active = isTall;
        _loadingIndicator?.Active = isTall;
        _wideText?.Node.Active = !isTall;
        _loadingIndicatorWide?.Active = !isTall;
    }
}

/// <summary>A page that wears the artwork of a season or a contest, if there is any.</summary>
public sealed class ConditionalSplashPage : SimpleSplashPage
{
    public SplashContentProvider? _contentProvider { get; init; }

    public override void Prepare() => PrepareAsync().Forget();

    async Task PrepareAsync()
    {
        try
        {
            if (Status == PageStatus.None && _contentProvider?.GetContent(out var arriving) == true)
            {
                var content = await arriving!;
                if (this.IsAlive() && content != null && TakeOn(content)) Status = PageStatus.Ready;
            }
        }
        // The page shows its own artwork rather than none: the whole start waits for it.
        catch (Exception error)
        {
            GameLogger.Error("The artwork of the splash cannot be shown: {0}", error.Message);
        }
        if (this.IsAlive()) base.Prepare();
    }

    /// <returns>Whether it replaces the page's own figure.</returns>
    bool TakeOn(SplashContent content)
    {
        foreach (var part in new[] { _loadingIndicator, _loadingIndicatorWide, _simpleText?.Node, _wideText?.Node })
            part?.LocalPosition += content.loadingTextOffset;

        if (content.splashPrefab is { } prefab)
        {
            ClearArtwork();
            Helpers.CreateInstance(prefab, _splashParent);
            if (_animation.IsAlive()) _animation.Node.Active = false;
            return true;
        }
        if (content.skeletonData is not { } figure || _animation == null) return false;
        ClearArtwork();
        _animation.Node.Active = true;
        _animation.Data = figure;
        _animation.Initialize();
        return true;
    }

    void ClearArtwork()
    {
        if (_splashParent != null) Helpers.DestroyTransformChilds(_splashParent);
    }
}

/// <summary>A page that plays a small story; it lasts as long as that.</summary>
public sealed class IntroSplashPage : SplashPage
{
    IntroController? _intro;

    /// <summary>The template of the story.</summary>
    public required string _introPrefab { get; init; }

    public required Node _container { get; init; }

    public override void Prepare()
    {
        if (Status != PageStatus.None) return;
        _intro = _intro.Alive() ?? Helpers.CreateInstance<IntroController>(_introPrefab, _container);
        if (_intro == null) GameLogger.Error("There is no intro '{0}'", _introPrefab);
        Status = PageStatus.Ready;
    }

    public override void Show()
    {
        if (Status != PageStatus.Ready) return;
        Node.Active = _container.Active = true;
        Status = PageStatus.Shown;
        StartRoutine(Play());
    }

    public override void Hide()
    {
        _intro.Alive()?.Stop(clear: true);
        base.Hide();
    }

    protected override void OnCreate() => _container.Active = false;

    IEnumerator Play()
    {
        _intro?.Play();
        while (_intro is { Playing: true }) yield return null;
        Status = PageStatus.Finished;
    }
}
