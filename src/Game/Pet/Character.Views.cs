using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

// Puts the pet into views.
public sealed partial class Character
{
    /// <summary>
    /// The template of a garment or a pet, and the GUID that it was asked for by. It holds one reference of its asset.
    /// </summary>
    sealed record ItemViewCache(string guid, ItemView itemView, string itemGuid)
    {
        public void Unload() => Core.GetOrDefault<ItemDB>()?.UnloadAsset(itemGuid);
    }

    /// <summary>The view that the player dresses: the last one that was given a pet.</summary>
    CatView? _catView;

    ItemView? _instantiatedCatItemView;
    ItemViewCache? _catItemView;

    /// <summary>The home screen has begun to load the pet.</summary>
    public bool IsReady { get; set; }

    /// <summary>The home screen is putting on the saved clothes, which the analytics are not told of.</summary>
    public bool CatIsDressing { get; set; }

    /// <summary>Brings the shared view to the home screen, and lets it feel that screen's pointer.</summary>
    public void InstantiateCatView(PointerHandler pointer, UIRect dragPanel) =>
        this.WaitForSubsystem<IPetHome>(home =>
        {
            _catView = CatView.Get();
            _catView.IsAtHome = true;
            _catView.SetAccessDragPanel(dragPanel);
            home.SetCatViewParent(_catView, inWorldPositions: false);
            pointer.onPointerDown += _catView.OnDragStart;
            pointer.onPointerUp += _catView.OnDragEnd;
            _catView.onClothClick += OnClothClick;
        });

    public void UnSubscribeDrag(PointerHandler pointer)
    {
        if (_catView == null) return;
        pointer.onPointerDown -= _catView.OnDragStart;
        pointer.onPointerUp -= _catView.OnDragEnd;
        _catView.onClothClick -= OnClothClick;
    }

    /// <summary>Loads and dresses the home screen's pet as soon as all is there.</summary>
    /// <param name="done">Called at the end, also if that fails.</param>
    public void PutOnDressOnGameStart(Action? done = null)
    {
        CatIsDressing = true;
        UnsubscribeFromInvInit();
        StartRoutine(WaitForContent());

        IEnumerator WaitForContent()
        {
            yield return Helpers.WaitForSubsystemCor<Resolver>(static resolver => resolver.IsDownloadRequiredContent);
            yield return Helpers.WaitForSubsystemCor<CatView>();
            yield return Helpers.WaitForSubsystemCor<SaveGameAssistant>();
            yield return WaitForInventory();
            Dress().Forget();
        }

        async Task Dress()
        {
            Log("Put On Dress On Game Start");
            IsReady = true;
            try
            {
                if ((_catView.Alive() ?? Core.Get<CatView>()) is { } view) await ShowPet(view, AccessorySortMask.All);
            }
            finally
            {
                CatIsDressing = false;
                done.SafeInvoke();
            }
        }
    }

    /// <summary>Dresses the home screen's pet as soon as the inventory has been read.</summary>
    public void SubscribeToInvInit()
    {
        UnsubscribeFromInvInit();
        Core.GetOrDefault<Inventory>()?.onInventoryInitialized += DoPutOnDressOnGameStartInternalWithoutCallback;
    }

    public void UnsubscribeFromInvInit() =>
        Core.GetOrDefault<Inventory>()?.onInventoryInitialized -= DoPutOnDressOnGameStartInternalWithoutCallback;

    public void DoPutOnDressOnGameStartInternalWithoutCallback() => PutOnDressOnGameStart();

    /// <summary>
    /// Shows the pet in its clothes in a screen's view; a stand-in for a player who has no pet yet.
    /// </summary>
    public async Task ShowPet(CatView view, AccessorySortMask mask, CancellationToken token = default)
    {
        view.UnWearAllClothes();
        if (CurrentPet == null)
        {
            _catView = view;
            view.SetCat(PetBody.CreateStandIn());
        }
        else
        {
            await SetupCatFromInventory(CurrentCatGuid, view, token);
        }
        await DoPutOnDress(view, token, mask);
    }

    /// <summary>
    /// Shows the pet in its clothes in a further view, as a mere picture. The view that the player dresses stays the
    /// same.
    /// </summary>
    public async Task ShowLikeness(CatView view, AccessorySortMask mask, CancellationToken token)
    {
        view.UnWearAllClothes();
        var body = CurrentPet?.item is { } pet ? await ItemLease.Load(pet, token) : null;
        view.SetCat(body ?? PetBody.CreateStandIn());
        view.SkipFade();
        await CopyClothes(worn => view.Wear(worn, withSound: false), mask, token);
    }

