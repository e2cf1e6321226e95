namespace Purlpaws;

/// <summary>Something that two fingers, or the mouse and its wheel, can move and scale.</summary>
public interface IPinchControllable
{
    void SetScale(float scale);
    void SetPosition(Vector2 position);
    void AdjustPosition(Vector2 delta);
}

/// <summary>
/// A pet, cat or dog, as screens show it. The view stays while bodies and clothes come and go; its origin is between
/// the pet's paws. README.md follows one from <see cref="Get"/> to <see cref="Release"/>.
/// </summary>
public sealed partial class CatView : Component, IPinchControllable, ILevelPet
{
    readonly PetTouch touch;
    readonly PetEyes eyes;
    readonly BodyQueue bodyQueue = new();
    CatSpineView? _catSpineView;
    FadeSkeletonInOut? _currentFadeInOut;
    int petChanges;

    public CatView() => (touch, eyes) = (new(this), new(this));

    public event Action? onItemDragStart;

    /// <summary>Raised when a touch that began on a worn piece ends.</summary>
    public event Action? onDragEnd;

    public event Action<CatView, ItemView>? onClothClick;

    /// <summary>The parent of the pet's body.</summary>
    public required Node artHolder { get; init; }

    /// <summary>The corner by which the home screen places the pet for a selfie.</summary>
    public required Node BottomRrightAnchorForSelfie { get; init; }

    public required Node _animationCollidersRoot { get; init; }

    /// <summary>Switches off the pet's reactions to taps and strokes. Its clothes can still be clicked.</summary>
    public bool DisableTouchReactions { get; set; }

    /// <summary>The part of the screen for dragging accessories. Nothing reads it: they can't be dragged yet.</summary>
    public UIRect? _accessDragPanel { get; private set; }

    /// <summary>The reference GUID of the owned pet that it shows, or last showed.</summary>
    public string currentCatGuid { get; private set; } = "";

    /// <summary>The item GUID of the pet that is shown, or was last.</summary>
    public string currentCatModelGuid { get; private set; } = "";

    /// <summary>A view in a popup moves on while the game stands still. Set this before the pet is set.</summary>
    public Clock Clock { get; set; }

    /// <summary>The pet's figure; null while the view is empty.</summary>
    public CatSpineView? catSpineView
    {
        get => _catSpineView.Alive();
        set
        {
            if (_catSpineView is { anim: var last })
            {
                last.EventReached -= OnAnimationEvent;
                bodyQueue.Unwatch(last);
            }
            _catSpineView = value;
            headInFront.Figure = pawsInFront.Figure = value?.anim;
            if (value == null) return;
            value.anim.Clock = Clock;
            CheckAndAttachRenderTextures();
            RenderAndHideAllClothes();
            value.anim.EventReached += OnAnimationEvent;
            bodyQueue.Watch(value.anim);
            AssignAnchors();
            FitEarsToHat();
        }
    }

    /// <summary>Fades the pet's figure; null while there is none.</summary>
    internal FadeSkeletonInOut? Fader => catSpineView?.Node.Get<FadeSkeletonInOut>();

    /// <summary>The view has a pet, which can be replaced now.</summary>
    public bool CanAddCat => _currentFadeInOut.IsAlive() && !IsFading;

    public bool IsFading => _currentFadeInOut.Alive() is { IsAnimated: true };

    Skeleton? Figure => catSpineView?.anim;

    bool IsDog => GuidHelper.IsDog(currentCatModelGuid);

    /// <summary>
    /// Shows another pet's body: it fades in while the last one fades out. During a fade this does nothing.
    /// </summary>
    /// <param name="done">Called when the last pet has gone.</param>
    public void SetCat(ItemView body, bool withIdle = true, Action? done = null)
    {
        if (IsFading) return;
        // Otherwise they would be destroyed with the last body.
        RemoveClothesFromRoot();
        SeeOffPreviousPet(done);

        body.Node.SetParent(artHolder, keepWorld: false);
        body.Node.LocalPosition = Vector2.Zero;
        body.GetItemPart(PetBody.PicturePart)?.Node.Active = false;
        StopIdling();
        currentCatModelGuid = body.itemModelGuid;
        if (body.GetItemPart(PetBody.FigurePart) is { } part) TakeFigure(part.Node, withIdle);

        OnSetNewCat(body.refGuid);
        RenderAndHideAllClothes();
        Ladybug.Disable();
        DisableTouchReactions = _bonusGameStarted = false;
        LookAtBowl(false);
    }

