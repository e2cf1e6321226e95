/*
 * Switches between two shadow layouts, one for cats and one for dogs, so that a change of pet
 * fades one out and the other in. UpdateShadowForPet turns a GUID into a type, and
 * ShowShadowForPetType hides the previous type, then lets the new type's ShadowSettings lay out
 * its fader and fade it in. Each ShadowSettings captures the fader's layout once. Apply and Reset
 * both work from that capture, so repeated calls don't add up. Calling Initialize first is
 * optional for showing, because Apply makes the capture itself when there is none.
 */
namespace Purlpaws;

/// <summary>The shadow under a pet: cats and dogs have one each, and only one of them shows.</summary>
public sealed class VotingPetShadowConfig
{
    const string Tag = "[VotingPetShadowConfig]";

    public enum PetType { Cat = 0, Dog = 1 }

    public ShadowSettings catShadow { get; init; } = new();
    public ShadowSettings dogShadow { get; init; } = new();

    /// <summary>
    /// Null until a type is shown, and again after both are hidden or reset. HideShadowForPetType
    /// leaves it alone, so it can name a shadow that has already faded out.
    /// </summary>
    PetType? _currentActivePetType;

    public void Initialize()
    {
        // A failure is only logged, so a missing cat fader doesn't keep the dog's shadow from
        // being set up.
        if (!catShadow.Initialize()) EngineLog.Warning($"{Tag} Cat shadow failed to initialize.");
        if (!dogShadow.Initialize()) EngineLog.Warning($"{Tag} Dog shadow failed to initialize.");
        HideAllShadows();
    }

    public void UpdateShadowForPet(string? petGuid)
    {
        if (!string.IsNullOrEmpty(petGuid))
        {
            // Any GUID that isn't a dog's counts as a cat's.
            ShowShadowForPetType(GuidHelper.IsDog(petGuid) ? PetType.Dog : PetType.Cat);
            return;
        }
        EngineLog.Warning($"{Tag} Cannot update shadow for null/empty pet GUID.");
        HideAllShadows();
    }

    public void ShowShadowForPetType(PetType type)
    {
        // After Cat, a call with Dog fades the cat's shadow out first. A second call with Dog
        // hides nothing and just applies the layout again.
        if (_currentActivePetType is { } other && other != type) HideShadowForPetType(other);
        _currentActivePetType = type;
        if (GetShadowSettings(type) is not { } shadow) return;
        // The layout comes before the fade, so the shadow doesn't jump while it is becoming
        // visible.
        shadow.Apply();
        shadow.Show();
    }

    public void HideShadowForPetType(PetType type) => GetShadowSettings(type)?.Hide();

    public void HideAllShadows()
    {
        catShadow.Hide();
        dogShadow.Hide();
        _currentActivePetType = null;
    }

    /// <summary>
    /// Puts back the layouts but starts no fade.
    /// </summary>
    public void ResetAllShadows()
    {
        catShadow.Reset();
        dogShadow.Reset();
        _currentActivePetType = null;
    }

    public ShadowSettings? GetShadowSettings(PetType type)
    {
        switch (type)
        {
            case PetType.Dog: return dogShadow;
            case PetType.Cat: return catShadow;
            // A value outside the enum, such as 2, ends here. Both callers accept the null and do
            // nothing more with it.
            default:
                EngineLog.Error($"{Tag} Unknown pet type: {type}");
                return null;
        }
    }

    public void Validate()
    {
        // The single & runs both checks even if the first fails, so one call logs the problems of
        // both shadows.
        if (!(catShadow.Validate("Cat Shadow") & dogShadow.Validate("Dog Shadow")))
            EngineLog.Warning($"{Tag} Shadow configuration has validation errors. Check logs above.");
    }

    /// <summary>How one shadow differs from the way in which it was laid out.</summary>
    public sealed class ShadowSettings
    {
        public PetShadowFader? shadowFader { get; init; }
        public float scaleMultiplier { get; init; } = 1;
        public Vector2 positionOffset { get; init; }
        public Sprite? customSprite { get; init; }

        UIRect? _rectTransform;
        Image? _imageComponent;
        Vector2 _originalPosition, _originalScale;
        Sprite? _originalSprite;
        /// <summary>
        /// Set only once the capture is complete, so a failed attempt is repeated at the next
        /// Apply.
        /// </summary>
        bool _isInitialized;

        /// <summary>Remembers the layout. False if there is nothing to lay out.</summary>
        public bool Initialize()
        {
            // A second capture would take the changed layout for the original. With a multiplier
            // of 2, a scale of 1 would become 2, then 4.
            if (_isInitialized) return true;
            if (shadowFader == null)
            {
                EngineLog.Warning($"{Tag} Shadow fader is null. Cannot initialize.");
                return false;
            }
            string name = shadowFader.Node.Name;
            if ((_rectTransform = shadowFader.Node.Rect) == null)
            {
                EngineLog.Error($"{Tag} Shadow fader '{name}' missing RectTransform component!");
                return false;
            }
            // Not a failure: without an Image the shadow can still be moved and scaled, and only
            // the sprite steps are skipped.
            if ((_imageComponent = shadowFader.Node.Get<Image>()) == null)
                EngineLog.Warning($"{Tag} Shadow fader '{name}' missing Image component. Sprite swap will not work.");
            _originalSprite = _imageComponent?.Sprite;
            (_originalPosition, _originalScale) = (shadowFader.Node.LocalPosition, shadowFader.Node.LocalScale);
            return _isInitialized = true;
        }

        public void Apply()
        {
            if (!Initialize()) return;
            // Computed from the captured values, so an original scale of 1 and a multiplier of 1.5
            // give 1.5 however often this runs.
            Place(_originalPosition + positionOffset, _originalScale * scaleMultiplier);
            if (customSprite != null) _imageComponent?.Sprite = customSprite;
        }

        public void Show() => shadowFader?.FadeIn();

        public void Hide() => shadowFader?.FadeOut();

        public void Reset()
        {
            // Before the capture the original scale is zero, and placing with it would make the
            // shadow vanish.
            if (!_isInitialized) return;
            Place(_originalPosition, _originalScale);
            if (_originalSprite != null) _imageComponent?.Sprite = _originalSprite;
        }

        public bool Validate(string contextName)
        {
            if (shadowFader == null)
            {
                EngineLog.Warning($"{Tag} {contextName}: Shadow fader is not assigned.");
                return false;
            }
            // Both facts are worked out before anything is logged, so a bad scale doesn't hide a
            // missing rect.
            bool hasScale = scaleMultiplier > 0, hasRect = shadowFader.Node.Rect != null;
            if (!hasScale) EngineLog.Error($"{Tag} {contextName}: Scale multiplier must be greater than 0!");
            if (!hasRect) EngineLog.Error($"{Tag} {contextName}: Shadow fader missing RectTransform!");
            return hasScale && hasRect;
        }

        /// <summary>
        /// Needs a finished capture, because _rectTransform is null before it. Apply and Reset both
        /// check that first.
        /// </summary>
        void Place(Vector2 position, Vector2 scale) =>
            (_rectTransform!.Node.LocalPosition, _rectTransform.Node.LocalScale) = (position, scale);
    }
}
