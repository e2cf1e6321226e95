namespace Purlpaws;

/// <summary>
/// A bubble that its opener fills and places. It goes after some seconds, or at the next press or turn of the wheel,
/// which also reaches what can be seen beside it.
/// </summary>
public sealed class TooltipUI : BaseUI, IBackable
{
    const float _animTime = Theme.Motion.Quick, _popupLifetime = 3;
    const float MostTextWidth = 720, TextWidthBesideCard = 440;

    Node? target;
    double shownAt;
    Vector2 clickPlace;

    public required UIRect panel { get; init; }
    public required CanvasGroup _cvsGroup { get; init; }
    public required Node _pointingArrow { get; init; }
    public required UIRect _powerupUIHolder { get; init; }

    public required TextProxy Text { get; init; }

    /// <summary>Shows the value of "txt-text".</summary>
    public required BindView _bindView { get; init; }

    /// <summary>The tooltip is shown, or still fades away.</summary>
    public bool IsShowing { get; private set; }

    public bool CanBack => true;
    public bool CanBackMore => false;

    public float Width => panel.Width;
    public float Height => panel.Height;

    /// <param name="args">True lets it fade in; else it is there at once.</param>
    public override void Show(Action? cb = null, params object?[] args)
    {
        IsShowing = true;
        (shownAt, clickPlace) = (Time.Unscaled, Input.Position);
        _cvsGroup.Alpha = args is [true, ..] ? 0 : 1;
        _cvsGroup.FadeTo(1, _animTime).On(Clock.Unscaled);
        Core.GetOrDefault<UIManager>()?.RegisterBackable(this);
        Tweens.After(_popupLifetime, () => HideAndDestroy(), Clock.Unscaled).LivingWith(this);
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        Core.GetOrDefault<UIManager>()?.UnRegisterBackable(this);
        _cvsGroup.FadeTo(0, _animTime).On(Clock.Unscaled).Completed(() =>
        {
            IsShowing = false;
            cb.SafeInvoke();
        });
    }

    public void Back() => HideAndDestroy();

    public void BindToolTip(BindParams values)
    {
        _bindView.Bind(values);
        FitPanel();
    }

    public void SetPanelPos(Vector2 position) => panel.Node.LocalPosition = position;

    public void SetPanelAnchoredPos(Vector2 position) => panel.AnchoredPosition = position;

    public void EnableArrow(bool enable) => _pointingArrow.Active = enable;

    /// <summary>Keeps the tooltip above an element, or below it, with the arrow on it.</summary>
    public void PointAt(IHasNode element)
    {
        target = element.Node;
        Follow();
    }

    void Follow()
    {
        if (!target.IsAlive()) return;
        var place = Tooltip.PlaceBeside(target, panel);
        SetPanelAnchoredPos(place.Tip + place.Bubble);
        EnableArrow(true);
        _pointingArrow.At(Anchor.Center, -place.Bubble.X, Tooltip.TailHeight(place.Side) - place.Bubble.Y);
        _pointingArrow.LocalScale = new Vector2(1, place.Side);
    }

    /// <summary>Shows something beside the text.</summary>
    public void AddCard(UIRect card)
    {
        _powerupUIHolder.Node.Active = true;
        _powerupUIHolder.Size = card.Size;
        card.Node.SetParent(_powerupUIHolder.Node, keepWorld: false);
        card.At(0, -3).Scaled(0.9f);
        FitPanel();
    }

    internal static void Register()
    {
        Templates.Register(Footprint.Tooltip, Build);
        Templates.Register(Footprint.LocationUnlockTooltip, Build);
    }

    static Node Build()
    {
        var screen = Kit.NewScreen(nameof(TooltipUI), DrawLayers.PopupTop);
        var bubble = screen.AddOrnament("Bubble", "ui/bubble");
        // Who clicks it away can't see what it covers.
        bubble.CatchesTouches = true;
        var row = bubble.MakeStack(Axis.Across, Theme.Space.Small, new Edges(52, 52, 36, 44));
        var holder = row.AddRect("Card");
        holder.Node.Add(new CanvasGroup { CatchesTouches = false });
        holder.Node.Active = false;
        var text = row.AddColumn("Words").AddText("Text", "", Theme.Tip).BindTo("txt-text");
        text.Node.Add(new LayoutElement());
        return screen.Node.Add(new TooltipUI
        {
            panel = bubble.Node.Rect!,
            _cvsGroup = bubble.Node.Add(new CanvasGroup()),
            _pointingArrow = bubble.AddOrnament("Tail", "ui/bubble_tail", new(64, 48)).Pinned(Anchor.Bottom, 0, -6)
                .Node,
            _powerupUIHolder = holder,
            Text = text,
            _bindView = screen.Node.Add(new BindView()),
        }).Node;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        OnLeave += () => _cvsGroup.CatchesTouches = false;
    }

    protected override void OnFrame()
    {
        // The second press of a double click belongs to the first, which has opened it.
        bool isSecond = DoublePress.IsSecond(shownAt)
            && Vector2.Distance(Input.Position, clickPlace) < DoublePress.Spot;
        if (Input.WentDown && !isSecond || Input.Wheel != Vector2.Zero) HideAndDestroy();
        Follow();
    }

    /// <summary>Callers place it by its size, so that has to be right at once.</summary>
    void FitPanel()
    {
        float most = _powerupUIHolder.Node.Active ? TextWidthBesideCard : MostTextWidth;
        Text.Node.Get<LayoutElement>()!.PreferredWidth = Math.Min(Text.Label!.PreferredWidth, most);
        UILayout.RunNow(panel);
    }
}
