/*
 * Translates between the save document and the texts that the backend keeps, one for each of four
 * parts. Texts writes the parts that are asked for, and Document reads all four back through Read
 * and validates the result. Both use the same keys, so what one writes the other finds.
 */
namespace Purlpaws;

/// <summary>The save as the backend gets it: a text for each part, under its name in the document.</summary>
static class BackendHelper
{
    /// <summary>
    /// The keys are the names of the document's fields, so renaming a field also changes its key,
    /// and texts stored under the old one are no longer found.
    /// </summary>
    const string Important = nameof(PersistedData.importantData), Character = nameof(PersistedData.characterData),
        MapProgress = nameof(PersistedData.mapProgressData), QuestProgress = nameof(PersistedData.questProgressData);

    public static readonly IReadOnlyList<string> PartKeys = [Important, Character, MapProgress, QuestProgress];

    public static string GetTovariURL() => ServerApi.FormatURL(ServerApi.TovariUri, PurlpawsEnvironment.envType);

    /// <summary>
    /// Parts without their flag are left out, not sent empty; with no flags the result is an empty
    /// dictionary.
    /// </summary>
    public static Dictionary<string, string> Texts(PersistedData data, PersistedDataFlags parts)
    {
        var texts = new Dictionary<string, string>();
        if (parts.HasFlag(PersistedDataFlags.ImportantData)) texts[Important] = data.importantData.GetSaveData();
        if (parts.HasFlag(PersistedDataFlags.CharacterData)) texts[Character] = data.characterData.GetSaveData();
        if (parts.HasFlag(PersistedDataFlags.MapProgressData)) texts[MapProgress] = data.mapProgressData.GetSaveData();
        if (parts.HasFlag(PersistedDataFlags.QuestProgressData))
            texts[QuestProgress] = data.questProgressData.GetSaveData();
        return texts;
    }

    /// <summary>
    /// Needs all four parts: if one cannot be read, Read throws and there is no document at all. In
    /// a fetch, AccountAssistant.Ask catches that and the caller gets null.
    /// </summary>
    public static PersistedData Document(IReadOnlyDictionary<string, string> texts)
    {
        var document = Snapshot.Of(new PersistedData
        {
            importantData = Read<ImportantData>(texts, Important),
            characterData = Read<CharacterData>(texts, Character),
            mapProgressData = Read<MapProgressData>(texts, MapProgress),
            questProgressData = Read<QuestProgressData>(texts, QuestProgress),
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
