using System.Collections;

namespace Purlpaws;

public sealed partial class MultiColorBomb
{
    const float BaseShotDuration = 0.25f, BaseShotDelay = 0.1f, MostShotTime = 0.8f;

    static readonly Color shotColor = new(1, 1, 1, 0.7f);

    /// <summary>Seconds from the start of a shot to its landing.</summary>
    public static float GetShotDuration() => BaseShotDuration * Speed;

    /// <summary>Seconds between two of so many shots; many of them follow each other faster.</summary>
    public static float GetShotDelay(int count) => GetShotDelay(count, MostShotTime * Speed);

    public static float GetShotDelay(int count, float maxDuration) =>
        Speed * (count * BaseShotDelay < maxDuration ? BaseShotDelay : maxDuration / count);

    /// <summary>Shows a shot. What it does when it lands is up to who shoots.</summary>
    public static void Shoot(Vector2 from, Vector2 to, float duration)
    {
        if (PoolManager.GetParticles("fx-multicolor-shot", from, shotColor) is { } shot)
            shot.Node.MoveTo(to, duration).WithEase(Ease.OutCirc);
    }

    /// <summary>Chips that are struck now, and may touch nothing that only a match beside it opens.</summary>
    public static void PrepareChipsToCrush(Chip target) => target.movedByPlayer = target.thimbleImmuned = target.willDestroy = true;

    static void MarkStruck(Chip target)
    {
        PrepareChipsToCrush(target);
        target.SetGlow(true);
    }

    static List<Chip> FindTargets(ChipColor color) =>
        Slot.GetAll(static slot => !slot.vineLocked && !slot.soapLocked, chip => chip.color == color && !chip.willDestroy)
            .ConvertAll(static slot => slot.chip!);

    /// <summary>One shot after another; over when the last one has landed and been seen.</summary>
    IEnumerator ShootAll(List<Chip> targets, Action<Chip> land)
    {
        float duration = GetShotDuration(), delay = GetShotDelay(targets.Count), ahead = 0;
        foreach (var target in targets)
        {
            if (target.IsReleasing || target.slot == null) continue;
            AudioAssistant.Shot("multicolor_shot");
            Shoot(chip.Node.Position, target.slot.Node.Position, duration);
            StartRoutine(Land(target, target.slot, duration, land));
            // Many shots can start in one frame.
            for (ahead += delay; ahead > 0; ahead -= Time.Delta) yield return null;
        }
        yield return Wait.Seconds(duration + 0.2f);
    }

    /// <summary>Only if the chip is still the one that was aimed at.</summary>
    static IEnumerator Land(Chip target, Slot slot, float duration, Action<Chip> land)
    {
        yield return Wait.Seconds(duration);
        if (slot.chip == target) land(target);
    }
}
