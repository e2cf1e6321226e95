namespace Purlpaws;

// Which of the owned pets is the current one.
public sealed partial class Character : ISelectorHandler
{
    bool _isSelectMode;

    /// <summary>Raised when another pet is shown while the player is choosing.</summary>
    public event Action? onCurrentCatChanged;

    /// <summary>The pet's item GUID; empty until the profile is read, and without a pet.</summary>
    public string CurrentCatGuid { get; private set; } = "";

    public bool CanAddCat => _catView.Alive() is { CanAddCat: true };

    /// <summary>The player's current pet; null before one is chosen.</summary>
    public InventoryItem? CurrentPet => FindPet(CurrentCatGuid);

    static IReadOnlyList<InventoryItem> Pets => Core.GetOrDefault<Inventory>()?.Cats ?? [];

    public void SetupCurrentCatGuid() => CurrentCatGuid = ProfileHelpers.GetCurrentPetGuidSafely() ?? "";

    /// <summary>Gives a pet to a player who skips the choice of one.</summary>
    internal static void GiveFirstPet()
    {
        if (Core.Get<Inventory>() is not { } inventory) return;
        if (!inventory.AllInventoryItems.Any(static owned => owned.item?.itemTag == ItemTag.CatItem))
            inventory.IncCount(inventory.GetOrCreateInventoryItemByGUID(GuidHelper.TABBY_CAT_GUID), 1);
    }

    public void PrepareToSelect() => _isSelectMode = true;
    public void SelectComplete() => _isSelectMode = false;

    /// <summary>Makes an owned pet the current one. It comes on the view undressed; the saved clothes stay.</summary>
    /// <param name="name">Empty keeps the name that it has.</param>
    public void SetCat(string guid, CancellationToken token, string name = "", bool needUpdateView = true)
    {
        if (FindPet(guid) is not { } pet) return;
        MakeCurrent(pet);
        if (name != "") SetCurrentCatName(name);
        Present(pet, previous: null, needUpdateView, token).Forget();
    }

    public void SetNextCat() => StepThroughPets(1);
    public void SetPreviousCat() => StepThroughPets(-1);

    public void OnSelectNext() => SetNextCat();
    public void OnSelectPrevious() => SetPreviousCat();

    void StepThroughPets(int step)
    {
        var pets = Pets.ToList();
        if ((_catView.IsAlive() && !CanAddCat) || pets.Count < 2 || CurrentPet is not { } previous) return;
        var next = pets[(pets.IndexOf(previous) + step + pets.Count) % pets.Count];
        MakeCurrent(next);
        Present(next, previous, updatesView: true, default).Forget();
    }

    void MakeCurrent(InventoryItem pet)
    {
        PlayerSave.Character.currentCatGUID = CurrentCatGuid = pet.baseGUID;
        PlayerSave.Character.currentCatViewGUID = pet.item?.viewGuid;
        Save();
    }

    async Task Present(InventoryItem pet, InventoryItem? previous, bool updatesView, CancellationToken token)
    {
        if (updatesView && _catView.Alive() is { } view)
        {
            await SetupCatFromInventory(pet.baseGUID, view, token);
            view.Alive()?.UnWearAllClothes();
            charEquippedViews.Clear();
        }
        if (previous != null) LogAnalyticUnselectCat(GetCatId(previous));
        LogAnalyticSelectCat(pet);
        Bus?.PetChange(CurrentCatGuid);
    }

    static InventoryItem? FindPet(string? guid) => Pets.FirstOrDefault(pet => pet.baseGUID == guid);
}
