/*
 * Checks the tables of the rules against the templates: each chip kind is built in each of its
 * colours, and each special made by a match must be a known kind. Mixes of two specials are looked
 * up in both orders.
 */
namespace Purlpaws.Tests.Match3.Chips;

public class ChipTemplateTests : GameTest
{
    [Fact]
    public void Every_chip_of_the_rules_can_be_made_in_every_colour_it_has()
    {
        ChipTemplates.Register();
        // Kinds without a colour are built once, with None; the others once for each chip colour,
        // and their skin must carry the colour's name.
        foreach (var info in Match3Settings.ChipInfos)
            foreach (var color in info.color ? Types.chipColors : [ChipColor.None])
            {
                var chip = Templates.Create(info.TemplateFor(color))!.Get<Chip>()!;
                Assert.Equal(info.getType(), chip.chipType);
                Assert.Same(chip, chip.logic.chip);
                if (info.color)
                    Assert.Equal(Types.ChipColorToName(color), chip.animator!.skeleton.Skin, ignoreCase: true);
            }
        Assert.Empty(Log);
    }

    [Fact]
    public void Every_special_of_a_match_and_of_a_mix_is_a_chip_of_the_rules()
    {
        Assert.All(Match3Settings.Combinations, made => Assert.NotNull(Match3Settings.FindChipInfo(made.chip)));
        // The order of the two chips must not matter, since either can be the one that is swiped.
        Assert.Same(Mix.FindMix(ChipType.Bird, ChipType.VertBomb), Mix.FindMix(ChipType.VertBomb, ChipType.Bird));
        Assert.Equal(MixFunction.VertBombMix, Mix.FindMix(ChipType.VertBomb, ChipType.Bird)!.function);
        Assert.Null(Mix.FindMix(ChipType.SimpleChip, ChipType.Bird));
    }
}
