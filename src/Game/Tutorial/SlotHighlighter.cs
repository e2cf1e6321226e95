namespace Purlpaws.Tutorial;

/// <summary>Singles out one cell: a light lies on it, and its chip is lifted over that.</summary>
public sealed class SlotHighlighter : Component
{
    const int Lift = 5;

    Chip? lifted;

    public void HighlightChip(Slot slot)
    {
        HideHighlight();
        (Node.Position, Node.Active) = (slot.Node.Position, true);
        lifted = slot.chip;
        lifted?.SetRenderersLayer(DrawLayers.SlotFront, Lift);
    }

    public void HideHighlight()
    {
        Node.Active = false;
        // One that is on its way out has a layer of its own.
        if (lifted.Alive() is { slot: not null } chip) chip.SetRenderersLayer(DrawLayers.Chips, -Lift);
        lifted = null;
    }

    internal static SlotHighlighter AddTo(Node parent)
    {
        var light = new Node("Highlight", parent) { Layer = Match3Scene.Layer, LocalScale = new(1.8f) };
        light.Add(new SpriteRenderer
        {
            Sprite = Art.Get("board/fx/glow"), Color = Theme.Colors.Reward, SortingLayer = DrawLayers.SlotFront,
        });
        return light.Add(new SlotHighlighter());
    }
}
