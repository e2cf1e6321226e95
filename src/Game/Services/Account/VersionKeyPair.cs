namespace Purlpaws;

/// <summary>How often the backend has stored a part of the save.</summary>
public sealed class VersionKeyPair()
{
    public string key = "";
    public int version;

    /// <summary>Who sent it last; null where that isn't told.</summary>
    public string? device;

    public VersionKeyPair(string key, int version) : this() => (this.key, this.version) = (key, version);
}
