namespace Purlpaws.Engine;

/// <summary>Where an asset lies.</summary>
public sealed record AssetLocation(string PrimaryKey, string InternalId)
{
    /// <summary>What has to be there first. Content that came with the game needs nothing.</summary>
    public IReadOnlyList<AssetLocation> Dependencies { get; init; } = [];

    /// <summary>Bytes still to fetch; null if the location does not tell.</summary>
    public long? BytesToFetch { get; init; } = 0;

    public override string ToString() => PrimaryKey;
}
