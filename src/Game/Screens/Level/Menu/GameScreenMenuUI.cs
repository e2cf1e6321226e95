/*
 * Builds the pause window of a level and passes its clicks on to four callbacks that its owner
 * assigns. Build lays out the window, with AddSwitch and AddLabelled making the row of round
 * switches, and OnCreate then ties the buttons to the private handlers. A handler reads its
 * callback only at the click, so the owner may set or replace it after the window has been
 * created. The back button, a tap beside the panel and Back all end in backOnClick.
 */
namespace Purlpaws;

/// <summary>
/// The pause in a level. It only tells what the player chooses; music and sounds are switched on the spot.
/// </summary>
public sealed class GameScreenMenuUI : AnimatedUIBackable
{
    /// <summary>The path of its object template.</summary>
    public const string Template = nameof(GameScreenMenuUI);

    const float SwitchSize = 190;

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
        var switches = window.AddRow("Switches", Theme.Space.Small);
        // Has no on and off pictures, so it takes AddLabelled directly and gets a component of its
        // own.
        AddLabelled(switches, "Accessibility", "eye", "pause/sight").Node.Add(new SpecialAbilitiesSettingsOpenButton());
        // The button is not kept, because its clicks have no callback in this class; the attached
        // component is all it needs.
        AddSwitch(switches, "Hint Switch", "hint", static icons => new HintButtonChecker { _iconSwitcher = icons });
        // The members are set in the order written, which puts Music and Sounds after the sight
        // and hint switches, and Back before Quit.
        return window.For(new GameScreenMenuUI
        {
            freeTapBackButton = window.Backdrop,
            musicButton = AddSwitch(
                switches, "Music", "music", static icons => new MusicButtonChecker { _iconSwitcher = icons }),
            soundButton = AddSwitch(
                switches, "Sounds", "sound", static icons => new SoundButtonChecker { _iconSwitcher = icons }),
            backButton = window.AddMainButton("Back", "pause/back", icon: "play"),
            quitButton = window.AddPlainButton("Quit", "pause/quit", icon: "quit"),
        });
    }

    /// <summary>
    /// One word gives all names: "music" leads to the icon "music_on", the label "pause/music" and
    /// the pictures "ui/icon_music_on" and "ui/icon_music_off". A new switch therefore needs art
    /// and a phrase under matching names.
    /// </summary>
    static Button AddSwitch(IHasNode row, string name, string icon, Func<IconSwitcher, Component> newSwitch)
    {
        var button = AddLabelled(row, name, $"{icon}_on", $"pause/{icon}");
        // The inner Add runs first, so the IconSwitcher is on the node before the component that
        // receives it.
        button.Node.Add(newSwitch(button.Node.Add(new IconSwitcher
        {
            _iconTarget = button.Icon,
            _onIcon = Art.Get($"ui/icon_{icon}_on"),
            _offIcon = Art.Get($"ui/icon_{icon}_off"),
        })));
        return button;
    }

    static KitButton AddLabelled(IHasNode row, string name, string icon, string key)
    {
        var column = row.AddColumn($"{name} Column", 0);
        var button = column.AddIconButton(name, ButtonKind.Second, icon, size: SwitchSize);
        // The label is wider than its button by one small space on each side.
        column.AddPhrase("Label", key, Theme.SmallText, new(SwitchSize + 2 * Theme.Space.Small, 70));
        return button;
    }
}
