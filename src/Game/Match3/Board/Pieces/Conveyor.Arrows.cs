/*
 * Sends arrows gliding along a belt from its first piece to its last. Init starts LaunchArrows as
 * a routine on the first piece, once all pieces are laid, and it calls LaunchArrow for each arrow.
 * Those still under way stay in a shared list, so that Release can hand them back to the pool.
 */
using System.Collections;

namespace Purlpaws.Match3;

public sealed partial class Conveyor
{
    const float ArrowCycle = 5, ArrowGap = 0.3f, ArrowFadeTime = 0.225f;

    readonly List<PooledSpineAnimation> arrows = new();

    /// <summary>Sends an arrow along the belt, and another for each seven pieces, up to three; then pauses.</summary>
    IEnumerator LaunchArrows()
    {
        int count = Math.Clamp((pieces.Count + 7) / 7, 1, 3);
        while (true)
        {
            // The gaps after the arrows count towards the cycle: with three arrows it waits 4.1 s
            // here and 0.9 s below.
            yield return Wait.Seconds(ArrowCycle - ArrowGap * count);
            for (int i = 0; i < count; i++)
            {
                LaunchArrow();
                yield return Wait.Seconds(ArrowGap);
            }
        }
    }

    void LaunchArrow()
    {
        if (PoolManager.Get<PooledSpineAnimation>("conveyor-arrow", Node) is not { } arrow) return;
        arrows.Add(arrow);
        Point(arrow, 0);
        arrow.Animation.Alpha = 0;

        // Long belts run faster: 10 pieces give 0.35 s a step, and from 35 pieces on it stays at
        // 0.1 s.
        float secondsPerPiece = MathF.Max(0.45f - pieces.Count / 100f, 0.1f);
        var way = new Sequence();
        for (int i = 1; i < pieces.Count; i++)
        {
            // The callback runs after the loop, when i would already equal pieces.Count and be out
            // of range.
            int piece = i;
            way.Append(arrow.Node.MoveLocalTo(Node.ToLocal(pieces[i].Node.Position), secondsPerPiece)
                .WithEase(Ease.Linear))
                .Append(() => Point(arrow, piece));
        }
        way.Insert(0, arrow.Animation.FadeTo(1, ArrowFadeTime))
            .Append(arrow.Animation.FadeTo(0, ArrowFadeTime))
            .Id(arrow.Node)
            .Completed(() =>
            {
                arrows.Remove(arrow);
                arrow.Release();
            });
    }

    void Point(PooledSpineAnimation arrow, int piece) =>
        arrow.Animation.Play("way_arrow_static_" + pieces[piece].Belt.To.ToString().ToLowerInvariant());
}
