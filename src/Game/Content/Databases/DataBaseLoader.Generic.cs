namespace Purlpaws.DLC;

/// <summary>
/// Finds the template of one domain's database, creates the database from it and sets it up. The loaders stand beside
/// the <see cref="Resolver"/>, which runs them at the start.
/// </summary>
public abstract partial class DataBaseLoader<DBType, DBItemType>(Domain _domain)
    : DataBaseLoader, IDBLoader, IDBAssetMap
    where DBType : DataBase<DBItemType>
    where DBItemType : class, IDBItem
{
    /// <summary><see cref="LoadLocal"/> creates these in the background, and all other databases at once.</summary>
    static readonly Domain[] asyncDomains =
    [
        Domain.Levels, Domain.Quests, Domain.Worlds, Domain.Items, Domain.Locations,
        Domain.Splashes, Domain.Holidays, Domain.Parties, Domain.Store, Domain.Surveys,
    ];

    AssetHandle<Template>? _asyncHandle;

    /// <summary>The template that <see cref="dataBase"/> was created from.</summary>
    Template? source;

    /// <summary>The database; null until it is created.</summary>
    public DBType? dataBase { get => field.Alive(); private set; }

    /// <summary>A template to take in place of the one that the domain's name leads to.</summary>
    public Template? template { get; init; }

    public Domain domain => _domain;

    /// <summary>
    /// What the downloaded records are. With <see cref="ContentType.JSON"/> the database is baked whenever it is
    /// created or fed.
    /// </summary>
    public ContentType contentType { get; init; } = ContentType.Builtin;

    public bool isBakedAll => dataBase?.isBakedAll ?? false;

    string Name => GetDBName(domain);

    public bool IsDataBaseLoaded() => dataBase is { IsLoaded: true };

    /// <summary>
    /// The database, loaded at once for callers who cannot wait for the resolver; null while it loads in the
    /// background. It only stands in until the resolver has loaded one.
    /// </summary>
    public DBType? GetOrLoadDataBase()
    {
        if (dataBase == null) LoadLocal();
        dataBase?.Node.Hidden = true;
        return dataBase;
    }

    public List<IDBItem> getItems() => [.. dataBase?.dataList ?? []];

    public Dictionary<string, IDBItem> getItemsMap()
    {
        var map = new Dictionary<string, IDBItem>();
        foreach (var record in getItems()) map[record.guid] = record;
        return map;
    }

    public virtual void LoadLocal()
    {
        if (CopyKnownTemplate()) return;
        if (asyncDomains.Contains(domain)) LoadDBAsync().Forget();
        else InstantiateDataBase(Assets.Get<Template>(Name));
    }

    public async Task LoadLocalAsync(CancellationToken token)
    {
        if (CopyKnownTemplate()) return;
        if (asyncDomains.Contains(domain)) await LoadDBAsyncTask(token);
        else InstantiateDataBase(await Assets.GetAsync<Template>(Name, token));
    }

    public void Clear()
    {
        if (dataBase != null) Cleanup();
    }

    public virtual void Reset()
    {
        UnregisterAndDestroy();
        LoadLocal();
    }

    public void UnregisterAndDestroy()
    {
        if (dataBase is { } old)
        {
            DataBase.Unregister(old);
            old.Node.Destroy();
        }
        // So that the next load reads the files anew.
        _asyncHandle?.Release();
        (dataBase, source, _asyncHandle) = (null, null, null);
    }

    protected override void OnCreate()
    {
        if (Core.Exists(GetType()) && Core.Get(GetType()) != this)
        {
            Node.Destroy();
            return;
        }
        Core.Register(GetType(), this, strict: false);
        Node.KeepAcrossScenes();
        Core.Get<DLCEventBus>()?.onBeforeLoadedContentRelease += OnBeforeLoadedContentRelease;
    }

    protected override void OnDestroy()
    {
        Core.Map<DLCEventBus>(bus => bus.onBeforeLoadedContentRelease -= OnBeforeLoadedContentRelease);
        if (Core.Subsystems.GetValueOrDefault(GetType()) == this) Core.Unregister(GetType(), this);
        _asyncHandle?.Release();
    }

    protected virtual void InstantiateDataBase(Template? original)
    {
        if (original != null) BakeAndSetUp(Create(original), DataLoadType.Local);
    }

    protected virtual void Cleanup()
    {
        dataBase?.Clear();
        assetBundleMap.Clear();
    }

    protected static void SetupDB(DBType created) => created.Setup();

    protected static Task SetupDBAsync(DBType created, CancellationToken token) => created.SetupAsync(token);

    /// <summary>Copies the template if it is known already; false if it has to be looked for first.</summary>
    bool CopyKnownTemplate()
    {
        // A copy would destroy itself as the second of its type, and leave the loader without a database.
        if (dataBase is { Node.Hidden: false }) return true;
        if ((source ?? template) is not { } known) return false;
        InstantiateDatabaseScript(known);
        return true;
    }

    void InstantiateDatabaseScript(Template original)
    {
        var created = Create(original);
        created.Node.Name += "_instanced";
        BakeAndSetUp(created, DataLoadType.Local);
    }

    async Task LoadDBAsync()
    {
        if (await CreateFromAssets(DestroyToken) is not { } created) return;
        if (contentType == ContentType.JSON) created.BakeJSONDataAsync(created.Setup, default);
        else SetupDB(created);
    }

    /// <summary>A database of JSON is still being baked when this ends.</summary>
    async Task LoadDBAsyncTask(CancellationToken token)
    {
        if (await CreateFromAssets(token) is not { } created) return;
        if (contentType == ContentType.JSON) created.BakeJSONDataAsync(created.Setup, token);
        else await SetupDBAsync(created, token);
    }

    /// <summary>Loads the template and creates the database; null if another load was faster.</summary>
    async Task<DBType?> CreateFromAssets(CancellationToken token)
    {
        EngineLog.Info($"Started loading {Name}");
        if (_asyncHandle is { Status: AssetStatus.Failed }) _asyncHandle.Release();
        if (_asyncHandle is not { IsValid: true }) _asyncHandle = Assets.Load<Template>(Name);
        var handle = _asyncHandle;
        var original = await handle.Task;
        token.ThrowIfCancellationRequested();
        // If there is no template and no error, the handle was released, because the loader is reset or destroyed.
        if (original == null) throw handle.Error ?? new OperationCanceledException();
        return dataBase == null ? Create(original) : null;
    }

    DBType Create(Template original)
    {
        source = original;
        return dataBase = original.Create().Get<DBType>()
            ?? throw new InvalidOperationException($"The template {original} holds no {typeof(DBType).Name}");
    }

    void BakeAndSetUp(DBType created, DataLoadType type)
    {
        if (contentType == ContentType.JSON) created.BakeJSONData(type);
        SetupDB(created);
    }
}
