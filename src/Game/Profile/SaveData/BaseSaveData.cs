using System.Text.Json.Serialization;

namespace Purlpaws.SaveData;

/// <summary>Something that remembers that it was changed and not yet sent.</summary>
public interface IDirtable
{
    bool IsDirty { get; set; }
}

/// <summary>One part of the save document. The backend keeps each part as a text of its own.</summary>
public abstract class BaseSaveData<T> : IDirtable where T : BaseSaveData<T>
{
    [JsonIgnore]
    public bool IsDirty { get; set; }

    /// <summary>Came from the backend.</summary>
    [JsonIgnore]
    public bool isLoaded { get; private set; }

    /// <summary>Null for an empty text.</summary>
    public static T? Deserialize(string? json)
    {
        if (string.IsNullOrEmpty(json)) return null;
        var part = DotNetJsonParser.PolyDeserialize<T>(json);
        if (part != null) part.isLoaded = true;
        return part;
    }

    public string GetSaveData() => DotNetJsonParser.PolySerialize((T)this);
}
