namespace Purlpaws;

/// <summary>
/// What a player sees around the board: the goals, the moves left, the score with its stars, and the pet. Most of it
/// looks at the session by itself; see <c>GameUI.Score</c>, <c>.Moves</c>, <c>.Pet</c> and <c>.Hints</c>.
/// </summary>
public sealed partial class GameUI : BaseUI, ILevelScreen
{
    public const string Template = nameof(GameUI);

    /// <summary>
    /// From this shape on the window is wide, and the board needs its height: what lies above it gets smaller, and
    /// moves apart.
    /// </summary>
    const float WideFrom = 0.6f, WideScale = 0.8f;

    static bool IsWide => Screen.Aspect > WideFrom;

    Sequence? _sequence;

    /// <summary>All that lies above the board.</summary>
    public required UIRect Top { get; init; }
    public required UIRect BoardPlace { get; init; }

    // What helps the player stands below it.
    public required BoosterButtonManager boosterManager { get; init; }
    public required FishBowl Plate { get; init; }

    public required TargetHandler targetHandler { get; init; }
    public required LocalizedText levelNumberText { get; init; }

    /// <summary>The sign that replaces the level's number in endless play.</summary>
    public required Node _unlimLevelIndicator { get; init; }

    /// <summary>Moves, or the time; its caption says which.</summary>
    public required LiveLabel MovesLabel { get; init; }

    public required LocalizedText LimitationName { get; init; }

    /// <summary>The goals; they lie above popups while they fly in.</summary>
    public required Canvas afterGameCanvas { get; init; }

    /// <summary>The canvas behind the goals.</summary>
    public required Canvas GoalsFrame { get; init; }

    /// <summary>Always empty: yarn is paid by stars, so no spools count it during a level.</summary>
    public List<ThreadView> coils { get; } = [];

    /// <summary>Raised by <see cref="OpenMenu"/>, which nothing calls today: the curtain has its own button.</summary>
    public event Action? menuOnClick;

    public Node? TargetImageFor(ChipColor color) => targetHandler.PictureFor(color)?.Node;
    public Node MovesCounter => MovesLabel.Node;

    public Vector2 GetTargetPos() => targetHandler.Node.Position;

    /// <summary>The place at the edge of the goals' frame, on the pet's side.</summary>
    public Vector2 GetPlaceBesideGoals() =>
        targetHandler.Node.FromLocal(new(Kit.ReadingWay * frameSize.X / 2, -frameSize.Y / 4));

    public Vector2 GetPlaceBesideClock() => GetMovesCountTextPosition()
        - Top.Node.LocalScale * new Vector2(Kit.ReadingWay * frameSize.X / 2, frameSize.Y / 5);

    public Vector2 GetMovesCountTextPosition() => MovesLabel.Node.Position;
    public LiveLabel GetMovesCountLiveLabel() => MovesLabel;

    protected override bool IsUpdateOverlayOnShow => PlayerSave.Find()?.questProgressData.FTUECompleted ?? true;
    protected override bool IsUpdateOverlayOnHide => false;
    protected override bool IsStateLockingEnabled => false;

    /// <summary>Sets the whole screen up for a level.</summary>
    public void Fill(LevelProfileAsset? level, bool isUnlimited = false)
    {
        _unlimLevelIndicator.Active = isUnlimited;
        levelNumberText.Node.Active = !isUnlimited;
        if (level != null) levelNumberText.Format(level.levelNumber);

        bool isTimed = level?.level.limitation == Limitation.Time;
        LimitationName.localizationKey = isTimed ? "hud/time" : "hud/moves";
        LimitationName.Refresh();
        MovesLabel.masks[0].value = isTimed ? "CurrentTime" : "CurrentMoves";
        MovesLabel.UpdateLabel(force: true);
        ClearStars();
    }

    public void OpenMenu() => menuOnClick.SafeInvoke();

    public void SetTargetSortingLayer(string layer)
    {
        afterGameCanvas.SortingLayer = layer;
        SortingLayers.MoveAll(targetHandler.Node, layer);
        (GoalsFrame.SortingLayer, GoalsFrame.SortingOrder) = layer == DrawLayers.TutorialUI
            ? (layer, afterGameCanvas.SortingOrder - 1)
            : (DrawLayers.GameUI, 0);
    }

    /// <summary>Points at the one colour that is wanted, again and again.</summary>
    public void DoTargetScale()
    {
        const float pause = 2, time = 0.3f, swollen = 1.1f;
        StopTargetScale();
        var target = targetHandler.yarnTargetSingle.Node;
        _sequence = new Sequence()
            .AppendPause(pause)
            .Append(target.ScaleTo(swollen, time).WithEase(Ease.OutQuad))
            .Append(target.ScaleTo(1, time).WithEase(Ease.InQuad));
        _sequence.Loops(-1);
    }

    public void StopTargetScale()
    {
        _sequence?.Kill();
        _sequence = null;
        targetHandler.yarnTargetSingle.Node.LocalScale = Vector2.One;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Core.Exists<GameUI>())
        {
            Node.Destroy();
            return;
        }
        Core.Register(this);
        Core.Register<ILevelScreen>(this);
        _goldenFishesCounterParent.Active = false;
        Watch();
        Screen.Fit(this, Arrange);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (Core.GetOrDefault<GameUI>() != this) return;
        Core.Unregister(this);
        Core.Unregister<ILevelScreen>(this);
        Unwatch();
    }

    protected override void OnFrame()
    {
        if (!IsScoreUpdatePaused) FillScore();
        catView?.Temper = TemperOfPet;
    }

    void Arrange()
    {
        if (IsHintShown) DestroyHint();
        float scale = IsWide ? WideScale : 1;
        Top.Node.LocalScale = new Vector2(scale);
        Top.Width = Screen.Width / scale;
        BoardPlace.SizeDelta = new(0, -scale * TopHeight - BelowBoard);
        BoardPlace.Node.Get<FieldArea>()?.RoomAbove = IsWide ? 0 : RoomForThoughts;
        PlaceStars();
    }

    void Watch()
    {
        if (Core.GetOrDefault<SessionAssistant>() is { } session)
        {
            session.fiveMovesLeft += AnimateMovesGlow;
            session.movesBecameMoreThanFive += CancelFiveMovesFlow;
            session.onHintFound += ShowHint;
        }
        Core.Map<SessionEventBus>(bus =>
        {
            bus.onGameScreenEvent += OnGameScreenEvent;
            bus.onStateChange += OnStateChange;
            bus.onMoveRoutineIdle += StopCheering;
            bus.onTargetReached += HideRibbons;
        });
    }

    void Unwatch()
    {
        if (Core.GetOrDefault<SessionAssistant>() is { } session)
        {
            session.fiveMovesLeft -= AnimateMovesGlow;
            session.movesBecameMoreThanFive -= CancelFiveMovesFlow;
            session.onHintFound -= ShowHint;
        }
        Core.Map<SessionEventBus>(bus =>
        {
            bus.onGameScreenEvent -= OnGameScreenEvent;
            bus.onStateChange -= OnStateChange;
            bus.onMoveRoutineIdle -= StopCheering;
            bus.onTargetReached -= HideRibbons;
        });
    }

    void OnStateChange(SessionAssistant.State last, SessionAssistant.State now)
    {
        if (now != SessionAssistant.State.BonusGame) return;
        CancelFiveMovesFlow();
        DestroyHint();
    }
}
