/*
 * Builds the thumbnails of moods, effects and backdrops, and carries out what choosing one does. A
 * thumbnail holds closures over its settings entry: one loads its picture through the shared
 * _pictures, the others apply or remove the choice and return whether that worked. Much of this
 * awaits downloads, during which the player may close the booth, change the mode or choose again.
 * The code after an await therefore looks again at the view, _cts, _currentMode or
 * _backgroundChoices before it changes what is shown.
 */
namespace Purlpaws;

// What the three tabs offer, and what a tap on a thumbnail does. The lists are built when they are first read.
public partial class PhotoController
{
    const int LongestAtlasWaitMs = 2000;

    readonly List<IThumb> _emotions = [], _effects = [], _backgrounds = [];
    readonly ThumbPictures _pictures = new();

    /// <summary>
    /// Raised by OnAtlasRequested and lowered by OnAtlasRegistered; LoadEffectThumb polls it.
    /// </summary>
    bool _isWaitingForAtlasLoading;

    /// <summary>
    /// The number of the last choice of a backdrop, so that a slow download can't cover a later choice.
    /// </summary>
    int _backgroundChoices;

    public List<IThumb> Emotions => Filled(_emotions, MakeEmotions);
    public List<IThumb> Effects => Filled(_effects, MakeEffects);
    public List<IThumb> Backgrounds => Filled(_backgrounds, MakeBackgrounds);

    /// <summary>
    /// A fresh settings object stands in when the database or the asset is absent, so the builders
    /// of the lists need no null checks.
    /// </summary>
    static PhotoBoothSettings Settings =>
        Core.Get<MiscDB>()?.GetScriptableObjectByName<PhotoBoothSettings>(PHOTO_BOOTH_NAME) ?? new();

    /// <summary>The thumbnails stay, and load their pictures again when they are next shown.</summary>
    public void UnloadAllAssets() => _pictures.Release();

    /// <summary>
    /// Returns whether the choice took effect. A locked place only shows its unlock condition, and
    /// without a listener for LocationChanged nothing could move the pet there, so both give false.
    /// </summary>
    protected virtual bool OnLocationChanged(CatEditUICarouselLocationItem location)
    {
        if (View is not { } view) return false;
        if (location.IsLocked) view.ShowLockedLocationTooltip(location.LocalizedUnlockCondition);
        if (location.IsLocked || LocationChanged == null) return false;
        LocationChanged(location.ItemName);
        ClearBackground(view);
        return true;
    }

    /// <summary>
    /// Hands out the same list instance at each read and fills it only while it is empty. Clearing
    /// a list is thus enough to have it rebuilt, which Hide uses for the backdrops; a build that
    /// yields nothing is tried again at the next read.
    /// </summary>
    static List<IThumb> Filled(List<IThumb> list, Func<IEnumerable<IThumb>> make)
    {
        if (list.Count == 0) list.AddRange(make());
        return list;
    }

    /// <summary>
    /// The closure reads _catView when the thumbnail is tapped, not when the list is built, so a
    /// kept list works with the view that the latest Show has found.
    /// </summary>
    IEnumerable<IThumb> MakeEmotions() => Settings.EmotionsAddressable.Select(mood =>
        new Thumb(() => _pictures.Of(ForPet(mood.Thumb))) { OnCheck = () => _catView?.SetMood(mood.CatMood) ?? false });

    /// <summary>A dog's owner sees a dog make the faces.</summary>
    static AssetReference? ForPet(AssetReference? face) =>
        face == null ? null : ABHelper.GetDownloadableSpriteForRule(AbRule.DogPetSelected, face.Guid) ?? face;

    IEnumerable<IThumb> MakeEffects()
    {
        var atlases = Core.GetOrDefault<SpriteAtlasManager>();
        // Removing the handler before adding it keeps it subscribed once, even if an empty list
        // makes this method run again.
        atlases?.AtlasRequested -= OnAtlasRequested;
        atlases?.AtlasRequested += OnAtlasRequested;
        var settings = Settings;
        return settings.EffectsAddressable.Select((effect, i) =>
        {
            // Overrides belong to effects by position. With five effects and three overrides, the
            // last two effects get an empty entry, so the order in both settings lists has to
            // match.
            var other = settings.EffectsOverridesAddressable.ElementAtOrDefault(i) ?? new();
            return new Thumb(() => LoadEffectThumb(effect.Thumb))
            {
                OnCheckAsync = () => OnEffectAddClick(effect, other),
                OnUncheckAsync = () => OnEffectRemoveClick(effect, other),
            };
        });
    }

    void OnAtlasRequested()
    {
        _isWaitingForAtlasLoading = true;
        var atlases = Core.Get<SpriteAtlasManager>();
        atlases?.AtlasRegistered -= OnAtlasRegistered;
        atlases?.AtlasRegistered += OnAtlasRegistered;
    }

