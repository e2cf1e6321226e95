namespace Purlpaws;

/// <summary>Whether the player's data may be used: from the start, as it stays in the player's own folders.</summary>
public static class Consent
{
    public static bool IsGiven { get; } = true;
}
