namespace Purlpaws;

/// <summary>How often the backend has stored a part of the save.</summary>
public sealed class VersionKeyPair()
{
    public string key = "";
    public int version;

    /// <summary>The device that sent this version; null if that isn't known.</summary>
    public string? device;

    public VersionKeyPair(string key, int version) : this() => (this.key, this.version) = (key, version);
}
