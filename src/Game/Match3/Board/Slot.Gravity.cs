namespace Purlpaws;

public sealed partial class Slot
{
    /// <summary>Where a chip goes from here next, if nothing is in its way.</summary>
    public Slot? nextGravitySlot { get; private set; }

    /// <summary>Chips go far from here: through tubes, or through a portal.</summary>
    public bool isFarEnter { get; private set; }

    /// <summary>Such a way ends here.</summary>
    public bool isFarExit { get; private set; }

    /// <summary>That way leads through tubes.</summary>
    public bool isTubeEnter { get; private set; }

    /// <summary>The tubes on it, in order.</summary>
    public int2[] tubeCoords { get; private set; } = [];

    public Slot? farEnterSlot { get; private set; }
    public Slot? farExitSlot { get; private set; }

    /// <summary>The cells beside the end, as seen in the direction of the fall.</summary>
    public Slot? farExitLeft { get; private set; }
    public Slot? farExitRght { get; private set; }

    /// <summary>Works out all ways on the board; once, when its walls stand.</summary>
    public static void CacheGravity() => throw new NotImplementedException();

    /// <summary>A chip passes through the tube here.</summary>
    public void AnimTube() => tube?.Move();
}
