/*
 * Launches the reward pieces, bends their paths through a fan of points towards the goal and pops
 * the goal at each landing. OnStart launches the pieces; afterwards OnFrame keeps goalPlace
 * current, and the running tweens read it through Place. Each Land lowers inFlight, and the last
 * one destroys the node. Landed is told at the first landing, or on destruction if none came
 * before.
 */
namespace Purlpaws;

/// <summary>Pieces that spring up in a fan and fly to their goal in turn; see <see cref="Motions.Fly"/>.</summary>
sealed class RewardFlight : Component
{
    const float PieceSize = 130, Stagger = 0.06f, FanReach = 420, FanStep = 0.42f;

    Vector2 goalPlace;
    int inFlight;

    public required Sprite? Picture { get; init; }
    public required Vector2 From { get; init; }
    public required Node Goal { get; init; }
    public required int Pieces { get; init; }
    public Action? Landed { get; set; }

    protected override void OnStart()
    {
        FindGoal();
        // The loop index is the counter itself, so it ends at the number of pieces launched; zero
        // Pieces still gives one flight, and so one landing.
        for (inFlight = 0; inFlight < Math.Max(1, Pieces); inFlight++) Launch(inFlight);
    }

    protected override void OnFrame()
    {
        FindGoal();
        if (Input.WentDown) Tweens.Kill(this, complete: true);
    }

    protected override void OnDestroy() => TellLanded();

    /// <summary>The goal may still be sliding in, or be gone by now.</summary>
    void FindGoal()
    {
        if (Goal.IsAlive()) goalPlace = Goal.MiddleOnScreen();
    }

    void Launch(int index)
    {
        var piece = this.AddOrnament("Piece", null, new(PieceSize));
        piece.Sprite = Picture;
        piece.KeepsShape = true;
        // Straight up, then to the left and to the right in turn.
        float angle = (index + 1) / 2 * FanStep * (index % 2 == 0 ? 1 : -1);
        var bend = From + FanReach * new Vector2(MathF.Sin(angle), MathF.Cos(angle));
        var flight = UIConfig.CoinGemGenericFlyAnim;

        Place(0);
        Tweens.Value(0, 1, flight.duration, Place).WithEase(flight.ease).After(index * Stagger)
            .Completed(() => Land(piece)).On(Clock.Unscaled).LivingWith(this);

        void Place(float way)
        {
            piece.Node.LocalPosition =
                Vector2.Lerp(Vector2.Lerp(From, bend, way), Vector2.Lerp(bend, goalPlace, way), way);
            piece.Node.LocalScale = new Vector2(Math.Min(way * 12, float.Lerp(flight.scale_01, flight.scale_02, way)));
        }
    }

    void Land(Image piece)
    {
        piece.Node.Destroy();
        Goal.Alive()?.Pop();
        TellLanded();
        if (--inFlight == 0) Node.Destroy();
    }

    void TellLanded()
    {
        // Cleared before the call, so later landings and OnDestroy find nothing left to tell.
        var told = Landed;
        Landed = null;
        told.SafeInvoke();
    }
}
