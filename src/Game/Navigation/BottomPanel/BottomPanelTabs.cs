namespace Purlpaws;

/// <summary>The row of tab buttons, which the bar and its popup form have in common.</summary>
public sealed partial class BottomPanelTabs
{
    static Sprite _selectedSprite => Art.Get("ui/nav/tab_selected");
    static Sprite _defaultSprite => Art.Get("ui/nav/tab");

    public required BottomPanelButtonAnim _shopButton { get; init; }
    public required BottomPanelButtonAnim _catButton { get; init; }
    public required BottomPanelButtonAnim _playButton { get; init; }

    /// <summary>The tab that replaces the Play tab once the levels are endless.</summary>
    public required BottomPanelButtonAnim _playButtonUnlim { get; init; }

    public required BottomPanelButtonAnim _wardrobeButton { get; init; }
    public required BottomPanelButtonAnim _questButton { get; init; }
    public required BottomPanelButtonBadgeAnim _wardrobeButtonBadge { get; init; }
    public required Badge _clothBadge { get; init; }

    /// <summary>In the order in which they are drawn. <see cref="PanelType"/> has their places.</summary>
    List<BottomPanelButtonAnim> _buttons =>
        field ??= [_shopButton, _catButton, _playButton, _playButtonUnlim, _wardrobeButton, _questButton];

    public BottomPanelButtonAnim? GetButton(PanelType type) => type switch
    {
        PanelType.Shop => _shopButton,
        PanelType.Cat => _catButton,
        PanelType.Play => LevelsHelper.IsUnlimitedLevels() ? _playButtonUnlim : _playButton,
        PanelType.Wardrobe => _wardrobeButton,
        PanelType.Quest => _questButton,
        _ => null,
    };

    public Vector2 GetButtonPosition(PanelType type, bool localCoords) =>
        GetButton(type)?.Node is not { } button ? Vector2.Zero : localCoords ? button.LocalPosition : button.Position;

    public void HandlePlayButtonState()
    {
        _playButtonUnlim.Node.Active = LevelsHelper.IsUnlimitedLevels();
        _playButton.Node.Active = !_playButtonUnlim.Node.Active;
    }

    /// <summary>The selected tab is larger than its place, so it is drawn over its neighbours.</summary>
    public void UpdateButtonStatus(BottomPanelButtonAnim button, bool active, Action? callback)
    {
        button.Patch.Sprite = active ? _selectedSprite : _defaultSprite;
        if (active)
        {
            button.Node.MoveLast();
            button.Activate(callback);
        }
        else
        {
            button.Node.SiblingIndex = _buttons.IndexOf(button);
            button.Deactivate();
        }
    }

    /// <summary>The tab takes in something that has flown to it.</summary>
    public void PlayButtonBadgeAnim(PanelType type, ItemTag itemTag, Action? callback)
    {
        if (type != PanelType.Wardrobe)
        {
            EngineLog.Error($"Button type {type} is not supported yet.");
            return;
        }
        _wardrobeButtonBadge.replaceZeroCounter = itemTag != ItemTag.Accessory;
        _wardrobeButtonBadge.Activate(callback);
    }
}
