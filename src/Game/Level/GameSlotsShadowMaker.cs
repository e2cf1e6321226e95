namespace Purlpaws;

/// <summary>
/// The soft shadow that the board casts on the room behind it. It is drawn once a level, and gone while the board is
/// shuffled.
/// </summary>
public sealed class GameSlotsShadowMaker : Component
{
    /// <summary>Halvings of the picture, and once more for the blur.</summary>
    const int _imageDownsample = 2, _downsample = 1;

    const int _blurIterations = 2;
    const float _blurSize = 5, Depth = 0.5f, FadeTime = 0.1f;

    /// <summary>Room for the frame, and for the shadow to fade out.</summary>
    const float Margin = 130;

    static readonly Vector2 _imageShift = new(-16, 34);

    readonly Material ink = new("flat");
    SpriteRenderer? _targetImage;
    RenderImage? _texture;
    float _preFadeAlpha;

    protected override void OnStart()
    {
        ink.Set("_Color", Theme.Colors.Ink);
        this.WaitForSubsystem<FieldAssistant>(board => board.onFieldCreated += UpdateTexture);
        Core.Map<SessionEventBus>(bus => bus.onStateChange += OnStateChange);
    }

    protected override void OnDestroy()
    {
        Core.Map<FieldAssistant>(board => board.onFieldCreated -= UpdateTexture);
        Core.Map<SessionEventBus>(bus => bus.onStateChange -= OnStateChange);
        _texture?.Dispose();
    }

    void UpdateTexture()
    {
        if (Slot.folder is not { } board) return;
        var size = new Vector2(Slot.AllWidth, Slot.AllHeight) * ProjectParameters.SlotOffset + new Vector2(2 * Margin);
        _texture?.Dispose();
        _texture = new RenderImage((int)size.X >> _imageDownsample, (int)size.Y >> _imageDownsample);
        _texture.RenderLimitedSizeObject(board, Area.Around(board.Position, size), ink);
        CameraHelper.BlurTexture(_texture, _downsample, _blurSize, _blurIterations);

        _targetImage ??= Node.Add(new SpriteRenderer
        {
            SortingLayer = DrawLayers.Background, EndsWithPlayArea = true,
        });
        _targetImage.Sprite = _texture.Sprite;
        _targetImage.Alpha = Depth;
        Node.Position = board.Position - _imageShift;
        Node.LocalScale = size / _texture.Sprite.Size;
    }

    void OnStateChange(SessionAssistant.State last, SessionAssistant.State now)
    {
        if (now == SessionAssistant.State.Shuffle) FadeOut();
        else if (last == SessionAssistant.State.Shuffle) FadeIn();
    }

    void FadeOut()
    {
        if (_targetImage == null) return;
        _preFadeAlpha = _targetImage.Alpha;
        _targetImage.FadeTo(0, FadeTime);
    }

    void FadeIn() => _targetImage?.FadeTo(_preFadeAlpha, FadeTime);
}
