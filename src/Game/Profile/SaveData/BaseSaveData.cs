namespace Purlpaws.SaveData;

/// <summary>One part of the save document. The backend keeps each part as a text of its own.</summary>
public abstract class BaseSaveData<T> where T : BaseSaveData<T>
{
    /// <summary>Null for an empty text.</summary>
    public static T? Deserialize(string? json) => string.IsNullOrEmpty(json) ? null : DotNetJsonParser.PolyDeserialize<T>(json);

    public string GetSaveData() => DotNetJsonParser.PolySerialize((T)this);
}