    void OnAtlasRegistered()
    {
        // The first atlas to arrive ends the wait and also the listening for requests, so later
        // requests don't hold up thumbnails.
        Core.Get<SpriteAtlasManager>()?.AtlasRequested -= OnAtlasRequested;
        _isWaitingForAtlasLoading = false;
    }

    async Task<Sprite?> LoadEffectThumb(AssetReference? thumb)
    {
        var picture = await _pictures.Of(thumb);
        // The wait ends when the atlas is registered, when the booth closes or after 2000 ms, and
        // the picture is returned in all three cases.
        int waited = await Helpers.WaitWhileTrueOrTimeout(
            () => _isWaitingForAtlasLoading && _cts != null, LongestAtlasWaitMs, default);
        EngineLog.Info($"PhotoController: Waiting for the sprite atlas loading took: {waited}");
        return picture;
    }

    async Task<bool> OnEffectAddClick(EffectContentEntry effect, EffectOverrideEntry other)
    {
        var (shown, unused) = await LoadEffect(effect, other);
        // Loading may outlast the booth, so false is returned if it has closed meanwhile.
        if (shown == null || _cts == null || View is not { } view) return false;
        // After a change of mode the picture for the other mode may still lie on the photo; it has
        // to go before this one is added.
        if (unused != null) view.RemoveEffect(unused);
        return view.AddEffect(shown, effect.Bubble, _currentMode);
    }

    async Task<bool> OnEffectRemoveClick(EffectContentEntry effect, EffectOverrideEntry other) =>
        await LoadEffect(effect, other) is ({ } shown, _) && View is { } view && view.RemoveEffect(shown);

    /// <summary>The effect's picture for the current mode, and that for the other if it has two.</summary>
    async Task<(Sprite? Shown, Sprite? Unused)> LoadEffect(EffectContentEntry effect, EffectOverrideEntry other)
    {
        var (usual, special) = (await _pictures.Of(effect.Sprite), await _pictures.Of(other.sprite));
        // The mode is read after both loads, so a switch during them counts. If the override is
        // for Selfie, that mode gives (special, usual) and CatLook gives (usual, special); without
        // a special picture the result is (usual, null).
        return special != null && other.modeOverrideFor == _currentMode ? (special, usual) : (usual, special);
    }

    /// <summary>Lays the chosen effects anew after a change of mode.</summary>
    async Task UpdateEffects()
    {
        // Works on a copy, because a tap during an await can change the list, and a list that
        // changes while it is enumerated throws.
        foreach (var effect in _selectedPhotoSettings.Effects.ToArray())
        {
            effect.OnCheck?.Invoke();
            if (effect.OnCheckAsync is { } check) await check();
        }
    }

    /// <summary>The player's places, the moving backdrops, and the places that are still to be won.</summary>
    IEnumerable<IThumb> MakeBackgrounds()
    {
        var places = MainMenu.GetCarouselLocationsList();
        var thumbs = places.ConvertAll(place => _pictures.ThumbOf(place, () => OnLocationChanged(place)));
        // The moving backdrops go in right after the last unlocked place. For open, open, locked
        // that is index 1 + 1 = 2; if all are locked, FindLastIndex gives -1 and they go to the
        // front.
        thumbs.InsertRange(places.FindLastIndex(static place => !place.IsLocked) + 1,
            Settings.SpineBackgroundsAddressable.Select(backdrop => new Thumb(() => _pictures.Of(backdrop.Thumb))
            {
                Tag = backdrop.AnimationName,
                OnCheckAsync = () => ChangeBackground(backdrop),
            }));
        return thumbs;
    }

    async Task<bool> ChangeBackground(BackgroundContentEntry backdrop)
    {
        // If a first tap takes number 1 and a second takes 2, the first download finds 2 when it
        // arrives, releases its data and reports false.
        int choice = ++_backgroundChoices;
        var data = await AddressableHelper.GetResourceAsync<SkeletonData>(backdrop.SkeletonAnimation);
        // The old backdrop is removed only after a successful load, so a failed one leaves the
        // booth as it was.
        if (data == null) return false;
        if (choice != _backgroundChoices || View is not { } view)
        {
            Assets.Release(data);
            return false;
        }
        ClearBackground(view);
        view.SetBackground(new Node("Backdrop", Node).Add(new Skeleton { Data = data }), backdrop.AnimationName);
        OnBackgroundChanged();
        return true;
    }

    void ClearBackground(PhotoBoothUI view)
    {
        // Raising the count here makes a download that is still under way void, also when a place
        // is chosen or the booth is hidden.
        _backgroundChoices++;
        view.SetBackground(null);
        view.DeactivateSpineBackground();
    }
}
