namespace Purlpaws;

/// <summary>Runs after the score at a steady pace, so that the player can watch it grow.</summary>
struct RunningScore
{
    /// <summary>The share of the third star's score that it can run in a second.</summary>
    const float Speed = 0.3f;

    public float Value { get; private set; }

    public void StartAtScore() => Value = Core.GetOrDefault<SessionAssistant>()?.score ?? 0;

    /// <summary>Moves the shown score one frame towards the real one.</summary>
    public void RunTo(float score, int thirdStarScore)
    {
        float way = score - Value, step = Time.UnscaledDelta * thirdStarScore * Speed;
        Value = MathF.Abs(way) <= step ? score : Value + MathF.CopySign(step, way);
    }
}
