using System.Buffers;
using System.Reflection;
using System.Text;
using MessagePack;

namespace Purlpaws.QuestFormat;

/// <summary>A key of a record. It is the name of a public field or property, unless it names another.</summary>
/// <param name="IsDropped">Its value is written, and checked when read, but never assigned.</param>
readonly record struct RecordKey(string Name, string? Member = null, bool IsDropped = false)
{
    public static implicit operator RecordKey(string name) => new(name);
}

/// <summary>
/// A record as a map of its keys, written in their order. Reading takes them in any order and skips unknown ones. A
/// missing key gives its member 0, false or null, whatever the constructor has set.
/// </summary>
abstract class RecordFormatter(Type type, RecordKey[] keys) : Formatter(type)
{
    // Not in the constructor: conditions contain conditions, so the table of formatters has to stand first.
    protected Member[] Members => field ??= Array.ConvertAll(keys, key => new Member(Type, key));

    public override void Serialize(ref MessagePackWriter writer, object? value)
    {
        if (value == null)
        {
            writer.WriteNil();
            return;
        }
        writer.WriteMapHeader(Members.Length);
        foreach (var member in Members)
        {
            writer.WriteString(member.Utf8Key);
            member.Formatter.Serialize(ref writer, member.Get(value));
        }
    }

    public override object? Deserialize(ref MessagePackReader reader)
    {
        if (reader.TryReadNil()) return FromNil();
        var values = new object?[Members.Length];
        for (int entry = 0, count = reader.ReadMapHeader(); entry < count; entry++)
        {
            int index = IndexOf(ReadKey(ref reader), likely: entry);
            if (index < 0) Skip(ref reader);
            else values[index] = ReadNested(Members[index].Formatter, ref reader);
        }
        return Make(values);
    }

    protected virtual object? FromNil() => null;

    /// <param name="values">In the keys' order; null for a missing one.</param>
    protected virtual object Make(object?[] values)
    {
        // Null only for nullable structs.
        object record = Activator.CreateInstance(Type)!;
        for (int i = 0; i < values.Length; i++)
            if (!Members[i].Key.IsDropped) Assign(record, Members[i], values[i]);
        return record;
    }

    protected virtual void Assign(object record, Member member, object? value) => member.Set(record, value);

    static ReadOnlySpan<byte> ReadKey(ref MessagePackReader reader)
    {
        if (reader.NextMessagePackType != MessagePackType.String) throw Unexpected(reader.NextCode, "a key");
        return reader.TryReadStringSpan(out var key) ? key : reader.ReadStringSequence()?.ToArray();
    }

    int IndexOf(ReadOnlySpan<byte> key, int likely)
    {
        var members = Members;
        if (likely < members.Length && key.SequenceEqual(members[likely].Utf8Key)) return likely;
        for (int i = 0; i < members.Length; i++)
            if (key.SequenceEqual(members[i].Utf8Key)) return i;
        return -1;
    }

    protected sealed class Member
    {
        public readonly RecordKey Key;
        public readonly byte[] Utf8Key;
        public readonly Formatter Formatter;
        public readonly Func<object, object?> Get;

        /// <summary>Sets the member. Null sets a number, a flag or a struct to zero.</summary>
        public readonly Action<object, object?> Set;

        public Member(Type record, RecordKey key)
        {
            (Key, Utf8Key) = (key, Encoding.UTF8.GetBytes(key.Name));
            string name = key.Member ?? key.Name;
            if (record.GetField(name) is FieldInfo field)
                (Formatter, Get, Set) = (Of(field.FieldType), field.GetValue, field.SetValue);
            else if (record.GetProperty(name) is PropertyInfo property)
                (Formatter, Get, Set) = (Of(property.PropertyType), property.GetValue, property.SetValue);
            else throw new MissingMemberException(record.Name, name);
        }
    }
}

abstract class RecordFormatter<T>(params RecordKey[] keys) : RecordFormatter(typeof(T), keys) where T : new();
