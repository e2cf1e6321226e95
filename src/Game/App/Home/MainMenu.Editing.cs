/*
 * Runs the edit panel from EditOnClick to HideCatPanel. EditOnClick fills it and attaches the
 * handlers, and picks go through ChangeCatTo, which brings an owned pet or offers one for sale.
 * EditComplete ends the choice and starts the hiding, and OnCatEditHide restores the screen
 * afterwards; AbandonEditing is the short way when the screen is left. _isChoosing turns false
 * when the hiding begins, IsShowingCatEditingPopup only when everything is detached.
 */
namespace Purlpaws;

// The edit panel: another pet, another name. Pets that have to be bought first are in MainMenu.Buying.cs.
public sealed partial class MainMenu
{
    /// <summary>
    /// Seconds after which the carousel is freed again even if no pet has come.
    /// </summary>
    const float LongestArrival = 3;

    readonly PopupHold popupHold = new();

    /// <summary>The panel is open, and not yet on its way out.</summary>
    bool _isChoosing;

    /// <summary>Popups of achievements wait meanwhile.</summary>
    public bool IsShowingCatEditingPopup { get; private set; }

    InputTextUIHelper? NameField => View?.NameField;

    /// <summary>The player's own pets, then those that the store offers.</summary>
    public static List<CatEditUICarouselCatItem> GetSelectableCats()
    {
        var owned = RemoveDogs(Core.Get<Inventory>()?.Cats ?? [])
            .Select(static pet => pet.item).OfType<Item>().ToList();
        var offers = Core.Get<StoreDB>()?.FindPackageByItemTag(ItemTag.CatItem)
            .FindAll(static package => package.available.Value && IsValidPet(package)) ?? [];
        // A pet is on offer if the player lacks it and an available package contains it. With A
        // and B owned and packages for B and C, the list is A, B as owned and C as offered.
        var offered = ItemsOf(ItemTag.CatItem).Where(pet =>
            !owned.Exists(own => own.guid == pet.guid) && offers.Exists(offer => offer.IsContain(pet.guid)));
        return
        [
            .. owned.Select(static pet => new CatEditUICarouselCatItem(pet, InInventory: true)),
            .. offered.Select(static pet => new CatEditUICarouselCatItem(pet, InInventory: false)),
        ];
    }

    /// <summary>
    /// Pets go through unchanged while dogs are switched on.
    /// </summary>
    public static IEnumerable<InventoryItem> RemoveDogs(IEnumerable<InventoryItem> pets) =>
        ABHelper.IsDogsOn ? pets : pets.Where(static pet => !GuidHelper.IsDog(pet.baseGUID));

    /// <summary>
    /// Without dogs only the first entry of the package decides, and a package with no entries is
    /// refused.
    /// </summary>
    public static bool IsValidPet(Package package) =>
        ABHelper.IsDogsOn || (package.GetFirstEntry() is { } pet && !GuidHelper.IsDog(pet.itemGUID));

    public void ReinitCatsList() => View?.UpdateCatsDataInEditUi(GetSelectableCats());

    public void OnCatNamePointerDownHandler(PointerEvent pointer) => OnCatNameEditButtonClick();

    void EditOnClick()
    {
        // The flag holds until the panel has gone, so a second click during the way out doesn't
        // attach the handlers twice.
        if (IsShowingCatEditingPopup || _isBoothOpen || View is not { } view) return;
        _buttonsReturn?.Stop();
        Pet.PrepareToSelect();
        view.ShowEditPanel();
        view.SetupEditUI(GetSelectableCats(), GetCarouselLocationsList());
        DisappearButtons();
        SetupCatNamePanel(view);
        // Frees the carousel as soon as the picked pet is there; HideCatPanel takes this handler
        // off again.
        Pet.onCurrentCatChanged += view.UnblockCarousel;
        IsShowingCatEditingPopup = _isChoosing = true;
    }

    /// <summary>
    /// The answer goes back to the carousel, which keeps its old selection on false. Picks are
    /// refused while a popup is coming in.
    /// </summary>
    bool OnChangeCatClick(string guid) => _acceptInput && ChangeCatTo(guid);

    /// <returns>Whether the pet is the player's, and comes now.</returns>
    bool ChangeCatTo(string guid)
    {
        // Refused unless the character is ready and can take another pet, so quick picks don't
        // pile up.
        if (Core.GetOrDefault<Character>() is not { CanAddCat: true, IsReady: true } character) return false;
        if (Core.Get<Inventory>()?.Cats.FirstOrDefault(pet => pet.baseGUID == guid) is not { } owned)
        {
            OfferCat(guid);
            return false;
        }
        if (View is { } view)
        {
            // No further pick until this pet has come. Either the character's event or the timer
            // below lifts the block.
            view.BlockCarousel();
            // A pet whose picture can't be loaded never comes.
            Tweens.After(LongestArrival, view.UnblockCarousel).LivingWith(view);
        }
        character.SetCat(guid, default, character.FixCatName(owned));
        // Read back from the character, so the field shows the name that was in fact stored.
        NameField?.SetOriginalText(character.GetCurrentCatName());
        return true;
    }

