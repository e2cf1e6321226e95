namespace Purlpaws;

public sealed partial class BaseTimer
{
    internal static void Register() => Templates.Register(RESOURCE_NAME, static () =>
    {
        var root = new Node(RESOURCE_NAME) { Layer = "UI" }.Add(new UIRect()).MakeStack(Axis.Across, 0);
        return root.AddTag("Tag", "clock").AddDigits(Theme.Number, root.Node).Node;
    });
}

public static partial class Kit
{
    /// <summary>A countdown on a tag with a clock.</summary>
    public static BaseTimer AddCountdown(this IHasNode parent, string name)
    {
        var tag = parent.AddTag(name, "clock");
        return tag.AddDigits(Theme.Number, tag.Node);
    }

    /// <summary>The bare digits, for a ribbon or a button that has a ground of its own.</summary>
    public static BaseTimer AddCountdown(this IHasNode parent, string name, TextStyle style)
    {
        var row = parent.AddRow(name, 0);
        return row.AddDigits(style, row.Node);
    }

    /// <summary>Adds a countdown on a small tag, which shows only the largest unit, for a badge.</summary>
    internal static BaseTimer AddBriefCountdown(this IHasNode parent, string name)
    {
        var tag = parent.AddImage(name, Art.Get("ui/event_time")).MakeStack(Axis.Across, 0, new Edges(16, 16, 0, 4));
        tag.Node.Add(new LayoutElement { MinWidth = 112 });
        var timer = tag.AddDigits(Theme.Number with { Size = 40 }, tag.Node);
        timer.IsBrief = true;
        return timer;
    }

    internal static BaseTimer AddDigits(this Stack row, TextStyle style, Node owner)
    {
        var digits = row.AddRow("Time", 2);
        // Quiet, so that the fields stand apart.
        var dots = style with { Color = style.Color.WithAlpha(0.5f), OutlineWidth = 0 };
        var overlay = row.AddText("Overlay", "", style);
        overlay.Node.Active = false;
        return owner.Add(new BaseTimer
        {
            _timeRoot = digits.Node,
            _textOverlay = overlay,
            _hours = AddField("Hours"),
            _dotsLeft = digits.AddText("Left Dots", "", dots),
            _minutes = AddField("Minutes"),
            _dotsRight = digits.AddText("Right Dots", "", dots),
            _seconds = AddField("Seconds"),
        });

        TextProxy AddField(string name)
        {
            var field = digits.AddText(name, "", style);
            field.Node.Add(new LayoutElement());
            return field;
        }
    }
}
