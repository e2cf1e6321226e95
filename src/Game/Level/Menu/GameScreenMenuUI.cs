namespace Purlpaws;

/// <summary>
/// A pause that nothing opens today: levels have the <see cref="CurtainMenuUI"/>. It only tells what the player
/// chooses; music and sounds are switched on the spot.
/// </summary>
public sealed class GameScreenMenuUI : AnimatedUIBackable
{
    public const string Template = nameof(GameScreenMenuUI);

    public Action? quitOnClick { get; set; }
    public Action? backOnClick { get; set; }
    public Action? musicOnClick { get; set; }
    public Action? soundOnClick { get; set; }

    public required Button musicButton { get; init; }
    public required Button soundButton { get; init; }
    public required Button quitButton { get; init; }
    public required Button backButton { get; init; }

    /// <summary>All that lies around the panel.</summary>
    public required Button freeTapBackButton { get; init; }

    public override void Back() => UIBackOnClick();

    internal static void Register() => Templates.Register(Template, Build);

    protected override void OnCreate()
    {
        base.OnCreate();
        quitButton.Clicked += UIQuitOnClick;
        backButton.Clicked += UIBackOnClick;
        freeTapBackButton.Clicked += UIBackOnClick;
        musicButton.Clicked += UIMusicOnClick;
        soundButton.Clicked += UISoundOnClick;
    }

    void UIQuitOnClick() => quitOnClick.SafeInvoke();
    void UIBackOnClick() => backOnClick.SafeInvoke();
    void UIMusicOnClick() => musicOnClick.SafeInvoke();
    void UISoundOnClick() => soundOnClick.SafeInvoke();

    static Node Build()
    {
        var window = new PopupWindow(Template, "pause/title");
        // No pet: it is in sight behind the panel already.
        window.AddStillLife("Picture", "board/chips/blue", "board/basket_3", "board/pincushion_5");
        var switches = window.AddSettingSwitches();
        return window.For(new GameScreenMenuUI
        {
            freeTapBackButton = window.Backdrop,
            musicButton = switches.Music,
            soundButton = switches.Sound,
            backButton = window.AddMainButton("Back", "pause/back", icon: "play"),
            quitButton = window.AddPlainButton("Quit", "pause/quit", icon: "quit"),
        });
    }
}
