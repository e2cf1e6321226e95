using System.Collections;

namespace Purlpaws;

/// <summary>The scissors at the end of a bag's tape. Each hit charges them with one cut, made after the move.</summary>
public sealed class Scissors : IBlock
{
    /// <summary>A step takes this share of the clip of the snip.</summary>
    const float MoveShare = 0.5f;

    const float RotationTime = 0.7f, FadeTime = 0.4f, ShadowAlpha = 0.18f;

    HitGuard hits;
    Routine? reacting;

    /// <summary>The scissors have been hit, and cut at their next turn.</summary>
    bool alreadyCrushing;

    public required Skeleton artShadow { get; init; }

    public BagController? Controller { get; set; }

    /// <summary>Cuts that the scissors are charged with.</summary>
    public int crushCount { get; private set; }

    /// <summary>The scissors show that they are charged, until they have made their next step.</summary>
    public bool isReacting { get; private set; }

    /// <summary>Where the scissors point.</summary>
    public Side moveSide { get; private set; }

    public static bool IsAboutToMove() =>
        BagController.allBags.Exists(static bag => bag.scissors is { isReacting: true });

    /// <summary>The scissors' turn after a move.</summary>
    public static void MoveAll()
    {
        foreach (var bag in BagController.allBags.ToArray())
            if (bag.scissors is { isReacting: true } scissors) scissors.Move();
    }

    public override void Initialize()
    {
        level = 1;
        hits.Close();
        (art.Alpha, artShadow.Alpha) = (1, ShadowAlpha);
        Play("idle");
    }

    public override void BlockCrush(bool force, BlockCrushParams args)
    {
        if (!hits.Pass(force)) return;
        if (!isReacting) reacting = StartRoutine(React());
        crushCount++;
        if (!alreadyCrushing) isTakenTarget = false;
        alreadyCrushing = true;
    }

    public override void TotalCrush(Action? onComplete) => onComplete.SafeInvoke();

    public override bool AllowsActivation()
    {
        if (!isReacting) Play("tap");
        return false;
    }

    public void Move()
    {
        if (!alreadyCrushing) return;
        alreadyCrushing = false;
        Controller?.MoveScissors(crushCount);
    }

    /// <summary>Lets the scissors snip their way to another cell. The caller updates what the two cells hold.</summary>
    public IEnumerator MoveRoutine(Slot target, bool withFX, Action? callback = null)
    {
        slot = target;
        Node.SetParent(target.Node);
        if (withFX) PoolManager.GetParticles("fx-cut-tape", Vector2.Lerp(Node.Position, target.Node.Position, 0.5f));
        AudioAssistant.Shot("scissors_cut");
        StopReacting();
        Play("move");
        yield return Node.MoveTo(target.Node.Position, art.DurationOf("move") * MoveShare);

        isTakenTarget = isReacting = false;
        callback.SafeInvoke();
    }

    public void SetupAngle(Side side, bool withAnim)
    {
        moveSide = side;
        // They are drawn pointing up.
        float angle = side.SideToAngle() - 90;
        if (withAnim) Node.TurnLocalTo(angle, RotationTime, fully: true);
        else Node.LocalRotation = angle;
    }

    /// <summary>Ends a run; charges that it couldn't use, or that came during it, are lost.</summary>
    public void ResetCrushCount()
    {
        crushCount = 0;
        isTakenTarget = false;
        if (!isReacting) return;
        // Otherwise the board would wait for their turn for ever.
        isReacting = false;
        StopReacting();
        Play("tap");
    }

    /// <summary>Ends the scissors when they have reached their bag.</summary>
    public void FadeAway()
    {
        artShadow.FadeTo(0, FadeTime);
        art.FadeTo(0, FadeTime).Completed(Release);
    }

    public void TryPlayIdleAnimation()
    {
        if (art.Current() == null) Play("idle");
    }

    public void Play(string clip, bool loop = false)
    {
        art.Play(clip, loop);
        artShadow.Play(clip, loop);
    }

    protected override void OnDisable()
    {
        Tweens.Kill(art);
        Tweens.Kill(artShadow);
        (Controller, reacting, crushCount) = (null, null, 0);
        alreadyCrushing = isReacting = false;
    }

    IEnumerator React()
    {
        isReacting = true;
        Play("activate_react");
        yield return art.Current();
        Play("activate_idle", loop: true);
    }

    void StopReacting()
    {
        reacting?.Stop();
        reacting = null;
    }
}
