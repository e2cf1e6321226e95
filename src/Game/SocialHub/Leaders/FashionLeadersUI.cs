/*
 * Shows one leader at a time and passes the buttons' clicks on as events. ShowLeader calls
 * SpawnCat, which sends the old pet off through RemoveLeader, loads and dresses the new one, and
 * lets Enter bring it in; the stars follow. Each load has its own cancellation source in _cts, so
 * a newer call ends an older one. OnShow must run before the first pet comes, as it records the
 * shadows' sizes and places, from which later ones are worked out.
 */
namespace Purlpaws;

/// <summary>The stage of the leaders. One pet leaves to one side, and the next comes in from the other.</summary>
public sealed partial class FashionLeadersUI : BaseUI, IFashionLeadersUI
{
    public const string Path = "UI/ui-fashionLeaderboard";

    const string tribuneIdle = "bg_idle";

    // Units, and seconds, of a pet's way on and off the stage.
    const float LeaveWay = 750, LeaveTime = 0.5f, EnterWay = 500, EnterHeight = 50, EnterTime = 0.3f;

    /// <summary>
    /// Belongs to the latest load. SpawnCat replaces it at each call, and OnDestroy leaves it
    /// cancelled, which ShowLoading and HideLoading take as the sign to leave the other parts
    /// alone.
    /// </summary>
    CancellationTokenSource _cts = new();
    /// <summary>
    /// The shadows as the template has them. Sizes are worked out from these and not from the
    /// current ones, or the factors of successive pets would pile up.
    /// </summary>
    Vector2 _catShadowOriginalScale = Vector2.One, _dogShadowOriginalScale = Vector2.One;
    Vector2 _catShadowOriginalPosition, _dogShadowOriginalPosition;

    public event Action? onExitClick, onNextClick, onPrevClick, onInfoClick, onPhotoClick;

    public required Skeleton _tribune { get; init; }
    public required Button _backButton { get; init; }
    public required Button _prevButton { get; init; }
    public required Button _nextButton { get; init; }
    public required Button _infoButton { get; init; }
    public required Button _photoButton { get; init; }
    public required Node _catHolder { get; init; }
    public PetShadowFader? _catShadow { get; init; }
    public PetShadowFader? _dogShadow { get; init; }

    /// <summary>The name of the look's owner. Looks carry none, so it stays empty.</summary>
    public required TextProxy _userKittenText { get; init; }

    public required TextProxy _catNameText { get; init; }

    /// <summary>The point that stays where it is when pets of another size come.</summary>
    public Vector2 scaleAnchorOffset { get; init; } = new(0, -200);

    public VotingPetScaleConfig? petScaleConfig { get; init; } = new();
    public required PointerHandler _pointerHandler { get; init; }
    public required Node _loadingIndicator { get; init; }
    public required IReadOnlyList<Image> _stars { get; init; }

    public PointerHandler pointerHandler => _pointerHandler;
    public Node catHolder => _catHolder;

    /// <summary>
    /// Leaves out a shadow that is not assigned.
    /// </summary>
    IEnumerable<PetShadowFader> Shadows => new[] { _catShadow, _dogShadow }.OfType<PetShadowFader>();

    public void HideAndDestroy(Action? callback) => base.HideAndDestroy(callback);

    public void ShowLoading()
    {
        _loadingIndicator.Active = true;
        if (_cts.IsCancellationRequested) return;
        ShowCaptions(false);
        SetInput(false);
        FadeOutShadows();
        UpdateStars(0);
    }

    public void HideLoading()
    {
        _loadingIndicator.Active = false;
        if (_cts.IsCancellationRequested) return;
        ShowCaptions(true);
        SetInput(true);
    }

    public void LockInput()
    {
        FadeOutShadows();
        SetInput(false);
    }

    public void UnlockInput() => SetInput(true);

    /// <summary>
    /// Shows both; the caller then hides the one that leads nowhere.
    /// </summary>
    public void ShowButtons() => _nextButton.Node.Active = _prevButton.Node.Active = true;
    public void HideNextButton() => _nextButton.Node.Active = false;
    public void HidePrevButton() => _prevButton.Node.Active = false;

