namespace Purlpaws.DLC;

/// <summary>A record of a database.</summary>
public interface IDBItem
{
    /// <summary>
    /// The record's key in its database. A record that derives its key from other data ignores what is assigned.
    /// </summary>
    string guid { get; set; }
}

/// <summary>What all databases share, whatever their records.</summary>
public abstract class DataBase : Component
{
    public static string NewGuid() => Guid.NewGuid().ToString();

    /// <summary>Removes a database from the services, if that very object is the service of its type.</summary>
    public static void Unregister(DataBase dataBase)
    {
        if (dataBase.IsRegistered) Core.Unregister(dataBase.GetType(), dataBase);
    }

    private protected bool IsRegistered => Core.Subsystems.GetValueOrDefault(GetType()) == this;

    protected override void OnCreate()
    {
        if (Core.Subsystems.GetValueOrDefault(GetType()) is DataBase first)
        {
            // A database that was loaded before its time is replaced, see GetOrLoadDataBase.
            if (!first.Node.Hidden)
            {
                Node.Destroy();
                return;
            }
            Unregister(first);
            first.Node.Destroy();
        }
        Core.Register(GetType(), this, strict: true);
        Node.KeepAcrossScenes();
    }
}

/// <summary>
/// The records of one <see cref="Domain"/> by their GUIDs. Its <see cref="DataBaseLoader"/> creates it from a template
/// and sets it up; from its creation on it is a service under its own class.
/// </summary>
public abstract partial class DataBase<T> : DataBase where T : class, IDBItem
{
    /// <summary>True if all records are built in. Nothing sets it today.</summary>
    public bool isBakedAll { get; init; }

    /// <summary>At first the records that come with the template. After each <see cref="Add(List{T})"/>, those of
    /// <see cref="data"/> in the order of their first insertion.</summary>
    public List<T> dataList { get; set; } = new();

    public Dictionary<string, T> data { get; private set; } = new();

    public bool IsLoaded { get; private set; }

    public virtual int Count => data.Count;

    /// <summary>True for databases that slow down the start and can be missing while one works on the game.</summary>
    protected virtual bool IsEmptyInFastMode => false;

    public T? this[string guid] => Get(guid);

    /// <summary>The record of a GUID; null, without a message, if it is unknown.</summary>
    public virtual T? Get(string guid) => data.GetValueOrDefault(guid);

    public T? Get(Func<T, bool> predicate) => data.Values.FirstOrDefault(predicate);

    public bool Contains(string guid) => data.ContainsKey(guid);

    /// <summary>Loads the records of <see cref="dataList"/>.</summary>
    public virtual void Setup()
    {
        if (IsEmptyInFastMode && Helpers.EditorFastMode)
        {
            EngineLog.Info($"Editor Fast Mode: clearing {GetType()}");
            dataList = new List<T>();
        }
        Load(dataList);
    }

    public virtual Task SetupAsync(CancellationToken token)
    {
        try
        {
            Load(dataList);
            return Task.CompletedTask;
        }
        catch (Exception error)
        {
            return Task.FromException(error);
        }
    }

    /// <summary>Replaces all records.</summary>
    public virtual void Load(List<T> records)
    {
        IsLoaded = false;
        data = new Dictionary<string, T>(records.Count);
        Add(records);
        IsLoaded = true;
    }

    public virtual void Add(List<T> records)
    {
        foreach (var record in records) Add(record);
        dataList = [.. data.Values];
    }

    /// <summary>
    /// Adds a record, in place of an earlier one with its GUID. A record without a GUID is given a new one.
    /// </summary>
    public virtual void Add(T? record)
    {
        if (record == null || !ShouldAdd(record)) return;
        if (string.IsNullOrEmpty(record.guid)) record.guid = NewGuid();
        data[record.guid] = record;
    }

    public void RemoveGuidsFromDataAndDataList(List<string> guids)
    {
        foreach (string guid in guids)
            if (data.Remove(guid, out var record)) dataList.Remove(record);
    }

    /// <summary>Removes all records. The database still counts as loaded.</summary>
    public void Clear() => (jsonContent, dataList, data) = ([], [], []);

    protected virtual bool ShouldAdd(T record) => true;

    protected override void OnDestroy()
    {
        Unregister(this);
        foreach (var handle in _handles) handle.Release();
        _handles.Clear();
        IsLoaded = false;
    }
}
