using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Shows the look of a text, such as one from a tester's report. A click opens its info window.</summary>
public sealed class CatLookViewer : Component
{
    const string Unknown = "Error";

    readonly CancellationTokenSource _cts = new();
    CatLook? _look;
    CatView? _catView;
    CatInfoWindow? _infoWindowRef;

    public string _catLookString { get; set; } = "";
    public string? _parsedUserId { get; private set; }
    public string? _parsedCatName { get; private set; }

    public bool IsInitialized { get; private set; }
    public bool CanUpdateCat => _catView != null;
    public string? CurrentCatGuid => CanUpdateCat ? _look?.CatGuid : null;

    public async Task SetupCat()
    {
        if (_look is not { CatGuid.Length: > 0 } look || await CatView.GetFromPool(look, _cts) is not { } view) return;
        // Kept at once, so that it goes back to the pool however the dressing ends.
        _catView = view;
        view.Node.SetParent(Node, keepWorld: false);
        Helpers.SetRendererSortingLayer(view.Node, DrawLayers.Cat);
        await view.DressCat(look, _cts);
    }

    /// <param name="look">The look to show; null for that of the text.</param>
    public Task ResetupCat(CatLook? look = null)
    {
        CatView.ReleaseToPool(_catView, unloadCat: true);
        (_catView, _look) = (null, look ?? Parsed);
        return SetupCat();
    }

    /// <summary>Shows the same pet in other clothes.</summary>
    public Task ReclothCat(CatLook look) => _catView?.SetupCatLook(_look = look, _cts) ?? ResetupCat(look);

    public void SkipFadeAnimation() => _catView?.SkipFade();

    public bool ValidateCatLook() => Parsed.Validate();
    public void ParseUserId() => _parsedUserId = Parsed.UserId ?? Unknown;
    public void ParseCatName() => _parsedCatName = Parsed.CatName ?? Unknown;

    CatLook Parsed => CatLook.ParseFrom(_catLookString);

    protected override void OnStart() => StartRoutine(Begin());

    protected override void OnFrame()
    {
        if (Input.WentUp && _look != null && !_infoWindowRef.IsAlive())
            _infoWindowRef = CatInfoWindow.Show(_look, CatInfoWindow.ScreenMode.Voting);
    }

    protected override void OnDestroy()
    {
        _cts.Cancel();
        _cts.Dispose();
    }

    IEnumerator Begin()
    {
        yield return Helpers.WaitForSubsystemCor<Resolver>(static resolver => resolver.AllContentReady);
        _look = Parsed;
        GameLogger.Info("{0}", _look.ToLookString());
        SetupFirst().Forget();
    }

    async Task SetupFirst()
    {
        try
        {
            await SetupCat();
        }
        finally
        {
            IsInitialized = true;
        }
    }
}
