using MessagePack;

namespace Purlpaws.QuestFormat;

/// <summary>The document "all_quests": one MessagePack array of quests.</summary>
public static class QuestDocument
{
    /// <summary>
    /// Reads the quests; null for a nil document. A quest, condition, trigger or reward that is nil, or of a kind that
    /// the game doesn't know, is null in its place; so is every text and list whose key is missing.
    /// </summary>
    /// <exception cref="MessagePackSerializationException">It is broken; the inner exception says how.</exception>
    public static List<Quest>? Read(ReadOnlyMemory<byte> bytes)
    {
        AssetUtils.EnsureMessagePackCompositeResolver();
        return MessagePackSerializer.Deserialize<List<Quest>?>(bytes);
    }

    public static byte[] Write(List<Quest> quests)
    {
        AssetUtils.EnsureMessagePackCompositeResolver();
        return MessagePackSerializer.Serialize(quests);
    }
}
