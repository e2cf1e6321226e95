namespace Purlpaws;

/// <summary>The number that rises where points are made. Points made at the same place are added up.</summary>
public sealed class ScoreBubble : Component, IPoolObject
{
    const string Template = nameof(ScoreBubble);
    const float moveUpDist = 110, moveUpTime = 0.9f, PopTime = 0.18f, FadeTime = 0.3f;
    const Ease moveUpEase = Ease.OutCubic;

    /// <summary>The scale of numbers from 1000 on, which would be wider than their cell.</summary>
    const float LongSize = 0.78f;

    static readonly TextStyle style = Theme.Title with { Size = 76, Shadow = null };

    /// <summary>The numbers that can be read at the moment.</summary>
    static readonly List<ScoreBubble> seen = new();

    static ScoreBubble() => Statics.OnReset(seen.Clear);

    Vector2 origin;
    int score;

    public required Label text { get; init; }

    /// <summary>Shows points at a place of the board, and lets the screen add them up.</summary>
    public static void Bubbling(int score, Vector2 position, ChipColor color = ChipColor.None)
    {
        if (score == 0) return;
        if (ProjectParameters.ScoreBubbleEnabled) Show(score, position, color);
        Core.GetOrDefault<ILevelScreen>()?.ShowScore(score);
    }

    public void OnGet() => text.Alpha = 1;

    public void Release()
    {
        seen.Remove(this);
        Tweens.Kill(this);
        PoolManager.ReleaseOrDestroy(this);
    }

    internal static void Register() => Templates.Register(Template, static () =>
    {
        var node = new Node(Template) { Layer = Match3Scene.Layer };
        var text = node.Add(new Label("", style) { ReadsTags = false });
        // Chips that jump up to fly to the goal lie below it.
        (text.SortingLayer, text.SortingOrder) = (DrawLayers.GameUITop, 1);
        return node.Add(new ScoreBubble { text = text }).Node;
    });

    protected override void OnDisable() => seen.Remove(this);

    static void Show(int points, Vector2 position, ChipColor color)
    {
        if (seen.Find(bubble => bubble.TakesFrom(position)) is { } other) other.Add(points);
        else PoolManager.Get<ScoreBubble>(Template, position)?.Begin(points, color);
    }

    bool TakesFrom(Vector2 position) => Vector2.Distance(origin, position) < ProjectParameters.SlotOffset / 2;

    void Begin(int points, ChipColor color)
    {
        (score, origin) = (points, Node.Position);
        text.Color = color == ChipColor.None ? Color.White
            : Color.Lerp(Types.GetChipColorBright(color), Color.White, 0.6f);
        seen.Add(this);
        Rise(from: 0.4f);
    }

    void Add(int points)
    {
        score += points;
        Tweens.Kill(this);
        text.Alpha = 1;
        Rise(from: 1.12f);
    }

    /// <param name="from">The size that it begins with, as a share of its own.</param>
    void Rise(float from)
    {
        float size = score < 1000 ? 1 : LongSize;
        text.Text = $"{score}";
        Node.LocalScale = new Vector2(from * size);
        Node.ScaleTo(size, PopTime).WithEase(Theme.Motion.Come).Id(this);
        text.FadeTo(0, FadeTime).After(moveUpTime - FadeTime).Id(this);
        Node.MoveYTo(origin.Y + moveUpDist, moveUpTime).WithEase(moveUpEase).Id(this).Completed(Release);
    }
}
