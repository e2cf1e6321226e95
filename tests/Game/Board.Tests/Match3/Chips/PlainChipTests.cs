/*
 * Checks what a chip reports when it is destroyed and when a blast is only predicted. StartWith
 * puts the kind to be tested in the upper left cell of a small board on which nothing falls, and
 * each test then asks that one chip.
 */
namespace Purlpaws.Tests.Match3.Chips;

/// <summary>What chips that are no specials tell others.</summary>
public class PlainChipTests : BoardTest
{
    static Chip StartWith(string cell)
    {
        Start($"goal score 900000 | moves 30 | colours red green blue yellow | fall nowhere\n{cell} g b\ng b g");
        return ChipAt(0, 1);
    }

    [Theory]
    [InlineData("r", ChipColor.Red)]
    [InlineData("thimble", ChipColor.None)]
    [InlineData("+2", ChipColor.None)]
    public void Its_end_is_told_with_a_colour_only_if_it_has_one(string cell, ChipColor color)
    {
        var chip = StartWith(cell);
        var told = new List<ChipColor>();
        Core.Get<SessionEventBus>()!.onChipDestroy += (_, it, _) => told.Add(it);
        Session.EventCounter();
        chip.DestroyChip();
        Play(1);
        // Comparing whole lists also makes sure that the end is told just once.
        Assert.Equal([color], told);
    }

    [Theory]
    [InlineData("r", true)]
    [InlineData("duck", false)]
    [InlineData("thimble", false)]
    [InlineData("+2", false)]
    [InlineData("pearl2", false)]
    public void A_prediction_marks_only_plain_chips_as_going(string cell, bool isMarked)
    {
        var chip = StartWith(cell);
        var struck = new HashSet<Chip>();
        chip.logic.GetDangeredChips(struck, chip, secondary: null, isMix: false, toCrush: []);
        // Each kind lands in the struck set, but willDestroy is set on the plain chip alone, so
        // the two must not be taken for the same thing.
        Assert.Equal((true, isMarked), (struck.Contains(chip), chip.willDestroy));
    }
}
