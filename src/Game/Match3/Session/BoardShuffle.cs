using System.Collections;

namespace Purlpaws;

/// <summary>
/// Mixes the simple chips until there is a move and no match, or gives up. Meanwhile the board shrinks and sways.
/// </summary>
sealed class BoardShuffle(SessionAssistant session)
{
    const int MostRepairs = 201;

    /// <summary>How much the board shrinks while it is mixed, how far it tilts, and how fast.</summary>
    const float Shrinking = 0.4f, Tilt = 3, TiltSpeed = 40, ShrinkTime = 1f / 3;

    readonly List<Slot> slots = Slot.GetAll(chipPredicate: static chip => chip.chipType == ChipType.SimpleChip);

    /// <summary>The chips lie so that the level can go on.</summary>
    public bool IsPlayable { get; private set; }

    public IEnumerator Run()
    {
        yield return Sway(0, 1);
        session.RawShuffle(slots);
        for (int repairs = 0; !(IsPlayable = HasMoveButNoMatch()) && repairs < MostRepairs; repairs++)
        {
            Repair();
            Sway(1);
            yield return null;
        }

        AudioAssistant.Shot("reshuffle");
        foreach (var slot in slots) slot.chip!.Node.MoveLocalTo(Vector2.Zero, ShrinkTime).On(Clock.Unscaled);
        yield return Sway(1, 0);
        foreach (var slot in slots) slot.chip!.Node.LocalPosition = Vector2.Zero;
    }

    bool HasMoveButNoMatch() => !session.IsAnySolution() && session.balancer.IsAnyMoveAvailable();

    /// <summary>Breaks up each match with a chip from elsewhere; without matches all is mixed again.</summary>
    void Repair()
    {
        var matches = session.FindSolutions(calcPotential: false);
        if (matches.Count == 0) session.RawShuffle(slots);
        foreach (var match in matches)
        {
            var other = slots[session.random.Range(0, slots.Count)];
            var matched = match.chips.FindAll(static chip => chip.chipType == ChipType.SimpleChip);
            if (matched.Count > 0 && other.chip!.color != match.color)
                session.SwapSlots(other, matched[session.random.Range(0, matched.Count)].slot!);
        }
    }

    static IEnumerator Sway(float from, float to)
    {
        for (float way = 0; way < 1;)
        {
            way = Math.Min(1, way + Time.UnscaledDelta / ShrinkTime);
            Sway(float.Lerp(from, to, Ease.InOutQuad.At(way)));
            yield return null;
        }
    }

    static void Sway(float share)
    {
        if (Slot.folder is not { } folder) return;
        folder.LocalScale = new Vector2(1 - Shrinking * share);
        folder.LocalRotation = Tilt * share * MathF.Sin((float)(TiltSpeed * Time.Unscaled % Math.Tau));
    }
}
