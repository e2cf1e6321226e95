/*
 * Plays a new game to level 13 and expects no findings.
 */
namespace Purlpaws.Tests;

public sealed class JourneyTests : GameTest
{
    [Fact]
    public void A_new_player_gets_to_level_13() => Assert.Empty(Journey.Run(to: 13));
}
