/*
 * Shows points as a number that rises from the board and fades, using bubbles from a pool.
 * Bubbling fetches one and Rise starts its tweens; when the upward move completes, Release gives
 * the bubble back. The tweens carry the bubble as their id, so that Release can stop them
 * together.
 */
namespace Purlpaws;

/// <summary>The number that rises where points are made.</summary>
public sealed class ScoreBubble : Component, IPoolObject
{
    const string Template = nameof(ScoreBubble);
    const float moveUpDist = 110, moveUpTime = 0.9f, PopTime = 0.18f, FadeTime = 0.3f;
    const Ease moveUpEase = Ease.OutCubic;

    /// <summary>Numbers of four digits keep to their cells.</summary>
    const float LongSize = 0.78f;

    static readonly TextStyle style = Theme.Title with { Size = 76, Shadow = null };

    public required Label text { get; init; }

    /// <summary>Shows points at a place of the board, and lets the screen add them up.</summary>
    public static void Bubbling(int score, Vector2 position, ChipColor color = ChipColor.None)
    {
        if (score == 0) return;
        if (ProjectParameters.ScoreBubbleEnabled) PoolManager.Get<ScoreBubble>(Template, position)?.Rise(score, color);
        // Runs even if bubbles are switched off or the pool gives none, so the score on the screen
        // doesn't depend on them.
        Core.GetOrDefault<ILevelScreen>()?.ShowScore(score);
    }

    /// <summary>
    /// The last flight faded the text to 0, so a reused bubble must be made visible again.
    /// </summary>
    public void OnGet() => text.Alpha = 1;

    public void Release()
    {
        // A tween left running would go on moving the bubble in its next use.
        Tweens.Kill(this);
        PoolManager.ReleaseOrDestroy(this);
    }

    internal static void Register() => Templates.Register(Template, static () =>
    {
        var node = new Node(Template) { Layer = Match3Scene.Layer };
        var text = node.Add(new Label("", style) { SortingLayer = DrawLayers.GameUITop, ReadsTags = false });
        return node.Add(new ScoreBubble { text = text }).Node;
    });

    void Rise(int score, ChipColor color)
    {
        text.Text = $"{score}";
        text.Color = color == ChipColor.None ? Color.White
            : Color.Lerp(Types.GetChipColorBright(color), Color.White, 0.6f);
        Node.LocalScale = new Vector2(0.4f);
        // 999 grows to full size, 1000 only to 0.78.
        Node.ScaleTo(score < 1000 ? 1 : LongSize, PopTime).WithEase(Theme.Motion.Come).Id(this);
        // Starts after 0.9 - 0.3 = 0.6 seconds, so that fade and rise end together.
        text.FadeTo(0, FadeTime).After(moveUpTime - FadeTime).Id(this);
        Node.MoveYTo(Node.Position.Y + moveUpDist, moveUpTime).WithEase(moveUpEase).Id(this).Completed(Release);
    }
}
