namespace Purlpaws;

public enum TimedAbilityTypes
{
    None = 0,
}

/// <summary>A help that wears off.</summary>
public sealed class TimedAbility
{
    /// <summary>The item that granted it.</summary>
    public string Origin = "";

    public string Guid = "";
    public TimedAbilityTypes Type;
    public DateTime ExpirationTime;
}
