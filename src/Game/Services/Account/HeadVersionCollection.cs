namespace Purlpaws;

/// <summary>
/// What the backend has of the player's save: a version for each part, raised whenever the part is stored.
/// </summary>
public sealed class HeadVersionCollection
{
    readonly VersionKeyPair[] heads;

    public HeadVersionCollection(IEnumerable<VersionKeyPair> heads) => this.heads = heads.ToArray();

    /// <summary>The backend has no save of this player.</summary>
    public bool IsEmpty => heads.All(static head => head.version < 1);

    public VersionKeyPair[] ToVersionPair() => Snapshot.Of(heads);

    /// <summary>
    /// Whether a device that was last in step at those versions still is. After an upload whose answer was lost, a part
    /// may be one ahead, but only if it was this device that sent it.
    /// </summary>
    public bool EqualsToVersionPairs(VersionKeyPair[]? pairs, bool syncRequested, string deviceId)
    {
        if (pairs == null || pairs.Length != heads.Length) return false;
        foreach (var pair in pairs)
        {
            var head = Array.Find(heads, head => head.key == pair.key);
            if (head == null) return false;
            bool isOwnUpload = syncRequested && head.version == pair.version + 1 && head.device == deviceId;
            if (head.version != pair.version && !isOwnUpload) return false;
        }
        return true;
    }

    public override string ToString() => string.Join(' ', heads.Select(static head => $"{head.key}:{head.version}"));
}
