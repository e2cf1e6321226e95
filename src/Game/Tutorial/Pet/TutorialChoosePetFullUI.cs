/*
 * Asks for the kind of pet and leaves the choice itself to a TutorialChooseCatUIQuad, opened on
 * top. OnShow starts preloading while the player still thinks; the cat button hands the result to
 * its popup, and the dog button drops it. OpenPopup connects the popup's pick and back events to
 * this screen, so a pick is passed on to this screen's own listeners and going back brings the
 * question up again.
 */
namespace Purlpaws;

/// <summary>Asks "cat or dog?", and then shows all pets of that kind.</summary>
public sealed class TutorialChoosePetFullUI : TutorialChooseCatUIBase
{
    public const string Template = "Tutorial/UI/ui-tutorial-choose-pet-full";

    readonly CatPreloader _catPreloader = new();
    TutorialChooseCatUIQuad? currentSelectionPopup;

    public required Button catTypeButton { get; init; }
    public required Button dogTypeButton { get; init; }

    /// <summary>Off while a popup is open. The screen itself stays on, to keep its turn as a popup.</summary>
    public required CanvasGroup Question { get; init; }

    public string catSelectionPopupUri { get; init; } = TutorialChooseCatUIQuad.Cats;
    public string dogSelectionPopupUri { get; init; } = TutorialChooseCatUIQuad.Dogs;

    /// <summary>
    /// Follows from the popup being alive, so there is no flag to reset. It keeps a second click
    /// from opening another popup.
    /// </summary>
    bool petTypeSelected => currentSelectionPopup.IsAlive();

    public void ReturnToPetTypeSelection()
    {
        // Alive() covers a popup that is already gone. The reference is cleared right away, so
        // that the buttons answer again.
        currentSelectionPopup.Alive()?.HideAndDestroy();
        currentSelectionPopup = null;
        Question.Node.Active = true;
        // The menu's button lay right below the popup, and so above this screen.
        DrawLayers.Raise(canvas!);
        StartRoutine(CoverLevel());
    }

    public override void AnimateBackground(float fadeVal, float animTime, Action? completeCb)
    {
        // With a popup open the question is switched off, so the fade and its callback go to the
        // popup. The callback is handed to one of the two, never both.
        if (currentSelectionPopup.Alive() is { } popup) popup.AnimateBackground(fadeVal, animTime, completeCb);
        else Question.FadeTo(fadeVal, animTime).Completed(completeCb.SafeInvoke);
    }

    internal static Node Build()
    {
        var (screen, wall) = NewScreen(Path.GetFileName(Template));
        Windowsill.AddTitle(wall, "Title", "tutorial/pet/welcome", 0.83f);
        AddLine(wall, "Question", "tutorial/pet/kind", 0.76f);
        return screen.Node.Add(new TutorialChoosePetFullUI
        {
            Question = wall,
            catTypeButton = AddKind("cat", "cat_tabby", "pets/bramble", -350),
            dogTypeButton = AddKind("dog", "dog_corgi", "pets/crumpet", 350),
        }).Node;

        // Borrows a pet's card as a button: the name gives way to the kind, such as
        // "tutorial/pet/cat", and this screen listens to the card's button and not to its
        // OnSelect.
        Button AddKind(string kind, string pet, string figure, float x)
        {
            var place = wall.AddRect(kind).At(x, -130).Mirrored();
            place.Node.LocalScale = new Vector2(1.3f);
            var card = TutorialChooseCatEntity.AddTo(place, pet, figure);
            card.Part<TextProxy>("Name").Say($"tutorial/pet/{kind}");
            return card._button;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        catTypeButton.Clicked += OnCatTypeSelected;
        dogTypeButton.Clicked += OnDogTypeSelected;
    }

    protected override void OnShow(Action? cb, object?[] args)
    {
        _catPreloader.StartPreloading();
        StartRoutine(CoverLevel());
        Tracker?.TrackChoosePetStart();
        base.OnShow(cb, args);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _catPreloader.CancelAndRelease();
        CurtainMenuUI.Current?.SetCurtainBtnSort(isDefault: true);
        currentSelectionPopup.Alive()?.HideAndDestroy();
    }

    void OnCatTypeSelected()
    {
        if (petTypeSelected) return;
        Tracker?.TrackChoosePetEnd("cat");
        // The preloader is asked only once the popup exists. If it has nothing to give, the popup
        // loads its cats itself. The data must arrive in this same call, before the popup's intro
        // looks for it.
        if (OpenPopup(catSelectionPopupUri) is { } cats && _catPreloader.GetPreloadedData() is { } data)
            cats.SetPreloadedData(data);
    }

    void OnDogTypeSelected()
    {
        if (petTypeSelected) return;
        Tracker?.TrackChoosePetEnd("dog");
        // The preloaded data goes to the cat popup alone, so the dogs' popup loads its own
        // figures.
        _catPreloader.CancelAndRelease();
        OpenPopup(dogSelectionPopupUri);
    }

    TutorialChooseCatUIQuad? OpenPopup(string uri)
    {
        // On failure the field stays null and the question stays on, so the player can click
        // again.
        if ((currentSelectionPopup = Helpers.CreateInstance<TutorialChooseCatUIQuad>(uri)) is not { } popup)
        {
            EngineLog.Error($"[TutorialChoosePetFullUI] Failed to create popup from URI: {uri}");
            return null;
        }
        popup.onSelectCLick += OnPetSelected;
        // This also enables going back at all: the popup's CanBack is true only while
        // onBackRequested has a listener.
        popup.onBackRequested += ReturnToPetTypeSelection;
        popup.Activate();
        Question.Node.Active = false;
        return popup;
    }

    void OnPetSelected(TutorialChooseCatEntity pet) => onSelectCLick.SafeInvoke(pet);
}
