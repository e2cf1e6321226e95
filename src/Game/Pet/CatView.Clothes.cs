namespace Purlpaws;

// What the view has on. A garment becomes the only child of its slot's anchor and is then drawn onto the figure;
// wings and accessories stay objects of their own.
public sealed partial class CatView
{
    const string PutOnSound = "ClothPut", TakeOffSound = "ClothTakeOff";

    /// <summary>The references that came with the worn pieces.</summary>
    readonly List<ItemLease> _clothesOnCat = new();

    /// <summary>The change of each slot that is still loading.</summary>
    readonly Dictionary<CharacterSlotType, object> changes = new();

    CatLook? _lastCatLook;

    /// <summary>The view owns the piece from now on.</summary>
    public void Wear(ItemView worn, bool withSound)
    {
        worn.DisableContour();
        _clothesOnCat.RemoveAll(static lease => !lease.IsAlive());
        if (worn.Node.Get<ItemLease>() is { } lease) _clothesOnCat.Add(lease);

        if (worn.Model is { charSlotType: var slot })
        {
            HangUp(worn, slot);
            RenderAndHideCloth(slot);
            if (slot is CharacterSlotType.Accessory or CharacterSlotType.Wings) DrawWithPet(worn, slot);
        }
        RestoreAnchorPoints();
        worn.Node.LocalPosition = Vector2.Zero;

        if (!withSound) return;
        AudioAssistant.Shot(PutOnSound);
        if (IsBreathing || (worn.Model?.charSlotType != CharacterSlotType.Accessory && !IsAnimationPlaying())) Meow();
    }

    /// <summary>Accessories are taken off by destroying them; for their slot this only makes the sound.</summary>
    public void UnWear(CharacterSlotType slot, bool withSound)
    {
        changes.Remove(slot);
        if (GetAnchorPoint(slot) is { } anchor) Helpers.DestroyTransformChilds(anchor);
        if (slot == CharacterSlotType.Head) FitEarsToHat();
        RenderAndHideCloth(slot);
        if (withSound) AudioAssistant.Shot(TakeOffSound);
        RestoreAnchorPoints();
    }

    public void UnWearAllClothes()
    {
        changes.Clear();
        foreach (var anchor in SlotAnchors) Helpers.DestroyTransformChilds(anchor);
        foreach (var sub in subAnchors) Helpers.DestroyTransformChilds(sub.anchor);
        FitEarsToHat();
        RenderAndHideAllClothes();
    }

    /// <summary>The garment in a slot. Of accessories, the first one on the last anchor that has any.</summary>
    public ItemView? GetCloth(CharacterSlotType slot)
    {
        var anchor = slot == CharacterSlotType.Accessory
            ? subAnchors.LastOrDefault(static sub => sub.anchor.Children.Count > 0)?.anchor
            : GetAnchorPoint(slot);
        return anchor is { Children: [var first, ..] } ? first.Get<ItemView>() : null;
    }

    public Task DressCat(CatLook look, CancellationTokenSource cancellation) => SetupCatLook(look, cancellation);

    /// <summary>Exchanges all clothes for those of a look. A piece that can't be loaded is left out.</summary>
    public async Task SetupCatLook(CatLook look, CancellationTokenSource cancellation)
    {
        if (cancellation.IsCancellationRequested) return;
        var items = Core.Get<ItemDB>();
        UnWearAllClothes();
        _lastCatLook = look;
        AssignAnchors();
        foreach (var cloth in (CatCloth?[])[look.Hat, look.Scarf, look.Sweater])
            if (IsWanted()) await Skipping(WearCloth(cloth, cancellation, items));
        foreach (string guid in look.AccessoriesGuid ?? [])
            if (IsWanted()) await Skipping(WearAccessories([guid], cancellation, items));

        bool IsWanted() => this.IsAlive() && _lastCatLook == look;

        static async Task Skipping(Task wearing)
        {
            try
            {
                await wearing;
            }
            catch (Exception error) when (error is not OperationCanceledException)
            {
                // The error has been logged already.
            }
        }
    }

    /// <param name="items">Null for the registered database.</param>
    public async Task WearCloth(CatCloth? cloth, CancellationTokenSource cancellation, ItemDB? items = null)
    {
        if (cloth is not { ClothItemGuid: { Length: > 0 } guid }) return;
        // Its patterns load beside it, and not one by one when they are put on.
        var patterns = new Node("Patterns");
        try
        {
            foreach (var layer in cloth.Patterns ?? [])
                if ((items ?? Core.Get<ItemDB>())?.GetItemSafe(layer?.PatternGuid) is { } pattern)
                    ItemLease.Borrow(pattern, patterns, cancellation.Token).Forget();
            await LoadAndWear(guid, cloth, items, cancellation.Token);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            EngineLog.Warning($"The garment {guid} cannot be worn: {error.Message}");
            throw;
        }
        finally
        {
            patterns.Destroy();
        }
    }

    /// <param name="items">Null for the registered database.</param>
    public async Task WearAccessories(string[]? guids, CancellationTokenSource cancellation, ItemDB? items = null)
    {
        foreach (string guid in guids ?? [])
        {
            if (string.IsNullOrEmpty(guid)) continue;
            try
            {
                var worn = await LoadAndWear(guid, null, items, cancellation.Token);
                worn?.Node.LocalPosition = worn.AccessoryWardrobeOffset;
            }
            catch (Exception error) when (error is not OperationCanceledException)
            {
                EngineLog.Error($"The accessory {guid} cannot be worn: {error.Message}");
                throw;
            }
        }
    }

