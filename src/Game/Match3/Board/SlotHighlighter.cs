namespace Purlpaws.Tutorial;

/// <summary>Singles out one cell: a light lies on it, and its chip is lifted over that.</summary>
public sealed class SlotHighlighter : Component
{
    /// <summary>Under every part of the lifted chip.</summary>
    const int LightOrder = -5;

    Chip? _highlightedChip;

    public required Node _highlight { get; init; }
    public string _layerHighlight { get; init; } = "";
    public string _layerRegular { get; init; } = "";

    public void HighlightChip(Slot slot)
    {
        (_highlight.Position, _highlight.Active) = (slot.Node.Position, true);
        if (slot.chip is not { } chip) return;
        if (chip != _highlightedChip) UnhighlightChip();
        _highlightedChip = chip;
        chip.SetRenderersLayer(_layerHighlight, 0);
    }

    public void UnhighlightChip()
    {
        // A chip that is being destroyed has a layer of its own.
        if (_highlightedChip.Alive() is { slot: not null } chip) chip.SetRenderersLayer(_layerRegular, 0);
        _highlightedChip = null;
    }

    public void HideHighlight()
    {
        _highlight.Active = false;
        UnhighlightChip();
    }

    internal static SlotHighlighter AddTo(Node parent)
    {
        var light = new Node("Highlight", parent) { Layer = Match3Scene.Layer, LocalScale = new(1.8f) };
        light.Add(new SpriteRenderer
        {
            Sprite = Art.Get("board/fx/glow"), Color = Theme.Colors.Reward,
            SortingLayer = DrawLayers.SlotFront, SortingOrder = LightOrder,
        });
        return light.Add(new SlotHighlighter
        {
            _highlight = light, _layerHighlight = DrawLayers.SlotFront, _layerRegular = DrawLayers.Chips,
        });
    }
}
