namespace Purlpaws;

/// <summary>Gives a symbol the shape of its piece's colour. It is part of the symbol's object, and is created when that
/// is first shown.</summary>
public abstract class BaseIconInitializer : Component
{
    public required SpriteRenderer _icon { get; init; }

    public void SetColorSprite(ChipColor color)
    {
        _icon.Sprite = ColorblindSpritesConfigSO.GetSprite(color);
        if (_icon.Sprite == null && !ColorblindSpritesConfigSO.IsIgnoreErrorColor(color))
            GameLogger.Error("Sprite for color '{0}' not found!", color);
    }
}

/// <summary>For chips, some of which get or change their colour on the board. They raise no event for it, so this looks
/// each frame.</summary>
public sealed class ChipIconInitializer : BaseIconInitializer
{
    ChipColor? shown;

    public required Chip _chip { get; init; }

    protected override void OnEnable() => OnFrame();

    protected override void OnFrame()
    {
        if (_chip.color == shown) return;
        shown = _chip.color;
        SetColorSprite(_chip.color);
    }
}

public sealed class BlockColorInitializer : BaseIconInitializer
{
    public required IBlock _block { get; init; }

    public void UpdateColor() => SetColorSprite(_block.color);

    protected override void OnCreate()
    {
        _block.OnColorChanged += UpdateColor;
        UpdateColor();
    }

    protected override void OnDestroy() => _block.OnColorChanged -= UpdateColor;
}

/// <summary>For a cupcake or a bead; the symbol stays upright while the cake turns.</summary>
public sealed class ChipPartIconInitializer : BaseIconInitializer
{
    public required ChipColoredViewPart _cakeViewPart { get; init; }
    public bool _keepAngle { get; init; } = true;
    public float _defaultAngle { get; init; }

    public void UpdateColor() => SetColorSprite(_cakeViewPart.Color);

    public void UpdateRotation()
    {
        if (_keepAngle) Node.Rotation = _defaultAngle;
    }

    protected override void OnCreate()
    {
        _cakeViewPart.OnColorChanged += UpdateColor;
        _cakeViewPart.OnRotationChanged += UpdateRotation;
        UpdateColor();
        UpdateRotation();
    }

    protected override void OnDestroy()
    {
        _cakeViewPart.OnColorChanged -= UpdateColor;
        _cakeViewPart.OnRotationChanged -= UpdateRotation;
    }
}
