namespace Purlpaws.Tests;

public class TweenTests : EngineTest
{
    readonly Node cat;
    readonly List<string> log = new();

    public TweenTests() => cat = new Node("cat");

    void Note(string text) => log.Add($"{Time.Frame}:{text}");

    public static TheoryData<string, Func<Node, Tween>, float[]> Courses => new()
    {
        { "straight", cat => cat.MoveXTo(10, 1).WithEase(Ease.Linear), [5, 10, 10, 10] },
        { "quadratic out unless told otherwise", cat => cat.MoveXTo(10, 1), [7.5f, 10, 10, 10] },
        { "after a delay", cat => cat.MoveXTo(10, 1).WithEase(Ease.Linear).After(0.5f), [0, 5, 10, 10] },
        { "in three loops", cat => cat.MoveXTo(10, 1).WithEase(Ease.InQuad).Loops(3), [2.5f, 0, 2.5f, 0] },
        { "out and back", cat => cat.MoveXTo(10, 1).WithEase(Ease.InQuad).Loops(2, yoyo: true), [2.5f, 10, 2.5f, 0] },
        { "from there", cat => cat.MoveXTo(10, 1).From().After(0.5f).WithEase(Ease.Linear), [10, 5, 0, 0] },
        { "relative", cat => cat.At(3).MoveXTo(10, 1).Relative().WithEase(Ease.Linear), [8, 13, 13, 13] },
        { "at a speed", cat => cat.MoveXTo(10).AtSpeed(5).WithEase(Ease.Linear), [2.5f, 5, 7.5f, 10] },
        { "at once", cat => cat.MoveXTo(10), [10, 10, 10, 10] },
        { "by a curve that passes 1", cat => cat.MoveXTo(10, 1).WithEase(new Curve(new(0, 0), new(0.5f, 1.5f), new(1, 1))), [15, 10, 10, 10] },
    };

    [Theory]
    [MemberData(nameof(Courses))]
    public void A_tween_takes_its_course(string how, Func<Node, Tween> start, float[] placesEachHalfSecond)
    {
        start(cat);
        foreach (float place in placesEachHalfSecond)
        {
            Play(0.5);
            Assert.True(MathF.Abs(cat.Position.X - place) < 0.001f, $"{how}: {cat.Position.X} at {Time.Now:0.0} s, not {place}");
        }
    }
}

static class TweenTestNodes
{
    public static Node At(this Node node, float x)
    {
        node.Position = new Vector2(x, 0);
        return node;
    }
}
