/*
 * Shows the popup of a lost level and passes the player's choice on through crossOnClick and
 * replayOnClick, which the caller sets. Register builds the window once as a template, and
 * OnCreate wires its buttons. Show moves the session to its lose state, dresses the scene for the
 * goal, starts the clips and keeps the buttons locked for a moment. Hide gives the session back to
 * the field. A lost win streak is played by a separate call, HandleStreakLoseAnimation.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>The popup after a lost level: it comforts the player, and one tap tries the level again.</summary>
public sealed class GameLostUI : AnimatedUI, IBackable
{
    public const string Template = nameof(GameLostUI);

    /// <summary>The tap that closed the offer must not close this too.</summary>
    const float ButtonsDelay = 1;

    /// <summary>
    /// In seconds: the length of the first clip before the idle one, the wait before the streak
    /// counts down, and the count itself.
    /// </summary>
    const float SighTime = 0.6f, StreakDelay = 0.8f, CountDownTime = 1;

    /// <summary>
    /// Kept so that ResetCounter knows where to count down from.
    /// </summary>
    int _streakProgress;
    CoinView? _coinView;

    public Action? crossOnClick { get; set; }
    public Action? replayOnClick { get; set; }

    public required Button crossButton { get; init; }
    public required Button replayButton { get; init; }
    public required PanelPet Pet { get; init; }
    public required Node coinsParent { get; init; }
    public required StakeTag _streakRoot { get; init; }

    /// <summary>The basket in which the pet sits; some goals have one of their own.</summary>
    public required GameWinUI.ArtEntry[] arts { get; init; }

    /// <summary>
    /// Tied to the replay button, so the back key is locked for as long as the buttons are.
    /// </summary>
    public bool CanBack => replayButton.Interactable;
    public bool CanBackMore => false;

    public void Back() => crossOnClick.SafeInvoke();

    public void HideCrossButton() => crossButton.Node.Active = false;
    public void SetButtonsInteractable(bool flag) => crossButton.Interactable = replayButton.Interactable = flag;
    public void SetBg() => Backdrop?.Play();

    /// <param name="streakProgress">The wins that are lost with the level; 0 shows nothing.</param>
    public void HandleStreakLoseAnimation(int streakProgress)
    {
        // With 4 wins, the tag shows 4 for 0.8 seconds, counts down to 0 within one second, flies
        // away and then shows the loss. Each step starts when the one before has completed.
        if (streakProgress < 1) return;
        _streakRoot.IsShown = true;
        _streakRoot.ShowStreak(_streakProgress = streakProgress);
        this.WaitForSeconds(
            StreakDelay, () => ResetCounter().Completed(() => _streakRoot.FlyAway().Completed(_streakRoot.ShowLoss)));
    }

    public Tween ResetCounter() =>
        Tweens.Count(_streakProgress, 0, CountDownTime, _streakRoot.ShowStreak).LivingWith(this);

    public void SetupPopup()
    {
        // A goal without a basket of its own gives null here, and the default art from the
        // template stays.
        if (WinPopupBase.For(Game.CurrentLevel?.target) is not var (back, front)) return;
        foreach (var art in arts) art.anim.Data = art.type == GameWinUI.ArtType.Front ? front : back;
    }

    public override void Show(Action? cb = null, params object?[] args)
    {
        AudioAssistant.Shot("Purlpaws_GameLose");
        Core.Get<SessionAssistant>()?.ChangeState(SessionAssistant.State.PopupLose);
        SetBg();
        // Before the clips start, as they are played on the art that is set here.
        SetupPopup();
        StartRoutine(PlayStartAnim("appear_lose", "idle_lose"));
        SetButtonsInteractable(false);
        // On the unscaled clock, so that the buttons come alive even while the game's time stands
        // still.
        Tweens.After(ButtonsDelay, () => SetButtonsInteractable(true), Clock.Unscaled).LivingWith(this);

        _coinView = CoinView.Prefab.Instantiate(coinsParent);
        _coinView.ShowCurrencyButtons(false);
        _coinView.SetAnchor(CoinView.Anchor.GameLostUI);
        base.Show(cb, args);
    }

    /// <summary>
    /// The session returns to the field only once the popup has gone, and before the callback,
    /// which can thus rely on that state.
    /// </summary>
    public override void Hide(Action? cb = null, params object?[] args)
    {
        base.Hide(() =>
        {
            Core.Map<SessionAssistant>(static session => session.ChangeState(SessionAssistant.State.Field));
            cb.SafeInvoke();
        }, args);
    }

    internal static void Register() => Templates.Register(Template, static () =>
    {
        var window = new PopupWindow(Template, "lose/title");
        var scene = window.AddInset("Scene", new(0, 800)).FullWidth();
        scene.AddOrnament("Glow", "board/fx/glow", new(1000, 760)).Color = Theme.Colors.Reward;
        var stage = scene.AddRect("Stage").At(0, -215);
        stage.Node.LocalScale = new Vector2(0.95f);
        // Back, seat and front are added in this order so that the pet sits between the two halves
        // of the basket.
        var back = stage.AddElement("Back", default, new Skeleton { Data = WinPopupBase.Default.Back });
        var seat = stage.AddRect("Pet").At(0, 65);
        seat.Node.LocalScale = new Vector2(1.3f);
        var front = stage.AddElement("Front", default, new Skeleton { Data = WinPopupBase.Default.Front });
        window.AddPhrase("Text", "lose/text", Theme.Text);
        return window.For(new GameLostUI
        {
            Pet = seat.SeatPet(PetMood.Worried),
            arts = [new(GameWinUI.ArtType.Back, back), new(GameWinUI.ArtType.Front, front)],
            _streakRoot = StakeTag.AddTo(window, "Streak", StakeTag.Streak),
            replayButton = window.Buttons.AddMainButton("Replay", "lose/replay", icon: "replay"),
            crossButton = window.AddCloseButton(),
            coinsParent = window.AddCurrencyPlace(),
        });
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        crossButton.Clicked += Back;
        // The action is read at the press, not here, so it can be set or changed after the popup
        // is created.
        replayButton.Clicked += () => replayOnClick.SafeInvoke();
    }

    /// <summary>
    /// The sad clip gets SighTime and is then replaced by the idle one, which loops until the popup
    /// leaves.
    /// </summary>
    IEnumerator PlayStartAnim(string animation, string idleAnimation)
    {
        Play(animation, loop: false);
        yield return Wait.Seconds(SighTime);
        Play(idleAnimation, loop: true);
    }

    /// <summary>
    /// The pet and both halves of the basket get the same clip at once, or the pet would slip out
    /// of its seat.
    /// </summary>
    void Play(string clip, bool loop)
    {
        Pet.Play(clip, loop);
        foreach (var art in arts) art.anim.Play(clip, loop);
    }
}
