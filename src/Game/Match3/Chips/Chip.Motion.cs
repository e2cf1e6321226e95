namespace Purlpaws;

public sealed partial class Chip
{
    /// <summary>In units a second. It grows with each frame of a fall.</summary>
    public float velocity { get; set; }

    /// <summary>The cells on its way, where it isn't straight.</summary>
    public List<MovementData> movePath { get; } = new(16);

    /// <summary>Passes through a tube, and is narrower there.</summary>
    public bool isTubeMoving { get; set; }

    /// <summary>May slide into the cell beside.</summary>
    public bool canSlide { get; set; } = true;

    /// <summary>It shows things, but doesn't fall.</summary>
    public bool skipGravity { get; set; }

    /// <summary>A shove to what is seen of it; it springs back.</summary>
    public Vector2 impulse { get; set; }

    /// <summary>Seconds to stand still before it may move again.</summary>
    public float animTime { get; set; }

    /// <summary>A new chip above the board starts to fall.</summary>
    public void PrepareToFall() => throw new NotImplementedException();

    /// <summary>Holds gravity for the whole board, once, until <see cref="AllowGravity"/> or its release.</summary>
    public void BlockGravity() => throw new NotImplementedException();

    public void AllowGravity() => throw new NotImplementedException();

    /// <summary>Leaves its cell, which can be filled again.</summary>
    public void ParentRemove()
    {
        if (slot != null) slot.chip = null;
    }
}
