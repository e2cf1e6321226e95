using System.Text.Json.Serialization;

namespace Purlpaws.SaveData;

/// <summary>What a change concerns; each kind has its own part of the save document.</summary>
public enum ESaveCaterogy
{
    Common = 0,
    Important = 1,
    Character = 2,
    MapProgress = 3,
    Quest = 4,
}

/// <summary>Parts of the save document. The bit of a category is 1 shifted by the category.</summary>
[Flags]
public enum PersistedDataFlags
{
    None = 0,
    CommonData = 1,
    LocalData = CommonData,
    ImportantData = 2,
    CharacterData = 4,
    MapProgressData = 8,
    QuestProgressData = 16,
    All = -1,
}

/// <summary>
/// All that the game remembers of a player, in five parts. Whoever changes something here tells the
/// <see cref="SaveGameAssistant"/>. A synchronisation can replace the whole document: keep no part of it, ask the
/// profile each time. A stored document that lacks a part is damaged: half a player's progress would fit nothing.
/// </summary>
public sealed class PersistedData
{
    /// <summary>The part that stays on this device and is not sent to the backend.</summary>
    [JsonRequired] public CommonData commonData = new();

    [JsonRequired] public ImportantData importantData = new();
    [JsonRequired] public CharacterData characterData = new();
    [JsonRequired] public QuestProgressData questProgressData = new();
    [JsonRequired] public MapProgressData mapProgressData = new();

    /// <summary>The document has none of the parts that the backend stores.</summary>
    [JsonIgnore]
    public bool RemoteDataIsNull =>
        importantData is null && characterData is null && questProgressData is null && mapProgressData is null;

    /// <summary>Resets everything to the values of a new player. Collections are emptied, not replaced.</summary>
    public void Clear()
    {
        commonData.Clear();
        importantData.Clear();
        characterData.Clear();
        questProgressData.Clear();
        mapProgressData.Clear();
        UnknownMembers.Forget(this);
    }

    public IDirtable Part(ESaveCaterogy category) => category switch
    {
        ESaveCaterogy.Common => commonData,
        ESaveCaterogy.Important => importantData,
        ESaveCaterogy.Character => characterData,
        ESaveCaterogy.MapProgress => mapProgressData,
        ESaveCaterogy.Quest => questProgressData,
        _ => throw new ArgumentOutOfRangeException(nameof(category), category, null),
    };

    /// <summary>Takes doubles out of the lists of quests and achievements.</summary>
    public void Validate()
    {
        var quests = questProgressData;
        foreach (var guids in new[]
                 {
                     quests.newQuestsGUIDs, quests.completedQuestsGUIDs, quests.activeQuestsGUIDs,
                     quests.consumedQuestsGUIDs, quests.completedAchievements, quests.consumedAchievements,
                 })
        {
            var seen = new HashSet<string>();
            guids.RemoveAll(guid => !seen.Add(guid));
        }
    }
}
