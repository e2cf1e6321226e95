namespace Purlpaws;

/// <summary>How much of something is done, as a bar with "3/10" on it.</summary>
public sealed class ProgressBar : Component
{
    public required Image Filling { get; init; }

    /// <summary>The numbers on the bar. Switch their object off for a bar without numbers.</summary>
    public required TextProxy Text { get; init; }

    /// <summary>How far the bar is filled right now, from 0 to 1.</summary>
    public float Share { get; private set; }

    public void Show(int done, int total)
    {
        Tweens.Kill(this);
        Draw(done, total);
    }

    /// <summary>Fills the bar up from where it stands; it swells once when it is full.</summary>
    public Tween FillTo(int done, int total, float seconds = Theme.Motion.Count)
    {
        Tweens.Kill(this);
        var filling = Tweens.Value(Share * total, done, seconds, now => Draw(now, total));
        if (done >= total && Share < 1) filling.Completed(() => this.Pop());
        return filling.On(Clock.Unscaled).LivingWith(this);
    }

    void Draw(float done, int total)
    {
        Share = total > 0 ? Math.Clamp(done / total, 0, 1) : 0;
        Text.text = $"{Kit.Digits((int)MathF.Round(Share * total))}/{Kit.Digits(total)}";
        // Even the least progress has both of its round ends.
        var rect = Filling.Node.Rect!;
        rect.AnchorMax = new Vector2(Share, 1);
        rect.SizeDelta = new Vector2(rect.Height * (1 - Share), 0);
        Filling.Node.Active = Share > 0;
    }
}

public static partial class Kit
{
    /// <summary>Adds a bar as wide as its column, or as what is left of its row.</summary>
    public static ProgressBar AddProgressBar(this IHasNode parent, string name)
    {
        const float height = 80, rim = 9;
        var bar = parent.AddOrnament(name, "ui/progress_back", new(Theme.Sizes.ButtonWidth, height)).FullWidth();
        var filling = bar.AddRect("Groove").Fill(rim).Turned()
            .AddOrnament("Filling", "ui/progress_fill").WithPivot(Anchor.Left).Fill();
        filling.Node.Active = false;
        var text = bar.AddCenteredRow(Edges.Of(Theme.Space.Small, 0))
            .AddText("Text", "", Theme.Number with { OutlineWidth = 0.14f });
        return bar.Node.Add(new ProgressBar { Filling = filling, Text = text });
    }
}
