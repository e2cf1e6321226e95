namespace Purlpaws.DLC;

/// <summary>The loader of a database, whatever its records.</summary>
public interface IDBLoader
{
    bool isBakedAll { get; }
    Domain domain { get; }
    ContentType contentType { get; }

    /// <summary>Creates the database: at once, or for some domains in the background.</summary>
    void LoadLocal();

    Task LoadLocalAsync(CancellationToken token);

    /// <summary>Adds downloaded records to the database.</summary>
    void LoadContent(List<ContentDownloadInfo> infos);

    void LoadContent(ContentDownloadInfo info);

    /// <summary>Empties the database.</summary>
    void Clear();

    /// <summary>Destroys the database and loads it anew.</summary>
    void Reset();

    void UnregisterAndDestroy();

    List<IDBItem> getItems();
    Dictionary<string, IDBItem> getItemsMap();
}

/// <summary>Knows which bundle has delivered a record.</summary>
public interface IDBAssetMap
{
    /// <summary>The bundle that delivered each record, by the record's GUID.</summary>
    Dictionary<string, AssetBundle> assetBundleMap { get; }
}

/// <summary>Where the databases' templates and their loaders are found.</summary>
public abstract class DataBaseLoader : Component
{
    /// <summary>The address of the database's template, such as "db-itemviews".</summary>
    public static string GetDBName(Domain domain) => $"db-{domain.ToString().ToLowerInvariant()}";

    /// <summary>The registered loader, or else one in the scene; null if the domain has none.</summary>
    public static IDBLoader? GetLoader(Domain domain) =>
        Find(domain, Core.Subsystems.Values.OfType<IDBLoader>()) ?? Find(domain, Nodes.All<IDBLoader>());

    /// <summary>The loader of a domain on that object or below it.</summary>
    public static IDBLoader? GetLoader(Domain domain, Node node) => Find(domain, node.GetAllBelow<IDBLoader>());

    /// <summary>
    /// How a subsystem offers its database, in its set-up file:
    /// <c>Offer(Domain.Store, label, ReadStore, shelves => new StoreDB { dataList = [.. shelves] })</c>.
    /// </summary>
    /// <param name="label">The label of the database's files in content/catalog; newer files are downloaded
    /// first.</param>
    /// <param name="read">Reads the files through <see cref="ContentFiles"/>, on another thread: it must touch nothing
    /// of the running game.</param>
    /// <param name="build">Makes a database of what was read; it may be called more than once.</param>
    public static void Offer<TRead>(Domain domain, string label, Func<TRead> read, Func<TRead, DataBase> build)
    {
        string name = GetDBName(domain);
        Assets.Offer(name, () =>
        {
            var records = read();
            return new Template(name, () => new Node(name).Add(build(records)).Node);
        }, ResolverConstants.DATABASES_LABEL, label);
    }

    /// <summary>Offers a database whose records are not in files.</summary>
    public static void Offer(Domain domain, Func<DataBase> build) =>
        Offer(domain, ResolverConstants.DATABASES_LABEL, () => build, static make => make());

    static IDBLoader? Find(Domain domain, IEnumerable<IDBLoader> loaders) =>
        loaders.FirstOrDefault(loader => loader.domain == domain);
}
