using System.Text.Json.Serialization;

namespace Purlpaws.SaveData;

public interface IDirtable
{
    /// <summary>Has changed since it was last written.</summary>
    bool IsDirty { get; set; }
}

/// <summary>One part of the save document. The backend keeps each part as a text of its own.</summary>
public abstract class BaseSaveData<T> : IDirtable where T : BaseSaveData<T>
{
    [JsonIgnore] public bool IsDirty { get; set; }

    /// <summary>It comes from the backend.</summary>
    [JsonIgnore] public bool isLoaded { get; private set; }

    /// <summary>Null for an empty text.</summary>
    public static T? Deserialize(string? json)
    {
        if (string.IsNullOrEmpty(json) || DotNetJsonParser.PolyDeserialize<T>(json) is not { } part) return null;
        part.isLoaded = true;
        return part;
    }

    public string GetSaveData() => DotNetJsonParser.PolySerialize((T)this);
}
