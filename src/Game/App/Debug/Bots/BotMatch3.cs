using System.Collections;
using Sorrel.Utils;
using static Purlpaws.SessionAssistant;

namespace Purlpaws.Automation;

/// <summary>
/// Plays the level on the screen once, without a player, and notes how it went. <see cref="BotManagerMatch3"/> makes
/// one for each attempt.
/// </summary>
public sealed partial class BotMatch3 : Component
{
    /// <summary>Frames in which neither the state nor the moves change: then the board is stuck.</summary>
    const int Patience = 2000;

    /// <summary>The bot moves when the board has been calm for one frame more than this.</summary>
    const int CalmFrames = 2;

    const float TimeForTheEnd = 0.5f;

    SessionEventBus? bus;
    bool _extraMoveUsed;

    /// <summary>True until the attempt has ended.</summary>
    public bool isActive { get; private set; } = true;

    public required BotMatch3CollectData collectData { get; init; }

    /// <summary>See <see cref="ChooseMove"/>.</summary>
    public int precision { get; init; }

    /// <summary>A swap that is made whenever it is possible.</summary>
    public (int2 From, int2 To) tryForceMove { get; init; }

    /// <summary>The level has begun already, because its board was dealt anew instead of loading the scene.</summary>
    public bool afterSoftReplay { get; init; }

    /// <summary>The moves never run out. A win beyond the limit counts as a loss.</summary>
    public bool allowPlayAfterMovesEnd { get; init; }

    static SessionAssistant Session => Core.Get<SessionAssistant>()!;

    protected override void OnStart() => StartRoutine(PlayerRoutine());

    protected override void OnDestroy() => End();

    IEnumerator PlayerRoutine()
    {
        yield return Helpers.WaitForSubsystemCor<SessionAssistant>(static session => session.IsAlive());
        while (Game.CurrentLevel == null) yield return null;
        yield return null;

        StartRoutine(TimeoutRoutine(Patience));
        if (!afterSoftReplay) Session.OnGameplayStart();
        bus = Core.Get<SessionEventBus>()!;
        bus.onChipCreate += collectData.chipsData.OnChipCreate;
        bus.onChipDestroy += collectData.chipsData.OnChipDestroy;

        while (Session.currentState is not (State.PopupNoMoreMoves or State.PopupWin))
        {
            yield return Utils.WaitFor(IsCalm, CalmFrames);
            CollectMoveData();
            if (Session is { isPlaying: true, IsTargetRoutineOver: false, currentState: State.Field })
                DoMove(FindMove());
            yield return null;
        }
        if (Session.currentState == State.PopupWin && collectData.extraMovesUsed == 0) CollectWinData();
        else CollectLoseData();
        yield return Wait.Seconds(TimeForTheEnd);
        End();
    }

    static bool IsCalm() => !Session.IsBusy && !Scissors.IsAboutToMove()
        || Session.currentState is State.PopupNoMoreMoves or State.PopupWin;

    Move? FindMove() => ChooseMove(precision, RandomSource.Shared, tryForceMove);

    void DoMove(Move? move)
    {
        if (move == null) return;
        var session = Session;
        session.SwapByPlayer(move);
        if (session.swaping) UpdateExtraMovesData(session);
    }

    /// <summary>
    /// Adds a move whenever only one is left, and counts them from the second on: 0, 2, 3. After the first, the level's
    /// own last move is still there.
    /// </summary>
    void UpdateExtraMovesData(SessionAssistant session)
    {
        if (!allowPlayAfterMovesEnd || session.movesCount != 1) return;
        session.movesCount = 2;
        if (_extraMoveUsed) collectData.extraMovesUsed = Math.Max(collectData.extraMovesUsed, 1) + 1;
        _extraMoveUsed = true;
    }

    /// <summary>Ends the attempt if the session stops changing.</summary>
    IEnumerator TimeoutRoutine(int timeoutFrames)
    {
        var last = (State.None, 0);
        for (int unchanged = 0; unchanged < timeoutFrames; unchanged++)
        {
            var now = (Session.currentState, Session.movesCount);
            if (now != last) (last, unchanged) = (now, 0);
            yield return null;
        }
        EngineLog.Error($"Timeout! Moves count: {Session.FindMoves(calcDepth: precision / 10).Count}");
        CollectMoveData();
        collectData.result = BotLevelResult.Timeout;
        End();
    }

    void CollectMoveData()
    {
        var session = Session;
        session.UpdateState();
        collectData.movesDone = session.movesDone;
        if (session.movesCountBeforeBurn >= 0) collectData.movesLeft = session.movesCountBeforeBurn;
        collectData.obstaclesMade = session.totalObstaclesMade;
        collectData.obstaclesKilled = session.totalObstaclesKilled;
        collectData.reshuffles = session.shuffleCount;
        collectData.infiniteTeleports = Math.Min(session.infiniteTeleportsCount, 1);
        collectData.bowlActivations = Core.GetOrDefault<FishBowl>()?.UsagesCount ?? 0;
        collectData.score = session.score;
        // A copy of the board knows nothing of points.
        collectData.LogCloseness(session.movesDone, Game.CurrentLevel!.target == FieldTarget.None ? 0
            : ClosenessHelper.CalcClosenessPercent(session.mainState));
    }

    void CollectWinData()
    {
        CollectMoveData();
        collectData.result = BotLevelResult.Win;
        var level = Game.CurrentLevel!;
        collectData.CountStars(Session.score, level.firstStarScore, level.secondStarScore, level.thirdStarScore);
    }

    void CollectLoseData()
    {
        CollectMoveData();
        collectData.result = BotLevelResult.Lose;
    }

    void End()
    {
        isActive = false;
        StopAllRoutines();
        if (bus == null) return;
        bus.onChipCreate -= collectData.chipsData.OnChipCreate;
        bus.onChipDestroy -= collectData.chipsData.OnChipDestroy;
        bus = null;
    }
}
