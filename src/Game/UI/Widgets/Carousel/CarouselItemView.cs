/*
 * Shows a spinner until a sprite is there, then the picture, dimmed and with a lock if the style
 * is Locked. InjectSprite and SetupVisualStyle both end in ApplyVisualStyle, which works out the
 * visible parts anew, so they may come in either order; the check mark is set apart from that.
 * Release takes away mark and picture, but the style stays until another is set.
 */
using Purlpaws.Pooling;

namespace Purlpaws;

/// <summary>One thumbnail of a carousel: loading, shown or locked, and perhaps checked.</summary>
public partial class CarouselItemView : Component, IPoolObject, ISpriteInjectable
{
    const float LockedAlpha = 0.5f;

    Vector2 _defaultSpriteSize;
    ThumbVisualStyle _visualStyle;

    public required Button _button { get; init; }
    public required Image _image { get; init; }
    public required Node _checkedImage { get; init; }
    public Node? _lockerRoot { get; init; }
    public Node? _loaderRoot { get; init; }

    public event Action? ItemClicked;

    /// <summary>
    /// CarouselItem drops clicks as long as this is true.
    /// </summary>
    public bool IsLoading => _image.Sprite == null;

    public virtual void OnGet() { }

    public virtual void Release()
    {
        SetActiveCheckedSprite(false);
        InjectSprite(null);
    }

    public virtual void InjectSprite(Sprite? sprite)
    {
        // Each side is limited on its own: 150 by 300 within 200 by 193 becomes 150 by 193.
        if (sprite != null) _image.Node.Rect!.Size = Vector2.Min(sprite.Size, _defaultSpriteSize);
        _image.Sprite = sprite;
        ApplyVisualStyle();
    }

    public virtual void OnItemClicked() => ItemClicked?.Invoke();

    public void SetActiveCheckedSprite(bool active) => _checkedImage.Active = active;

    public void SetupVisualStyle(ThumbVisualStyle style)
    {
        _visualStyle = style;
        ApplyVisualStyle();
    }

    public void ApplyVisualStyle()
    {
        _loaderRoot?.Active = IsLoading;
        _image.Node.Active = !IsLoading;
        _lockerRoot?.Active = !IsLoading && _visualStyle == ThumbVisualStyle.Locked;
        // The style is judged only once there is a picture, so an unknown one throws no earlier.
        if (IsLoading) return;
        _image.Alpha = _visualStyle switch
        {
            ThumbVisualStyle.Default => 1,
            ThumbVisualStyle.Locked => LockedAlpha,
            _ => throw new ArgumentOutOfRangeException(nameof(_visualStyle)),
        };
    }

    protected override void OnCreate()
    {
        // Has to be read before the first sprite, since InjectSprite overwrites the size.
        _defaultSpriteSize = _image.Node.Rect!.Size;
        _button.Clicked += OnItemClicked;
        SetActiveCheckedSprite(false);
        ApplyVisualStyle();
    }
}
