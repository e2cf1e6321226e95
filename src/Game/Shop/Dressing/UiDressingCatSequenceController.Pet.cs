namespace Purlpaws;

// The pet on its cushion, and the screen that holds them.
public sealed partial class UiDressingCatSequenceController
{
    static readonly ParticleSettings shine = new()
    {
        Loops = true,
        Rate = 40,
        Lifetime = (0.5f, 0.9f),
        Size = (36, 76),
        SizeOverLife = [0, 1, 0],
        Spin = (-90, 90),
        Color = Color.Parse("#FFF6D0"),
    };

    // There from SetupCat on.
    CatView _catView = null!;

    Particles? _spawnedShineParticles;

    FadeSkeletonInOut? Fader => _catView.catSpineView?.Node.Get<FadeSkeletonInOut>();

    /// <summary>Seats the pet in its new clothes, still unseen.</summary>
    /// <param name="fake">The save stays as it is.</param>
    public async Task SetupCat(AccessorySortMask withAccessories, bool fake, int sortOrder, int baseSortOrder)
    {
        var (character, inventory) = (Core.Get<Character>()!, Core.Get<Inventory>()!);
        var view = _catView = BorrowPet();
        view.RemoveClothesFromRoot();
        view.SkipFade();
        view.Node.Active = false;
        view.Node.SetParent(catPivot, keepWorld: false);
        (view.Node.LocalPosition, view.Node.LocalScale) = (Vector2.Zero, Vector2.One);
        view.CanMoveEyes(false);
        view.EnableCatColliders(false);
        await character.ShowPet(view, withAccessories, DestroyToken);
        view.SkipFade();

        foreach (var shown in _itemViews)
        {
            if (inventory.GetWearable(shown.itemModelGuid) is { item: { } item } piece)
                await PutOn(piece, item);
        }
        foreach (var surplus in inventory.ItemFilter.GetFilteredItems().ToArray())
            character.DressItem(surplus, withSound: false);
        await Tasks.NextFrame(DestroyToken);
        if (!this.IsAlive()) return;
        view.Unveil(_itemViews.Select(ItemOf));

        view.Node.SetLayerRecursively("UI");
        Helpers.SetRendererLayerAndOrder(view.Node, DrawLayers.Popup, sortOrder);
        catPivotCanvas.SortingOrder = sortOrder + baseSortOrder - 1;

        async Task PutOn(InventoryItem piece, Item item)
        {
            if (item.charSlotType != CharacterSlotType.Accessory)
            {
                character.UnWearDress(view, item.charSlotType, item.guid, fakeUnwear: fake);
            }
            else if (character.IsItemDressedByItemGUID(item.guid))
            {
                // A reward may have put it on already, and dressing would take it off again.
                var worn = await character.WearAccessory(
                    view, piece.referenceGUID, 0, 0, DestroyToken, withSound: false);
                worn?.Node.LocalPosition = worn.AccessoryWardrobeOffset;
                return;
            }
            character.DressItem(piece, withSound: false, fakeDress: fake);
        }
    }

    /// <summary>Takes the pet from where it is. It goes back when this screen is destroyed, by whomever.</summary>
    CatView BorrowPet()
    {
        var home = Core.GetOrDefault<IPetHome>();
        home?.DestroyCatView();
        var lent = Core.GetOrDefault<CatView>().Alive();
        var place = lent == null ? null : new PetPlace(lent);
        var pet = lent ?? CatView.Get();
        Node.Doomed += () =>
        {
            place?.Restore();
            // It came from nowhere, or its screen has been left.
            if (pet.IsAlive() && pet.Node.IsWithin(Node)) CatView.Release(pet);
            home.Alive()?.SetupCatView();
        };
        return pet;
    }

    /// <summary>Lets the first of the new garments sparkle on the pet.</summary>
    public void SetupCatParticles()
    {
        if (_spawnedShineParticles.IsAlive() || _itemViews is not [var first, ..] || ItemOf(first) is not { } item)
            return;
        if (_catView.GetCloth(item.charSlotType) is not { } cloth) return;
        // Beside the garment, which is switched off once the figure wears its picture.
        var sparkles = new Node("Shine", _catView.Node) { Position = cloth.Node.Position };
        _spawnedShineParticles = sparkles.Add(new Particles(shine));
        HelpersUI.MakeClothParticles(cloth.Node.GetAllBelow<SpriteRenderer>(inactive: true), _spawnedShineParticles);
        var pet = _catView.GetViewParams();
        Helpers.SetRendererLayerAndOrder(sparkles, pet.sortingLayerName ?? DrawLayers.Popup, pet.sortingIndex + 1);
    }

    public void PlayCatAnimation(string clip) => _catView.catSpineView?.anim.Play(clip);

    internal static void Register() => Templates.Register(Footprint.CatDressingController, static () =>
    {
        const float petScale = 1.55f, seat = -620, garment = -340, outOfSight = -4000;
        var screen = Kit.NewScreen(Footprint.CatDressingController);
        // Nothing behind the sequence is to be touched.
        screen.AddCover();
        var background = screen.AddImage("Background", null).Fill();
        background.Color = Theme.Colors.Backdrop;
        var stage = screen.AddRect("Seat").At(0, seat);
        var pillow = stage.AddOrnament("Pillow", "wardrobe/pouf", new(640, 340)).At(0, -66);
        var pivot = stage.AddRect("Pet").Node;
        pivot.LocalScale = new Vector2(petScale);
        return screen.Node.Add(new UiDressingCatSequenceController
        {
            _background = background.Node,
            pillowGroup = pillow.Node.Add(new CanvasGroup { Alpha = 0 }),
            catPivotCanvas = stage.Node.Add(new Canvas { SortingLayer = DrawLayers.Popup }),
            catPivot = pivot,
            _itemViewParent = screen.AddRect("Garment").At(0, garment).Node,
            clothFlyPoint = screen.AddRect("Away").At(0, outOfSight).Node,
        }).Node;
    });

    void ShowCat()
    {
        // The garment may have been loaded only by now.
        SetupCatParticles();
        _catView.Node.Active = true;
        pillowGroup.FadeTo(1, PillowTime);
        Fader?.FadeIn();
    }

    void HideCat()
    {
        Tweens.Kill(pillowGroup);
        pillowGroup.FadeTo(0, PillowTime);
        if (Fader is { IsAnimated: false } fader) fader.FadeOut(SendAway);
        else SendAway();

        // Unless the caller has taken it back meanwhile.
        void SendAway()
        {
            if (this.IsAlive() && _catView.Node.Parent == catPivot) _catView.Node.Position = clothFlyPoint.Position;
        }
    }
}
