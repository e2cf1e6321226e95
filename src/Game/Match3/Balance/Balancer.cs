namespace Purlpaws;

/// <summary>
/// Knows what the board holds: <c>Balancer.Matches</c> finds what stands, <c>Balancer.Moves</c> what swaps would come to,
/// <c>Balancer.Potentials</c> what that is worth. It asks the cells' cached answers, so whoever changes a chip or an
/// obstacle marks its cell dirty.
/// </summary>
public sealed partial class Balancer
{
    public FastBalancer fastBalancer { get; } = new();
}
