namespace Purlpaws;

/// <summary>
/// The rolling ball that is seen while requests are on their way. Each <see cref="CreateAndShow"/> needs its
/// <see cref="Destroy"/>; the last one takes the ball away.
/// </summary>
public sealed class NetworkActivityIndicator : AnimatedUIBackable
{
    /// <summary>Slow, so that a quick answer shows next to nothing.</summary>
    const float FadeInTime = 1;

    static NetworkActivityIndicator? _staticInstance;
    static int _callCount;
    static Node? _parent;

    static NetworkActivityIndicator() => Statics.OnReset(static () =>
    {
        (_staticInstance, _callCount, _parent) = (null, 0, null);
        PreShow = AfterShow = AfterHide = null;
    });

    public static event Action? PreShow, AfterShow, AfterHide;

    public required Node _defaultSpinnerParent { get; init; }
    public required CanvasGroup _spinnerCanvasGroup { get; init; }

    /// <summary>The back key waits, as the finger does.</summary>
    public override bool CanBack => false;

    public static void CreateAndShow()
    {
        // Also with requests counted: their indicator may have gone with its scene.
        if (!_staticInstance.IsAlive())
        {
            _staticInstance = Helpers.CreateInstance<NetworkActivityIndicator>(Footprint.NetworkActivityIndicator);
            _staticInstance?.Show();
        }
        PlaceSpinner();
        _callCount++;
    }

    public static new void Destroy()
    {
        _callCount = Math.Max(0, _callCount - 1);
        if (_callCount > 0 || _staticInstance.Alive() is not { } indicator) return;
        _staticInstance = null;
        indicator.HideAndDestroy(() =>
        {
            indicator._spinnerCanvasGroup.Alive()?.Node.Destroy();
            AfterHide.SafeInvoke();
        });
    }

    /// <summary>Shows the rolling ball inside a screen's own element.</summary>
    /// <param name="resetAfterShow">Only until the indicator has gone.</param>
    public static void SetupSpinnerParent(Node? parent, bool resetAfterShow)
    {
        _parent = parent;
        PlaceSpinner();
        AfterHide -= ResetSpinnerParent;
        if (resetAfterShow) AfterHide += ResetSpinnerParent;
    }

    public static void ResetSpinnerParent() => SetupSpinnerParent(null, false);

    internal static void Register() => Templates.Register(Footprint.NetworkActivityIndicator, static () =>
    {
        var screen = Kit.NewScreen(Footprint.NetworkActivityIndicator, DrawLayers.Loading);
        var middle = screen.AddCover();
        var spinner = middle.AddPaper("Spinner", new(340));
        spinner.AddSpinner("Ball", 220);
        return screen.Node.Add(new NetworkActivityIndicator
        {
            _defaultSpinnerParent = middle.Node,
            _spinnerCanvasGroup = spinner.Node.Add(new CanvasGroup { Alpha = 0 }),
        }).Node;
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        _spinnerCanvasGroup.FadeTo(1, FadeInTime).On(Clock.Unscaled)
            .Started(static () => PreShow.SafeInvoke()).Completed(static () => AfterShow.SafeInvoke());
    }

    static void PlaceSpinner()
    {
        if (_staticInstance.Alive() is not { } indicator || !indicator._spinnerCanvasGroup.IsAlive()) return;
        var spinner = indicator._spinnerCanvasGroup.Node;
        spinner.SetParent(_parent.Alive() ?? indicator._defaultSpinnerParent, keepWorld: false);
        (spinner.LocalPosition, spinner.LocalScale) = (Vector2.Zero, Vector2.One);
    }
}
