using System.Collections;
using LoadScreenType = Purlpaws.FadeController.LoadScreenType;

namespace Purlpaws;

/// <summary>
/// What the player sees between two screens: a knitted curtain falls over the last one, and when the next one is ready,
/// the pet's paw pulls it down. There is no time to read more than a title.
/// </summary>
public sealed partial class LoadingSceneUI : LoadingScreen
{
    public const float DefaultFadeTime = 0.67f;

    internal const float MoveContentTime = 0.25f;
    const float _moveContentDelay = 0.55f;
    const float _moveSoundDelay = 0.4f;
    const float PawTime = 1, PawSize = 1.6f;

    // The blur of the last picture, which is taken at half the size of the screen.
    const float PictureShare = 0.5f, _blurSize = 4;
    const int _downsample = 2, _blurIterations = 2;

    RenderImage? _defaultRendTexture;
    CatPaw? _catPaw;

    /// <summary>The pet whose paw that is; empty for the stand-in.</summary>
    string _catGuid = "";

    AssetHandle<Template>? _handle;

    public required RawImage background { get; init; }

    /// <summary>The cover that dims the picture.</summary>
    public required Image mask { get; init; }

    public required TextProxy _largeText { get; init; }
    public required Animator _textAnimator { get; init; }
    public required Node _catPawAnchor { get; init; }

    /// <summary>The curtain that the paw pulls down, with the title on it.</summary>
    public required UIRect _content { get; init; }

    RenderImage LastScreen => _defaultRendTexture ??= RenderImage.OfScreen(PictureShare);

    protected override bool IsUpdateOverlayOnShow => false;
    protected override bool IsUpdateOverlayOnHide => false;

    public override void MakeScreenShot()
    {
        background.Texture = LastScreen.Sprite;
        HelpersUI.ScreenToRenderTexture(LastScreen);
        Blur();
    }

    public override void InstantShowText(LoadScreenType type)
    {
        ApplyTextType(type);
        _textAnimator.Trigger("instant_show");
        HideLastScreen();
    }

    public override IEnumerator WaitShow(LoadScreenType type)
    {
        ApplyTextType(type);
        _textAnimator.Trigger("play_show");
        Fade(background, 0, 1, Theme.Motion.Normal);
        Fade(mask, 0, MaskAlpha, DefaultFadeTime / 2);
        yield return Wait.RealSeconds(DefaultFadeTime);
        HideLastScreen();
    }

    public override IEnumerator WaitHide()
    {
        if (HasCat)
        {
            yield return PreparePaw();
            MoveContent();
            yield return PlayPaw();
        }
        else
        {
            yield return MoveContent();
        }
    }

    public override void Reset()
    {
        _content.AnchoredPosition = Vector2.Zero;
        _largeText.text = "";
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.KeepAcrossScenes();
        // A click shouldn't wait for its art, or for the graphics card, which prepares an effect when it is first used.
        Art.Preload(["curtain/fall", "curtain/band"]).Forget();
        Blur();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _defaultRendTexture?.Dispose();
        _handle?.Release();
    }

    /// <summary>A game without lessons gets past level 1 with the stand-in.</summary>
    static bool HasCat => Character.IsChosen || Core.GetOrDefault<ProfileAssistant>() is { CurrentLevel: > 1 };

    void ApplyTextType(LoadScreenType type) =>
        _largeText.text = LocalizedString.Of(KeyOf(type));

    static string KeyOf(LoadScreenType type) => type switch
    {
        LoadScreenType.GetReady => "load_screen/get_ready",
        LoadScreenType.Album => "load_screen/album",
        LoadScreenType.Wardrobe => "load_screen/wardrobe",
        LoadScreenType.DoYouKnow => "load_screen/do_you_know",
        LoadScreenType.PreparingYarn => "load_screen/ppreparing_yarn",
        _ => "load_screen/loading",
    };

    /// <summary>The curtain covers the last screen by now. When it goes, the next one has to be seen.</summary>
    void HideLastScreen() => background.Alpha = mask.Alpha = 0;

    /// <summary>The curtain hides missing art until it moves.</summary>
    Tween MoveContent() =>
        _content.SlideYTo(-CurtainHeight, MoveContentTime).After(_moveContentDelay)
            .WithEase(Theme.Motion.Go).On(Clock.Unscaled).Started(static () => Art.IsHidden = false);

    IEnumerator PreparePaw()
    {
        yield return LoadPaw();
        _catPaw = _catPaw.Alive() ?? Helpers.CreateInstance<CatPaw>(CatPaw.Template, Node);
        // It puts its skin on only when it appears.
        if (_catPaw?.skeletonAnimation is { StartSkin: { } skin } limb) yield return Art.Preload(limb.Data.ArtOf(skin));
    }

    /// <summary>Loads the current pet's own paw. If it can't be had, the last one is used.</summary>
    IEnumerator LoadPaw()
    {
        if (Core.GetOrDefault<Character>() is not { CurrentPet.baseGUID: { } guid } character || guid == _catGuid)
            yield break;
        var body = character.GetCatViewAsync(guid, DestroyToken);
        yield return body;
        if (body.Result?.Node.GetBelow<CatSpineView>(inactive: true) is not { } pet) yield break;

        _handle?.Release();
        yield return _handle = Assets.Load<Template>(pet.paw.Key);
        if (_handle.Result is not { } paw) yield break;
        _catPaw?.Node.Destroy();
        (_catPaw, _catGuid) = (paw.Create(Node).Get<CatPaw>(), guid);
    }

    IEnumerator PlayPaw()
    {
        if (Core.GetOrDefault<CameraManager>() is not { main: var camera } || _catPaw == null) yield break;

        (_catPaw.isVerticalMoveAllowed, _catPaw.Clock) = (true, Clock.Unscaled);
        _catPaw.Node.LocalScale = new Vector2(PawSize);
        (_catPaw.skeletonAnimation.SortingLayer, _catPaw.skeletonAnimation.SortingOrder) = (DrawLayers.Loading, -99);
        _catPaw.Node.Active = true;
        _catPaw.StartRoutine(_catPaw.PlayDragAnim(
            _catPawAnchor.Position, camera, 0.4f, 0.6f, "load_screen_swipe", _moveSoundDelay));
        yield return Wait.RealSeconds(PawTime);
        _catPaw.Node.Active = false;
    }

    void Blur() => CameraHelper.BlurTexture(LastScreen, _downsample, _blurSize, _blurIterations);

    static Tween Fade(Drawable picture, float from, float to, float seconds)
    {
        picture.Alpha = from;
        return picture.FadeTo(to, seconds).WithEase(Ease.Linear).On(Clock.Unscaled);
    }
}
