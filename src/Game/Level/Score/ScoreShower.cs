/*
 * Floats the latest gain above the score: ShowScore restarts one tween sequence from the resting
 * pose, and End hides the node and clears the sum when the sequence has run out.
 */
namespace Purlpaws;

/// <summary>Above the score: what was won just now. Gains that follow each other quickly add up.</summary>
public sealed class ScoreShower : Component
{
    /// <summary>How large the number swells for a moment.</summary>
    internal const float Swelling = 1.25f;

    const float moveUpAmount = 30;

    Vector2 _initPosition, _initScale;
    bool isReady, _isPlaying;

    public required Label text { get; init; }
    public int score { get; private set; }

    public void ShowScore(int score)
    {
        // The sequence lasts 1.4 seconds (0.6 + 0.8). A gain of 30 that comes within that time
        // after one of 50 shows +80; later it shows +30.
        this.score = _isPlaying ? this.score + score : score;
        Reset();
        Node.Active = _isPlaying = true;
        text.Text = $"+{Kit.Grouped(this.score)}";
        new Sequence()
            .Append(Node.ScaleTo(_initScale * Swelling, 0.3f))
            .Append(Node.ScaleTo(_initScale, 0.5f))
            .Insert(0.6f, text.FadeTo(0, 0.8f))
            .Insert(0.6f, Node.MoveLocalYTo(_initPosition.Y + moveUpAmount, 0.8f))
            .WithEase(Ease.OutSine)
            .Id(this)
            .Completed(End);
    }

    void Reset()
    {
        // Read only once, before any tween has moved the node.
        if (!isReady) (isReady, _initPosition, _initScale) = (true, Node.LocalPosition, Node.LocalScale);
        Tweens.Kill(this);
        (Node.LocalPosition, Node.LocalScale, text.Alpha) = (_initPosition, _initScale, 1);
    }

    void End()
    {
        Node.Active = _isPlaying = false;
        score = 0;
    }
}
