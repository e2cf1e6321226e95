/*
 * Links the golden fish event to the level being played. Before a level is created it decides on
 * one flag, kept on the FieldAssistant, and passes it to the chips' skeletons. Screens and popups
 * are told as the game announces them, and wins and level ends go on to the
 * GoldenFishesController. The flag has to be set before the screens ask, since their answers are
 * worked out from it.
 */
namespace Purlpaws;

/// <summary>Decides for each level whether its fish are golden, tells the level's parts, and reports its end.</summary>
public sealed class GoldenFishesMatch3Switcher : SingleCoreController, ICoreEventListener
{
    /// <summary>
    /// Fish are only added here, so a destroyed one stays listed; Alive() passes over it.
    /// </summary>
    readonly List<GoldenFishesSkeletonSwitcher> _skeletonSwitchersForCreatedChips = [];
    Game? _game;

    public bool IsGoldenFish { get => Board.HasGoldenFish; private set => Board.HasGoldenFish = value; }

    /// <summary>The level's fish still count: the race has not ended meanwhile.</summary>
    bool IsInRace => IsGoldenFish && Fishes is { IsMeParticipatedInActiveEvent: true };

    /// <summary>Fish can be caught on this board.</summary>
    bool HasFish => IsInRace && Chip.IsFoodColor(Game.CurrentLevel?.GetCurrentFoodColor() ?? ChipColor.None);

    /// <summary>Fish were caught in this level, and would be lost with it.</summary>
    bool AreFishAtStake => IsInRace && Core.GetOrDefault<SessionAssistant>() is { totalFishCollected: > 0 };

    /// <summary>
    /// Looked up at each use and null without a controller, in which case no level turns golden and
    /// reports are dropped.
    /// </summary>
    static GoldenFishesController? Fishes => Core.GetOrDefault<GoldenFishesController>();
    static FieldAssistant Board => Core.Get<FieldAssistant>()!;

    /// <summary>
    /// Catches a plate that registers after the flag was set, which OnLevelAboutToCreate wouldn't
    /// reach.
    /// </summary>
    public void HandleSubsystemRegister(Type type)
    {
        if (type == typeof(FishBowl)) Core.Get<FishBowl>()!.SetupForGoldenFishes(IsGoldenFish);
    }

    public void HandleSubsystemUnregister(Type type) { }

    protected override void OnRegister()
    {
        // The pools outlive the levels, so most chips are older than this.
        foreach (var fish in Nodes.All<GoldenFishesSkeletonSwitcher>(inactive: true)) Adopt(fish);
        PoolManager.OnPoolChipCreated += OnChipCreated;
        Core.AddListener(this);
        Core.GetOrDefault<Connection>()?.OnConnectionChanged += OnConnectionChanged;
        // The bus is removed with the level, as this component is.
        Core.GetOrDefault<SessionEventBus>()?.onWin += OnWin;

        // Without a game scene only the level's hooks are left out; pool, connection and win stay
        // attached. The field lets OnUnregister detach from the same game.
        if ((_game = Core.GetOrDefault<SceneManager>()?.GetScene<Game>()) == null) return;
        _game.onLevelAboutToCreate += OnLevelAboutToCreate;
        // The event's parameter type picks the overload of Tell.
        _game.onGameUICreated += Tell;
        _game.onGamePopupAboutToActivate += Tell;
        _game.onWinPopupAboutToActivate += Tell;
        _game.onNoMoreMovesAboutToActivate += Tell;
        _game.onQuitLevelAboutToActivate += Tell;
        _game.onLevelEnd += OnLevelEnd;
    }

    protected override void OnUnregister()
    {
        PoolManager.OnPoolChipCreated -= OnChipCreated;
        Core.RemoveListener(this);
        Core.GetOrDefault<Connection>()?.OnConnectionChanged -= OnConnectionChanged;

        if (_game == null) return;
        _game.onLevelAboutToCreate -= OnLevelAboutToCreate;
        _game.onGameUICreated -= Tell;
        _game.onGamePopupAboutToActivate -= Tell;
        _game.onWinPopupAboutToActivate -= Tell;
        _game.onNoMoreMovesAboutToActivate -= Tell;
        _game.onQuitLevelAboutToActivate -= Tell;
        _game.onLevelEnd -= OnLevelEnd;
    }

    static void OnConnectionChanged(bool isConnected)
    {
        if (isConnected) Fishes?.SendScore();
    }

    void OnLevelAboutToCreate(bool playingOnCurrentLevel)
    {
        bool isGolden = playingOnCurrentLevel && Fishes is { IsMeParticipatedInActiveEvent: true };
        // An unchanged flag needs no work, because Adopt has already given each fish the look that
        // matches it.
        if (isGolden == IsGoldenFish) return;
        IsGoldenFish = isGolden;
        foreach (var fish in _skeletonSwitchersForCreatedChips) fish.Alive()?.SetupSkeleton(isGolden);
    }

    void OnChipCreated(Chip chip)
    {
        if (chip.Node.Get<GoldenFishesSkeletonSwitcher>() is { } fish) Adopt(fish);
    }

    void Adopt(GoldenFishesSkeletonSwitcher fish)
    {
        _skeletonSwitchersForCreatedChips.Add(fish);
        fish.SetupSkeleton(IsGoldenFish);
    }

    /// <summary>
    /// Passes the flag from the level's start, not IsInRace, so a win is reported as golden even if
    /// the race ended meanwhile.
    /// </summary>
    void OnWin() => Fishes?.OnWin(Game.CurrentLevelNumber, Game.IsEndless, IsGoldenFish);

    void OnLevelEnd(int level, bool isUnlimited, bool isWin) =>
        Fishes?.OnLevelEnd(level, isUnlimited, isWin, IsGoldenFish);

    void Tell(GameUI screen) => screen.SetupForGoldenFishes(HasFish);
    void Tell(GamePopupUI popup) => popup.SetupForGoldenFishes(HasFish);
    void Tell(GameWinUI popup) => popup.SetupForGoldenFishes(HasFish);
    /// <summary>
    /// These two ask about fish already caught: in a race with 0 collected they get false, with 1
    /// true.
    /// </summary>
    void Tell(NoMoreMovesUI popup) => popup.SetupForGoldenFishes(AreFishAtStake);
    void Tell(QuitLevelUI popup) => popup.SetupForGoldenFishes(AreFishAtStake);
}
