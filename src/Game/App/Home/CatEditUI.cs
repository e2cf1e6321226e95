/*
 * Shows either pets or places in one shared carousel and reports the player's picks through
 * events, which the owner answers. Setup hands over the lists and makes the carousel, and has to
 * come before Appear, which opens the pets' tab. Each tab fills its dictionary of thumbs on first
 * use, and Open then starts a routine that fades the old strip out and the new one in. Disappear
 * drops the carousel and starts the closing clip, whose end calls HideComplete to reset the state
 * for the next opening.
 */
using System.Collections;

namespace Purlpaws;

/// <param name="InInventory">Else the store offers it.</param>
public sealed record CatEditUICarouselCatItem(Item Item, bool InInventory);

/// <summary>
/// ItemName is also the key of the place's thumb, so it has to be unique within the list.
/// </summary>
public sealed record CatEditUICarouselLocationItem(string ItemName)
{
    public bool IsLocked { get; init; }
    public string LocalizedUnlockCondition { get; init; } = "";

    /// <summary>The level from which the place can be won; 0 if no quest gives it.</summary>
    public int SortingIndex { get; init; }

    /// <summary>The item of the place; null for the room that everybody has.</summary>
    public Item? Item { get; init; }
}

/// <summary>The home's edit panel: a strip of pets and one of places. It changes neither, but asks its owner.</summary>
public sealed partial class CatEditUI : Component
{
    /// <summary>
    /// None stands for a closed panel. It differs from both tabs, so the first click handler after
    /// an opening isn't turned away as a repeat.
    /// </summary>
    public enum Mode { None = 0, Cat = 1, Location = 2 }

    const float FadeTime = 0.1f;
    const string DisappearTrigger = "disappear";

    /// <summary>
    /// Thumbs by pet guid and by place name. They keep the order in which they were added, which is
    /// the order in the strip.
    /// </summary>
    readonly OrderedDictionary<string, IThumb> _catThumbs = new(), _locationThumbs = new();
    readonly ThumbPictures _pictures = new();

    List<CatEditUICarouselCatItem> _catItems = [];
    List<CatEditUICarouselLocationItem> _locations = [];
    /// <summary>
    /// Each holds no thumb or one; they are lists because the carousel takes its selection that
    /// way.
    /// </summary>
    List<IThumb> _selectedCatThumb = [], _selectedLocationThumb = [];
    ThumbCarousel? _carousel;
    /// <summary>
    /// The running change of tabs. It is kept so that a quicker second change can stop it.
    /// </summary>
    Routine? _filling;
    TooltipUI? _tooltip;
    Mode _mode;

    /// <summary>The panel has gone.</summary>
    public event Action? onHide;

    /// <summary>Asks for that pet. True if it comes; one that isn't owned is offered for sale instead.</summary>
    public event Func<string, bool>? OnCatSelect;

    /// <summary>
    /// Raised for unlocked places only. Unlike OnCatSelect it has no answer, so the pick always
    /// stands.
    /// </summary>
    public event Action<string>? OnLocationSelect;
    public event Action? OnApplyClick;

    public required Image _catBackground { get; init; }
    public required Image _locationBackground { get; init; }
    public required Button _catButton { get; init; }
    public required Button _locationButton { get; init; }
    public required Button _applyButton { get; init; }
    public required Node _carouselRoot { get; init; }
    public required Animator _animator { get; init; }

    /// <summary>
    /// Reads as false when there is no living carousel, and setting it then does nothing.
    /// </summary>
    public bool CarouselInteractable
    {
        get => _carousel.Alive() is { Interactable: true };
        set => _carousel.Alive()?.Interactable = value;
    }

    public void Setup(List<CatEditUICarouselCatItem> cats, List<CatEditUICarouselLocationItem> locations)
    {
        (_catItems, _locations) = (cats, locations);
        // Made anew for each opening, as Disappear destroys it.
        _carousel = _carouselRoot.AddThumbCarousel("Carousel", Screen.Width);
    }

    /// <summary>Opens the panel with the pets' tab.</summary>
    public void Appear()
    {
        _animator.Enabled = true;
        OnCatsClick();
    }

    public void Disappear()
    {
        // A filling that still waits for its fade must not go on with a carousel that is about to
        // be destroyed.
        _filling?.Stop();
        _carousel.Alive()?.ClearItems();
        _carousel.Alive()?.Node.Destroy();
        _carousel = null;
        _animator.Trigger(DisappearTrigger);
    }

    /// <summary>
    /// Needed when ownership changes while the panel is open, such as after a purchase. If the
    /// places are showing, their strip is refilled and the new pets wait for their tab.
    /// </summary>
    public void UpdateCatsData(List<CatEditUICarouselCatItem> cats)
    {
        _catItems = cats;
        // UpdateCatThumbs does nothing while there are thumbs, so the old ones have to go first.
        _catThumbs.Clear();
        UpdateCatThumbs();
        FillCarousel();
    }

    protected override void OnCreate()
    {
        _catButton.Clicked += OnCatsClick;
        _locationButton.Clicked += OnLocationsClick;
        _applyButton.Clicked += () => OnApplyClick?.Invoke();
    }

