/*
 * Checks that pyramid rings stay out of colour matches and that their flight to the goal runs to
 * its end. Lay puts one row of cells at height Y.
 */
using Purlpaws.Tests.Match3.Blockers;

namespace Purlpaws.Tests.Match3.Chips;

public class PyramidRingTests : BlockerTest
{
    [Fact]
    public void Rings_neither_match_nor_break()
    {
        Lay("ring1-red ring2-red ring5-red y r g");
        Board.SlotCrush(new int2(1, Y), colorCrush: true);
        Rest();

        // The index is one less than the number in the text, so rings 1, 2 and 5 are still in
        // their places.
        Assert.Equal([0, 1, 4], Enumerable.Range(0, 3).Select(x => ((PyramidRing)ChipAt(x, Y).logic).index));
        Assert.Equal(ChipColor.Red, ChipAt(1, Y).color);
    }

    [Fact]
    public void A_flight_tells_when_to_carry_the_ring_and_nothing_cuts_it_short()
    {
        Lay("ring5-darkblue g b y r g");
        var ring = (PyramidRing)ChipAt(0, Y).logic;
        var events = new List<string>();
        var flight = ring.FlyAndDestroy()!;
        flight.EventReached += (_, moment) => events.Add(moment.Name);

        // Asking for another animation during the flight hands back the running one, so its clip
        // and its events go on.
        Assert.Same(flight, ring.PlayAnimation("_static", loop: false));
        Play(1);
        Assert.Equal(("hex_activate", "darkblue"), (flight.Clip, ring.art.Skin));
        Assert.Equal(["layer_switch", "fly_start"], events);
    }
}
