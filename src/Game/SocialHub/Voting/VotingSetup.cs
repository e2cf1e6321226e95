namespace Purlpaws;

/// <summary>Sets up what shows other players' pets: the votes, the leaders, and the window about a look.</summary>
sealed class VotingSetup : Subsystem
{
}
