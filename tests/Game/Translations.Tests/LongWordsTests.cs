namespace Purlpaws.Tests;

public class LongWordsTests : SampleTest
{
    /// <summary>German has the longest words, and a narrow window the least room for them.</summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void A_sample_opens_in_German_without_a_fault(string name) =>
        AssertNone(Find(name).Show(WindowShape.Narrow, "German"));
}
