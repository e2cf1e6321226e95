namespace Purlpaws.Tests;

public abstract class SampleTest : GameTest
{
    static readonly bool opensLateOnes = typeof(SampleTest).Assembly.GetName().Name == "ScreensQtoZ.Tests";

    protected SampleTest() => RenderImage.AreDrawn = true;

    /// <summary>The samples that this project opens: from Q on, they have a project of their own.</summary>
    public static TheoryData<string> Names =>
    [
        .. SampleSet.All.Select(static sample => sample.Name)
            .Where(static name => char.ToUpperInvariant(name[0]) >= 'Q' == opensLateOnes),
    ];

    protected static Sample Find(string name) => SampleSet.All.Single(sample => sample.Name == name);

    protected static void AssertNone(IEnumerable<string> faults)
    {
        string all = string.Join('\n', faults);
        Assert.True(all == "", all);
    }
}
