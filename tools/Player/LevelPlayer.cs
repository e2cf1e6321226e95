using Purlpaws.Abilities;
using Purlpaws.Automation;
using static Purlpaws.SessionAssistant;

namespace Purlpaws.Tools;

/// <summary>How a game went.</summary>
/// <param name="Left">Moves or seconds that were left at the win.</param>
/// <param name="Closeness">How near the goal it was at the start and after each move, in percent.</param>
/// <param name="Trace">Sums up every board that the player has seen: equal games have equal ones.</param>
/// <param name="Shuffles">How often no move was left, so that all chips were mixed.</param>
/// <param name="Faults">What should never happen: errors, chips that got lost, a board that never rests.</param>
public sealed record GameResult(bool IsWon, int Score, int Left, int Moves, int Frames, int Trace,
    IReadOnlyList<int> Closeness, IReadOnlyList<string> Faults, FollowedHint? Hint = null, int Shuffles = 0);

/// <summary>
/// Plays a level to its end without a window: one of the better moves each time, as a player without a plan would.
/// Whenever the board rests, it looks whether the board is in order.
/// </summary>
public sealed partial class LevelPlayer
{
    /// <summary>How well an average player chooses, see <see cref="BotMatch3.ChooseMove"/>. All levels are balanced by
    /// it.</summary>
    public const int AveragePrecision = 93;

    /// <summary>Before one in so many moves, the player taps a cell.</summary>
    const int Taps = 10;

    static readonly ChipType[] specials =
    [
        ChipType.SimpleBomb, ChipType.CrossBomb, ChipType.HorBomb, ChipType.VertBomb, ChipType.Bird,
        ChipType.MultiColorBomb,
    ];

    /// <summary>Nothing on the board takes longer, in seconds of the game.</summary>
    const int Patience = 60;

    /// <summary>How many frames people look for a move. It matters only on levels against the clock.</summary>
    const int TimeToThink = 120;

    /// <summary>No chip takes more frames to leave once the board rests.</summary>
    const int LongestExit = 180;

    readonly List<string> faults = new();
    readonly Dictionary<Chip, int> leavingSince = new();
    readonly RandomSource dice;
    readonly bool hasSpecials;
    readonly int precision;
    int frames, moves, left, trace;
    bool isLost;

    /// <summary>How a frame is played; for whoever measures it.</summary>
    public static Action PlayFrame { get; set; } = static () => GameLoop.Step();

    LevelPlayer(int seed, bool hasSpecials, int precision) =>
        (dice, this.hasSpecials, this.precision) = (new RandomSource(seed), hasSpecials, precision);

    bool IsOver => isLost || frames >= lastFrame || IsWon && !Session.IsCelebrating;

    static bool IsWon => Session.reachedTheTarget;
    static SessionAssistant Session => Core.Get<SessionAssistant>()!;
    static FieldAssistant Board => Core.Get<FieldAssistant>()!;

    /// <summary>For a player alone with the board, which needs no pointer: looking for what lies under the pointer
    /// sorts all that is drawn, and would take half of the time.</summary>
    public static void Prepare()
    {
        GameStart.RegisterPieces();
        UIEvents.Enabled = false;
    }

    /// <summary>The object templates have to be registered. Leaves a scene without a board.</summary>
    /// <param name="hasSpecials">Every other move swaps two specials that come out of nowhere.</param>
    /// <param name="leavesEarly">Quits at some frame, mostly while something is going on.</param>
    /// <param name="hasBoosters">Uses boosters at random, and either kind of plate with any ability.</param>
    /// <param name="steering">Makes the level easier or harder from the first move to the last.</param>
    /// <param name="ability">The pet's, for the plate or for specials at the start.</param>
    /// <param name="promise">Plays on until the board names something of that kind that wins at once, and does it.
    /// </param>
    /// <param name="precision">How well it chooses its moves; 0 is chance.</param>
    public static GameResult Play(LevelProfile level, int seed, bool hasSpecials = false, bool leavesEarly = false,
        ConfigOverride steering = ConfigOverride.Off, bool hasBoosters = false, AbilityType ability = AbilityType.None,
        PromisedWin promise = PromisedWin.None, int precision = AveragePrecision)
    {
        var player = new LevelPlayer(seed, hasSpecials, precision)
        {
            HasBoosters = hasBoosters, Ability = ability, Wanted = promise,
        };
        EngineLog.Written += player.Note;
        try
        {
            player.Start(level, seed);
            if (leavesEarly) player.lastFrame = player.dice.Range(1, LongestStay);
            _ddConfigOverride = steering;
            if (steering != ConfigOverride.Off) Session.playerTrackerData = new PlayerTrackerData();
            player.PlayToTheEnd();
            player.Leave();
        }
        catch (Exception error)
        {
            player.faults.Add(error is TimeoutException ? error.Message
                : Faults.Describe(new LogEntry(LogKind.Exception, error.Message, error.StackTrace ?? "")));
        }
        finally
        {
            EngineLog.Written -= player.Note;
            _ddConfigOverride = ConfigOverride.Off;
            UserStats.Current.SelectedActiveAbility = null;
        }
        return player.Result();
    }

