using System.Text.Json;
using System.Text.Json.Nodes;
using Purlpaws.SaveData;

namespace Purlpaws.Tools;

/// <summary>
/// What the player would find on another device. Whoever changes a part of the save has to say so with
/// <see cref="SaveGameAssistant.Save"/>; a change that nobody tells of stays on the device where it was made.
/// </summary>
public static class SecondDevice
{
    /// <summary>Seconds in which a change may still be told.</summary>
    const double Grace = 3;

    /// <summary>
    /// Data that changes by being looked at, or that only statistics need. It may differ between the devices.
    /// </summary>
    static readonly string[] passedOver =
        ["lastSave", "levelData", "playerTrackerData", "analytics", "recentlyUpdatedQuestGuids"];

    /// <summary>Leaves the game for a moment, so that it sends all that it knows to be new.</summary>
    /// <returns>What the other device would lack all the same.</returns>
    public static IReadOnlyList<string> FindLacks()
    {
        var lacks = Compare();
        if (lacks.Count == 0) return lacks;
        Play(Grace);
        return [.. lacks.Intersect(Compare())];
    }

    static List<string> Compare()
    {
        if (Core.GetOrDefault<SaveGameAssistant>() is not { IsPersistedDataSynchronized: true } saves) return [];
        Device.TellPause(true);
        StepUntil(() => saves.lastSaveRequestCompleted);
        Device.TellPause(false);

        var saved = saves.userProfile.persistedData;
        return
        [
            .. Lacks(HeadVersionCollection.Important, saved.importantData, PersistedDataFlags.ImportantData),
            .. Lacks(HeadVersionCollection.Character, saved.characterData, PersistedDataFlags.CharacterData),
            .. Lacks(HeadVersionCollection.MapProgress, saved.mapProgressData, PersistedDataFlags.MapProgressData),
            .. Lacks(HeadVersionCollection.QuestProgress, saved.questProgressData,
                PersistedDataFlags.QuestProgressData),
        ];

        IEnumerable<string> Lacks<T>(string key, T part, PersistedDataFlags flag) where T : BaseSaveData<T>
        {
            // The part will be sent, so the other device lacks nothing.
            if (part.IsDirty || saved.commonData.unsentParts.HasFlag(flag)) return [];
            if (LocalBackend.Open().Fetch(saved.importantData.playerOrvantaId ?? "", key) is not { } sent) return [];
            var (here, there) = (Members(part.GetSaveData()), Members(sent.Text));
            return here.Where(member => !passedOver.Contains(member.Key)
                    && !JsonNode.DeepEquals(Worth(member.Value), Worth(there[member.Key])))
                .Select(member => $"Another device would not get the newest '{key}.{member.Key}'");
        }
    }

    static JsonObject Members(string json) => JsonNode.Parse(json)!.AsObject();

    /// <summary>The document without entries that say no more than their absence would.</summary>
    static JsonNode? Worth(JsonNode? node)
    {
        switch (node)
        {
            case JsonObject record:
                var members = record.Select(static it => KeyValuePair.Create(it.Key, Worth(it.Value)))
                    .Where(static it => it.Value != null).ToList();
                return members.Count == 0 ? null : new JsonObject(members);
            case JsonArray list:
                return list.Count == 0 ? null : new JsonArray([.. list.Select(Worth)]);
            default:
                bool isNothing = node == null || node.GetValueKind() == JsonValueKind.False
                    || node.ToJsonString() is "0" or "\"\"";
                return isNothing ? null : node!.DeepClone();
        }
    }
}
