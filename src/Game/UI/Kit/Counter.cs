namespace Purlpaws;

/// <summary>How much the player has of something, on a tag; what is earned flies to it.</summary>
public sealed class Counter : Component
{
    const int MostInFlight = 7;

    int shown;

    public required Image Icon { get; init; }
    public required TextProxy Number { get; init; }

    /// <summary>What it shows, or is on its way to.</summary>
    public int Value { get; private set; }

    public void Show(int value)
    {
        Tweens.Kill(this);
        Write(Value = value);
    }

    public void CountTo(int value)
    {
        Value = value;
        CatchUp();
    }

    /// <summary>Lets its icon fly here from an element, and counts up as the first one lands.</summary>
    public void Collect(IHasNode from, int value)
    {
        int pieces = Math.Clamp(value - Value, 1, MostInFlight);
        Value = value;
        Motions.Fly(Icon.Sprite, from, Icon, pieces, landed: CatchUp);
    }

    void CatchUp()
    {
        if (!this.IsAlive()) return;
        Tweens.Kill(this);
        Tweens.Count(shown, Value, Theme.Motion.Count, Write).On(Clock.Unscaled).LivingWith(this);
    }

    void Write(int number) => Number.text = Kit.Digits(shown = number);
}

public static partial class Kit
{
    public static Counter AddCounter(this IHasNode parent, string name, string icon)
    {
        var tag = parent.AddTag(name, icon);
        return tag.Node.Add(
            new Counter { Icon = tag.Part<Image>("Icon"), Number = tag.AddText("Number", "0", Theme.Number) });
    }

    /// <summary>A dark strip with an icon on its end: a row for numbers and times, readable on any ground.</summary>
    public static Stack AddTag(this IHasNode parent, string name, string icon)
    {
        const float iconSize = 112, leastWidth = 300;
        var tag = parent.AddImage(name, Art.Get("ui/tag"))
            .MakeStack(Axis.Across, 0, new Edges(iconSize - 8, Theme.Space.Normal, 0, 2));
        tag.Node.Add(new LayoutElement { MinWidth = leastWidth });
        tag.AddIcon("Icon", icon, iconSize).Pinned(Anchor.Left, iconSize / 2 - 12);
        return tag;
    }
}
