namespace Purlpaws.DLC;

/// <summary>One record as JSON, read when it is first needed. A faulty text throws there.</summary>
public class JSONAsset<T> : IDBItem where T : class, IDBItem
{
    /// <summary>The path of a content file with the text; it goes before <see cref="inputText"/>.</summary>
    public string? inputTextAsset;

    public string? inputText;

    T? _asset;

    /// <summary>The object that the text describes; null as long as there is no text.</summary>
    public T? asset => _asset ??= Load();

    public string guid { get => asset?.guid ?? ""; set => asset?.guid = value; }

    /// <summary>Reads the record. Each call gives a new one.</summary>
    public T? Load() => inputTextAsset != null
        ? ContentFiles.Read(inputTextAsset, static json => DotNetJsonParser.Deserialize<T>(json))
        : string.IsNullOrEmpty(inputText) ? null : DotNetJsonParser.Deserialize<T>(inputText);

    /// <summary>The text is the designers': the game never writes it.</summary>
    public void Save() { }
}
