/*
 * Adds 10,000 reset actions from parallel threads and checks that a single Statics.Reset runs them
 * without losing one.
 */
namespace Purlpaws.Tests;

public sealed class StaticsTests : GameTest
{
    [Fact]
    public void Types_that_wake_on_several_threads_are_all_reset()
    {
        const int types = 10_000;
        int forgotten = 0;
        Parallel.For(0, types, _ => Statics.OnReset(() => forgotten++));
        Statics.Reset();
        Assert.Equal(types, forgotten);
    }
}