    protected override void OnDisable() => _pictures.Release();

    void OnCatsClick()
    {
        if (_mode == Mode.Cat) return;
        UpdateCatThumbs();
        Open(Mode.Cat);
    }

    /// <summary>
    /// The thumbs are built once per opening, but the selection is worked out at each change to
    /// this tab.
    /// </summary>
    void OnLocationsClick()
    {
        if (_mode == Mode.Location) return;
        if (_locationThumbs.Count == 0)
            foreach (var place in _locations)
                _locationThumbs[place.ItemName] = _pictures.ThumbOf(place, () => OnLocationThumbClick(place));
        var current = _locationThumbs.GetValueOrDefault(MainMenu.GetCurrentLocationName());
        // If the current place isn't in the list, the first one counts as selected; an empty list
        // leaves none.
        _selectedLocationThumb = current != null ? [current] : [.. _locationThumbs.Values.Take(1)];
        Open(Mode.Location);
    }

    /// <summary>
    /// Builds the pets' thumbs and selects the current pet. With thumbs already there it returns
    /// early and so keeps the selection that the last pick made.
    /// </summary>
    void UpdateCatThumbs()
    {
        if (_catThumbs.Count > 0) return;
        foreach (var (pet, isOwned) in _catItems)
        {
            // The picture is asked for through a function, not fetched here. A pet that isn't
            // owned looks locked but can still be picked, which leads to its offer.
            _catThumbs[pet.guid] = new Thumb(() => _pictures.OfItem(pet.guid))
            {
                OnCheck = () => OnCatThumbClick(pet.guid),
                VisualStyle = isOwned ? ThumbVisualStyle.Default : ThumbVisualStyle.Locked,
            };
        }
        string current = Core.Get<Character>()?.CurrentCatGuid ?? "";
        _selectedCatThumb = _catThumbs.TryGetValue(current, out var thumb) ? [thumb] : [];
    }

    /// <summary>
    /// Marks the tab and starts the filling. The mode is set first because FillCarousel reads it to
    /// choose the strip.
    /// </summary>
    void Open(Mode mode)
    {
        _mode = mode;
        TrayTabs.Tint(_catBackground, mode == Mode.Cat);
        TrayTabs.Tint(_locationBackground, mode == Mode.Location);
        _catButton.ShowTaken(mode == Mode.Cat);
        _locationButton.ShowTaken(mode == Mode.Location);
        _filling?.Stop();
        _filling = StartRoutine(SetupCarousel());
    }

    /// <summary>
    /// On a change of tabs the shown strip fades for 0.1 seconds before it is refilled; a carousel
    /// that isn't active yet skips the wait.
    /// </summary>
    IEnumerator SetupCarousel()
    {
        if (_carousel.Alive() is { Node.Active: true } shown)
        {
            shown.Disappear(FadeTime);
            yield return Wait.Seconds(FadeTime);
        }
        // Asked again after the wait, as the carousel may have gone in the meantime.
        if (_carousel.Alive() is not { } carousel) yield break;
        carousel.Node.Active = true;
        FillCarousel();
        carousel.Appear(FadeTime);
    }

    void FillCarousel()
    {
        if (_carousel.Alive() is not { } carousel) return;
        // A player who has chosen no pet yet has none selected.
        int leastPets = _selectedCatThumb.Any() ? 1 : 0;
        // A place is selected at all times, so its least number is 1. For pets it is 0 as long as
        // none is chosen, which the carousel could not fulfil otherwise.
        if (_mode == Mode.Location)
            carousel.Setup(_locationThumbs.Values, 1, 1, _selectedLocationThumb, PoolManager.GetLocationCarouselItem);
        else carousel.Setup(_catThumbs.Values, leastPets, 1, _selectedCatThumb, PoolManager.GetCatCarouselItem);
    }

    bool OnCatThumbClick(string guid)
    {
        // Only a true answer moves the selection. For a pet on offer the owner answers false, so
        // the mark stays with the present pet while the offer is shown.
        if (!CarouselInteractable || OnCatSelect?.Invoke(guid) != true) return false;
        _selectedCatThumb = [_catThumbs[guid]];
        return true;
    }

    bool OnLocationThumbClick(CatEditUICarouselLocationItem place)
    {
        if (_carousel.Alive() is not { Interactable: true } carousel) return false;
        if (place.IsLocked)
        {
            // The last tooltip is passed along so that a second tap on a locked place replaces it.
            _tooltip = LockedPlaceTooltip.Show(place.LocalizedUnlockCondition, carousel, replaces: _tooltip);
            return false;
        }
        OnLocationSelect.SafeInvoke(place.ItemName);
        _selectedLocationThumb = [_locationThumbs[place.ItemName]];
        return true;
    }

    /// <summary>
    /// Called by the closing clip at its end. The event comes last, so that its listeners meet a
    /// panel that is already reset.
    /// </summary>
    void HideComplete()
    {
        _animator.Enabled = false;
        _pictures.Release();
        (_mode, _catItems, _locations, _selectedCatThumb, _selectedLocationThumb) = (Mode.None, [], [], [], []);
        _catThumbs.Clear();
        _locationThumbs.Clear();
        onHide.SafeInvoke();
    }
}
