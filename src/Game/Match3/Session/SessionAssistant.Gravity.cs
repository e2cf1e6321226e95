namespace Purlpaws;

public sealed partial class SessionAssistant
{
    int gravityBlockCounter;
    float gravityDisableTime;

    /// <summary>Nobody holds gravity.</summary>
    public bool m_isGravityAllowed => gravityBlockCounter == 0;

    /// <summary>No pause is running.</summary>
    public bool isGravityActive => gravityDisableTime <= 0;

    public ChipSpawnMode chipsSpawnType { get; private set; } = ChipSpawnMode.OnUpdate;

    /// <summary>Nothing falls until all who called this have called <see cref="AllowGravity"/>.</summary>
    public void BlockGravity() => gravityBlockCounter++;
    public void AllowGravity() => gravityBlockCounter = Math.Max(0, gravityBlockCounter - 1);

    /// <summary>Nothing falls for at least so many seconds.</summary>
    public void DisableGravityForSecond(float seconds) => gravityDisableTime = MathF.Max(gravityDisableTime, seconds);

    /// <summary>Lets the board fall if it may: chips get their new cells and start on their way.</summary>
    public void GravityUpdate() => throw new NotImplementedException();

    /// <summary>The same, but chips are there at once: for a board that is being built.</summary>
    /// <returns>The new chips; null if nothing moved.</returns>
    public List<Chip>? ForceGravityUpdate() => throw new NotImplementedException();
}
