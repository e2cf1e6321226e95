/*
 * Loads, places, dresses and releases the popup's two pets. Show waits for SeatFirstPet and then
 * SeatWingedPet before anything is seen; the later steps find the pets in the fields and skip one
 * that didn't load. The winged pet's parent moves between a place behind the acts and one in front
 * of them. ReleasePets ends it when the popup is destroyed.
 */
namespace Purlpaws;

public sealed partial class FashionWeekAnnouncementPopup
{
    /// <summary>The one in the first act, whoever plays.</summary>
    const string FirstPetGuid = GuidHelper.TABBY_CAT_GUID;

    /// <summary>The rig's bone that carries the whole body.</summary>
    const string BackBone = "body";

    // In the popup's layer.
    const int PetOrder = 1, ClothOrder = 33;

    const float WingsSize = 1.25f;

    /// <summary>The distance from the bone to the shoulders, where the wings belong.</summary>
    static readonly Vector2 wingsPlace = new(0, 70);

    Skeleton? _wingCat;
    CatView? _step1Cat;
    ItemView? _wings;

    /// <summary>The winged pet's place. It comes to the front of the stage with <see cref="_bg"/>.</summary>
    public required UIRect _catParent { get; init; }

    public required Node _bg { get; init; }
    public required Node _catToDress_parent { get; init; }

    public void PlayCatWingsAppearAnimation()
    {
        if (_wingCat.Alive() is not { } pet) return;
        BringTo(_bg);
        pet.Node.Active = true;
        pet.ClearAll();
        pet.ToSetupPose();
        pet.Play("appear");
        pet.Queue("idle_loop", loop: true);
        // The callback runs later, when the wings may be gone, so it checks them again. Unscaled
        // time lets them appear even while game time stands still.
        Tweens.After(0, () =>
        {
            if (_wings.Alive() is not { } wings) return;
            wings.Node.Active = true;
            wings.PopIn();
        }, Clock.Unscaled);
    }

    public void HideWingCat() => BringTo(_catParentParent);

    /// <summary>
    /// The position is local to the new parent. Both places have the same spot and scale, so only
    /// the drawing order changes.
    /// </summary>
    void BringTo(Node? parent)
    {
        _catParent.Node.SetParent(parent, keepWorld: false);
        _catParent.AnchoredPosition = Vector2.Zero;
    }

    async Task SeatFirstPet()
    {
        if (await CatView.GetFromPool(FirstPetGuid, _cts) is not { } pet) return;
        _step1Cat = pet;
        // Place and scale are set anew, since a pet from the pool may carry those of its last use.
        pet.Node.SetParent(_catToDress_parent, keepWorld: false);
        (pet.Node.LocalPosition, pet.Node.LocalScale) = (Vector2.Zero, Vector2.One);
        pet.Node.SetLayerRecursively("UI");
        Helpers.SetRendererLayerAndOrder(pet.Node, canvas?.SortingLayer ?? DrawLayers.Popup, PetOrder);
        pet.SetMood(CatMood.Normal);
    }

    async Task SeatWingedPet()
    {
        if (await GiftCat.Load(_cts.Token) is not { } figure) return;
        var pet = figure.Create(_catParent.Node).Get<Skeleton>()!;
        (pet.StartClip, pet.Node.Active) = (null, false);
        string layer = canvas?.SortingLayer ?? DrawLayers.Popup;
        // The pet gets order 2 and the wings 1, so the wings lie behind its body.
        Helpers.SetRendererLayerAndOrder(pet.Node, layer, PetOrder + 1);
        // The wings are optional: without their item or view the pet is still seated.
        if (Core.Get<ItemDB>()?.GetItemSafe(GuidHelper.WingsGuid) is { viewGuid.Length: > 0 } item
            && await ItemLease.Load(item, _cts.Token) is { } wings)
        {
            _wings = wings;
            wings.Setup(item, EItemPartViewMode.CatView);
            wings.Node.SetLayerRecursively("UI");
            Helpers.SetRendererLayerAndOrder(wings.Node, layer, PetOrder);
            var back = _catParent.AddRect("Back").Node;
            // Only the bone's position is followed, so the wings move with the body but don't tilt
            // or stretch with it.
            back.Add(new BoneFollower
            {
                Skeleton = pet, Bone = BackBone, FollowsRotation = false, FollowsScale = false,
            });
            wings.Node.SetParent(back, keepWorld: false);
            (wings.Node.LocalPosition, wings.Node.LocalScale) = (wingsPlace, new Vector2(WingsSize));
            wings.Node.Active = false;
        }
        // Set last, so if loading the wings throws, the field stays null and the pet is never
        // brought out.
        _wingCat = pet;
    }

    async Task DressFirstPet()
    {
        if (_step1Cat.Alive() is not { } pet || _fw?.ConditionCloth is not { } cloth) return;
        await pet.WearCloth(cloth, _cts);
        // An accessory is drawn at order 33, in front of the pet at 1, and needs its own offset to
        // sit right.
        if (pet.GetCloth(CharacterSlotType.Accessory) is { } accessory)
        {
            Helpers.SetRendererLayerAndOrder(accessory.Node, DrawLayers.Popup, ClothOrder);
            accessory.Node.LocalPosition = accessory.AccessoryWardrobeOffset;
        }
        pet.SetMood(CatMood.Happy);
    }

    /// <summary>
    /// Only the first pet came from the pool and goes back there. The winged one is a child of the
    /// popup, so dropping the reference is enough.
    /// </summary>
    void ReleasePets()
    {
        if (_step1Cat.Alive() is { } pet) CatView.ReleaseToPool(pet, unloadCat: true);
        (_step1Cat, _wingCat) = (null, null);
    }
}