    void Start(LevelProfile level, int seed)
    {
        RandomSource.Shared.Seed(seed);
        Scenes.Register("player's board", Match3Scene.Build);
        Scenes.Load("player's board");
        StepUntil(static () => Core.Exists<SessionAssistant>(), "The scene doesn't come");

        (Game.CurrentLevel, Game.CurrentLevelNumber) = (level, 1);
        var bus = Core.Get<SessionEventBus>()!;
        bus.onTargetReached += () => left = level.limitation == Limitation.Time
            ? (int)Session.timeLeft : Session.movesCount;
        bus.onNoMoreMoves += () => isLost = true;
        bus.onReshuffleFailed += () => isLost = true;
        LayPlate(level);
        Board.StartLevel();
        StepUntil(static () => !Board.loading && Session.isPlaying, "The board isn't built");
        AddStartSpecials();
        Session.OnGameplayStart();
    }

    void PlayToTheEnd()
    {
        while (true)
        {
            StepUntil(() => IsOver || Session.IsPlayersTurn, "The board doesn't rest");
            if (IsOver) break;
            LookAtBoard();
            if (Game.CurrentLevel?.limitation == Limitation.Time && !Think()) continue;
            if (FollowHint()) break;
            Tap();
            if (UsePlate() || UseBooster()) continue;
            if (!hasSpecials || dice.Range(0, 2) == 0 || !Mix()) Move();
        }
        if (isLost) Session.GameLose();
    }

    /// <summary>Waits as long as people would think; false if the time is up.</summary>
    bool Think()
    {
        for (int i = 0; i < TimeToThink && Session.IsPlayersTurn; i++) Step();
        return Session.IsPlayersTurn;
    }

    void Tap()
    {
        if (dice.Range(0, Taps) != 0) return;
        var slot = Slot.allIndexed[dice.Range(0, Slot.allIndexed.Length)];
        slot?.Activate();
        GameLoop.Step(3);
        if (Slot.activeSlot == slot) slot?.Deactivate();
    }

    /// <summary>Puts two specials side by side and swaps them; false if no place for that was found.</summary>
    bool Mix()
    {
        for (int tries = 0; tries < 30; tries++)
        {
            var slot = Slot.allIndexed[dice.Range(0, Slot.allIndexed.Length)];
            var next = slot?[dice.Range(0, 2) == 0 ? Side.Right : Side.Top];
            if (!IsPlain(slot) || !IsPlain(next) || !Session.CanSwapByPlayer(slot!.chip!, next!)) continue;

            foreach (var place in (Slot[])[slot, next!])
                Board.AddPowerup(place.coord, specials[dice.Range(0, specials.Length)], ChipColor.None, notify: false);
            Step();
            Swap(slot.coord, next!.coord);
            return true;
        }
        return false;
    }

    /// <summary>
    /// The cell has a plain chip. Fish don't count: a special in their place would get another colour, and could make a
    /// match.
    /// </summary>
    static bool IsPlain(Slot? slot) => slot is { hasBlock: false, isTube: false }
        && slot.chip is { chipType: ChipType.SimpleChip, isBlock: false, color: not ChipColor.Fish };

    void Move()
    {
        if (BotMatch3.ChooseMove(precision, dice) is { } move) Swap(move);
    }

    void Swap(Move move)
    {
        if (Slot.GetSlot(move.from)!.chip != null) Swap(move.from, move.to);
        else Swap(move.to, move.from);
    }

    void Swap(int2 from, int2 to)
    {
        int before = Session.swapEvent;
        Chip.Swap(Slot.GetSlot(from)!.chip!, Utils.SideFromCoords(from, to), swipeSpeed: 1);
        for (int i = 0; i < 60 && Session.swapEvent == before; i++) Step();
        // A swap may also be refused because the time is up.
        if (Session.swapEvent == before && !Session.IsTargetRoutineOver && !Session.IsLevelReachedLimit())
            faults.Add($"{Describe(from)} doesn't go to {Describe(to)}, though it should");
        moves++;
    }

