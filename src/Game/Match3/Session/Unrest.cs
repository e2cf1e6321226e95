namespace Purlpaws;

/// <summary>What can keep the board from resting, see <see cref="SessionAssistant.HasAny"/>.</summary>
[Flags]
public enum Unrest
{
    None = 0,

    /// <summary>A chip is in the middle of something.</summary>
    BusyChip = 1,
    FallingChip = 2,

    /// <summary>A chip keeps all others from falling.</summary>
    GravityBlocker = 4,

    /// <summary>Somebody has blocked gravity and not allowed it again, or a pause of it still lasts.</summary>
    NoGravity = 8,

    /// <summary>Food is on its way to the plate, or to the goal.</summary>
    FlyingFood = 16,

    /// <summary>Matches wait for a toy or a bag.</summary>
    MatchBlocker = 32,

    /// <summary>A toy stands at its exit, and leaves in its next frame.</summary>
    LeavingToy = 64,

    /// <summary>Scissors are on their way, or opening their bag.</summary>
    CuttingScissors = 128,
    OpeningBag = 256,

    /// <summary>A basket has yet to throw.</summary>
    FullBasket = 512,

    /// <summary>The pet reaches into the board, because its plate is full.</summary>
    ReachingPet = 1024,
}
