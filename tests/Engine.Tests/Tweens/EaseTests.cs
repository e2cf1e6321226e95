/*
 * Pins down the number behind each listed ease, its value at a quarter, and its ends.
 */
namespace Purlpaws.Tests;

public class EaseTests
{
    [Theory]
    [InlineData(0, Ease.Default, 0.4375f)]
    [InlineData(1, Ease.Linear, 0.25f)]
    [InlineData(2, Ease.InSine, 0.0761f)]
    [InlineData(3, Ease.OutSine, 0.3827f)]
    [InlineData(4, Ease.InOutSine, 0.1464f)]
    [InlineData(5, Ease.InQuad, 0.0625f)]
    [InlineData(6, Ease.OutQuad, 0.4375f)]
    [InlineData(10, Ease.InOutCubic, 0.0625f)]
    [InlineData(12, Ease.OutQuart, 0.6836f)]
    [InlineData(16, Ease.InOutQuint, 0.0156f)]
    [InlineData(17, Ease.InExpo, 0.0048f)]
    [InlineData(19, Ease.InOutExpo, 0.0154f)]
    [InlineData(21, Ease.OutCirc, 0.6614f)]
    [InlineData(24, Ease.OutElastic, 0.9116f)]
    [InlineData(26, Ease.InBack, -0.0641f)]
    [InlineData(27, Ease.OutBack, 0.8174f)]
    [InlineData(28, Ease.InOutBack, -0.0997f)]
    public void Eases_have_fixed_numbers_and_shapes(int number, Ease ease, float atAQuarter)
    {
        Assert.Equal(number, (int)ease);
        // For example, OutQuad gives 1 - 0.75 * 0.75 = 0.4375, and Default has to match it.
        Assert.Equal(atAQuarter, ease.At(0.25f), 0.001);
        Assert.Equal((0, 1), (ease.At(0), ease.At(1)));
        // Just before the end the value must already be near 1, or motion would jump on its last
        // step.
        Assert.Equal(1, ease.At(0.9999f), 0.01);
    }

    [Fact]
    public void Back_swings_as_far_as_it_is_told()
    {
        Assert.Equal(1, Enumerable.Range(0, 100).Max(i => Ease.OutBack.At(i / 100f, overshoot: 0)), 0.001);
        // Without an overshoot argument the peak lies a tenth beyond the goal; with 0 it doesn't
        // pass 1.
        Assert.Equal(1.1f, Enumerable.Range(0, 100).Max(i => Ease.OutBack.At(i / 100f)), 0.001);
    }
}
