/*
 * Registers the clock's template and the particles that ClockBlock asks for by the name
 * fx-ring-clock when it rings, so that name must stay the same in both.
 */
using static Purlpaws.Pooling.BoardEffects;

namespace Purlpaws;

public sealed partial class ClockBlock
{
    internal static void Register()
    {
        BlockerTemplates.Add<ClockBlock>("Clock", "clock");

        // The bells ring in waves, then it springs apart.
        var chime = Wave(340) with { Color = gold };
        Add("fx-ring-clock", [], [
            chime, chime with { Delay = 0.12f },
            Scraps(10, Star, Felt) with { Delay = 0.3f, Color = StartColor.AnyOf(gold, coral, cream) },
            Sparks(7) with { Delay = 0.3f },
        ]);
    }
}
