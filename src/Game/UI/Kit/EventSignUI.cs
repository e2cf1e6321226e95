namespace Purlpaws;

/// <summary>A small sign that tells which event it shows.</summary>
public sealed class EventSignUI : Component
{
    public required TextProxy text { get; init; }

    public string eventName => text.Node.Get<LocalizedText>() is { } phrase
        ? Core.Get<LocalizationAssistant>()?[phrase.localizationKey] ?? "" : "";

    public Image? icon => Node.Get<Image>();
}

public static partial class Kit
{
    /// <summary>An event's name and picture as the map's ribbon has them, for a screen that is titled by its theme.
    /// </summary>
    public static EventSignUI AddEventSign(this IHasNode parent, string title, string icon)
    {
        const float iconSize = 84;
        var sign = parent.AddOrnament("Event", "ui/tag");
        var row = sign.MakeStack(Axis.Across, 0, new Edges(iconSize, Theme.Space.Normal, 0, 2))
            .WithMirroredPadding();
        row.AddOrnament("Icon", icon, new(iconSize)).Pinned(Anchor.Left, iconSize / 2 - 6).Mirrored();
        return sign.Node.Add(
            new EventSignUI { text = row.AddPhrase("Name", title, Theme.Number with { Size = 46 }) });
    }
}
