/*
 * Gives lessons a narrow way to the level's boosters, goal bar and pause menu, and runs the scene
 * in which the pet gets its name. The helpers go through _ui or the current curtain menu and do
 * nothing when it is missing. TryShowCatNameTutorial takes over from the win screen and hands
 * control back through its callback.
 */
namespace Purlpaws;

// What lessons ask of the level's screen.
public sealed partial class Game
{
    /// <summary>The level after which a new player names the pet.</summary>
    const int NamingLevel = 9;

    public BoosterButtonManager? GetBoosterManager() => _ui?.boosterManager;

    /// <summary>
    /// Passes the number before the current level: in level 5 the manager gets 4.
    /// </summary>
    public void BlockBoosters() => GetBoosterManager()?.LockBoosters(CurrentLevelNumber - 1);
    public void UnblockBoosters() => GetBoosterManager()?.UnlockBoosters();

    /// <summary>The boosters and the pause stop working, or work again.</summary>
    public void BlockUnblockUI(bool block)
    {
        // Without the level's UI the pause isn't touched either, so the two stay in step.
        if (_ui == null) return;
        _ui.boosterManager.BlockUnblockBoosters(block, BoosterType.None);
        if (block) _curtainMenuUI?.BlockUi();
        else _curtainMenuUI?.UnBlockUi();
    }

    /// <summary>The pause works during a lesson, and lies over its veil.</summary>
    public void SetupCurtainForTutorial()
    {
        CurtainMenuUI.Current?.UnBlockUi();
        if (CurtainMenuUI.Current is not { } menu) return;
        menu.SetSortingLayer(DrawLayers.TutorialUI);
        DrawLayers.Raise(menu.canvas!);
    }

    /// <summary>
    /// Puts the menu back on the popup layer; call it when the lesson that used
    /// SetupCurtainForTutorial ends.
    /// </summary>
    public void SetupCurtainAfterTutorial() => CurtainMenuUI.Current?.SetSortingLayer(DrawLayers.Popup);

    public void SetTargetSortingLayer(string layer) => _ui?.SetTargetSortingLayer(layer);
    /// <summary>
    /// Gives the zero vector when there is no level UI.
    /// </summary>
    public Vector2 GetTargetBarPos() => _ui?.GetTargetPos() ?? default;

    static bool CheckLevel6SpecialFtue() => !IsFtueCompleted && CurrentLevelNumber == NamingLevel;

    /// <summary>
    /// The callback is invoked on both ways: at once when naming isn't due or its screen can't be
    /// opened, otherwise when the naming completes. A caller may wait for it.
    /// </summary>
    void TryShowCatNameTutorial(Action onCompleted)
    {
        if (!PlayerSave.Quests.IsNamingDue()
            || TutorialChooseCatNameUI.Open(ChooseCatNameParams.GameScreen) is not { } naming)
        {
            onCompleted.SafeInvoke();
            return;
        }
        Core.GetOrDefault<OrvantaController>()?.ShowMenuButton(false, OrvantaController.OverlayState.None);
        // It hides the old board until the room does.
        if (_winUi.Alive() is { } screen)
            Tweens.After(ChooseCatNameParams.GameScreen.fadeInTime, () => screen.HideAndDestroy(), Clock.Unscaled)
                .LivingWith(screen);
        DeactivateCurtainMenu();
        // Remembers the bar made when the envelope opens, so that completion destroys that very
        // bar, whatever _coinIcon holds by then. It stays null if the envelope wasn't opened.
        CoinView? bar = null;
        naming.OnEnvelopeOpen += () =>
        {
            CreateCoinView(naming, naming.Node, CoinView.Anchor.Map, showCurrency: true);
            (bar = _coinIcon)?.ApplySetupFlags(CoinView.Setups.Coins | CoinView.Setups.Gems);
            Core.Get<UIManager>()?.ShowHideCoinView(AnimDirection.down, Theme.Motion.Normal, coinView: bar);
        };
        naming.OnCoinsFlyComplete += static () => Lessons?.EndFirstHour();
        naming.OnComplete += () =>
        {
            bar.Alive()?.Destroy();
            onCompleted.SafeInvoke();
        };
    }
}
