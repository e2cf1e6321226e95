namespace Purlpaws;

// For those who work on the look-ahead: what it expects, marked on the cells until their chips go.
public sealed partial class Balancer
{
    static readonly Color powerupMark = new(0, 1, 0, 0.5f);

    public static void ColorizePowerup(int2 coord, string name) => Colorize(coord, powerupMark, name);

    public static void ColorizePowerup(CombinationChip special) =>
        ColorizePowerup(special.slot.coord, Types.ChipTypeToName(special.targetChipType));

    public static void ColorizeSlots(IEnumerable<int2> cells)
    {
        var shade = new Color(0, 0, 0, LevelInPlay.Profile?.IsNightMode() == true ? 1 : 0.3f);
        foreach (var coord in cells) Colorize(coord, shade, coord.ToString());
    }

    static void Colorize(int2 coord, Color color, string name)
    {
        M3Helper.ColorizeSlot(Slot.GetSlot(coord), color, name);
        if (Core.GetOrDefault<SessionEventBus>() is not { } bus) return;
        bus.onChipDestroy -= OnChipDestroy;
        bus.onChipDestroy += OnChipDestroy;
    }

    static void OnChipDestroy(ChipType type, ChipColor color, int2 coord) => M3Helper.ClearColorizer(coord);

    /// <summary>The cells that a try has cleared, and those where it has made specials.</summary>
    /// <param name="isShownAtOnce">There are no other tries to wait for.</param>
    sealed record Marks(bool isShownAtOnce)
    {
        public readonly List<int2> powerups = new();
        public readonly HashSet<int2> cleared = new();

        public void Show()
        {
            foreach (var coord in powerups) ColorizePowerup(coord, "powerup");
            ColorizeSlots(cleared);
        }
    }
}
