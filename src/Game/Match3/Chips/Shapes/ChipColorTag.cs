namespace Purlpaws;

/// <summary>
/// Shows a piece's shape symbol while the player wants shapes and the piece isn't bursting. It looks each frame: that
/// is cheaper than a subscription for each pooled chip, and works on a board that is older than the settings.
/// </summary>
public class ChipColorTag : Component
{
    Chip? _chip;

    /// <summary>The object with the symbol.</summary>
    public required Node _view { get; init; }

    public static bool IsExtraShapesEnabled =>
        SpecialAbilitiesSettingsService.Current is { IsExtraShapesEnabled: true };

    protected virtual bool IsWanted => _chip is not { destroying: true };

    public void SetTagVisible(bool visible) => _view.Active = visible;

    protected override void OnEnable()
    {
        _chip = Node.Get<Chip>();
        OnFrame();
    }

    protected override void OnFrame() => SetTagVisible(IsExtraShapesEnabled && IsWanted);
}

/// <summary>A carpet has one symbol for all its cells.</summary>
public sealed class BlockerZoneColorTag : ChipColorTag
{
    public required BlockerZone _blockerZone { get; init; }

    protected override bool IsWanted => _blockerZone.isRoot;

    protected override void OnEnable()
    {
        base.OnEnable();
        _blockerZone.OnRootChanged += OnFrame;
    }

    protected override void OnDisable() => _blockerZone.OnRootChanged -= OnFrame;
}
