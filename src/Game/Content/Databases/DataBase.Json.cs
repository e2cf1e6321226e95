using System.Text.Json;

namespace Purlpaws.DLC;

/// <summary>Where the texts of a bake come from.</summary>
public enum DataLoadType
{
    None = 0,
    Local = 1,
    LocalCache = 2,
    Remote = 3,
}

// Baking: filling a database from JSON texts, in place of the records that came with its template.
public abstract partial class DataBase<T>
{
    readonly List<AssetHandle> _handles = new();

    /// <summary>Paths of files that each hold an array of records.</summary>
    public List<string> multipleDataFiles { get; init; } = new();

    /// <summary>
    /// Files that each hold one record: their paths, or for <see cref="BakeJSONDataAsync"/> their keys.
    /// </summary>
    public List<string> singleDataFiles { get; init; } = new();

    /// <summary>Arrays of records that the loader has handed over.</summary>
    public List<string> jsonContent { get; private set; } = new();

    /// <summary>
    /// Replaces all records with those of the JSON texts. Of records with one GUID the first counts: handed-over texts
    /// go before files of one record, and those before files of many.
    /// </summary>
    public virtual void BakeJSONData(DataLoadType type)
    {
        var many = multipleDataFiles.SelectMany(LoadDataFromFile).ToList();
        var single = LoadDataFromFiles(singleDataFiles);
        var handed = jsonContent.SelectMany(LoadDataFromJSON);
        var merged = handed.Concat(single).Concat(many).OfType<T>().DistinctBy(static record => record.guid).ToList();
        Load(merged);
        merged.ForEach(OnJSONLoaded);
        EngineLog.Info($"BakeJSONData: baked {dataList.Count} entries ({GetType().Name})");
    }

    /// <summary>Loads <see cref="singleDataFiles"/> alone, and serves the old records until all have come. A failure
    /// is logged, and the callback is not called.</summary>
    public virtual void BakeJSONDataAsync(Action? onComplete, CancellationToken token)
    {
        Bake().Forget();

        async Task Bake()
        {
            Load(await LoadDataFromFilesAsync(singleDataFiles, token));
            onComplete?.Invoke();
        }
    }

    protected virtual U? DeserializeJSON<U>(string json) => DotNetJsonParser.Deserialize<U>(json);

    protected virtual List<T> LoadDataFromFile(string path) =>
        ReadBuiltin(path) is { } json ? LoadDataFromJSON(json) : [];

    protected virtual List<T> LoadDataFromFiles(List<string> paths)
    {
        var watch = StopWatchLogger.CreateAndStart();
        return ParseEach([.. paths.Select(ReadBuiltin).OfType<string>()], watch);
    }

    protected virtual async Task<List<T>> LoadDataFromFilesAsync(List<string> addresses, CancellationToken token)
    {
        var watch = StopWatchLogger.CreateAndStart();
        var texts = new List<string>();
        foreach (string address in addresses)
        {
            var handle = Assets.Load<string>(address);
            _handles.Add(handle);
            string? text = await handle.Task;
            token.ThrowIfCancellationRequested();
            // If there is no text and no error, the handle was released, because this database is destroyed.
            texts.Add(text ?? throw handle.Error ?? new OperationCanceledException());
        }
        return ParseEach(texts, watch);
    }

    /// <summary>A text that cannot be read is logged and gives no records.</summary>
    protected virtual List<T> LoadDataFromJSON(string json)
    {
        try
        {
            return DeserializeJSON<List<T>>(json) ?? [];
        }
        catch (Exception error)
        {
            EngineLog.Error($"Could not parse json with following error.\n{error.Message}");
            return [];
        }
    }

    /// <summary>
    /// Called for each record that was read, also one that <see cref="ShouldAdd"/> has refused, but not by
    /// <see cref="BakeJSONDataAsync"/>.
    /// </summary>
    protected virtual void OnJSONLoaded(T record) { }

    string? ReadBuiltin(string path)
    {
        string? text = Assets.Get<string>(path);
        if (text == null) EngineLog.Error($"The {GetType().Name} misses its file {path}");
        return text;
    }

    /// <summary>A malformed text throws a <see cref="JsonException"/>.</summary>
    List<T> ParseEach(List<string> texts, StopWatchLogger watch)
    {
        watch.Dump($"Resources loading for {typeof(T).Name}", reset: true);
        var records = texts.Select(DeserializeJSON<T>).OfType<T>().ToList();
        watch.Dump($"JSON Deserialize for {typeof(T).Name}", reset: false);
        return records;
    }
}
