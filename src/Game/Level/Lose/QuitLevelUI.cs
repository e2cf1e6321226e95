/*
 * Puts the question whether to leave or restart a level; Register makes two templates from one
 * Build that differ only in title, confirm text and icon. A caller sets up the streak first, then
 * the golden fishes, then calls Show, which picks the text and the pet's animation by which tag is
 * on. The answer leaves through the two callbacks, and nothing here closes the window or ends the
 * level. Giving up counts only once base.Show has called back, while the back buttons work without
 * that wait.
 */
namespace Purlpaws;

/// <summary>Asks whether the player really wants to leave a level, or to start it again, and shows the cost.</summary>
public sealed class QuitLevelUI : AnimatedUI, IBackable
{
    const string quit_name = "winstreak_quit", APPEAR_NAME = "appear_sad";
    const string _descriptionRegular = "quit/text", _descriptionGoldenFish = "lose/warning_fishes";

    bool _acceptInput;
    /// <summary>
    /// Unscaled time at which base.Show called back. With 10.0 here, a last press at 9.9 is dropped
    /// even if its click arrives at 10.1; one at exactly 10.0 counts.
    /// </summary>
    double askedAt;

    /// <summary>The player wants to play on.</summary>
    public Action? onBackClick { get; set; }

    /// <summary>The player gives the level up.</summary>
    public Action? onCrossBigButtonClick { get; set; }

    public required Button crossButtonSmall { get; init; }
    public required Button crossButtonBig { get; init; }
    public required Button backButton { get; init; }
    public required Image transparentBg { get; init; }
    public required Image coinsBackground { get; init; }
    public required Node coinsParent { get; init; }
    public required PanelPet Pet { get; init; }
    public required TextProxy _descriptionText { get; init; }
    public required StakeTag _streakRoot { get; init; }
    public required StakeTag _goldenFishesLabelRoot { get; init; }

    public bool CanBack => _acceptInput && Node.Active;
    public bool CanBackMore => false;

    public void Back() => UIBackOnClick();

    public void SetupStreak(int progress)
    {
        // This flag steers later calls: SetupForGoldenFishes gives way to it, and Show then leaves
        // the pet's animation alone.
        _streakRoot.IsShown = true;
        _streakRoot.ShowStreak(progress);
        Pet.Play(quit_name, loop: false);
    }

    public void SetupForGoldenFishes(bool isGoldenFishes)
    {
        // The streak wins only if its tag is already on, so SetupStreak has to come first. In the
        // other order both tags would be on, and Show would pick the fish text.
        if (_streakRoot.IsShown)
        {
            EngineLog.Info("[QuitLevelUI] Can't show GoldenFish UI. WinStreak is showing as higher priority");
            return;
        }
        _goldenFishesLabelRoot.IsShown = isGoldenFishes;
        if (isGoldenFishes) _goldenFishesLabelRoot.ShowFishes(isAtRisk: true);
    }

    /// <param name="targetAlpha">Of the shade behind the currency bar.</param>
    public void SetBg(bool isIn, float targetAlpha, float time)
    {
        // The shade goes to targetAlpha whatever isIn says; isIn only picks the direction of the
        // full backdrop. Unscaled time keeps the fade running while the game clock is stopped.
        coinsBackground.FadeTo(targetAlpha, time).On(Clock.Unscaled);
        if (isIn) HelpersUI.BackgroundFadeIn(transparentBg, independentUpdate: true);
        else HelpersUI.BackgroundFadeOut(transparentBg, independentUpdate: true);
    }

    public override void Show(Action? cb = null, params object?[] args)
    {
        _acceptInput = false;
        SetBg(isIn: true, 0.4f, 0.1f);
        _descriptionText.Say(_goldenFishesLabelRoot.IsShown ? _descriptionGoldenFish
            : _streakRoot.IsShown ? "lose/warning_streak" : _descriptionRegular);
        // With a streak the pet already plays the animation SetupStreak started, and the appearing
        // one would replace it.
        if (!_streakRoot.IsShown) Pet.GetReadyFor(APPEAR_NAME);
        base.Show(() =>
        {
            (_acceptInput, askedAt) = (true, Time.Unscaled);
            if (!_streakRoot.IsShown) Pet.Play(APPEAR_NAME, loop: false);
            cb.SafeInvoke();
        }, args);
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        // Cleared before the closing animation starts, so that CanBack is false and the big cross
        // does nothing while the window goes.
        _acceptInput = false;
        SetBg(isIn: false, 0, 0.05f);
        base.Hide(cb, args);
    }

    internal static void Register()
    {
        Templates.Register(Footprint.QuitLevel, static () => Build(Footprint.QuitLevel, "quit"));
        Templates.Register(Footprint.ReplayLevel, static () => Build(Footprint.ReplayLevel, "replay"));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        crossButtonBig.Clicked += UIQuitOnClick;
        crossButtonSmall.Clicked += UIBackOnClick;
        backButton.Clicked += UIBackOnClick;
    }

    /// <param name="action">The name of its icon and of its texts.</param>
    static Node Build(string path, string action)
    {
        // For "replay" this gives "replay/title", and below "replay/confirm" with the icon
        // "replay". The body text and the back button are the same for both windows.
        var window = new PopupWindow(path, $"{action}/title");
        var shade = window.Backdrop.AddOrnament("Shade", "board/fx/glow", new(1200, 2 * CoinView.Height))
            .At(Anchor.Top);
        shade.Color = Theme.Colors.Ink.WithAlpha(0);
        return window.For(new QuitLevelUI
        {
            Pet = window.AddPet(PetMood.Worried),
            transparentBg = window.Backdrop.Node.Get<Image>()!,
            coinsBackground = shade,
            _streakRoot = StakeTag.AddTo(window, "Streak", StakeTag.Streak),
            _goldenFishesLabelRoot = StakeTag.AddTo(window, "Golden Fishes", StakeTag.Fish),
            _descriptionText = window.AddPhrase("Text", _descriptionRegular, Theme.Text),
            backButton = window.AddMainButton("Back", "pause/back", icon: "play"),
            crossButtonBig = window.AddPlainButton("Give Up", $"{action}/confirm", icon: action),
            crossButtonSmall = window.AddCloseButton(),
            coinsParent = window.AddCurrencyPlace(),
        });
    }

    /// <summary>A press while the question is still coming was meant for what has just been there.</summary>
    void UIQuitOnClick()
    {
        if (_acceptInput && UIEvents.LastPress >= askedAt) onCrossBigButtonClick.SafeInvoke();
    }

    void UIBackOnClick() => onBackClick.SafeInvoke();
}
