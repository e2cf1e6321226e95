namespace Purlpaws;

/// <summary>
/// A likeness of the bar that slides in on a screen without one, so that a new garment has a tab to fly into. It takes
/// no taps.
/// </summary>
public sealed class BottomPanelPopupUI : AnimatedUI
{
    const float _deltaPosY = 500, _animSpeed = 1;

    public required UIRect Content { get; init; }
    public required BottomPanelTabs Tabs { get; init; }

    /// <summary>The bar has slid in, and not yet out.</summary>
    public new bool IsActive { get; private set; }

    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(cb, args);
        UpdateWardrobeItemsCount();
        SlideIn();
        Tabs.HandlePlayButtonState();
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        base.Hide(null, args);
        SlideOut(cb);
    }

    public void SlideIn() => Slide(0).WithEase(Ease.OutQuart).Completed(() => IsActive = true);

    public void SlideOut(Action? cb) => Slide(-_deltaPosY).Completed(() =>
    {
        cb.SafeInvoke();
        IsActive = false;
    });

    public void SetActive(bool active) => IsActive = active;

    /// <summary>Shows how many new garments wait to be put on.</summary>
    public void UpdateWardrobeItemsCount() => SetWardrobeBadge(
        PlayerSave.Find()?.characterData.itemsToEquip.Count ?? 0);

    public void SetWardrobeBadge(int count) => Tabs._clothBadge.Show(count);

    public void PlayButtonBadgeAnim(PanelType type, ItemTag itemTag, Action? callback) =>
        Tabs.PlayButtonBadgeAnim(type, itemTag, callback);

    /// <summary>Where a tab will stand when the panel has slid in: a flight is aimed before that.</summary>
    public Vector2 GetButtonPosition(PanelType type, bool localCoords) =>
        Tabs.GetButtonPosition(type, localCoords) - (localCoords ? Vector2.Zero : Content.AnchoredPosition);

    internal static void Register() => Templates.Register(Footprint.BottomPanelPopup, static () =>
    {
        var screen = Kit.NewScreen(Footprint.BottomPanelPopup, DrawLayers.Popup, sortingOrder: 10);
        var content = screen.AddRect("Content").Fill();
        content.Node.Add(new CanvasGroup { CatchesTouches = false });
        var tabs = BottomPanelTabs.AddTo(content);
        screen.Node.Add(new BottomPanelPopupUI { mainPanel = content.Node, Content = content, Tabs = tabs });
        return screen.Node;
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        Content.AnchoredPosition = new Vector2(0, -_deltaPosY);
    }

    Tween Slide(float y)
    {
        Tweens.Kill(Content.Node);
        return Content.SlideYTo(y, _animSpeed);
    }
}
