/*
 * Checks how difficulty curves are read from text tables, sampled, and compared with a player's
 * progress. A table goes through CSVParser into closeness data, which becomes keyframes, and a
 * level config then tells from such curves how many moves a player is ahead or behind. The tests
 * write their tables in place and share no state. The last one leaves the curves aside and draws
 * from the distribution tables.
 */
using Purlpaws.Abilities;

namespace Purlpaws.Tests.Match3;

public class DifficultyCurveTests : GameTest
{
    [Theory]
    [InlineData(AbilityType.BirdOnBowl, 10, 20, 50, -1)]
    [InlineData(AbilityType.BirdOnBowl, 10, 20, 60, 2)]
    [InlineData(AbilityType.BirdOnBowl, 10, 20, 100, 0)]
    [InlineData(AbilityType.BirdOnBowl, 10, 11, 60, 0)]
    [InlineData(AbilityType.BirdOnBowl, 10, 20, 0, -10)]
    [InlineData(AbilityType.BirdOnBowl, 0, 20, 0, 0)]
    [InlineData(AbilityType.PawOnBowl, 10, 20, 60, 0)]
    public void The_distance_from_the_curve_is_counted_in_moves(
        AbilityType ability, int move, int totalMoves, float closeness, int expected)
    {
        // The curve is straight from 0 at move 0 to 100 at move 20, so closeness 60 belongs to
        // move 12. With 10 moves made that is 2 ahead, while closeness 0 belongs to move 0 and is
        // 10 behind. PawOnBowl has no curve here and gets 0.
        var config = new DDLevelConfig { abilityClosenessDatas = [new(AbilityType.BirdOnBowl, maxMoves: 20)] };
        Assert.Equal(expected, config.GetCurveDeviationMoves(ability, new(totalMoves, move, closeness)));
    }

    [Fact]
    public void One_curve_is_read_in_both_forms()
    {
        // The first row gives the order of the columns, and the blank line is skipped. Half turns
        // go to the even number: 12.5 becomes 12 and 13.5 becomes 14.
        var percents = CSVParser.ParseCloseness("closeness;turn\r\n40%;12.5\r\n\r\n80.5%;13.5\r\n", '\n', ';')!;
        Assert.Equal([new CurveKey(12, 40), new CurveKey(14, 80.5f)], percents.ToKeyframes());

        percents.level = 7;
        var again = CSVParser.ParseCloseness(percents.ToExportString('\n', ','), '\n', ',')!;
        Assert.Equal(7, again.level);
        Assert.Equal(percents.ToKeyframes(), again.ToKeyframes());
        Assert.Throws<FormatException>(() => CSVParser.ParseCloseness("1,2,3,4\n1,2,3,4", '\n', ','));
    }

    [Theory]
    [InlineData("", 1)]
    [InlineData("closeness,turn\n", 2)]
    [InlineData("closeness,turn\n10%,1\n20%,two", 3)]
    [InlineData("level,turn,closeness\n7,1,10", 1)]
    [InlineData("7,1,10\n7,2,NaN", 2)]
    public void An_empty_or_malformed_table_is_refused_with_its_line(string text, int line)
    {
        ExpectError($"line {line}:");
        AllowError("ends without a curve");
        // The two parsers refuse in different ways: this one returns null, the next an empty list.
        Assert.Null(CSVParser.ParseCloseness(text, '\n', ','));
        Assert.Empty(CSVParser.ParseLevelCurves(text, '\n', ','));
    }

    [Fact]
    public void Columns_become_curves_that_never_go_back()
    {
        var curve = Assert.Single(CSVParser.ParseLevelCurves("""
            Turns
            ,BirdOnBowl,BirdOnBowl,Nonsense,BirdOnBowl,20,20
            ,25%,50%,60%,100%,50%,100%
            12,9,8,99,7,,5
            total,1,1,1,1,1,1
            """, '\n', ','));
        // The columns for 25, 50 and 100% hold 9, 8 and 7. Earlier turns are lowered to the later
        // ones, which gives 7, 7, 7. The 99 under the unknown name is dropped, and the total row
        // makes no curve.
        Assert.Equal([7, 7, 7], curve.data[AbilityType.BirdOnBowl].turns);
        Assert.Equal([new CurveKey(4, 0), new CurveKey(5, 100)], curve.data[AbilityType.PawOnBowl].ToKeyframes());
        Assert.True(curve.HasEmptyDataForAnyAbilityType());
    }

    [Fact]
    public void Rows_of_one_level_become_its_curves()
    {
        var curves = CSVParser.ParseLevelCurves2023Format("""
            Level,Closeness,None,Bird,Flower,Button,Paw,Tail,Lucky
            12,40%,3,2,2,2,2,2,2
            13,40%,5
            12,90%,9,8,8,8,8,8,7
            """, '\n', ',');
        Assert.Equal([12, 13], curves.Select(static curve => curve.level));
        // Level 12 gathers its first and third rows, though level 13 stands between them.
        Assert.Equal([3, 9], curves[0].data[AbilityType.None].turns);

        var config = new DDLevelConfig();
        curves[0].FillDDLevelConfig(config);
        Assert.Equal([new CurveKey(2, 40), new CurveKey(7, 90)], config.GetCurve(AbilityType.LuckyOnBowl)!.Keys);
    }

    [Fact]
    public void A_curve_can_be_sampled_and_straightened()
    {
        var curve = new AbilityClosenessData(AbilityType.None, maxMoves: 20).curve;
        var data = ClosenessData.FromCurve(curve, fillTo: 2, level: 1);
        Assert.Equal([new CurveKey(10, 50), new CurveKey(20, 100)], data.ToKeyframes());
        data.FromCurve(curve, fillTo: 2);
        Assert.Equal([0, 50], data.closeness);
        Assert.Equal(new CurveKey(2, 33, 33, 33),
            new ClosenessData(1, turnCount: 3).ToLinear()!.ToAnimationCurve(smooth: true).Keys[1]);
    }

    [Fact]
    public void The_tables_answer_only_for_their_numbers_of_colours()
    {
        var drawn = Enumerable.Range(0, 200).Select(static _ => StandardDistributionSettings.GetNextAutomatchCount(5));
        // Needs each ChanceMatchType to be drawable with five colours; a member that can't come up
        // there would make the counts differ.
        Assert.Equal(Enum.GetValues<ChanceMatchType>().Length, drawn.Distinct().Count());
        Assert.NotNull(StandardDistributionSettings.GetNextBonusComboData(4));
        Assert.Null(StandardDistributionSettings.GetNextBonusComboData(12));
    }
}
