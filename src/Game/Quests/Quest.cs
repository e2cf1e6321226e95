namespace Purlpaws;

/// <summary>One task for the player, and what it pays.</summary>
public partial class Quest
{
}
