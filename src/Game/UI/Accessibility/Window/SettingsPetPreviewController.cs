/*
 * Shows two pets side by side in the settings and fades between a cat and a dog in each place.
 * PreloadAllPets puts two hidden skeletons into each container, and must finish before
 * UpdatePetDisplay has any effect. GetPetsForState then names the pet for each place, GetPrevPet
 * the one that leaves it, and a PetSlot for each place runs the fades. The slots point at
 * skeletons in _loadedPets, so ReleaseResources clears both.
 */
using static Purlpaws.PetPreviewConfig;

namespace Purlpaws;

/// <summary>Which pets stand for cats and dogs in the settings, and how they come and go.</summary>
public static class PetPreviewConfig
{
    public const string WHITE_CAT_GUID = GuidHelper.WHITE_CAT_GUID,
        BLACK_WHITE_CAT_GUID = GuidHelper.BLACK_WHITE_CAT_GUID,
        CORGI_DOG_GUID = GuidHelper.CORGI_DOG_GUID,
        WHITE_DOG_GUID = GuidHelper.WHITE_DOG_GUID;

    public const string APPEAR_HAPPY_ANIMATION = "idle_win_1_stars", IDLE_ANIMATION = "idle_win_1_stars";
    public const float FADE_DURATION = 0.25f, TIMESCALE_RANGE = 0.15f;
    public const Ease FADE_IN_EASE = Ease.OutQuad, FADE_OUT_EASE = Ease.InQuad;

    /// <summary>
    /// Cats only gives the white and the black-and-white cat, dogs only the white dog and the
    /// corgi. Both or neither gives the white cat and the corgi.
    /// </summary>
    public static (string First, string Second) GetPetsForState(bool showCats, bool showDogs) => (
        showDogs && !showCats ? WHITE_DOG_GUID : WHITE_CAT_GUID,
        showCats && !showDogs ? BLACK_WHITE_CAT_GUID : CORGI_DOG_GUID);

    /// <summary>The other one that can stand in that pet's place.</summary>
    public static string GetPrevPet(string guid) => guid switch
    {
        WHITE_CAT_GUID => WHITE_DOG_GUID,
        WHITE_DOG_GUID => WHITE_CAT_GUID,
        BLACK_WHITE_CAT_GUID => CORGI_DOG_GUID,
        _ => BLACK_WHITE_CAT_GUID,
    };
}

/// <summary>Two pets that show the choice of company: two cats, two dogs, or one of each.</summary>
public sealed class SettingsPetPreviewController : Component
{
    const string Prefix = "[SettingsPetPreviewController] ";

    /// <summary>
    /// By GUID. A pet that failed to load has no entry, and lookups give null for it.
    /// </summary>
    readonly Dictionary<string, Skeleton> _loadedPets = new();
    readonly PetSlot _petSlot1 = new(), _petSlot2 = new();

    public required Node _pet1Container { get; init; }
    public required Node _pet2Container { get; init; }

    public bool IsLoaded { get; private set; }

    public async Task PreloadAllPets(CancellationToken token)
    {
        if (IsLoaded) return;
        // The pairs in each container must match GetPrevPet, or a pet would fade out in the wrong
        // place. Cancellation throws here and leaves IsLoaded false, while a pet that fails
        // otherwise doesn't stop the rest.
        await Task.WhenAll(
            LoadPetSkeleton(WHITE_CAT_GUID, _pet1Container, token),
            LoadPetSkeleton(BLACK_WHITE_CAT_GUID, _pet2Container, token),
            LoadPetSkeleton(CORGI_DOG_GUID, _pet2Container, token),
            LoadPetSkeleton(WHITE_DOG_GUID, _pet1Container, token));
        IsLoaded = true;
    }

    /// <summary>The place of a pet that couldn't be loaded stays empty.</summary>
    public void UpdatePetDisplay(bool showCats, bool showDogs)
    {
        if (!IsLoaded)
        {
            GameLogger.Warn(Prefix + "Pets not loaded yet. Call PreloadAllPets first.");
            return;
        }
        var (first, second) = GetPetsForState(showCats, showDogs);
        // A place whose pet stays the same does nothing: from both kinds to dogs only, the first
        // changes from cat to dog and the second keeps its corgi.
        Show(_petSlot1, first);
        Show(_petSlot2, second);

        void Show(PetSlot slot, string guid) => slot.PerformCrossFade(
            _loadedPets.GetValueOrDefault(guid), _loadedPets.GetValueOrDefault(GetPrevPet(guid)));
    }

