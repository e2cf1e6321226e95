namespace Purlpaws;

/// <summary>On the first level a thread runs ahead of each chip that the goal wants, and shows the way.</summary>
sealed class MatchThreadsEffect : Component
{
    const int Bends = 96, Loops = 3;
    const float RunTime = 0.45f, PullTime = 0.4f, Width = 34, Curl = 130;

    Vector2[] way = [];
    LineRenderer thread = null!;

    public static void Play(Chip chip)
    {
        if (Core.GetOrDefault<ILevelScreen>()?.TargetImageFor(chip.color) is not { } goal) return;
        if (Core.GetOrDefault<CameraManager>() is not { } cameras) return;
        var start = cameras.board.CameraToCameraPoint(cameras.main, chip.Node.Position);
        var effect = new Node("Thread", Slot.flights) { Position = start }.Add<MatchThreadsEffect>();
        // Lighter than the chip, so that its twist shows.
        effect.Run(goal.Position - start, Color.Lerp(Types.GetChipColorBright(chip.color), Color.White, 0.4f));
    }

    void Run(Vector2 toGoal, Color color)
    {
        thread = Node.Add(new LineRenderer
        {
            StartColor = color, EndColor = color, StartWidth = Width * 0.7f, EndWidth = Width,
            // Behind the counters: it slips under the goal's card and never crosses a number.
            Texture = Art.Get("board/fx/yarn"), SortingLayer = DrawLayers.GameUI, SortingOrder = -100,
        });
        way = Lay(toGoal);
        new Sequence()
            .Append(Tweens.Value(0, 1, RunTime, Show).WithEase(Ease.OutQuad))
            .Append(Tweens.Value(0, 1, PullTime, PullIn).WithEase(Ease.InQuad))
            .Append(Node.Destroy)
            .LivingWith(Node);
    }

    /// <summary>Loops like yarn that is pulled off a ball, ever less towards the goal.</summary>
    static Vector2[] Lay(Vector2 toGoal)
    {
        var ahead = Vector2.Normalize(toGoal + new Vector2(0, 0.001f));
        var aside = new Vector2(-ahead.Y, ahead.X);
        float curl = Curl * (RandomSource.Shared.Next() > 0.5f ? 1 : -1);
        var points = new Vector2[Bends + 1];
        for (int i = 0; i <= Bends; i++)
        {
            float share = i / (float)Bends;
            var (sin, cos) = MathF.SinCos(share * Loops * MathF.Tau);
            points[i] = toGoal * share + (1 - share) * (ahead * (Curl * sin) + aside * (curl * (1 - cos) / 2));
        }
        return points;
    }

    void Show(float share) => thread.SetPoints(way.AsSpan(0, 1 + (int)(share * Bends)));

    void PullIn(float share) => thread.SetPoints(way.AsSpan((int)(share * Bends)));
}
