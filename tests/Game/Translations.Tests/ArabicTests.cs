/*
 * Opens the booster popup in a narrow window in Arabic and expects no faults.
 */
namespace Purlpaws.Tests;

public class ArabicTests : SampleTest
{
    [Fact]
    public void The_level_of_a_locked_booster_fits_its_ribbon_in_Arabic() =>
        AssertNone(Find("PopupEnvelope-booster").Show(WindowShape.Narrow, "Arabic"));
}
