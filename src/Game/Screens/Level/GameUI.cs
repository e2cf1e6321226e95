/*
 * Ties the level screen to the session. OnCreate registers a single instance in Core, under its
 * own type and as ILevelScreen, and then subscribes to events; OnDestroy takes both back. Fill has
 * to be called for each new level, since it sets the captions, picks the counter's word and resets
 * the stars. After that OnFrame drives the score bar, while events start and stop the glow of the
 * moves and pass moments on to the pet.
 */
namespace Purlpaws;

/// <summary>
/// What a player sees around the board: the goals, the moves left, the score with its stars, and the pet. Most of it looks
/// at the session by itself; see <c>GameUI.Score</c>, <c>GameUI.Pet</c> and <c>GameUI.Hints</c>.
/// </summary>
public sealed partial class GameUI : BaseUI, ILevelScreen
{
    /// <summary>The path of its object template.</summary>
    public const string Template = nameof(GameUI);

    const float GlowTime = 0.6f, GlowAlpha = 0.5f;

    public required TargetHandler targetHandler { get; init; }
    public required LocalizedText levelNumberText { get; init; }

    /// <summary>Moves, or the time; its caption says which.</summary>
    public required LiveLabel MovesLabel { get; init; }

    public required LocalizedText LimitationName { get; init; }
    public required CanvasGroup movesGroup { get; init; }

    /// <summary>The goals; they lie above popups while they fly in.</summary>
    public required Canvas afterGameCanvas { get; init; }

    public Node? TargetImageFor(ChipColor color) => targetHandler.PictureFor(color)?.Node;
    public Skeleton? TargetSkeleton => targetHandler.objectTarget.Picture?.Figure;
    public Node MovesCounter => MovesLabel.Node;

    /// <summary>
    /// Without a profile this is true, just as it is once FTUECompleted is set.
    /// </summary>
    protected override bool IsUpdateOverlayOnShow => Core.GetOrDefault<ProfileAssistant>()?.userProfile.persistedData.questProgressData.FTUECompleted ?? true;
    protected override bool IsUpdateOverlayOnHide => false;
    protected override bool IsStateLockingEnabled => false;

    /// <summary>Sets everything up for the current level.</summary>
    public void Fill()
    {
        levelNumberText.Format(Game.CurrentLevelNumber);
        // With no current level this is false, so the counter falls back to moves.
        bool isTimed = Game.CurrentLevel?.limitation == Limitation.Time;
        LimitationName.localizationKey = isTimed ? "hud/time" : "hud/moves";
        LimitationName.Refresh();
        MovesLabel.masks[0].value = isTimed ? "CurrentTime" : "CurrentMoves";
        // Forced, so that the label shows its new word at once.
        MovesLabel.UpdateLabel(force: true);
        PlaceStars();
    }

    public void SetTargetSortingLayer(string layer)
    {
        afterGameCanvas.SortingLayer = layer;
        // The handler sits on the same node as the canvas, so both calls concern the same goals.
        SortingLayers.MoveAll(targetHandler.Node, layer);
    }

    /// <summary>The few moves that are left glow.</summary>
    public void AnimateMovesGlow()
    {
        // Ends an earlier fade first, so that two never run on the group and the new one starts
        // from full alpha.
        CancelFiveMovesFlow();
        movesGroup.FadeTo(GlowAlpha, GlowTime).Loops(-1, yoyo: true);
    }

    public void CancelFiveMovesFlow()
    {
        // The fade loops without end, so only a kill stops it. It has to go before alpha is reset,
        // or its next step would overwrite the 1.
        Tweens.Kill(movesGroup);
        movesGroup.Alpha = 1;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // A second screen destroys itself before it registers or subscribes, and the first stays
        // in charge.
        if (Core.Exists<GameUI>())
        {
            Node.Destroy();
            return;
        }
        Core.Register(this);
        Core.Register<ILevelScreen>(this);
        Watch();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // A duplicate also ends up here; without this check it would remove the first screen's
        // registration.
        if (Core.GetOrDefault<GameUI>() != this) return;
        Core.Unregister(this);
        Core.Unregister<ILevelScreen>(this);
        Unwatch();
    }

    protected override void OnFrame()
    {
        // The score isn't remembered during a pause, so the first frame afterwards catches up in
        // one tween.
        if (!IsScoreUpdatePaused) FillScore();
    }

    void Watch()
    {
        // The session has to exist by now for the glow to work, as its events are only joined
        // here.
        if (Core.GetOrDefault<SessionAssistant>() is { } session)
        {
            session.fiveMovesLeft += AnimateMovesGlow;
            session.movesBecameMoreThanFive += CancelFiveMovesFlow;
        }
        Core.Map<SessionEventBus>(bus =>
        {
            bus.onGameScreenEvent += OnGameScreenEvent;
            bus.onStateChange += OnStateChange;
        });
    }

    /// <summary>
    /// Mirrors Watch: a handler added there must be removed here, or the events would keep calling
    /// a destroyed screen.
    /// </summary>
    void Unwatch()
    {
        if (Core.GetOrDefault<SessionAssistant>() is { } session)
        {
            session.fiveMovesLeft -= AnimateMovesGlow;
            session.movesBecameMoreThanFive -= CancelFiveMovesFlow;
        }
        Core.Map<SessionEventBus>(bus =>
        {
            bus.onGameScreenEvent -= OnGameScreenEvent;
            bus.onStateChange -= OnStateChange;
        });
    }

    void OnGameScreenEvent(GameScreenEventType moment) => catView?.PlayEmoji(moment);

    void OnStateChange(SessionAssistant.State last, SessionAssistant.State now)
    {
        // The glow wouldn't end by itself when the bonus game begins.
        if (now == SessionAssistant.State.BonusGame) CancelFiveMovesFlow();
    }
}
