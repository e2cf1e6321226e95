namespace Purlpaws;

/// <summary>
/// Lets the label beside it run through the numbers when its <see cref="TextProxy"/> gets a new one. The proxy itself
/// holds the new number at once, without the language's separators.
/// </summary>
public sealed class RollingNumber : Component
{
    int shown;
    TextProxy? proxy;

    public float Seconds { get; init; } = Theme.Motion.Count;

    /// <summary>Shows the number that it is running to.</summary>
    public void Finish() => Tweens.Kill(this, complete: true);

    protected override void OnCreate()
    {
        proxy = Node.Get<TextProxy>();
        if (int.TryParse(proxy?.text, out int first)) Write(first);
        proxy?.OnValueChange += RunTo;
    }

    // Also raised when the player chooses another language.
    protected override void OnEnable() => ItemCounter.refresh += WriteAgain;
    protected override void OnDisable() => ItemCounter.refresh -= WriteAgain;

    void RunTo(string text)
    {
        Tweens.Kill(this);
        if (!int.TryParse(text, out int goal)) return;
        Write(shown);
        Tweens.Count(shown, goal, Seconds, Write).On(Clock.Unscaled).LivingWith(this);
    }

    void WriteAgain()
    {
        if (int.TryParse(proxy?.text, out _)) Write(shown);
    }

    void Write(int number) => proxy?.Label?.Text = Kit.Grouped(shown = number);
}
