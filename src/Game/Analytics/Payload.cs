namespace Purlpaws;

/// <summary>Named values that go with an event.</summary>
public sealed partial class Payload
{
    /// <summary>A new one at each call, to be filled.</summary>
    public static Payload Empty => new();
}
