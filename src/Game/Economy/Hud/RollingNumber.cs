namespace Purlpaws;

/// <summary>
/// Lets the label beside it run through the numbers when its <see cref="TextProxy"/> gets a new one. The proxy itself
/// holds the new number at once.
/// </summary>
public sealed class RollingNumber : Component
{
    int shown;

    public float Seconds { get; init; } = Theme.Motion.Count;

    /// <summary>Shows the number that it is running to.</summary>
    public void Finish() => Tweens.Kill(this, complete: true);

    protected override void OnCreate()
    {
        if (Node.Get<TextProxy>() is not { Label: { } label } proxy) return;
        if (int.TryParse(proxy.text, out int first)) Write(first);
        proxy.OnValueChange += text =>
        {
            Tweens.Kill(this);
            if (!int.TryParse(text, out int goal)) return;
            Write(shown);
            Tweens.Count(shown, goal, Seconds, Write).On(Clock.Unscaled).LivingWith(this);
        };

        void Write(int number) => label.Text = Kit.Grouped(shown = number);
    }
}