    /// <summary>Ends a fade at once: the new pet is fully there, and the last one gone.</summary>
    public void SkipFade()
    {
        foreach (var fade in artHolder.GetAllBelow<FadeSkeletonInOut>(inactive: true))
            fade.SetForceAlpha(fade == _currentFadeInOut ? 1 : 0, withCallbacks: true);
    }

    // A screen passes its presses on: see CatReactionEnabler.
    public void OnDragStart(PointerEvent pointer)
    {
        if (ToWorld(pointer.Position) is not { } point) return;
        onItemDragStart.SafeInvoke();
        touch.Begin(point);
    }

    public void OnDragEnd(PointerEvent pointer)
    {
        if (!DisableTouchReactions && ToWorld(pointer.Position) is { } point) touch.Answer(point);
        if (touch.Worn is { } worn)
        {
            if (TapCheck()) onClothClick.SafeInvoke(this, worn);
            onDragEnd.SafeInvoke();
        }
        touch.Worn = null;
    }

    public void ItemDragStart(Vector2 point) => touch.Select(point);
    public bool TapCheck() => touch.IsClothClick;
    public void StrokeTheCat() => touch.Stroke();
    public void EnableCatColliders(bool areOn) => _animationCollidersRoot.Active = areOn;

    /// <summary>Sets the <see cref="_accessDragPanel"/>. The first one is kept until the view is given back.</summary>
    public void SetAccessDragPanel(UIRect panel) => _accessDragPanel = _accessDragPanel.Alive() ?? panel;

    public void CanMoveEyes(bool can) => eyes.CanMove = can;
    public void RememberEyesGlobalPosition() => eyes.Locate();
    public void ResetEyes() => eyes.GlideBack();

    public void SetScale(float scale) => Node.LocalScale = new Vector2(scale);
    public void SetPosition(Vector2 position) => Node.Position = position;
    public void AdjustPosition(Vector2 delta) => Node.Position += delta;

    public void LogFTUEScale() => AnalyticHelper.LogFtue(FTUEEventType.cat_move_selfie);

    /// <summary>
    /// Call this before loading a pet. The returned function says whether the view still waits for that pet.
    /// </summary>
    internal Func<bool> BeginPetChange()
    {
        int change = ++petChanges;
        return () => this.IsAlive() && petChanges == change;
    }

    internal Vector2? ToWorld(Vector2 onScreen) =>
        this.IsAlive() ? Camera.Showing(Node)?.ScreenToWorld(onScreen) : null;

    protected override void OnCreate()
    {
        if (!isExtra && Core.Exists<CatView>()) Node.Destroy();
    }

    protected override void OnStart()
    {
        CheckAndAttachRenderTextures();
        RenderAndHideAllClothes();
    }

    protected override void OnEnable()
    {
        if (_breathLoopCor is not { } pending) return;
        _breathLoopCor = null;
        StartRoutine(pending());
    }

    protected override void OnFrame()
    {
        if (Figure == null) return;
        eyes.Move();
        WatchBowl();
        ShowTemper();
        headInFront.Enabled = atNeck.Children.Count > 0;
    }

    protected override void OnDisable()
    {
        // Switching the view off has ended its routines.
        _votingIdleAnim = null;
        ResetEyes();
    }

    protected override void OnDestroy()
    {
        UnwatchLevel();
        ReleaseSlotTextures();
        if (Core.GetOrDefault<CatView>() == this) Core.Unregister(this);
    }

    void SeeOffPreviousPet(Action? done)
    {
        Node[] previous = [.. artHolder.Children];
        if (catSpineView is { } leaving) Undress(leaving);
        if (_currentFadeInOut.IsAlive()) _currentFadeInOut.FadeOut(Remove);
        else Remove();

        void Remove()
        {
            if (this.IsAlive()) Helpers.DestroyTransformChilds(artHolder, previous.Contains);
            done.SafeInvoke();
        }
    }

    void TakeFigure(Node part, bool withIdle)
    {
        part.Active = true;
        catSpineView = part.Get<CatSpineView>();
        RememberEyesGlobalPosition();
        if (part.Get<FadeSkeletonInOut>() is { } fade)
        {
            _currentFadeInOut = fade;
            fade.onFadeOutStart += () => FadeAccessories(from: 1, to: 0);
            fade.onFadeInStart += ShowAccessories;
            fade.FadeIn();
        }
        if (!withIdle) return;
        if (Node.ActiveInHierarchy) StartRoutine(NormalIdle());
        else _breathLoopCor = NormalIdle;
    }

    void OnSetNewCat(string? guid)
    {
        if (string.IsNullOrEmpty(guid)) return;
        if (currentCatGuid != "" && currentCatGuid != guid) ReAttachAllRenderTextures();
        currentCatGuid = guid;
    }
}
