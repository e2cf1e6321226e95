namespace Purlpaws.Tests;

public abstract class SampleTest : GameTest
{
    protected SampleTest() => RenderImage.AreDrawn = true;

    public static TheoryData<string> Names => [.. SampleSet.All.Select(static sample => sample.Name)];

    protected static Sample Find(string name) => SampleSet.All.Single(sample => sample.Name == name);

    protected static void AssertNone(IEnumerable<string> faults)
    {
        string all = string.Join('\n', faults);
        Assert.True(all == "", all);
    }
}
