using System.Collections;

namespace Purlpaws;

public sealed partial class Basket
{
    /// <summary>A cell that gets a new chip, and the type of that chip.</summary>
    public readonly record struct Target(int2 coord, ChipType type);

    /// <summary>A chip in the air, and the one whose place it takes.</summary>
    readonly record struct Throw(Slot slot, Chip chip, Chip? old)
    {
        /// <summary>
        /// The thrown chip can still take its place. When a level ends, a blast can hit it on its way, and scissors can
        /// move it.
        /// </summary>
        public bool IsOn => !chip.destroying && (chip.slot == slot || chip is { willDestroy: true, falling: true });
    }

    const float WindUp = 0.3f, FlyDuration = 0.6f, Afterwards = 0.3f;
    const float StartOffsetY = 40, FlyOffsetY = 260;

    /// <summary>The old chip shrinks away behind the new one.</summary>
    const int Behind = -20;

    /// <summary>Over the time of a flight: the share of the way, and of the arc's height.</summary>
    static readonly Curve flyCurve = new(new(0, 0, SlopeOut: 1.2f), new(1, 1, SlopeIn: 0.7f)),
        flyCurveY = new(new(0, 0, SlopeOut: 4), new(0.5f, 1), new(1, 0, SlopeIn: -4));

    /// <summary>
    /// The first of the baskets that open together has let the steering set the level's dice; the others don't.
    /// </summary>
    public static bool randomDefined { get; private set; }

    /// <summary>This basket is included in <see cref="AboutToOpenCount"/>.</summary>
    bool isCounted;

    /// <summary>The baskets' turn after a move: the one that ran over last throws first.</summary>
    public static void OpenAll()
    {
        Session.EventCounter();
        if (OpeningList.Count > 0) Session.DDLogState("Baskets about to open");
        for (int i = OpeningList.Count - 1; i >= 0; i--)
        {
            OpeningList[i].Open();
            Session.DDLogState("Basket open");
        }
    }

    public void Open() => StartRoutine(OpenRoutine());

    /// <summary>What a basket of this colour would throw on a cell; None if it spares the cell.</summary>
    public static ChipType TypeForSlot(Slot slot, ChipColor color)
    {
        if (slot.chip is not { } chip) return slot.HasSolidBlock || slot.isTube ? ChipType.None : ChipType.SimpleChip;
        if (chip.willDestroy || chip.destroying || chip.busy) return ChipType.None;
        if (chip.color == color || chip.color == ChipColor.Random || Chip.IsFoodColor(chip.color)) return ChipType.None;

        // There are no specials of food.
        bool canChange = chip.chipType == ChipType.SimpleChip
            || Chip.IsPowerup(chip.chipType) && !Chip.IsFoodColor(color);
        return canChange ? chip.chipType : ChipType.None;
    }

    /// <summary>Draws the cells for a throw with the level's dice, and marks their chips as taken.</summary>
    /// <param name="positions">Gets the places of the cells.</param>
    public List<Target> GetTargets(ChipColor ignoreColor, List<Vector2>? positions = null)
    {
        var candidates = Slot.GetAll(slot => TypeForSlot(slot, ignoreColor) != ChipType.None, ignoreTube: false);
        var picks = new List<Target>();
        while (candidates.Count > 0 && picks.Count < spawnAmount)
        {
            int index = Session.random.Range(0, candidates.Count);
            var cell = candidates[index];
            candidates.RemoveAt(index);
            picks.Add(new Target(cell.coord, TypeForSlot(cell, ignoreColor)));
            if (cell.chip is { } chip) chip.destroying = chip.willDestroy = true;
            positions?.Add(cell.Node.Position);
        }
        return picks;
    }

    IEnumerator OpenRoutine()
    {
        PlayThenIdle("use_", MaxLevels);
        if (!randomDefined) Session.DefineBasketRandomStateBalanced();
        randomDefined = true;
        OpeningList.Remove(this);
        var throws = new List<Throw>();
        foreach (var target in GetTargets(color))
            if (Prepare(target) is { } next) throws.Add(next);
        yield return Wait.Seconds(WindUp);

        AudioAssistant.Shot("basket");
        BlockGravity();
        foreach (var (cell, chip, _) in throws.Where(static it => it.IsOn)) chip.StartRoutine(Fly(chip, cell));
        yield return Wait.Seconds(FlyDuration);

        throws.ForEach(Land);
        randomDefined = false;
        AllowGravity();
        Session.GetMovementID();
        SetLayer(DrawLayers.Chips);
        yield return Wait.Seconds(Afterwards);

        canCrush = true;
        StopCounting();
    }

    /// <summary>
    /// Prepares a throw. The cell has its new chip from now on, though the old one is still seen there.
    /// </summary>
    Throw? Prepare(Target target)
    {
        var cell = Slot.GetSlot(target.coord)!;
        var old = cell.chip;
        old?.ParentRemove();
        Core.Get<FieldAssistant>()!.GetNewChip(cell.coord, target.type, cell.Node.Position, color, notify: true);

        // The cell is asked for its chip, because a firework may have replaced a new special by a plain one at once.
        if (cell.chip is not { } chip)
        {
            old?.HideChip(collection: false);
            return null;
        }
        chip.willDestroy = chip.busy = chip.falling = true;
        chip.playSpawnAnimations = false;
        chip.SetRenderersLayer(DrawLayers.SlotFront, 0);
        chip.HideRenderers();
        return new Throw(cell, chip, old);
    }

    IEnumerator Fly(Chip chip, Slot cell)
    {
        var start = Node.Position + new Vector2(0, StartOffsetY);
        chip.ShowRenderers();
        chip.ShowChip(FlyDuration / 2);
        for (float time = 0; chip.falling; time += Time.Delta)
        {
            float share = Math.Min(time / FlyDuration, 1);
            chip.Node.Position = Vector2.Lerp(start, cell.Node.Position, Math.Clamp(flyCurve.At(share), 0, 1))
                + new Vector2(0, FlyOffsetY * flyCurveY.At(share));
            yield return null;
        }
    }

    static void Land(Throw thrown)
    {
        if (thrown.old is { } old)
        {
            old.busy = false;
            old.SetRenderersLayer(DrawLayers.Chips, Behind);
            old.StopAllRoutines();
            old.HideChip(collection: false);
        }
        if (!thrown.IsOn) return;

        var chip = thrown.chip;
        chip.willDestroy = chip.falling = chip.busy = false;
        chip.Node.LocalPosition = Vector2.Zero;
        chip.SetRenderersLayer(DrawLayers.Chips, 0);
        chip.animator?.PlayThenIdle("Hit");
    }

    void StopCounting()
    {
        if (isCounted) AboutToOpenCount = Math.Max(0, AboutToOpenCount - 1);
        isCounted = false;
    }
}
