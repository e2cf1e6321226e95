using System.Collections;

namespace Purlpaws;

/// <summary>
/// The tag of a chip with moves, on its way to the counter. Until the moves are there the level isn't lost, though the
/// chip itself is long back in its pool.
/// </summary>
sealed class MovesFlight : Component
{
    const float Duration = 0.8f, SwollenCounter = 1.25f, SwellTime = 0.2f, Tick = 0.05f;

    SessionAssistant? session;

    public static void Start(Chip chip, int moves)
    {
        if (chip.animator is not { } animator || Core.GetOrDefault<SessionAssistant>() is not { } session) return;
        var flight = new Node("Moves", Slot.flights) { Position = chip.Node.Position }
            .Add(new MovesFlight { session = session });
        session.AddDelayedMovesCount();

        var tag = flight.Node.Add(new Skeleton
        {
            Data = animator.skeleton.Data, SortingLayer = DrawLayers.GameUITop, SortingOrder = 50,
        });
        ExtraMoves.WriteOn(tag).Text = $"+{moves}";
        tag.Play("tag_fly");
        flight.StartRoutine(flight.Fly(session, moves));
    }

    protected override void OnDestroy() => session?.RemoveDelayedMovesCount();

    IEnumerator Fly(SessionAssistant session, int moves)
    {
        AudioAssistant.Shot("extra_moves_particles");
        var counter = Core.GetOrDefault<ILevelScreen>()?.MovesCounter;
        CameraHelper.SwitchFromBoardScreenToUIScreen(Node);
        yield return Node.MoveTo(counter?.Position ?? Vector2.Zero, Duration).WithEase(Ease.InBack);

        Node.LocalScale = Vector2.Zero;
        PoolManager.GetParticles("fx-target-hit", Node.Position);
        if (!session.IsTargetRoutineOver) yield return CountUp(session, counter, moves);
        Node.Destroy();
    }

    static IEnumerator CountUp(SessionAssistant session, Node? counter, int moves)
    {
        AudioAssistant.Shot("ability_add_01");
        session.analyticsExtraMovesCollected += moves;
        if (counter == null || moves == 1)
        {
            session.movesCount += moves;
            yield break;
        }
        // The counter's own pulse would cut the swell short with each move.
        var label = counter.Get<LiveLabel>();
        label?.doAnim = false;
        counter.ScaleTo(SwollenCounter, SwellTime);
        for (int i = 0; i < moves; i++)
        {
            session.movesCount++;
            yield return Wait.Seconds(Tick);
        }
        label?.UpdateLabel();
        counter.ScaleTo(1, SwellTime);
        label?.doAnim = true;
    }
}
