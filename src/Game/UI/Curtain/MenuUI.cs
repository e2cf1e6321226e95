/*
 * Builds a small panel with sound, music, shop and back buttons and slides it up into view.
 * Register stores the template. On creation the buttons are wired to public callback fields and
 * the panel is parked below, and Show then animates it in. The fields are read at each click, so
 * an opener can set them after creating the menu.
 */
namespace Purlpaws;

/// <summary>A small menu that rises from below. What its buttons do is up to its opener; it has none today.</summary>
public sealed class MenuUI : BaseUI
{
    public const string TemplatePath = nameof(MenuUI);

    const float RiseTime = 1, ShrinkTime = 0.85f, FadeTime = 0.5f, Overshoot = 0.8f, FirstAlpha = 0.45f;
    const float _downScale = 1.1f;

    static readonly Vector2 _initPosition = Vector2.Zero, _downPosition = new(0, -2600);

    /// <summary>
    /// Plain fields, not events: assigning one replaces the action before it. A null one makes its
    /// click do nothing here.
    /// </summary>
    public Action? shopOnClick, backOnClick, backgroundOnClick, onSoundClick, onMusicClick;

    public required Button shopButton { get; init; }
    public required Button backButton { get; init; }
    public required Button backgroundButton { get; init; }
    public required Button soundButton { get; init; }
    public required Button musicButton { get; init; }
    public required UIRect mainPanel { get; init; }
    public required CanvasGroup canvasGroup { get; init; }

    public override void Show(Action? cb = null, params object?[] args)
    {
        // The callback waits for the slide, which at 1 second outlasts the scaling (0.85) and the
        // fade (0.5).
        mainPanel.SlideTo(_initPosition, RiseTime).WithEase(Ease.OutBack, Overshoot).Completed(cb.SafeInvoke);
        mainPanel.Node.ScaleTo(_downScale, ShrinkTime).From().WithEase(Ease.OutBack, Overshoot);
        canvasGroup.Alpha = FirstAlpha;
        canvasGroup.FadeTo(1, FadeTime);
    }

    /// <summary>
    /// Calls back at once, as there is no animation to wait for.
    /// </summary>
    public override void Hide(Action? cb = null, params object?[] args) => cb.SafeInvoke();

    internal static void Register() => Templates.Register(TemplatePath, static () =>
    {
        var screen = Kit.NewScreen(TemplatePath);
        var background = screen.AddBackdrop().Node.Add(new Button { Look = ControlLook.None });
        var panel = screen.AddPanel("Panel", "curtain/title");
        panel.AddStillLife("Picture", "board/chips/blue", "board/basket_3", "board/pincushion_5");
        // The switches bring checker components of their own, so onSoundClick and onMusicClick
        // come on top of those.
        var switches = panel.AddSettingSwitches();
        return screen.Node.Add(new MenuUI
        {
            mainPanel = panel.Frame,
            canvasGroup = panel.Frame.Node.Add(new CanvasGroup()),
            backgroundButton = background,
            musicButton = switches.Music,
            soundButton = switches.Sound,
            shopButton = panel.Buttons.AddPlainButton("Shop", "shop/shelf/to_shop"),
            backButton = panel.Buttons.AddMainButton("Back", "curtain/close"),
        }).Node;
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        shopButton.Clicked += () => shopOnClick?.Invoke();
        backButton.Clicked += () => backOnClick?.Invoke();
        backgroundButton.Clicked += () => backgroundOnClick?.Invoke();
        soundButton.Clicked += () => onSoundClick?.Invoke();
        musicButton.Clicked += () => onMusicClick?.Invoke();
        // Gives the slide its starting point. Show sets none itself, so it moves the panel from
        // wherever it stands.
        mainPanel.AnchoredPosition = _downPosition;
    }
}
