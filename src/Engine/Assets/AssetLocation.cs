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

    /// <summary>The hash and size of a bundle on the content host; null for all else.</summary>
    public BundleInfo? Remote { get; init; }

    /// <summary>
    /// The tag of the <see cref="SpriteAtlas"/> that has to be loaded before this sprite is drawn; null for other
    /// assets.
    /// </summary>
    public string? Atlas { get; init; }

    /// <summary>The version of the content that a bundle on the content host belongs to.</summary>
    public Version? Version { get; init; }

    /// <summary>For a bundle on the content host: whatever version of it this machine has.</summary>
    public AssetLocation? AtHand { get; init; }

    /// <summary>The bytes to download until the bundle is cached; null for what is never downloaded.</summary>
    public long? BytesToFetch => Remote is not { } bundle ? null
        : BundleCache.Has(bundle.Name, bundle.Hash) ? 0 : bundle.Size;

    /// <summary>
    /// The bytes to download until the bundle can be used. It is 0 if an older version can be used meanwhile.
    /// </summary>
    public long BytesMissing => ContentFiles.HasBundle(PrimaryKey) ? 0 : BytesToFetch ?? 0;

    public override string ToString() => PrimaryKey;
}
