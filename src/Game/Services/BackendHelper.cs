namespace Purlpaws;

/// <summary>The save as the backend gets it: a text for each part.</summary>
static class BackendHelper
{
    public static Dictionary<string, string> Texts(PersistedData data, PersistedDataFlags parts)
    {
        var texts = new Dictionary<string, string>();
        if (parts.HasFlag(PersistedDataFlags.ImportantData)) texts["importantData"] = data.importantData.GetSaveData();
        if (parts.HasFlag(PersistedDataFlags.CharacterData)) texts["characterData"] = data.characterData.GetSaveData();
        if (parts.HasFlag(PersistedDataFlags.MapProgressData))
            texts["mapProgressData"] = data.mapProgressData.GetSaveData();
        if (parts.HasFlag(PersistedDataFlags.QuestProgressData))
            texts["questProgressData"] = data.questProgressData.GetSaveData();
        return texts;
    }

    public static PersistedData Document(IReadOnlyDictionary<string, string> texts)
    {
        var document = Snapshot.Of(new PersistedData
        {
            importantData = Read<ImportantData>(texts, "importantData"),
            characterData = Read<CharacterData>(texts, "characterData"),
            mapProgressData = Read<MapProgressData>(texts, "mapProgressData"),
            questProgressData = Read<QuestProgressData>(texts, "questProgressData"),
        });
        document.Validate();
        return document;
    }

    /// <summary>Logs what an upload of these parts sends.</summary>
    public static void PrintPatchMessage(PersistedData data, PersistedDataFlags parts) =>
        EngineLog.Info(DotNetJsonParser.Serialize(Texts(data, parts), indented: true));

    static T Read<T>(IReadOnlyDictionary<string, string> texts, string key) where T : BaseSaveData<T> =>
        BaseSaveData<T>.Deserialize(texts.GetValueOrDefault(key))
            ?? throw new InvalidDataException($"There is no {key}");
}
