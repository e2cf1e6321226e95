namespace Purlpaws;

/// <summary>On the first level a thread runs ahead of each chip that the goal wants, and shows the way.</summary>
sealed class MatchThreadsEffect : Component
{
    const int Bends = 24;
    const float RunTime = 0.45f, FadeTime = 0.4f, Width = 14, Curl = 46;

    Vector2[] way = [];
    LineRenderer thread = null!;

    public static void Play(Chip chip)
    {
        if (Core.GetOrDefault<ILevelScreen>()?.TargetImageFor(chip.color) is not { } goal) return;
        if (Core.GetOrDefault<CameraManager>() is not { } cameras) return;
        var start = cameras.board.CameraToCameraPoint(cameras.main, chip.Node.Position);
        var effect = new Node("Thread", Slot.flights) { Position = start }.Add<MatchThreadsEffect>();
        effect.Run(goal.Position - start, Types.GetChipColorBright(chip.color));
    }

    void Run(Vector2 toGoal, Color color)
    {
        thread = Node.Add(new LineRenderer
        {
            StartColor = color.WithAlpha(0.4f), EndColor = color, StartWidth = Width / 2, EndWidth = Width,
            SortingLayer = "GameUITop", SortingOrder = -1,
        });
        way = Lay(toGoal);
        new Sequence()
            .Append(Tweens.Value(0, 1, RunTime, Show).WithEase(Ease.OutQuad))
            .Append(thread.FadeTo(0, FadeTime))
            .Append(Node.Destroy)
            .LivingWith(Node);
    }

    /// <summary>Curls like yarn that is pulled off a ball, ever less towards the goal.</summary>
    static Vector2[] Lay(Vector2 toGoal)
    {
        var aside = Vector2.Normalize(new Vector2(-toGoal.Y, toGoal.X) + new Vector2(0, 0.001f));
        float curl = Curl * (RandomSource.Shared.Next() > 0.5f ? 1 : -1);
        var points = new Vector2[Bends + 1];
        for (int i = 0; i <= Bends; i++)
        {
            float share = i / (float)Bends;
            points[i] = toGoal * share + aside * (curl * (1 - share) * MathF.Sin(share * 3 * MathF.PI));
        }
        return points;
    }

    void Show(float share) => thread.SetPoints(way.AsSpan(0, 1 + (int)(share * Bends)));
}
