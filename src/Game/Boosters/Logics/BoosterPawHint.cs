/*
 * Marks cells of the board with pulsing rings, and passes requests to highlight a single chip on
 * to a SlotHighlighter. Build makes the node with its rings and the highlighter; OnCreate then
 * gathers the rings into HintCircles, so it has to run before ShowHints, which logs an error and
 * returns while that list is empty. ShowHints moves rings onto the given cells, where they stay
 * until HideHints or the next ShowHints.
 */
using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>Shows which chip the paw has taken, and where it can go.</summary>
public sealed class BoosterPawHint : Component
{
    public const string Template = nameof(BoosterPawHint);

    const int Circles = 4;

    public required SlotHighlighter _highlighter { get; init; }

    public List<HintCircle> HintCircles { get; } = new();

    public void ShowHints(IReadOnlyList<Slot> slots)
    {
        HideHints();
        if (HintCircles.Count == 0)
        {
            EngineLog.Error("Hints is null or empty!");
            return;
        }
        if (HintCircles.Count < slots.Count)
        {
            EngineLog.Error($"Hint objects not enough (required: {slots.Count}, current: {HintCircles.Count})! "
                + "Instantiating new...");
            HintCircles.Add(HintCircle.AddTo(Node));
        }
        // HideHints has already switched off the rings, so those beyond the number of cells stay
        // hidden: with 4 rings and 2 cells, the last 2 remain off.
        foreach (var (circle, slot) in HintCircles.Zip(slots))
        {
            circle.Show();
            circle.Node.Position = slot.Node.Position;
        }
    }

    public void HideHints() => HintCircles.ForEach(static circle => circle.Hide());
    public void HighlightChip(Slot slot) => _highlighter.HighlightChip(slot);
    public void HideSlotHighlight() => _highlighter.HideHighlight();

    internal static Node Build()
    {
        var hint = new Node(Template);
        for (int i = 0; i < Circles; i++) HintCircle.AddTo(hint);
        return hint.Add(new BoosterPawHint { _highlighter = SlotHighlighter.AddTo(hint) }).Node;
    }

    protected override void OnCreate()
    {
        HintCircles.AddRange(Node.GetAllBelow<HintCircle>(inactive: true));
        HideHints();
        HideSlotHighlight();
    }

    protected override void OnDestroy() => HideSlotHighlight();
}

/// <summary>A ring that pulses around a cell.</summary>
public sealed class HintCircle : Component
{
    const string _animationName = "scale_circle";

    public required Animator _animator { get; init; }

    public void Show()
    {
        Node.Active = true;
        _animator.Trigger(_animationName);
    }

    public void Hide() => Node.Active = false;

    internal static HintCircle AddTo(Node parent)
    {
        // The outer node is moved to the cell and the inner one is scaled, so the clips don't
        // disturb the position.
        var circle = new Node("Circle", parent);
        var ring = new Node("Ring", circle) { Layer = Match3Scene.Layer };
        ring.Add(new SpriteRenderer { Sprite = Art.Get("board/swap_ring"), SortingLayer = DrawLayers.SlotFront });
        // As large as the cell, so that it hides nothing of the chip.
        var appear = new Clip("appear", 0.2f).Scale(ring, (0, 0.4f), (0.2f, 1.2f));
        // Begins and ends at 1.2, the scale at which appear stops, so neither the change of clips
        // nor the loop makes the ring jump.
        var pulse = new Clip("pulse", 0.9f) { Loops = true }.Scale(ring, (0, 1.2f), (0.45f, 1.08f), (0.9f, 1.2f));
        var animator = new Animator { Clips = { appear, pulse } }
            .On(_animationName, play: "appear").AfterEnd("appear", play: "pulse");
        return circle.Add(new HintCircle { _animator = circle.Add(animator) });
    }
}
