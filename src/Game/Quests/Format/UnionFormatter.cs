using MessagePack;

namespace Purlpaws.QuestFormat;

/// <summary>
/// One of several kinds, as [tag, record]. A kind without a tag is written as nil, and an unknown tag is read as null:
/// an older game gets through a newer document.
/// </summary>
/// <param name="storedName">What the failure calls the union.</param>
/// <param name="keyToJumpMap">The kinds by tag. Documents hold these numbers: add at the end only.</param>
abstract class UnionFormatter<T>(string storedName, params Type[] keyToJumpMap) : Formatter(typeof(T))
{
    readonly Dictionary<Type, int> typeToKeyAndJumpMap =
        keyToJumpMap.Index().ToDictionary(static kind => kind.Item, static kind => kind.Index);

    public override void Serialize(ref MessagePackWriter writer, object? value)
    {
        if (value == null || !typeToKeyAndJumpMap.TryGetValue(value.GetType(), out int tag))
        {
            writer.WriteNil();
            return;
        }
        writer.WriteArrayHeader(2);
        writer.Write(tag);
        Of(keyToJumpMap[tag]).Serialize(ref writer, value);
    }

    public override object? Deserialize(ref MessagePackReader reader)
    {
        if (reader.TryReadNil()) return null;
        if (reader.ReadArrayHeader() != 2)
            throw new InvalidOperationException($"Invalid Union data was detected. Type:global::{storedName}");
        int tag = ScalarFormatter.ReadInt(ref reader);
        if (tag >= 0 && tag < keyToJumpMap.Length) return ReadNested(Of(keyToJumpMap[tag]), ref reader);
        Skip(ref reader);
        return null;
    }
}
