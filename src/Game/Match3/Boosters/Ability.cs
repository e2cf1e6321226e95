namespace Purlpaws.Abilities;

/// <summary>One ability of the pet at one level, from 1.</summary>
public sealed partial class Ability
{
    public AbilityType Type;
    public int Level;
}
