namespace Purlpaws.Engine;

/// <summary>Where an asset or a bundle lies.</summary>
/// <param name="primaryKey">An asset's address, a bundle's name.</param>
/// <param name="internalId">An asset's path; a bundle's folder, or its address on the content host.</param>
public sealed class AssetLocation(string primaryKey, string internalId)
{
    public string PrimaryKey => primaryKey;
    public string InternalId => internalId;

    /// <summary>The bundles that have to be there first. Every asset needs at least one, a bundle none.</summary>
    public IReadOnlyList<AssetLocation> Dependencies { get; init; } = [];

    public bool IsBundle => Dependencies.Count == 0;

    /// <summary>For a bundle on the content host, its hash and size; null for all else.</summary>
    public BundleInfo? Remote { get; init; }

    /// <summary>For a sprite that is drawn only once its <see cref="SpriteAtlas"/> is loaded, that one's tag.</summary>
    public string? Atlas { get; init; }

    /// <summary>For a bundle on the content host, the version of the content that it belongs to.</summary>
    public Version? Version { get; init; }

    /// <summary>For a bundle on the content host, what is on this machine of it, be it an older version.</summary>
    public AssetLocation? AtHand { get; init; }

    /// <summary>0 once the bundle is cached; null for what is never downloaded.</summary>
    public long? BytesToFetch => Remote is not { } bundle ? null
        : BundleCache.Has(bundle.Name, bundle.Hash) ? 0 : bundle.Size;

    /// <summary>0 for a bundle of which an older version serves meanwhile.</summary>
    public long BytesMissing => ContentFiles.HasBundle(PrimaryKey) ? 0 : BytesToFetch ?? 0;

    public override string ToString() => PrimaryKey;
}
