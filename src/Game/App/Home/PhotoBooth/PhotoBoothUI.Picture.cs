namespace Purlpaws;

// What is in the photo: its rectangle, the backdrop, the effects and the pet.
public partial class PhotoBoothUI
{
    /// <summary>The object layer of all that is photographed; buttons and notes are on others.</summary>
    public const string PhotoLayer = "Photo";

    const float PhotoAspect = 3 / 4f, WideBackdropScale = 1.332f, FlashTime = 0.05f, FlashAlpha = 0.75f;
    const int EffectsOrder = 62;

    readonly List<SpriteRenderer> _effects = [];

    Skeleton? _skeletonAnimation;
    CatView? _pet;
    bool _selfie;

    public required Node _effectsParent { get; init; }

    /// <summary>The parent of the thought bubbles. It moves with the pet while the booth is open.</summary>
    public required Node _bubblesParent { get; init; }

    public required CatLookModule _catModule { get; init; }
    public required SelfieViewModule _selfieModule { get; init; }
    public required Node _centerPhotoObject { get; init; }
    public required Image _splash { get; init; }
    public required SpriteRenderer _background { get; init; }

    /// <summary>The origin of a moving backdrop, under the pet's paws.</summary>
    public required Node _backdropSeat { get; init; }

    /// <summary>The photo's size, and its lower left corner, in units of the screen.</summary>
    public Vector2 RenderSize { get; private set; }

    /// <inheritdoc cref="RenderSize"/>
    public Vector2 PhotoOffset { get; private set; }

    /// <summary>The place of the pet's lower right corner in a selfie.</summary>
    public Vector2 SelfieCorner => PhotoOffset + RenderSize * new Vector2(0.697f, 0.36f);

    public void TakePhoto(Action<Sprite> callback)
    {
        if (!_selfie) Splash();
        _catModule.MakeTexture(RenderSize, PhotoOffset, callback);
    }

    public void TakeSelfie()
    {
        Splash();
        _selfieModule.Capture(false);
    }

    /// <summary>A print of the saved photo flies into the button that keeps it.</summary>
    public void FlyToAlbum(Sprite photo) => Helpers.CreateInstance<SavePhotoAnimUI>(Footprint.SavePhotoAnimUI)
        ?.Play(photo, _centerPhotoObject.Position, _saveButton.Node.Position, null);

    /// <returns>False if it is there already.</returns>
    public bool AddEffect(Sprite sprite, bool isBubble, PhotoController.ScreenMode screenMode)
    {
        if (_effects.Exists(shown => shown.Sprite == sprite)) return false;
        if (_effects.Find(static free => !free.Enabled) is not { } effect)
            _effects.Add(effect = AddEffectRenderer(_effectsParent));
        (effect.Sprite, effect.Enabled) = (sprite, true);
        (effect.SortingLayer, effect.SortingOrder) =
            isBubble ? (DrawLayers.Slots, 0) : (DrawLayers.Background, EffectsOrder);
        effect.Node.SetParent(isBubble ? _bubblesParent : _effectsParent, keepWorld: false);
        effect.Node.MoveLast();
        effect.Node.LocalScale = new Vector2(Screen.Width / sprite.Size.X);
        effect.Alpha = 0;
        effect.FadeTo(1, Theme.Motion.Quick);
        return true;
    }

    public bool RemoveEffect(Sprite sprite)
    {
        if (_effects.Find(shown => shown.Sprite == sprite) is { } effect) Clear(effect);
        return true;
    }

    /// <summary>A still backdrop, as wide as the screen and at least as high.</summary>
    public bool SetBackground(Sprite? sprite)
    {
        (_background.Sprite, _background.Enabled) = (sprite, sprite != null);
        if (sprite == null) return false;
        var fill = Screen.Size / sprite.Size;
        _background.Node.LocalScale = fill with { Y = Math.Max(fill.X, fill.Y) };
        return true;
    }

