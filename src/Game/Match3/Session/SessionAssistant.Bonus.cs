using System.Collections;

namespace Purlpaws;

// The feast of a won level: what is left of it becomes flowers, and all specials go off. A tap hurries it.
public sealed partial class SessionAssistant
{
    const int ScoreForMove = 3000;
    const float BonusTimeScale = 1.3f, FlightTime = 0.5f, NextFlight = 0.2f;

    bool _timescaleChanged;

    /// <summary>Points for moves that are left, as long as the feast hasn't shown them.</summary>
    int promisedScore;

    /// <summary>Takes the tap that speeds up the feast.</summary>
    public CancelOnClick CancelOnClick { get; private set; } = null!;

    /// <summary>The player wants to see the end.</summary>
    public CancellationToken AnimationCt => CancelOnClick.Token;

    /// <summary>The score that the player gets at least. A feast can only add to it.</summary>
    public int SureScore => IsCelebrating ? WorthOfWin(score + promisedScore) : score;

    /// <summary>
    /// The moves that the feast pays for. On a timed level, as many as the seconds are worth, up to a limit.
    /// </summary>
    int MovesToPay => level.limitation == Limitation.Time
        ? Math.Min((int)MathF.Ceiling(timeLeft / SecondsForMove), ProjectParameters.MaxEndGamePowerups)
        : movesCount;

    IEnumerator BreakAllEggsRoutine()
    {
        var eggs = Slot.GetAll(static slot => slot.block?.type == BlockType.Egg);
        if (eggs.Count == 0) yield break;
        yield return Wait.Seconds(0.25f);

        int left = eggs.Count;
        foreach (var slot in eggs)
        {
            if (slot.block is { } egg) egg.TotalCrush(() => left--);
            else left--;
        }
        while (left > 0 || !isGravityActive) yield return null;
    }

    IEnumerator Celebrate()
    {
        ChangeState(State.BonusGame);
        endLevelMovesLeft = UnusedMoves;
        scoreBeforeMovesCalc = score;
        LogClosenessMove();
        CancelOnClick.Enabled = LevelInPlay.Number >= ProjectParameters.MinLevelToEnableLevelEndSkip;
        CancelOnClick.Reset();
        var skip = AnimationCt;

        var banner = Core.Exists<ILevelScreen>()
            ? Helpers.CreateInstance<TargetReachedUI>(Footprint.TargetReached)
            : null;
        if (banner != null) yield return banner.Animate(skip);
        yield return BurnLastMovesToPowerups(skip);
        var plate = Core.GetOrDefault<IPlate>();
        plate?.BlockedByTutorial = true;
        yield return CollapseAllPowerups(skip);
        if (plate != null) yield return ClearPlate(plate, skip);
        ResetTimescale();

        ChangeState(State.None);
        gravityDisableTime = 0;
        yield return FastMatchRemainingSolutions(skip);
        CancelOnClick.Enabled = false;
        banner?.HideTapToContinue();
    }

    /// <summary>
    /// Turns the moves that are left into points, and for the first few of them also a chip into a flower.
    /// </summary>
    IEnumerator BurnLastMovesToPowerups(CancellationToken skip)
    {
        bool isTimed = level.limitation == Limitation.Time;
        int left = isTimed ? (int)MathF.Ceiling(timeLeft) : movesCount;
        int unpaid = MovesToPay;
        int flowers = Math.Min(unpaid, ProjectParameters.MaxEndGamePowerups);
        if (!isTimed && left > 0) SetBurnMovesTimescale();

        var chosen = new HashSet<Chip>();
        var flights = new List<Routine>();
        while (chosen.Count < flowers && board.GetRandomPowerupCandidate(except: chosen) is { slot: { } slot } chip)
        {
            chosen.Add(chip);
            unpaid--;
            ShowLeft(chosen.Count == flowers ? 0 : left - chosen.Count * (left / flowers));
            flights.Add(StartRoutine(MakeFlower(slot, skip)));
            yield return new WaitForSecondsCts(NextFlight, skip);
        }
        foreach (var flight in flights) yield return flight;
        PayRest(unpaid);
        ShowLeft(0);
        chipsSpawnType = ChipSpawnMode.All;

        void ShowLeft(int rest)
        {
            if (isTimed) timeLeft = rest;
            else movesCount = rest;
        }
    }

