/*
 * Checks which chips SmartRandom deals. Bags builds a dealer from a few GenConfig entries, Draw
 * takes a run of chips from it, and the tests compare their types and colours. The dealer
 * remembers what it has dealt, so a later Draw on the same bags goes on where the last one ended.
 */
namespace Purlpaws.Tests.Match3;

public class SmartRandomTests : GameTest
{
    static readonly GenConfig red = new(ChipColor.Red, ChipType.SimpleChip, 1);
    static readonly GenConfig blue = new(ChipColor.Blue, ChipType.SimpleChip, 1);
    static readonly GenConfig fish = new(ChipColor.Fish, ChipType.SimpleChip, 2);
    static readonly GenConfig ducks = new(ChipColor.Random, ChipType.Duck, 2);

    /// <summary>
    /// Red is the one colour set made known here. A draw with Green is therefore the unknown case,
    /// and None sets no limit.
    /// </summary>
    static SmartRandom Bags(params GenConfig[] configs) =>
        new(configs, SmartRandom.DEFAULT_CACHE_SIZE, [ChipColorFlags.Red]);

    /// <summary>
    /// ToList makes the draws happen once, here; a lazy sequence would draw again each time a test
    /// walks through it.
    /// </summary>
    static List<ChipIdentity> Draw(SmartRandom bags, int count, ChipType type, bool simpleChips = true,
        bool isSmart = true, ChipColorFlags colors = ChipColorFlags.None) =>
        Enumerable.Range(0, count).Select(_ => bags.Next(type, simpleChips, isSmart, colors)).ToList();

    [Fact]
    public void Each_bag_holds_the_colours_as_often_as_the_level_wants()
    {
        // Green has a count of 0 and pink belongs to thimbles, so neither may turn up: two reds
        // and two blues fill each four.
        var bags = Bags(red, blue, new GenConfig(ChipColor.Green, ChipType.SimpleChip, 0),
            new GenConfig(ChipColor.Pink, ChipType.Thimble, 9));
        // Two chips are too few for a bag, so it holds each twice; the bags begin anew after the last.
        foreach (var bag in Draw(bags, 4 * (SmartRandom.DEFAULT_CACHE_SIZE + 5), ChipType.SimpleChip).Chunk(4))
        {
            Assert.Equal(2, bag.Count(chip => chip == new ChipIdentity(ChipType.SimpleChip, ChipColor.Red)));
            Assert.Equal(2, bag.Count(chip => chip == new ChipIdentity(ChipType.SimpleChip, ChipColor.Blue)));
        }
    }

    [Fact]
    public void Specials_never_have_the_colour_of_food()
    {
        var bags = Bags(red, fish);
        foreach (var type in new[] { ChipType.SimpleBomb, ChipType.CrossBomb, ChipType.MultiColorBomb, ChipType.Bird })
            Assert.All(Draw(bags, 50, type, simpleChips: false), chip =>
                Assert.Equal(new ChipIdentity(type, ChipColor.Red), chip));
        // Fish do come among ordinary chips, so the loop above left them out because of the type
        // asked for.
        Assert.Contains(Draw(bags, 6, ChipType.None), chip => chip.color == ChipColor.Fish);
    }

    [Fact]
    public void A_generator_of_some_colours_makes_only_these()
    {
        var bags = Bags(red, blue, ducks);
        Assert.All(Draw(bags, 20, ChipType.SimpleChip, colors: ChipColorFlags.Red), chip =>
            Assert.Equal(ChipColor.Red, chip.color));

        // Ducks have no fixed colour, so the limit to red must not keep them out.
        var withDucks = Draw(bags, 6, ChipType.Duck, colors: ChipColorFlags.Red);
        Assert.Contains(withDucks, chip => chip.type == ChipType.Duck);
        Assert.DoesNotContain(withDucks, chip => chip.color == ChipColor.Blue);
    }

    /// <summary>
    /// The bags hold plain red and blue alone. A missing duck becomes a plain chip where these may
    /// come and stays a duck where not; a thimble gives None even then.
    /// </summary>
    [Theory]
    [InlineData(ChipType.SimpleChip, true, ChipType.SimpleChip)]
    [InlineData(ChipType.None, true, ChipType.SimpleChip)]
    [InlineData(ChipType.SimpleChip, false, ChipType.None)]
    [InlineData(ChipType.None, false, ChipType.None)]
    [InlineData(ChipType.Duck, true, ChipType.SimpleChip)]
    [InlineData(ChipType.Duck, false, ChipType.Duck)]
    [InlineData(ChipType.Random, false, ChipType.Random)]
    [InlineData(ChipType.Thimble, true, ChipType.None)]
    public void What_comes_depends_on_whether_plain_chips_may(ChipType wanted, bool simpleChips, ChipType comes) =>
        Assert.Equal(comes, Bags(red, blue).Next(wanted, simpleChips, isSmart: true, ChipColorFlags.None).type);

    [Fact]
    public void A_level_without_chips_of_a_kind_makes_none()
    {
        // Fish is the one colour here and a special can't have it, so nothing is left for the
        // bird.
        Assert.Equal(ChipIdentity.None, Bags(fish).Next(ChipType.Bird, true, isSmart: true, ChipColorFlags.None));
        Assert.Equal(ChipIdentity.None, Bags(blue).Next(ChipType.None, true, isSmart: false, ChipColorFlags.Red));
    }

    [Fact]
    public void Colours_that_no_generator_has_are_logged_and_count_as_all()
    {
        ExpectError("Can't find ColorFlags index");
        Assert.Equal(ChipColor.Blue, Bags(blue).Next(ChipType.None, true, isSmart: true, ChipColorFlags.Green).color);
        Assert.Contains(Log, entry => entry.Text.Contains("Can't find ColorFlags index for Green"));
    }
}