    /// <summary>A moving backdrop. The view takes over its object and the load of its figure.</summary>
    public void SetBackground(Skeleton skeletonAnimation, string animationName)
    {
        ReleaseSpineBackground();
        _skeletonAnimation = skeletonAnimation;
        var (node, isWide) = (skeletonAnimation.Node, AspectHelper.IsWideScreen);
        node.SetParent(_backdropSeat, keepWorld: false);
        (node.Layer, node.LocalScale) = (PhotoLayer, new Vector2(isWide ? WideBackdropScale : 1));
        skeletonAnimation.StartClip = (isWide ? "ipad_" : "iphone_") + animationName;
        skeletonAnimation.Play(skeletonAnimation.StartClip, loop: true);
        skeletonAnimation.Enabled = node.Active = true;
    }

    public bool DeactivateSpineBackground()
    {
        if (_skeletonAnimation.Alive() is not { } backdrop) return false;
        backdrop.Clear();
        backdrop.Enabled = backdrop.Node.Active = false;
        return true;
    }

    /// <summary>The photo is 3:4 and lies within the screen, as near to its marked middle as it can.</summary>
    void CalculateRenderParams()
    {
        var camera = _catModule.renderCamera;
        RenderSize = Screen.Aspect <= PhotoAspect
            ? new Vector2(Screen.Width, MathF.Round(Screen.Width / PhotoAspect))
            : new Vector2(MathF.Round(Screen.Height * PhotoAspect), Screen.Height);
        float y = camera.WorldToScreen(_centerPhotoObject.Position).Y - (int)(RenderSize.Y / 2);
        y = Math.Max(0, Math.Min(y, Screen.Height - RenderSize.Y));
        PhotoOffset = new Vector2((int)(Screen.Width - RenderSize.X) / 2, y);

        float middle = camera.ScreenToWorld(PhotoOffset + RenderSize / 2).Y;
        _effectsParent.Position = _effectsParent.Position with { Y = middle };
        if (_pet == null) _bubblesParent.Position = _effectsParent.Position;
    }

    void TakePet()
    {
        _pet = Core.GetOrDefault<CatView>();
        if (_pet == null) return;
        _pet.Node.SetLayerRecursively(PhotoLayer);
        _bubblesParent.SetParent(_pet.Node, keepWorld: true);
    }

    void ReturnPet()
    {
        _bubblesParent.SetParent(_effectsParent.Parent, keepWorld: false);
        _bubblesParent.LocalScale = Vector2.One;
        _pet.Alive()?.Node.SetLayerRecursively("UI");
        _pet = null;
    }

    void SetSelfieMode(bool active)
    {
        if (active) _selfieModule.Activate();
        else _selfieModule.Deactivate();
        _background.Enabled = !active && _background.Sprite != null;
        if (_skeletonAnimation.Alive() is { } backdrop) backdrop.Node.Active = !active && backdrop.Enabled;
        _selfie = active;
        _bottomPanel.SetSelfieButtonState(active);
    }

    void Splash()
    {
        AudioAssistant.Shot("photo_taken");
        (_splash.Enabled, _splash.Alpha) = (true, 0);
        _splash.FadeTo(FlashAlpha, FlashTime).Loops(2, yoyo: true).Completed(() => _splash.Enabled = false);
    }

    void ReleaseSpineBackground()
    {
        if (_skeletonAnimation is not { } backdrop) return;
        Assets.Release(backdrop.Data);
        backdrop.Alive()?.Node.Destroy();
        _skeletonAnimation = null;
    }

    static SpriteRenderer AddEffectRenderer(Node parent) =>
        new Node("Effect", parent) { Layer = PhotoLayer }.Add(new SpriteRenderer { Enabled = false });

    static void Clear(SpriteRenderer effect)
    {
        (effect.Sprite, effect.Enabled) = (null, false);
        effect.Node.MoveFirst();
    }
}