    public void RemoveLeader(bool forNext)
    {
        // Does nothing on an empty holder. So DownloadCats can send the pet off before a page is
        // there, and SpawnCat can call this again afterwards.
        if (_catHolder.GetBelow<CatView>(inactive: true) is not { } pet) return;
        // Where ReadingWay is 1, the pet moves by -750 for the next leader and by 750 for the
        // previous one.
        float way = Kit.ReadingWay * (forNext ? -LeaveWay : LeaveWay);
        // Takes the pet out of the holder at once, so that a later call can't find it again while
        // it is still leaving. It keeps its place on the screen.
        pet.Node.SetParent(_catHolder.Parent, keepWorld: true);
        pet.catSpineView?.Node.Get<FadeSkeletonInOut>()?.FadeOut();
        if (Shadows.FirstOrDefault(static shadow => shadow.IsVisible()) is { } shadow)
        {
            shadow.Node.MoveXTo(shadow.Node.Position.X + way, LeaveTime);
            shadow.FadeOut();
        }
        // The pet goes back to the pool only after its way off, since it is visible until then.
        pet.Node.MoveXTo(pet.Node.Position.X + way, LeaveTime)
            .Completed(() => CatView.ReleaseToPool(pet, unloadCat: true));
    }

    public async Task ShowLeader(LeaderLook leader, bool isNext, Action? onComplete)
    {
        var loading = await SpawnCat(leader.Look, isNext, onComplete);
        // If a newer call has cancelled this load, the stars already belong to another leader and
        // stay as they are.
        if (!loading.IsCancellationRequested) UpdateStars(leader.Stars);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _userKittenText.text = "";
    }

    protected override void OnShow(Action? cb, object?[] args)
    {
        _tribune.Play(tribuneIdle, loop: true);
        // The event is read at each click, so handlers may subscribe before or after the screen is
        // shown.
        _backButton.Wired = () => onExitClick?.Invoke();
        _prevButton.Wired = () => onPrevClick?.Invoke();
        _nextButton.Wired = () => onNextClick?.Invoke();
        _infoButton.Wired = () => onInfoClick?.Invoke();
        _photoButton.Wired = () => onPhotoClick?.Invoke();
        if (_catShadow is { Node: var cat })
            (_catShadowOriginalScale, _catShadowOriginalPosition) = (cat.LocalScale, cat.LocalPosition);
        if (_dogShadow is { Node: var dog })
            (_dogShadowOriginalScale, _dogShadowOriginalPosition) = (dog.LocalScale, dog.LocalPosition);
        base.OnShow(cb, args);
    }

    protected override void OnHide(Action? cb, object?[] args)
    {
        foreach (var button in (Button[])[_backButton, _prevButton, _nextButton, _infoButton, _photoButton])
            button.Wired = null;
        base.OnHide(cb, args);
    }

    protected override void OnDestroy()
    {
        // Stops a load that is still under way. The source goes on reporting that it is cancelled
        // even after Dispose.
        _cts.Cancel();
        _cts.Dispose();
        base.OnDestroy();
    }

    /// <summary>
    /// Loads a leader's pet and brings it in. The callback also comes if the pet can't be loaded, but not after a newer
    /// call.
    /// </summary>
    /// <returns>The token that cancels this load.</returns>
    async Task<CancellationToken> SpawnCat(CatLook look, bool isNext, Action? onComplete)
    {
        RemoveLeader(isNext);
        _cts.Cancel();
        _cts.Dispose();
        var loading = _cts = new CancellationTokenSource();
        // Taken now, because a newer call may dispose the source during an await, and reading
        // Token from a disposed source throws.
        var token = loading.Token;
        CatView? pet = null;
        try
        {
            pet = await CatView.GetFromPool(look, loading);
            if (pet == null) return token;
            // Keeps the pet out of sight while it is being dressed; Enter turns it on again.
            pet.Node.Active = false;
            pet.SetStaticAnimation();
            await pet.DressCat(look, loading);
            // Dressing may finish although a newer call has come. Throwing here keeps the outdated
            // pet off the stage and sends it through the release below.
            token.ThrowIfCancellationRequested();
            Enter(pet, look, isNext, onComplete);
        }
        catch (Exception error)
        {
            CatView.ReleaseToPool(pet, unloadCat: true);
            // A cancelled load ends without the callback, since the turn now belongs to the newer
            // call. Other errors do call back, or the input would stay locked.
            if (error is OperationCanceledException) return token;
            EngineLog.Error($"A leader cannot be shown: {error.Message}");
            onComplete?.Invoke();
        }
        return token;
    }

