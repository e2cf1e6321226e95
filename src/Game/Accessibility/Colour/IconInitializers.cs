namespace Purlpaws;

/// <summary>Gives a symbol the shape of its piece's colour. It lies on the symbol, and so rests while that is hidden.
/// </summary>
public abstract class BaseIconInitializer : Component
{
    ChipColor? shown;

    public required SpriteRenderer _icon { get; init; }

    protected abstract ChipColor Color { get; }

    public void SetColorSprite(ChipColor color)
    {
        shown = color;
        _icon.Sprite = ColorblindSpritesConfigSO.GetSprite(color);
        if (_icon.Sprite == null && !ColorblindSpritesConfigSO.IsIgnoreErrorColor(color))
            GameLogger.Error("Sprite for color '{0}' not found!", color);
    }

    protected override void OnEnable() => OnFrame();

    protected override void OnFrame()
    {
        if (Color != shown) SetColorSprite(Color);
    }
}

/// <summary>For chips, some of which get their colour on the board or change it there.</summary>
public sealed class ChipIconInitializer : BaseIconInitializer
{
    public required Chip _chip { get; init; }

    protected override ChipColor Color => _chip.color;
}

public sealed class BlockColorInitializer : BaseIconInitializer
{
    public required IBlock _block { get; init; }

    protected override ChipColor Color => _block is BlockerZone carpet ? carpet.zoneColor : _block.color;
}

/// <summary>For a cupcake or a bead; the symbol stays upright while the cake turns.</summary>
public sealed class ChipPartIconInitializer : BaseIconInitializer
{
    public required ChipColoredViewPart _cakeViewPart { get; init; }
    public bool _keepAngle { get; init; } = true;
    public float _defaultAngle { get; init; }

    protected override ChipColor Color => _cakeViewPart.Color;

    protected override void OnFrame()
    {
        base.OnFrame();
        if (_keepAngle) Node.Rotation = _defaultAngle;
    }
}
