namespace Purlpaws;

// Small parts for templates: each shows the state of a button or a toggle.

/// <summary>An icon that looks different while it is selected.</summary>
public sealed class SwitchSpriteButton : Component
{
    Sprite? _buttonDefaultSprite;

    public required Image btnIcon { get; init; }
    public required Sprite buttonSelected { get; init; }

    public void SetSelected() => btnIcon.Sprite = buttonSelected;
    public void SetNormal() => btnIcon.Sprite = _buttonDefaultSprite;

    protected override void OnCreate() => _buttonDefaultSprite = btnIcon.Sprite;
}

/// <summary>An icon that looks different while the button beside it is pressed.</summary>
public sealed class ButtonSpriteSwap : Component, IPointerDown, IPointerUp
{
    Sprite? _defaultSprite;

    public required Image buttonIcon { get; init; }
    public required Sprite swapSprite { get; init; }

    public void OnPointerDown(PointerEvent pointer)
    {
        if (Node.Get<Button>() is { Interactable: true }) buttonIcon.Sprite = swapSprite;
    }

    /// <summary>Shows the usual icon again, also after the button was switched off under the finger.</summary>
    public void OnPointerUp(PointerEvent pointer) => buttonIcon.Sprite = _defaultSprite;

    protected override void OnCreate() => _defaultSprite = buttonIcon.Sprite;
}

/// <summary>A button with pictures of its own for when it can't be used.</summary>
public sealed class ButtonImageSwitcher : Component
{
    public required Button buttonImage { get; init; }
    public required Sprite originButtonSprite { get; init; }
    public required Sprite grayImageButtonSprite { get; init; }

    /// <summary>The picture on the button.</summary>
    public required Image originImage { get; init; }
    public required Sprite originImageSprite { get; init; }
    public required Sprite grayImageSprite { get; init; }

    public void SetInteractable() => SetInteractable(true);
    public void SetUninteractable() => SetInteractable(false);

    public void SetInteractable(bool interactable)
    {
        buttonImage.Interactable = interactable;
        originImage.Sprite = interactable ? originImageSprite : grayImageSprite;
        buttonImage.Node.Get<Image>()?.Sprite = interactable ? originButtonSprite : grayImageButtonSprite;
    }
}

/// <summary>A part that follows the toggle on the same object, or the one that it is given.</summary>
public abstract class FollowsToggle : Component
{
    public Toggle? toggle { get; set; }

    protected abstract void Show(bool isOn);

    protected override void OnCreate()
    {
        toggle ??= Node.Get<Toggle>();
        toggle?.Changed += Show;
    }

    protected override void OnEnable()
    {
        if (toggle != null) Show(toggle.IsOn);
    }

    protected override void OnDestroy()
    {
        toggle?.Changed -= Show;
    }
}

/// <summary>A picture for on, and one for off.</summary>
public sealed class ToggleSpriteSwapOnPress : FollowsToggle
{
    public required Image img { get; init; }
    public required Sprite defaultSprite { get; init; }
    public required Sprite swapSprite { get; init; }

    /// <summary>The two pictures differ in size, and each keeps its own.</summary>
    public bool forceNativeSize { get; init; }

    public void SwapSprite(bool value)
    {
        img.Sprite = value ? swapSprite : defaultSprite;
        if (forceNativeSize) img.TakeSpriteSize();
    }

    protected override void Show(bool isOn) => SwapSprite(isOn);
}

/// <summary>Shows one object while the toggle is on, and another while it is off.</summary>
public sealed class SwitchButton : FollowsToggle
{
    public required Node _onMarker { get; init; }
    public required Node _offMarker { get; init; }

    protected override void Show(bool isOn) => (_onMarker.Active, _offMarker.Active) = (isOn, !isOn);
}

/// <summary>A colour for on, and one for off.</summary>
public sealed class ToggleTextColorSwap : FollowsToggle
{
    public TextProxy? text { get; init; }
    public Color onColor { get; init; } = Color.White;
    public Color offColor { get; init; } = Color.White;

    public void Swap(bool isOn)
    {
        text?.color = isOn ? onColor : offColor;
    }

    protected override void Show(bool isOn) => Swap(isOn);
}

/// <summary>A check mark that also answers the press itself.</summary>
public sealed class CheckmarkSpriteSwap : FollowsToggle, IPointerDown, IPointerUp
{
    public required Image checkmark { get; init; }
    public required Sprite _defaultSprite { get; init; }
    public required Sprite swapSprite { get; init; }
    public required Sprite pressedSprite { get; init; }

    public void Swap() => Show(toggle?.IsOn == true);

    public void OnPointerDown(PointerEvent pointer) => checkmark.Sprite = pressedSprite;

    /// <summary>Shows the mark again after a press that ended beside the toggle, and so changed nothing.</summary>
    public void OnPointerUp(PointerEvent pointer) => Swap();

    protected override void Show(bool isOn) => checkmark.Sprite = isOn ? swapSprite : _defaultSprite;
}
