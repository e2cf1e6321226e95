namespace Purlpaws;

/// <summary>How often the backend has stored a part of the save.</summary>
public sealed class VersionKeyPair
{
    public string key = "";
    public int version;

    /// <summary>Who sent it last.</summary>
    public string? device;
}