    public void ReleaseResources()
    {
        foreach (var pet in _loadedPets.Values) pet.Node.Destroy();
        _loadedPets.Clear();
        (_petSlot1.CurrentPet, _petSlot2.CurrentPet, IsLoaded) = (null, null, false);
    }

    protected override void OnDestroy() => ReleaseResources();

    async Task LoadPetSkeleton(string guid, Node place, CancellationToken token)
    {
        if (Core.Get<ItemDB>() is not { } items) return;
        ItemView? view = null;
        try
        {
            view = await items.GetItemViewAsync(guid, token);
            // The view may arrive after the cancellation. Throwing inside the try still lets the
            // finally block unload it.
            token.ThrowIfCancellationRequested();
            if (await LoadWinFigure(guid, view, token) is not { } model) return;
            // Inactive until FadeIn shows it. The new skeleton takes only the data and the skin
            // from the loaded figure.
            _loadedPets[guid] = new Node("Pet", place) { Active = false }
                .Add(new Skeleton { Data = model.Data, StartSkin = model.StartSkin, Clock = Clock.Unscaled });
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            GameLogger.Error(Prefix + "Exception loading pet {0}: {1}", guid, error.Message);
        }
        finally
        {
            if (view != null) items.UnloadAsset(guid);
        }
    }

    static async Task<Skeleton?> LoadWinFigure(string guid, ItemView? view, CancellationToken token)
    {
        if (view == null) return Fail($"Failed to load ItemView for pet {guid}");
        // The first match counts, and inactive nodes are searched too.
        if (view.Node.GetAllBelow<CatSpineView>(inactive: true) is not [var body, ..])
            return Fail($"Pet {guid} does not have CatSpineView component");
        if (body.winLosePopup.win is not { } win)
            return Fail($"Pet {guid} does not have valid winLosePopup.win reference");

        var template = await Assets.GetAsync<Template>(win.Key, token);
        token.ThrowIfCancellationRequested();
        return template?.Original.Get<Skeleton>() ?? Fail($"The figure of pet {guid} failed to load");

        static Skeleton? Fail(string reason)
        {
            GameLogger.Error(Prefix + "{0}", reason);
            return null;
        }
    }

    /// <summary>
    /// One place for a pet. The slot itself is the id of its tweens, so killing them leaves the
    /// other place alone.
    /// </summary>
    sealed class PetSlot
    {
        public Skeleton? CurrentPet { get; set; }

        /// <param name="leaving">The other pet of this place. It fades out first even if it was never shown, so that
        /// the first pet comes a moment after the window.</param>
        public void PerformCrossFade(Skeleton? pet, Skeleton? leaving)
        {
            if (pet == CurrentPet) return;
            // Completing a fade out begins the fade in, hence twice.
            Tweens.Kill(this, complete: true);
            Tweens.Kill(this, complete: true);

            CurrentPet = pet;
            if (leaving == null) FadeIn(pet);
            else Fade(leaving, 0, FADE_OUT_EASE).Completed(() =>
            {
                leaving.Node.Active = false;
                FadeIn(pet);
            });
        }

        void FadeIn(Skeleton? pet)
        {
            // With no pet to show, the place stays empty once the other has faded out.
            if (pet == null) return;
            (pet.Alpha, pet.Node.Active) = (0, true);
            // Between 0.85 and 1.15, so that two pets with the same animation don't move in step.
            pet.TimeScale = RandomSource.Shared.Range(1 - TIMESCALE_RANGE, 1 + TIMESCALE_RANGE);
            pet.Play(APPEAR_HAPPY_ANIMATION);
            pet.Queue(IDLE_ANIMATION, loop: true);
            Fade(pet, 1, FADE_IN_EASE);
        }

        Tween Fade(Skeleton pet, float to, Ease ease) =>
            pet.FadeTo(to, FADE_DURATION).WithEase(ease).On(Clock.Unscaled).Id(this);
    }
}
