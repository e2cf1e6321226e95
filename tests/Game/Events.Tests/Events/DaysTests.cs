namespace Purlpaws.Tests.Events;

public sealed class DaysTests : GameTest
{
    [Fact]
    public void Two_weeks_of_events_pay_once_and_let_go_of_the_screen() => Assert.Empty(Days.Run(14));
}
