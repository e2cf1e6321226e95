namespace Purlpaws;

/// <summary>The score as a number that runs up to what it is.</summary>
public sealed class ScoreCounter : Component
{
    /// <summary>The share of the third star's score that it can run in a second.</summary>
    const float Speed = 0.3f;

    float current;
    int shown = -1;

    public required TextProxy label { get; init; }

    protected override void OnEnable() => current = Core.GetOrDefault<SessionAssistant>()?.score ?? 0;

    protected override void OnFrame()
    {
        float target = Core.GetOrDefault<SessionAssistant>()?.score ?? 0;
        float step = Time.UnscaledDelta * (Game.CurrentLevel?.thirdStarScore ?? 0) * Speed;
        current = MathF.Abs(target - current) <= step ? target : current + MathF.CopySign(step, target - current);
        int now = (int)MathF.Round(current);
        if (now == shown) return;
        shown = now;
        label.text = $"{now}";
    }
}
