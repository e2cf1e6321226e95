namespace Purlpaws;

/// <summary>A chip that the player could take answers the mouse: it swells, and its cell lights up.</summary>
public sealed class BoardHover : Component
{
    const float Swollen = 1.1f;

    SpriteRenderer mark = null!;

    /// <summary>The chip under the pointer; null if it couldn't be moved.</summary>
    public Chip? Hovered { get; private set; }

    protected override void OnCreate() => mark = new Node("Hover", Node) { Layer = Match3Scene.Layer }
        .Add(new SpriteRenderer
        {
            // Under a pillow: that may be the goal, and stays in sight.
            Sprite = Art.Get("board/hover"), SortingLayer = DrawLayers.Slots, SortingOrder = 3, Alpha = 0,
        });

    protected override void OnFrame()
    {
        var chip = FindChip();
        if (chip == Hovered) return;

        if (Hovered.IsAlive()) Swell(Hovered, 1);
        Hovered = chip;
        if (chip != null)
        {
            Swell(chip, Swollen);
            (mark.Node.Position, mark.Alpha) = (chip.slot!.Node.Position, 0);
        }
        mark.FadeTo(chip != null ? 1 : 0, Theme.Motion.Quick).On(Clock.Unscaled);
    }

    static Chip? FindChip()
    {
        if (Input.Held || !UIEvents.Enabled || UIEvents.IsPointerOver || TimeScaleUtil.TimeScale == 0) return null;
        if (Core.GetOrDefault<SessionAssistant>() is not { IsPlayersTurn: true }) return null;
        var slot = Core.GetOrDefault<ControlAssistant>() is { Enabled: true } input ? input.GetSlotFromTouch() : null;
        return slot != Slot.activeSlot && SessionAssistant.CanSwapToSlot(slot) ? slot!.chip : null;
    }

    static void Swell(Chip chip, float size) =>
        chip.rootArt?.ScaleTo(size, Theme.Motion.Quick).WithEase(Theme.Motion.Come).On(Clock.Unscaled);
}
