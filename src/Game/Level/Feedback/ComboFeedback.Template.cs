/*
 * Builds one label for each entry of styles, gives it a clip player with a full praise and a quick
 * exit, and hands the set to the ComboFeedback component. Praise later finds a label by its id,
 * fills in the text and plays its clips.
 */
namespace Purlpaws;

public sealed partial class ComboFeedback
{
    /// <summary>
    /// Praise asks for the exit clip by this name when the player swaps again.
    /// </summary>
    const string Away = "away";
    const float Length = 1.5f;

    static readonly (string Id, Color Color, float Lean)[] styles =
        [("gold", Theme.Colors.Reward, 5), ("coral", Theme.Colors.Blush, -5), ("mint", Theme.Colors.Mint, 4)];

    /// <summary>Adds the praise to a screen; it shows in the middle of its parent.</summary>
    internal static void AddTo(IHasNode parent)
    {
        var place = parent.AddRect("Praise");
        place.Node.Add(new Canvas { SortingLayer = DrawLayers.GameUITop, SortingOrder = 20 });
        // Made before the component, whose OnCreate goes through the texts to hide them.
        var texts = Array.ConvertAll(styles, style => AddText(place, style.Id, style.Color, style.Lean));
        place.Node.Add(new ComboFeedback { texts = texts });
    }

    static TextStyle AddText(IHasNode place, string id, Color color, float lean)
    {
        var look = Theme.Title with { Size = 170, Color = color, OutlineWidth = 0.12f };
        var text = place.AddText(id, "", look, new(1300, 420));
        text.Node.LocalRotation = lean;
        var player = new ClipPlayer { PlaysByItself = false };
        player.Clips.Add(new Clip("praise", Length)
            .Scale(text.Node, (0, 0.3f), (0.2f, 1.12f), (0.32f, 1), (1.1f, 1.03f), (Length, 1.2f))
            .Move(text.Node, (0, 0, -60), (0.3f, 0, 0), (1.1f, 0, 10), (Length, 0, 90))
            .Fade(text.Node.Get<Label>()!, (0, 0), (0.12f, 1), (1.15f, 1), (Length, 0)));
        // Starts at height 10 and full opacity, where the praise stands at 1.1 seconds, and ends
        // at the same height of 90.
        player.Clips.Add(new Clip(Away, 0.25f)
            .Move(text.Node, (0, 0, 10), (0.25f, 0, 90))
            .Fade(text.Node.Get<Label>()!, (0, 1), (0.25f, 0)));
        return new TextStyle(id, text, text.Node.Add(player));
    }
}