    void Enter(CatView pet, CatLook look, bool isNext, Action? onComplete)
    {
        // The next pet starts at (500, 50) from its place where ReadingWay is 1, the previous one
        // at (-500, 50).
        var start = new Vector2(Kit.ReadingWay * (isNext ? EnterWay : -EnterWay), EnterHeight);
        pet.Node.SetParent(_catHolder, keepWorld: false);
        // Must come before the start is set, because the size decides where the pet ends up, and
        // this call also moves it there.
        var end = ApplyPetScalingAndGetPosition(pet.Node, look.CatGuid);
        pet.Node.LocalPosition = end + start;
        if (SetupShadowForPet(look.CatGuid, pet.Node.LocalScale.X) is { } shadow)
        {
            var home = shadow == _dogShadow ? _dogShadowOriginalPosition : _catShadowOriginalPosition;
            // The shadow may still be on its way out with the last pet: leaving takes 0.5 seconds,
            // entering 0.3. Both moves would pull at the same node.
            Tweens.Kill(shadow.Node);
            shadow.Node.LocalPosition = home + start;
            shadow.Node.MoveLocalTo(home, EnterTime);
            shadow.FadeIn();
        }
        // The callback waits for the arrival, and with it the unlocking of the buttons in
        // FashionLeaders.
        pet.Node.MoveLocalTo(end, EnterTime).Completed(() => onComplete?.Invoke());
        pet.Node.Active = true;
        pet.catSpineView?.Node.Get<FadeSkeletonInOut>()?.FadeIn();
        pet.StartVotingIdle();
        _userKittenText.Node.Active = false;
        _catNameText.Node.Active = true;
        _catNameText.text = look.CensoredName();
    }

    internal Vector2 ApplyPetScalingAndGetPosition(Node? pet, string? petGuid)
    {
        if (pet == null)
        {
            EngineLog.Error("[FashionLeadersUI] Cannot apply pet scaling: pet transform is null.");
            return Vector2.Zero;
        }
        if (petScaleConfig == null)
            EngineLog.Warning("[FashionLeadersUI] Pet scale config is null. Using default scale.");
        float coefficient = petScaleConfig?.GetScaleCoefficient(petGuid) ?? 1;
        pet.LocalScale = new Vector2(coefficient);
        // Moves the pet so that the anchor stays put. With a coefficient of 1.2 and the anchor at
        // -200, the pet goes up by 40, and 1.2 * -200 + 40 is -200 again.
        return pet.LocalPosition =
            Floats.AboutEqual(coefficient, 1) ? Vector2.Zero : (1 - coefficient) * scaleAnchorOffset;
    }

    /// <summary>Finds the shadow that suits the pet, makes it as large as it needs, and hides the other one.</summary>
    PetShadowFader? SetupShadowForPet(string? petGuid, float coefficient)
    {
        if (string.IsNullOrEmpty(petGuid))
        {
            EngineLog.Warning("[FashionLeadersUI] Cannot setup shadow for null/empty pet GUID.");
            return null;
        }
        bool isDog = GuidHelper.IsDog(petGuid);
        var (used, other, scale) = isDog
            ? (_dogShadow, _catShadow, _dogShadowOriginalScale) : (_catShadow, _dogShadow, _catShadowOriginalScale);
        // Hidden without a fade, so that a cat's shadow does not linger under a dog, or the other
        // way round.
        other?.HideImmediate();
        if (used == null)
            EngineLog.Error($"[FashionLeadersUI] {(isDog ? "Dog" : "Cat")} shadow PetShadowFader is not assigned!");
        used?.Node.LocalScale = scale * coefficient;
        return used;
    }

    void ShowCaptions(bool shown) =>
        _infoButton.Node.Active = _userKittenText.Node.Active = _catNameText.Node.Active = shown;

    /// <summary>
    /// The back button is not in the list, so it is not switched off while a pet loads or moves.
    /// </summary>
    void SetInput(bool allowed)
    {
        // Not by Interactable: they would all flash grey from one pet to the next.
        foreach (var button in (Button[])[_infoButton, _nextButton, _prevButton, _photoButton])
            button.Enabled = allowed;
        _pointerHandler.Node.Get<TouchArea>()?.Enabled = allowed;
    }

    void FadeOutShadows()
    {
        foreach (var shadow in Shadows) shadow.FadeOut();
    }

    internal void UpdateStars(float rating)
    {
        // Each star gets what the ones before it leave over. A rating of 3.4 gives 3.4, 2.4, 1.4,
        // 0.4 and -0.6: three full stars, one at 0.4 and one empty, with Fill taking values beyond
        // 0 and 1.
        for (int i = 0; i < _stars.Count; i++) _stars[i].Fill = rating - i;
    }
}
