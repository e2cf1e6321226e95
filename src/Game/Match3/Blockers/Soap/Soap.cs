using System.Collections;

namespace Purlpaws;

/// <summary>
/// Lies over a cell and locks all that is in it. It never goes: each hit makes it slide further along its path after
/// the move, and every cell that it leaves gets a bubble.
/// </summary>
public sealed partial class Soap : IBlock
{
    public enum MoveDirection
    {
        None = 0,
        Forward = 1,
        Backward = 2,
    }

    /// <summary>A slide of so few cells takes its time.</summary>
    const int ShortSlide = 3;

    const float SlowStepTime = 0.4f;

    /// <summary>Bubbles a second that each hit adds to the foam.</summary>
    const int ParticlesPerStep = 7;

    HitGuard hits;
    Sequence? slide;
    int stepDistance;

    static Soap() => Statics.OnReset(ResetStatics);

    /// <summary>Soap will move after this move: some was hit since the last time.</summary>
    public static bool isGoingToMove { get; private set; }

    /// <summary>The foam that rises from the soap.</summary>
    public required Particles particles { get; init; }

    public int2[] movePath { get; private set; } = [];

    /// <summary>The path is a loop; any other is walked back and forth.</summary>
    public bool isCicled { get; private set; }

    public MoveDirection moveDirection { get; set; }

    /// <summary>How many hits the soap has taken since its last move.</summary>
    public int moveStepsCount { get; private set; }

    /// <summary>The obstacle under the soap. It belongs to its cell again when the soap slides on.</summary>
    public IBlock? blockTarget { get; set; }

    public event Action<Soap>? onMoveAnimationDone;

    public static void ResetStatics() => isGoingToMove = false;

    /// <summary>The soaps' turn after a move. Those that weren't hit only stir.</summary>
    public static void MoveAll()
    {
        foreach (var slot in Slot.GetAll(static slot => slot.block is Soap)) ((Soap)slot.block!).Move();
        isGoingToMove = false;
    }

    public override void OnSpawn(LevelSpawnBlockData spawnData) => movePath = [.. spawnData.coords];

    public override void Initialize()
    {
        moveDirection = MoveDirection.Forward;
        stepDistance = ProjectParameters.SoapMoveDistance;
        moveStepsCount = 0;
        level = 1;
        hits.Close();
        CheckPathIfCicled();
        if (slot.hasChip) slot.soapLocked = true;

        particles.Rate = particles.Settings.Rate;
        art.Play("static");
        art.Play("idle", loop: true);
    }

    public override void BlockCrush(bool force, BlockCrushParams args)
    {
        // Even a forced hit counts only once in an event.
        if (!hits.Pass()) return;
        AddScore(ProjectParameters.ScoreForSoapHit);
        isTakenTarget = false;
        moveStepsCount++;
        isGoingToMove = true;

        SetParticlesConstantEmissionRate(incremental: true);
        PlayThenIdle("match_react");
        AudioAssistant.Shot("soap_hit");
    }

    public override void TotalCrush(Action? onComplete) => onComplete.SafeInvoke();

    public override bool AllowsActivation()
    {
        PlayThenIdle("tap_react");
        return false;
    }

    /// <summary>Slides the soap as far as its hits have earned.</summary>
    public void Move()
    {
        int steps = stepDistance * moveStepsCount;
        moveStepsCount = 0;
        StartRoutine(SoapyMove(steps));
    }

    /// <summary>Lets the soap lie on top again, after another obstacle has come into its cell.</summary>
    public void LockSlot() => LockSlot(slot);

    public void LockSlot(Slot next)
    {
        slot = next;
        Node.SetParent(next.Node);
        blockTarget = next.block == this ? null : next.block;
        next.soapLocked = true;
        next.block = this;
        SlotGravity.Reshading();
    }

    public void UnlockSlot()
    {
        slot.soapLocked = false;
        slot.block = blockTarget;
        blockTarget = null;
        ChipUnlock();
        SlotGravity.Reshading();
    }

    public static void SpawnSoapBubble(int2 coord)
    {
        if (Slot.GetSlot(coord) is not { } cell) return;
        if (cell.soapBubble != null)
        {
            AudioAssistant.Shot("bubble_appear");
            return;
        }
        cell.soapBubble = PoolManager.Get<SoapBubble>("SoapBubble", cell.Node);
        cell.soapBubble?.PlayAppear();
    }

    /// <summary>The place on the path after this one; at the end of an open path it turns round.</summary>
    public int UpdateMoveIndex(int index, int length)
    {
        if (moveDirection is not (MoveDirection.Forward or MoveDirection.Backward))
        {
            GameLogger.Match3.Error("Move Direction {0} is not supported yet. Doing nothing", moveDirection);
            return index;
        }
        int step = moveDirection == MoveDirection.Forward ? 1 : -1, next = index + step;
        if (next >= 0 && next < length) return next;
        if (isCicled) return step > 0 ? 0 : length - 1;
        moveDirection = step > 0 ? MoveDirection.Backward : MoveDirection.Forward;
        return step > 0 ? length - 2 : 1;
    }

    public void CheckPathIfCicled() =>
        isCicled = movePath.Length > 1 && Utils.AreCrossNeighbours(movePath[0], movePath[^1]);

    /// <summary>The foam of one hit, on top of what there is if asked.</summary>
    public void SetParticlesConstantEmissionRate(bool incremental) =>
        particles.Rate = ParticlesPerStep + (incremental ? particles.Rate : 0);

    protected override void OnDisable()
    {
        slide?.Kill();
        slide = null;
        blockTarget = null;
        onMoveAnimationDone = null;
    }

    IEnumerator SoapyMove(int steps)
    {
        BlockGravity();
        art.Play("move_start");
        art.Queue("move_loop", loop: true);
        AudioAssistant.Shot("soap_hit");
        particles.Rate = particles.Settings.Rate;

        yield return slide = PlanSlide(steps);

        art.Play("idle", loop: true);
        Session.GetMovementID();
        onMoveAnimationDone.SafeInvoke(this);
        AllowGravity();
        isTakenTarget = false;
    }

    Sequence PlanSlide(int steps)
    {
        int index = Array.IndexOf(movePath, slot.coord);
        if (index < 0) GameLogger.Match3.Error("Couldn't find Soap coord in move path!");
        float stepTime = steps <= ShortSlide ? SlowStepTime : ProjectParameters.SoapMoveTime;

        var way = new Sequence().WithEase(Ease.InOutSine);
        for (int i = 0; i < steps && movePath.Length > 1; i++)
        {
            index = UpdateMoveIndex(index, movePath.Length);
            if (index < 0 || Slot.GetSlot(movePath[index]) is not { } next) continue;
            way.Append(() => StepTo(next)).Append(Node.MoveTo(next.Node.Position, stepTime).WithEase(Ease.Linear));
        }
        return way;
    }

    void StepTo(Slot next)
    {
        UnlockSlot();
        SpawnSoapBubble(slot.coord);
        LockSlot(next);
    }

    void PlayThenIdle(string clip)
    {
        art.Play(clip);
        art.Queue("idle", loop: true);
    }
}