    /// <summary>Hands over copies of all that the pet has on, one after the other.</summary>
    public async Task CopyClothes(Action<ItemView> wear, AccessorySortMask mask, CancellationToken token)
    {
        var saved = PlayerSave.Character;
        foreach (var entry in saved.equippedItems.Concat(saved.equippedAccessories).ToArray())
            if (entry.guid != "" && Owned(entry.guid) is { } owned) await Skipping(Wear(owned));

        async Task Wear(InventoryItem owned)
        {
            if (await LoadWorn(owned, token, worn => !IsAccessory(owned) || Passes(worn, mask)) is not { } worn) return;
            wear(worn);
            if (IsAccessory(owned)) worn.Node.LocalPosition = worn.AccessoryWardrobeOffset;
        }
    }

    /// <summary>Shows the pet in other garments than it wears now.</summary>
    public async Task ShowPetWearing(CatView view, IReadOnlyList<InventoryItem> garments, CancellationToken token)
    {
        view.UnWearAllClothes();
        if (CurrentPet == null) view.SetCat(PetBody.CreateStandIn());
        else await SetupCatFromInventory(CurrentCatGuid, view, token);
        foreach (var garment in garments) await Skipping(Wear(garment));

        async Task Wear(InventoryItem owned)
        {
            if (await LoadWorn(owned, token, null) is { } worn) view.Wear(worn, withSound: false);
        }
    }

    /// <summary>
    /// The shared template of an owned pet's body, which must not be changed; null if it can't be loaded.
    /// </summary>
    public async Task<ItemView?> GetCatViewAsync(string guid, CancellationToken token)
    {
        if (FindPetOrTell(guid) is not { item: { } kind } pet) return null;
        if (_catItemView is { } cached && cached.guid == guid && cached.itemView.IsAlive()) return cached.itemView;
        try
        {
            // A load that is cancelled or fails holds no reference, so there is none to give back.
            if (await ItemViewSettings.GetItemViewAsync(kind, token, forceInstantiate: false) is not { } body)
                return null;
            body.SetRefGUID(pet.referenceGUID);
            _catItemView?.Unload();
            _catItemView = new(guid, body, guid);
            return body;
        }
        catch (OperationCanceledException)
        {
            EngineLog.Info($"Loading has been canceled for: {guid}");
        }
        catch (Exception error)
        {
            EngineLog.Error($"The pet {guid} cannot be loaded: {error}");
        }
        return null;
    }

    /// <summary>Puts an owned pet into a view, which is the one to be dressed from now on.</summary>
    /// <returns>The pet's body; null if there is nothing to show.</returns>
    public async Task<ItemView?> SetupCatFromInventory(
        string guid, CatView view, CancellationToken token, bool withIdle = true, Action? done = null)
    {
        _catView = view;
        if (FindPetOrTell(guid) is not { item: { } kind } pet) return null;
        var isStillWanted = view.BeginPetChange();
        if (await ItemLease.Load(kind, token) is not { } body) return null;

        // A view ignores a new pet while another one fades.
        body.Node.Active = false;
        while (isStillWanted() && view.IsFading) await Tasks.NextFrame();
        if (!isStillWanted() || token.IsCancellationRequested)
        {
            body.Node.Destroy();
            return null;
        }
        body.Node.Active = true;
        _instantiatedCatItemView = body;
        body.SetRefGUID(pet.referenceGUID);
        string name = FixCatName(pet);
        Log("Cat name: {0}", name);
        SetupCat(body, view, withIdle, done);
        return body;
    }

    public void SetupCat(ItemView body, CatView view, bool withIdle = true, Action? done = null) =>
        view.SetCat(body, withIdle, () =>
        {
            if (_isSelectMode) onCurrentCatChanged.SafeInvoke();
            done?.Invoke();
        });

    /// <summary>Releases the dressed pet's body and clothes, whichever view is being released.</summary>
    public void OnCatRelease(CatView view)
    {
        charEquippedViews.Clear();
        foreach (var cached in _dressCache.Values) cached.Unload();
        _dressCache.Clear();
        // The anchors of the clothes must not be destroyed with the body.
        _instantiatedCatItemView.Alive()?.Node.GetAbove<CatView>()?.RemoveClothesFromRoot();
        _instantiatedCatItemView.Alive()?.Node.Destroy();
        _instantiatedCatItemView = null;
    }

    static InventoryItem? FindPetOrTell(string guid)
    {
        var pet = FindPet(guid);
        if (pet == null) Log("Cat {0} not found in user inventory!", guid);
        return pet;
    }
}