    /// <summary>
    /// A move leaves the counter, and a flower opens when it lands, not when the next move sets out: else the flower
    /// would be there before what makes it.
    /// </summary>
    IEnumerator MakeFlower(Slot slot, CancellationToken skip)
    {
        yield return FlyFromCounter(slot, skip);
        board.AddPowerup(slot.coord, ChipType.SimpleBomb, ChipColor.None, notify: true);
        AnimationAssistant.Explode(slot.Node.Position, radius: 300, force: 1.5f);
        PayForMove(slot);
    }

    /// <summary>Lets a spark fly from the moves' counter to a cell; null if there is no counter.</summary>
    static Tween? FlyFromCounter(Slot slot, CancellationToken skip)
    {
        if (Core.GetOrDefault<ILevelScreen>()?.MovesCounter is not { } counter) return null;
        if (Core.GetOrDefault<CameraManager>() is not { } cameras) return null;
        if (PoolManager.GetParticles("fx-moves-fly", counter.Position) is not { } flight) return null;
        AudioAssistant.Shot("moves_shot");
        return flight.Node.MoveTo(cameras.board.CameraToCameraPoint(cameras.main, slot.Node.Position), FlightTime)
            .WithEase(Ease.InSine).WithCancellation(skip);
    }

    /// <summary>Pays for the remaining moves at once, all over the board.</summary>
    void PayRest(int moves)
    {
        var cells = Slot.GetAll();
        cells.Shuffle();
        for (int i = 0; i < moves; i++) PayForMove(cells[i % cells.Count]);
    }

    void PayForMove(Slot slot)
    {
        promisedScore = Math.Max(0, promisedScore - ScoreForMove);
        score += ScoreForMove;
        ScoreBubble.Bubbling(ScoreForMove, slot.Node.Position);
    }

    IEnumerator CollapseAllPowerups(CancellationToken skip)
    {
        yield return WaitChipsStableTime(0.5f, skip);
        var chips = Chip.GetAll(static chip => chip.logic is IBomb or ExtraMoves && chip.CanDestroy());
        while (chips.Count > 0)
        {
            EventCounter();
            foreach (var chip in chips) SetOff(chip);
            yield return WaitChipsStableTime(0.1f, skip);
            chips = Chip.GetAll(static chip => chip.logic is IBomb && chip.CanDestroy());
        }
        if (skip.IsCancellationRequested) yield return HurryToRest();
    }

    /// <summary>A full plate that wasn't needed brings points.</summary>
    IEnumerator ClearPlate(IPlate plate, CancellationToken skip)
    {
        bool isFull = plate.isFull;
        plate.Refresh(animated: isFull, resetUsage: false);
        plate.StopEffects();
        if (!isFull) yield break;

        int points = (int)MathF.Round(ProjectParameters.ScoreForUnusedFullBowl);
        score += points;
        var cameras = Core.Get<CameraManager>()!;
        var above = plate.incomingPoint.Position + new Vector2(0, 100);
        ScoreBubble.Bubbling(points, cameras.main.CameraToCameraPoint(cameras.board, above));
        yield return new WaitForSecondsCts(0.2f, skip);
    }

    static void SetOff(Chip chip)
    {
        if (chip.slot is not { } slot) return;
        if (slot.block is { type: BlockType.Net } net) net.TotalCrush(null);
        if (chip.chipType == ChipType.MultiColorBomb) slot.SetScore(ProjectParameters.ScoreForUnusedMultiColorBomb);
        chip.DestroyChip();
    }

    IEnumerator HurryToRest()
    {
        float usual = TimeScaleUtil.TimeScale;
        TimeScaleUtil.TimeScale = usual * 3;
        try
        {
            yield return WaitChipsStableTime(0.1f);
        }
        finally
        {
            TimeScaleUtil.TimeScale = usual;
        }
    }

    IEnumerator FastMatchRemainingSolutions(CancellationToken skip)
    {
        while (true)
        {
            yield return Held(() => skip.IsCancellationRequested || HaveChipsSettled(), frames: 4);
            GravityUpdate();
            yield return Held(() => skip.IsCancellationRequested || HaveChipsSettled(), frames: 4);
            if (skip.IsCancellationRequested || FindSolutions(calcPotential: false) is not { Count: > 0 } solutions)
                yield break;
            yield return MatchSolutions(solutions);
            gravityDisableTime = 0;
        }
    }

    void SetBurnMovesTimescale()
    {
        if (TimeScaleUtil.TimeScale > BonusTimeScale) return;
        TimeScaleUtil.TimeScale = BonusTimeScale;
        _timescaleChanged = true;
    }

    void ResetTimescale()
    {
        if (_timescaleChanged) TimeScaleUtil.TimeScale = 1;
        _timescaleChanged = false;
    }
}
