/*
 * Shrinks its own panel at the start and hands it to AnimateTo, which can also be called for
 * another panel.
 */
namespace Purlpaws;

/// <summary>Lets a panel pop up: from half its size past its full one, and back.</summary>
public sealed class UIScale : Component
{
    const float From = 0.5f, Over = 1.2f, SettleTime = 0.3f;

    public required Node panel { get; init; }
    public float animTime { get; init; } = Theme.Motion.Normal;
    public float delay { get; init; }
    public float endScale { get; init; } = 1;
    public Ease easeType { get; init; }

    /// <summary>
    /// Ease and delay come from this component, but the panel grows from whatever scale it has. The
    /// peak is 1.2 even if endScale is larger.
    /// </summary>
    public void AnimateTo(Node mainPanel, float endScale, float animTime) => new Sequence()
        .Append(mainPanel.ScaleTo(Over, animTime))
        .Append(mainPanel.ScaleTo(endScale, SettleTime))
        .WithEase(easeType)
        .After(delay);

    protected override void OnStart()
    {
        panel.LocalScale = new Vector2(From);
        AnimateTo(panel, endScale, animTime);
    }
}