    /// <summary>All chips have to stand in their cells, and cells that can have a chip must have one.</summary>
    void LookAtBoard()
    {
        foreach (var slot in Slot.allIndexed)
        {
            if (slot == null) continue;
            var (type, color) = slot.GetChipIdentity();
            trace = unchecked(trace * 16777619 ^ ((int)type * 200 + (int)color));
            var soap = slot.block as Soap;
            if (slot.soapLocked && soap == null || slot.vineLocked && (soap?.blockTarget ?? slot.block) is not Vine)
                faults.Add($"{slot.coord} stays locked");
            if (slot.chip is not { } chip)
            {
                if (CanFill(slot)) faults.Add($"{slot.coord} stays empty");
                continue;
            }
            if (chip.slot != slot || !chip.IsAlive() || chip.IsReleasing || chip.destroying || chip.busy)
                faults.Add($"{Describe(slot.coord)} is half gone");
            else if (chip.willDestroy)
                faults.Add($"{Describe(slot.coord)} is still marked to go");
            else if (chip.Node.LocalPosition.Length() > 1)
                faults.Add($"{Describe(slot.coord)} hangs at {chip.Node.LocalPosition}");
        }
        trace = unchecked(trace * 16777619 ^ Session.score);
        if (!Session.canCrushCake) faults.Add("No cake can be crushed any more");

        // Chips that are being destroyed, and chicks, may still be on their way out when the player moves again.
        foreach (var chip in Nodes.All<Chip>())
        {
            if (chip.slot?.chip == chip || chip.chipType == ChipType.Chick || chip.Node.GetAbove<Egg>() != null)
                continue;
            if (chip.destroying) leavingSince.TryAdd(chip, frames);
            else faults.Add($"A {chip.color} {chip.chipType} got lost");
        }
    }

    /// <summary>A chip that was let off as leaving has to be gone soon.</summary>
    void WatchLeaving()
    {
        foreach (var (chip, since) in leavingSince)
        {
            bool isGone = !chip.IsActive || !chip.destroying;
            if (!isGone && frames - since <= LongestExit) continue;
            if (!isGone) faults.Add($"A {chip.color} {chip.chipType} never leaves");
            leavingSince.Remove(chip);
        }
    }

    static bool CanFill(Slot slot) => !slot.isTube && !slot.HasSolidBlock
        && (slot.generator || Array.Exists(Slot.allIndexed, from => from?.nextGravitySlot == slot && CanLeave(from)));

    /// <summary>A wall can close the end of a portal, pearls don't slide, and nothing slides into a tube.</summary>
    static bool CanLeave(Slot slot) => slot.chip is { } chip && slot.slotGravity is { CanMove: true } ways
        && (ways.canGravDown || chip.canSlide && !slot.isFarEnter
            && (ways.canGravLeft ? ways.leftGravSlot : ways.rghtGravSlot) is { isTube: false });

    static string Describe(int2 coord) =>
        Slot.GetSlot(coord)?.chip is { } chip ? $"The {chip.color} {chip.chipType} at {coord}" : $"{coord}";

    void StepUntil(Func<bool> condition, string complaint)
    {
        for (int waited = 0; !condition(); waited++)
        {
            if (waited > Patience * 60)
                throw new TimeoutException($"{complaint}: {DescribeState()}");
            Step();
        }
    }

    static string DescribeState() => $"{Session.currentState}, {Board.currentState}, moves {Session.movesCount}, "
        + $"held by {string.Join(" ", Enum.GetValues<Unrest>().Where(Session.HasAny))}"
        + string.Concat(Chip.busyList.Select(static chip => $", {chip.chipType} at {chip.slot?.coord}"));

    void Step()
    {
        PlayFrame();
        frames++;
        WatchLeaving();
    }

    void Note(LogEntry entry)
    {
        if (entry.Kind is LogKind.Error or LogKind.Exception) faults.Add(Faults.Describe(entry));
    }

    GameResult Result() =>
        new(IsWon, Session.score, left, moves, frames, unchecked(trace * 16777619 ^ Session.score),
            Closeness(), faults, followed, Session.shuffleCount);

    static int[] Closeness()
    {
        int[] closeness = new int[Session.movesDone + 1];
        foreach (var entry in Session.moveCloseness) closeness[entry.move] = entry.percent;
        return closeness;
    }
}
