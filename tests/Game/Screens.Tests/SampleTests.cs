/*
 * Opens the named samples in a wide window, checking buttons before the back key can change the
 * view.
 */
namespace Purlpaws.Tests;

public partial class SampleTests : SampleTest
{
    [Theory]
    [MemberData(nameof(Names))]
    public void A_sample_opens_without_a_fault(string name) =>
        AssertNone(Find(name).Show(WindowShape.Wide, lastly: faults =>
        {
            LookAtButtons(name, faults);
            TryBackKey(faults);
        }));
}
