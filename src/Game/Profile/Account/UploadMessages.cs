namespace Purlpaws;

/// <summary>A message with one entry for each part of the save that the backend stores.</summary>
public abstract class PartsMessage<T> where T : class, new()
{
    public T importantData = new(), characterData = new(), questProgressData = new(), mapProgressData = new();

    public OrderedDictionary<string, T> ByKey() => new()
    {
        [HeadVersionCollection.Important] = importantData,
        [HeadVersionCollection.Character] = characterData,
        [HeadVersionCollection.QuestProgress] = questProgressData,
        [HeadVersionCollection.MapProgress] = mapProgressData,
    };
}

/// <summary>An upload. It always names all four parts, each with the version that it builds on.</summary>
public sealed class PatchDataMessage : PartsMessage<PatchDataEntry>
{
    /// <param name="parts">Those whose texts travel.</param>
    /// <param name="versionOf">Gives the version of a part, by its class.</param>
    public static PatchDataMessage Of(PersistedData data, PersistedDataFlags parts, Func<Type, int> versionOf)
    {
        return new PatchDataMessage
        {
            importantData = Entry(data.importantData, PersistedDataFlags.ImportantData),
            characterData = Entry(data.characterData, PersistedDataFlags.CharacterData),
            questProgressData = Entry(data.questProgressData, PersistedDataFlags.QuestProgressData),
            mapProgressData = Entry(data.mapProgressData, PersistedDataFlags.MapProgressData),
        };

        PatchDataEntry Entry<T>(T? part, PersistedDataFlags flag) where T : BaseSaveData<T> =>
            new() { value = parts.HasFlag(flag) ? part?.GetSaveData() ?? "" : "", version = versionOf(typeof(T)) };
    }
}

public sealed class PatchDataEntry
{
    /// <summary>The part's JSON text; empty if it isn't sent.</summary>
    public string value = "";

    public int version;
    public string content_type = "application/json";
}

/// <summary>The answer to an upload.</summary>
public sealed class PatchResponseMessage : PartsMessage<ResponseData>
{
    public override string ToString() =>
        string.Concat(ByKey().Select(static part => $"  {part.Key} : {part.Value.version} "));
}

public sealed class ResponseData
{
    public string? value;

    /// <summary>The part's new version; 0 if it was not changed.</summary>
    public int version;

    public string? content_type, timestamp;
}
