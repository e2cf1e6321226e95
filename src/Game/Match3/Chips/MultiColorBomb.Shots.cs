using System.Collections;

namespace Purlpaws;

public sealed partial class MultiColorBomb
{
    const float BaseShotDuration = 0.25f, BaseShotDelay = 0.1f, MostShotTime = 0.8f;

    /// <summary>Chips that are hit sound a step higher each time, up to here.</summary>
    const int LastHitSound = 10;

    /// <summary>Seconds from one step to the next: closer together, they wouldn't sound like a scale.</summary>
    const double HitSoundPause = 0.08;

    static readonly Color shotColor = new(1, 1, 1, 0.7f);

    static readonly Color[] yarns = Array.ConvertAll(
        ["#FF6F61", "#FFC83D", "#4DBB3C", "#2BB5A8", "#2E9BEF", "#9A55E0", "#FF74B4"],
        static (string color) => Color.Parse(color));

    /// <summary>The threads between this chip and its targets, until it strikes.</summary>
    readonly List<Lightning> threads = new();

    /// <summary>Seconds from the start of a shot to its landing.</summary>
    public static float GetShotDuration() => BaseShotDuration * Speed;

    /// <summary>Seconds between two of so many shots; many of them follow each other faster.</summary>
    public static float GetShotDelay(int count) => GetShotDelay(count, MostShotTime * Speed);

    public static float GetShotDelay(int count, float maxDuration) =>
        Speed * (count * BaseShotDelay < maxDuration ? BaseShotDelay : maxDuration / count);

    /// <summary>
    /// Shoots at a target. The callback comes when the shot lands, whether or not anything is seen of it.
    /// </summary>
    /// <returns>What flies.</returns>
    public static Node? CreateLightning(Vector2 from, Node target, float duration, bool withSound = false,
        Action? onComplete = null)
    {
        if (withSound) AudioAssistant.Shot("multicolor_shot");
        if (onComplete != null) Slot.CallLater(duration, onComplete);
        if (PoolManager.GetParticles("fx-multicolor-shot", from, shotColor) is not { } shot) return null;
        shot.Node.MoveTo(target.Position, duration).WithEase(Ease.OutCirc);
        return shot.Node;
    }

    /// <summary>Shoots at all cells at once, with one sound.</summary>
    /// <param name="onComplete">Called for each shot that lands.</param>
    public static void CreateLightning(Vector2 from, List<Slot> slots, float duration, Action? onComplete = null) =>
        ShootAtOnce(from, slots.Select(static slot => slot.Node), duration, onComplete);

    /// <summary>
    /// Shoots at several chips at once, with one sound. It aims at their cells, as they may still be on their way
    /// there.
    /// </summary>
    public static void CreateLightning(Vector2 from, List<Chip> chips, float duration, Action? onComplete = null) =>
        ShootAtOnce(from, chips.Select(static target => target.slot?.Node ?? target.Node), duration, onComplete);

    public static void LoopThroughChipsForColor(Action<Chip> action, ChipColor color) =>
        Chip.GetAll(target => target.color == color).ForEach(action);

    public static void LoopThroughChipsForType(Action<Chip> action, ChipType type) =>
        Chip.GetAll(Chip.HasType(type)).ForEach(action);

    public static void HighlightSlot(Slot? slot) => slot?.chip?.SetGlow(true);

    /// <summary>Marks chips that are about to be struck. They spare thimbles and extra moves beside them.</summary>
    public static void PrepareChipsToCrush(params ReadOnlySpan<Chip> chips)
    {
        foreach (var chip in chips) chip.movedByPlayer = chip.thimbleImmuned = chip.willDestroy = true;
    }

    /// <summary>Marks all that lies in some cells as about to be struck.</summary>
    public static void PrepareSlotsToCrush(List<Slot> slots)
    {
        foreach (var slot in slots)
        {
            if (slot.chip is { } struck) PrepareChipsToCrush(struck);
            if (slot.block is { } obstacle) obstacle.isTakenTarget = true;
        }
    }

    static void ShootAtOnce(Vector2 from, IEnumerable<Node> targets, float duration, Action? onComplete)
    {
        AudioAssistant.Shot("multicolor_shot");
        foreach (var target in targets) CreateLightning(from, target, duration, withSound: false, onComplete);
    }

    static void MarkStruck(Chip target)
    {
        PrepareChipsToCrush(target);
        HighlightSlot(target.slot);
        target.animator?.Play("caught");
    }

    static List<Chip> FindTargets(ChipColor color) =>
        Slot.GetAll(
            static slot => !slot.vineLocked && !slot.soapLocked,
            chip => chip.color == color && !chip.willDestroy).ConvertAll(static slot => slot.chip!);

    /// <summary>
    /// Shoots at the targets one after another, and ends when the last shot has landed and been seen.
    /// </summary>
    IEnumerator ShootAll(List<Chip> targets, Action<Chip> land)
    {
        float duration = GetShotDuration(), delay = GetShotDelay(targets.Count), ahead = 0;
        int steps = 0;
        double lastStep = -HitSoundPause;
        foreach (var target in targets)
        {
            if (target.IsReleasing || target.slot is not { } slot) continue;
            Lightning? thread = null;
            var shot = CreateLightning(chip.Node.Position, slot.Node, duration, withSound: true, () =>
            {
                // Only if the chip is still the one that was aimed at.
                if (slot.chip != target) return;
                thread?.end = slot.Node;
                SoundHit();
                land(target);
            });
            if (shot != null) threads.Add(thread = Tie(shot));

            // Many shots can start in one frame.
            for (ahead += delay; ahead > 0; ahead -= Time.Delta) yield return null;
        }
        yield return Wait.Seconds(duration + 0.2f);

        void SoundHit()
        {
            if (Time.Real - lastStep < HitSoundPause) return;
            lastStep = Time.Real;
            AudioAssistant.Shot($"Match{Math.Min(++steps, LastHitSound)}");
        }
    }

    Lightning Tie(Node shot) => new Node("Thread", Slot.folder) { Layer = Match3Scene.Layer }.Add(new Lightning
    {
        start = chip.Node, end = shot, color = yarns[threads.Count % yarns.Length],
        sortingLayer = DrawLayers.SlotFront, sortingOrder = 299,
    });

    void DestroyLightning()
    {
        foreach (var thread in threads)
            if (thread.IsAlive()) thread.Remove();
        threads.Clear();
    }
}
