using Purlpaws.Pooling;

namespace Purlpaws;

// Where screens get a view and give it back: the one that all share, one of the pool, or one of their own.
public sealed partial class CatView
{
    const int PoolCapacity = 3;

    static Pool<CatView>? _catsPool;

    /// <summary>If false, the view destroys itself when a shared one exists already.</summary>
    bool isExtra;

    static CatView() => Statics.OnReset(static () =>
    {
        OnAppReset();
        (current, OnCatRelease) = (null, null);
    });

    /// <summary>The shared view, also while it is put away.</summary>
    public static CatView? current { get; private set; }

    public static event Action<CatView>? OnCatRelease;

    static Pool<CatView> Pool => _catsPool ??= new(static () =>
    {
        var view = GetNew();
        view.Node.Active = false;
        view.Park();
        return view;
    }, PoolCapacity);

    /// <summary>The shared view; it is a service until <see cref="Release"/>.</summary>
    public static CatView Get()
    {
        var view = current = current.Alive() ?? Make();
        view.Node.Active = true;
        // Until the end of the frame, one that goes with its screen would keep the new one out.
        if (Core.GetOrDefault<CatView>() is { } last && !last.IsAlive()) Core.Unregister(last);
        if (!Core.Exists<CatView>()) Core.Register(view);
        view.OnGet();
        return view;
    }

    /// <summary>An empty view that belongs to the caller.</summary>
    public static CatView GetNew()
    {
        var view = Make();
        view.OnGet();
        return view;
    }

    /// <summary>
    /// Makes a view with a pet, which belongs to the caller; null if it is cancelled before it starts.
    /// </summary>
    public static async Task<CatView?> GetAndSetupNew(string petGuid, CancellationTokenSource cancellation) =>
        cancellation.IsCancellationRequested
            ? null : await GetNew().LoadPet(petGuid, cancellation.Token, static view => view.Node.Destroy());

    /// <summary>
    /// Takes a view from the pool; null if it is cancelled before it starts. Give it back with <see
    /// cref="ReleaseToPool"/>.
    /// </summary>
    public static async Task<CatView?> GetFromPool(string petGuid, CancellationTokenSource cancellation)
    {
        if (cancellation.IsCancellationRequested || Pool.GetItem() is not { } view) return null;
        view.Node.Active = true;
        view.OnGet();
        return await view.LoadPet(petGuid, cancellation.Token, static view => ReleaseToPool(view, unloadCat: true));
    }

    /// <summary>Takes a view from the pool, with the look's pet but not yet in its clothes.</summary>
    public static async Task<CatView?> GetFromPool(CatLook? look, CancellationTokenSource cancellation) =>
        look == null ? null : await GetFromPool(look.CatGuid ?? "", cancellation);

    public static void ReleaseToPool(CatView? view, bool unloadCat)
    {
        if (!view.IsAlive()) return;
        ResetCat(view, unloadCat);
        Helpers.DestroyTransformChilds(view.artHolder);
        Pool.ReleaseItem(view);
        view.Park();
    }

    /// <summary>Undresses a view, frees what it has loaded and switches it off.</summary>
    public static void ResetCat(CatView view, bool unloadCat)
    {
        view.UnWearAllClothes();
        view.UnloadPreviousClothes(unloadCat);
        view.UnloadEquippedClothes();
        view.ReleaseSlotTextures();
        view.ResetAndDisable();
    }

    /// <summary>Puts a view away, in its clothes.</summary>
    /// <param name="view">Null for the shared one.</param>
    public static void Release(CatView? view = null)
    {
        view ??= current;
        if (!view.IsAlive()) return;
        if (Core.GetOrDefault<CatView>() == view) Core.Unregister(view);
        view.Park();
        view.ResetAndDisable();
        view.UnloadPreviousClothes(unloadCat: true);
        view.UnloadEquippedClothes();
        OnCatRelease.SafeInvoke(view);
    }

    public static void OnAppReset()
    {
        _catsPool = null;
        ClearAnimationDebugLog();
    }

    public void OnGet()
    {
        CheckAndAttachRenderTextures();
        RememberEyesGlobalPosition();
        RestoreAnchorPoints();
    }

    static CatView Make() => Templates.Build(static () => Build(isExtra: true)).Get<CatView>()!;

    async Task<CatView> LoadPet(string petGuid, CancellationToken token, Action<CatView> giveBack)
    {
        try
        {
            SetCat(await LoadItem(petGuid, null, token));
            return this;
        }
        catch (Exception error)
        {
            if (error is not OperationCanceledException)
                EngineLog.Error($"The pet {petGuid} cannot be shown: {error.Message}");
            giveBack(this);
            throw;
        }
    }

    void Park() => Node.SetParent(ContentAssistant.DontDestroyFolder, keepWorld: false);

    void ResetAndDisable()
    {
        Reset();
        Node.Active = false;
        foreach (var follower in Node.GetAllBelow<BoneFollower>(inactive: true)) follower.Enabled = false;
        StopIdling();
    }

    /// <summary>Ends fades, loads and tweens, and resets place, drawing order, touches, gaze, mood and badge.</summary>
    void Reset()
    {
        SkipFade();
        _currentFadeInOut = null;
        IsAtHome = false;
        // What is still loading was meant for the screen that has left.
        petChanges++;
        changes.Clear();
        Tweens.Kill(Node);
        RemoveClothesFromRoot();
        (Node.LocalPosition, Node.LocalRotation, Node.LocalScale) = (Vector2.Zero, 0, Vector2.One);
        RestoreAnchorPoints();
        ResetOrder();
        EnableCatColliders(true);
        (_accessDragPanel, _photoMode) = (null, false);
        touch.Reset();
        eyes.Reset();
        ResetEmotions();
        bodyQueue.Reset();
        ResetPreBooster();
    }
}
