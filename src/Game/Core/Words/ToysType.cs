namespace Purlpaws;

/// <summary>What the toy levels drop.</summary>
public enum ToysType
{
    BowTie = 0,
    Comb = 1,
    Rattle = 2,
}
