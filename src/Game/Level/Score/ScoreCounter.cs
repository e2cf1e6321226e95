namespace Purlpaws;

/// <summary>The score as a number that runs up to what it is.</summary>
public sealed class ScoreCounter : Component
{
    RunningScore running;
    int shown = -1;

    public required TextProxy label { get; init; }

    protected override void OnEnable() => running.StartAtScore();

    protected override void OnFrame()
    {
        running.RunTo(Core.GetOrDefault<SessionAssistant>()?.score ?? 0, Game.CurrentLevel?.thirdStarScore ?? 0);
        int now = (int)MathF.Round(running.Value);
        if (now == shown) return;
        shown = now;
        label.text = Kit.Grouped(now);
    }
}
