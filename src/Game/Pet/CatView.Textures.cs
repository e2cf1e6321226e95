namespace Purlpaws;

// Hat, scarf and jumper are drawn into pictures when they change, and the figure wears those.
public sealed partial class CatView
{
    static readonly CharacterSlotType[] _AttachmentSlots =
        [CharacterSlotType.Head, CharacterSlotType.Neck, CharacterSlotType.Chest];

    /// <inheritdoc cref="CatSpineView.BareHeight"/>
    public const float BareHeight = CatSpineView.BareHeight;

    readonly SlotTextures textures = new();

    /// <summary>The figure that shows the picture of each slot.</summary>
    readonly Dictionary<CharacterSlotType, Skeleton> _catAttachmentData = new();

    /// <summary>How high the pet sits, up to its ears or the tip of its hat.</summary>
    public float Height => HeightIn(textures);

    /// <summary>How high a pet sits in these clothes, whoever shows it.</summary>
    internal static float HeightIn(SlotTextures clothes) => Math.Max(BareHeight,
        anchorOffsets[CharacterSlotType.Head].Y + clothes.HeightAbove(CharacterSlotType.Head));

    /// <summary>Draws what hangs on the slot's anchor, which is then seen only on the figure.</summary>
    public void RenderAndHideCloth(CharacterSlotType slot)
    {
        if (slot == CharacterSlotType.Accessory) return;
        if (GetAnchorPoint(slot) is not { } anchor)
        {
            EngineLog.Error($"Anchor for slot {slot} is null!");
            return;
        }
        textures.Draw(slot, anchor);
        // Wings stay objects of their own, except in a level, which has no room for them.
        bool staysSeen = slot == CharacterSlotType.Wings && LevelInPlay.Profile == null;
        foreach (var worn in anchor.Children) worn.Active = staysSeen;
        if (staysSeen) anchor.SetLayerRecursively(Node.Layer);
        if (_AttachmentSlots.Contains(slot)) Attach(slot);
    }

    public void RenderAndHideAllClothes()
    {
        foreach (var slot in _AttachmentSlots) RenderAndHideCloth(slot);
        RestoreAnchorPoints();
    }

    /// <summary>
    /// Lets new garments be seen: a scarf would hang over the jumper. The pet keeps it on, and shows it again when it
    /// is put back or dressed for another screen.
    /// </summary>
    public void Unveil(params IEnumerable<Item?> garments)
    {
        var slots = garments.Select(static item => item?.charSlotType).ToList();
        ShowScarf(!slots.Contains(CharacterSlotType.Chest) || slots.Contains(CharacterSlotType.Neck));
    }

    public void ShowScarf(bool isShown = true) =>
        Figure?.Slot(SlotTextures.GetAttachmentSlotName(CharacterSlotType.Neck))?.IsHidden = !isShown;

    public void CheckAndAttachRenderTextures()
    {
        var missing = Array.FindAll(_AttachmentSlots, slot => !IsAttachmentReplaced(slot, catSpineView));
        foreach (var slot in missing) Attach(slot);
        if (missing.Length > 0) UpdateSkeleton();
    }

    public void ReAttachAllRenderTextures()
    {
        _catAttachmentData.Clear();
        CheckAndAttachRenderTextures();
    }

    public void UpdateSkeleton() => Figure?.ToSetupPose();

    public bool IsAttachmentReplaced(CharacterSlotType slot, CatSpineView? pet) =>
        pet != null && _catAttachmentData.GetValueOrDefault(slot) == pet.anim;

    public void SetAttachmentReplacement(CharacterSlotType slot, CatSpineView? pet, bool isAttached)
    {
        if (pet == null) return;
        if (isAttached) _catAttachmentData[slot] = pet.anim;
        else _catAttachmentData.Remove(slot);
    }

    void Attach(CharacterSlotType slot)
    {
        if (catSpineView is not { } pet) return;
        bodyQueue.Attach(textures, slot, pet.anim);
        SetAttachmentReplacement(slot, pet, isAttached: true);
    }

    /// <summary>
    /// The clothes stay with the view. A pet that fades away would keep the sleeves on, and lack ears after a wide hat.
    /// </summary>
    static void Undress(CatSpineView pet)
    {
        var nothing = new SlotTextures();
        foreach (var slot in _AttachmentSlots) nothing.Attach(slot, pet.anim);
        pet.ShowEars(HideEar.ShowAll);
        pet.ProcessEarsAnimationSetting(DisableEarsAnimation.None);
    }

    void ReleaseSlotTextures()
    {
        textures.Release();
        // No figure may go on showing a picture that is gone.
        foreach (var pet in artHolder.GetAllBelow<CatSpineView>(inactive: true))
            foreach (var slot in _AttachmentSlots) textures.Attach(slot, pet.anim);
        _catAttachmentData.Clear();
    }
}