    void SetupCatNamePanel(MainMenuUI view)
    {
        var field = view.NameField;
        // Taken once per opening; HideCatPanel lets go of it on both ways out.
        popupHold.Take(this);
        ShowNameField();
        field.SetOriginalText(Pet.GetCurrentCatName());
        field.OnConfirmButtonClick += OnCatNameConfirmButtonClick;
        field.OnInputFieldEndEdit += OnCatNameEndEdit;
        field.OnEditButtonClick += OnCatNameEditButtonClick;
        field.OnCancelButtonClick += OnCatNameCancelButtonClick;
        field.OnValidateInput += ChooseCatEntry.ValideteInput;
    }

    /// <summary>
    /// Also called after the offer popup has closed, since that popup hid the field.
    /// </summary>
    void ShowNameField()
    {
        // The stand-in of a player without a pet has nowhere to keep a name.
        if (Pet.CurrentPet == null) return;
        NameField?.SwitchToEditState();
        NameField?.ShowInputPanel();
    }

    /// <summary>
    /// Stores the name at once and makes it the field's original text.
    /// </summary>
    void OnCatNameConfirmButtonClick(string name)
    {
        Pet.SetCurrentCatName(name);
        AnalyticHelper.LogFtue(FTUEEventType.close_edit_cat_screen);
        UpdateCatName();
        NameField?.SetOriginalText(name);
    }

    void OnCatNameEndEdit(string name)
    {
        // The window may close in the middle of a name.
        if (Core.GetOrDefault<Character>() is not { } pet) return;
        pet.SetCurrentCatName(name);
        UpdateCatName();
    }

    void OnCatNameEditButtonClick() => NameField?.ActivateInputPanel();

    static void OnCatNameCancelButtonClick(string name) => AnalyticHelper.LogFtue(FTUEEventType.close_edit_cat_screen);

    /// <summary>
    /// Ends the choice. A second call during the way out does nothing, as _isChoosing is already
    /// false.
    /// </summary>
    void EditComplete()
    {
        if (!_isChoosing || View is not { } view) return;
        _isChoosing = false;
        Pet.SelectComplete();
        // A name that was typed but not confirmed still counts. An empty field or an unchanged
        // name is passed over.
        if (view.NameField.GetInputFieldText() is { Length: > 0 } name && name != Pet.GetCurrentCatName())
            OnCatNameEndEdit(name);
        if (Pet.CurrentPet != null) Core.GetOrDefault<IDynamicAppIconsService>()?.SetIconForItem(Pet.CurrentCatGuid);
        view.HideEditPanel();
    }

    /// <summary>
    /// Runs when the panel has gone. HideCatPanel has to come before the ribbons are refreshed,
    /// because HandleUiSocialLook does nothing while IsShowingCatEditingPopup is true.
    /// </summary>
    void OnCatEditHide()
    {
        AppearButtons();
        HideCatPanel();
        HandleUiSocialLook();
        if (Core.GetOrDefault<CatView>() is not { } pet) return;
        pet.StopCatAnimation();
        // Started without waiting for it to finish.
        Pet.DoPutOnDress(pet, default, AccessorySortMask.All).Forget();
    }

    /// <summary>The screen is left with the panel open.</summary>
    void AbandonEditing()
    {
        // Tested by this flag and not by _isChoosing, so that leaving during the way out still
        // detaches the handlers.
        if (!IsShowingCatEditingPopup) return;
        _isChoosing = false;
        Pet.SelectComplete();
        HideCatPanel();
    }

    /// <summary>
    /// Undoes what EditOnClick and SetupCatNamePanel attached; a handler added there needs its
    /// removal here.
    /// </summary>
    void HideCatPanel()
    {
        IsShowingCatEditingPopup = false;
        popupHold.LetGo();
        Bar.DisableEnableButtons(block: false);
        _uiCurtainMenu?.UnBlockUi();
        // The steps above don't depend on the view, so the hold on popups and the blocked buttons
        // are released even when it has gone.
        if (View is not { NameField: var field } view) return;
        field.HideInputPanel();
        field.OnConfirmButtonClick -= OnCatNameConfirmButtonClick;
        field.OnInputFieldEndEdit -= OnCatNameEndEdit;
        field.OnEditButtonClick -= OnCatNameEditButtonClick;
        field.OnCancelButtonClick -= OnCatNameCancelButtonClick;
        field.OnValidateInput -= ChooseCatEntry.ValideteInput;
        Pet.onCurrentCatChanged -= view.UnblockCarousel;
        UpdateCatName();
    }
}