    /// <summary>Releases the assets of the last look, and on request those of the pet.</summary>
    public void UnloadPreviousClothes(bool unloadCat)
    {
        if (_lastCatLook != null) UnloadEquippedClothes();
        _lastCatLook = null;
        if (!unloadCat) return;
        foreach (var lease in artHolder.GetAllBelow<ItemLease>(inactive: true)) lease.GiveBack();
    }

    public void UnloadEquippedClothes()
    {
        if (!Core.Exists<ItemDB>()) return;
        _clothesOnCat.ForEach(static lease => lease.GiveBack());
        _clothesOnCat.Clear();
    }

    /// <summary>Fades the accessories in, as fast as the pet.</summary>
    public void ShowAccessories() => FadeAccessories(from: 0, to: 1);

    /// <summary>
    /// Call this before loading a garment. The returned function says whether the slot still waits for it.
    /// </summary>
    internal Func<bool> BeginChange(CharacterSlotType slot)
    {
        object change = changes[slot] = new object();
        return () => this.IsAlive() && changes.GetValueOrDefault(slot) == change;
    }

    /// <summary>
    /// Gives a copy its colours and pictures before it is shown. If that fails, the copy is destroyed.
    /// </summary>
    internal static async Task PrepareToWear(ItemView copy, Item item, string refGuid, ItemViewParams? colours)
    {
        try
        {
            copy.Setup(item, EItemPartViewMode.CatView, refGuid);
            copy.Node.Active = false;
            // The wool is drawn while the patterns load; the second call adds those. Only that one is awaited: of two
            // who wait for a picture, one goes on a frame later.
            _ = SlotTextures.Prepare(copy);
            await copy.SetupViewParams(colours);
            await SlotTextures.Prepare(copy);
            copy.DestroyToken.ThrowIfCancellationRequested();
            copy.Node.Active = true;
        }
        catch
        {
            copy.Node.Destroy();
            throw;
        }
    }

    /// <summary>Loads a garment and puts it on; null if the slot has been given something else meanwhile.</summary>
    async Task<ItemView?> LoadAndWear(string guid, CatCloth? cloth, ItemDB? items, CancellationToken token)
    {
        var item = KnownItem(guid, items);
        var look = _lastCatLook;
        var isStillWanted = item.charSlotType == CharacterSlotType.Accessory ? null : BeginChange(item.charSlotType);
        var worn = await LoadItem(guid, items, token);
        var colours = worn.GetViewParams();
        if (cloth != null) colours.ApplyClothParams(cloth, item.itemTag);
        await PrepareToWear(worn, item, "", colours);
        // Meanwhile the view may have gone to another screen, or been given another look.
        if (token.IsCancellationRequested || !this.IsAlive() || _lastCatLook != look)
        {
            worn.Node.Destroy();
            throw new OperationCanceledException(token);
        }
        if (isStillWanted?.Invoke() == false)
        {
            worn.Node.Destroy();
            return null;
        }
        Wear(worn, withSound: false);
        return worn;
    }

    static async Task<ItemView> LoadItem(string guid, ItemDB? items, CancellationToken token) =>
        await ItemLease.Load(KnownItem(guid, items), token)
        ?? throw new InvalidOperationException("its view has not been loaded");

    static Item KnownItem(string guid, ItemDB? items) =>
        (items ?? Core.Get<ItemDB>())?.GetItemSafe(guid) ?? throw new KeyNotFoundException("there is no such item");

    void HangUp(ItemView worn, CharacterSlotType slot)
    {
        if (slot == CharacterSlotType.Accessory)
        {
            Ladybug.Disable();
            MakeClickable(worn);
            if (GetSubAnchorPoint(worn.sortType.type) is { } sub) worn.Node.SetParent(sub, keepWorld: false);
        }
        else if (GetAnchorPoint(slot) is { } anchor)
        {
            Helpers.DestroyTransformChilds(anchor, child => child != worn.Node);
            worn.Node.SetParent(anchor, keepWorld: false);
        }
        if (slot == CharacterSlotType.Head) FitEarsToHat();
    }

    /// <summary>
    /// Makes the pictures of an accessory react to clicks, unless it has colliders of its own.
    /// </summary>
    static void MakeClickable(ItemView accessory)
    {
        if (accessory.Node.GetBelow<Collider>(inactive: true) != null) return;
        foreach (var picture in accessory.Node.GetAllBelow<SpriteRenderer>(inactive: true))
            picture.Node.Add(new BoxCollider { Offset = picture.LocalBounds.Center, Size = picture.LocalBounds.Size });
    }

    void FitEarsToHat()
    {
        var hat = GetCloth(CharacterSlotType.Head)?.catViewParams;
        catSpineView?.ShowEars(hat?.HideEars ?? HideEar.ShowAll);
        catSpineView?.ProcessEarsAnimationSetting(hat?.DisabledEarsAnimations ?? DisableEarsAnimation.None);
    }

    void FadeAccessories(float from, float to)
    {
        if (Fader is not { fadeTime: var seconds }) return;
        foreach (var holder in (Node[])[accessoryAnchorPoint, wingsAnchorPoint])
        {
            foreach (var picture in holder.GetAllBelow<SpriteRenderer>())
            {
                picture.Alpha = from;
                picture.FadeTo(to, seconds).On(Clock);
            }
        }
    }
}
