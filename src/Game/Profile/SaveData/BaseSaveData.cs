using System.Text.Json.Serialization;

namespace Purlpaws.SaveData;

public interface IDirtable
{
    /// <summary>The data has changed since it was last written.</summary>
    bool IsDirty { get; set; }
}

/// <summary>One part of the save document. The backend keeps each part as a text of its own.</summary>
public abstract class BaseSaveData<T> : IDirtable where T : BaseSaveData<T>
{
    [JsonIgnore] public bool IsDirty { get; set; }

    /// <summary>This part was read from the backend, not made new on this device.</summary>
    [JsonIgnore] public bool isLoaded { get; private set; }

    /// <summary>Reads this part from JSON; null for an empty text.</summary>
    public static T? Deserialize(string? json)
    {
        if (string.IsNullOrEmpty(json)) return null;
        if (DotNetJsonParser.Deserialize<T>(json, DotNetJsonParser.savePartSettings) is not { } part) return null;
        part.isLoaded = true;
        return part;
    }

    public string GetSaveData() => DotNetJsonParser.Serialize(this, settings: DotNetJsonParser.savePartSettings);
}
