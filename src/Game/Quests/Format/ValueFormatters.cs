/*
 * Writes and reads the values inside records. Formatter.Of finds enums, lists and the text map in
 * the formatter table, and falls back to ScalarFormatter.Find for the plain types. Values travel
 * boxed as object, so each formatter has to return exactly the type that the member or list
 * expects. Nil gives null for a text, list or map, but fails for a number, flag, time or enum.
 */
using System.Collections;
using MessagePack;

namespace Purlpaws.QuestFormat;

// What records are made of: numbers, texts, enums, lists and the one map.

/// <summary>
/// Numbers, texts and flags, written in the shortest form. A 32-bit member refuses the 64-bit forms, even of a small
/// number.
/// </summary>
sealed class ScalarFormatter(Type type) : Formatter(type)
{
    static readonly Type[] known =
        [typeof(int), typeof(long), typeof(bool), typeof(float), typeof(string), typeof(DateTime)];

    /// <summary>
    /// Picks the branch when reading, where there is no value yet whose type could tell.
    /// </summary>
    readonly TypeCode code = Type.GetTypeCode(type);

    /// <summary>
    /// Null for other types, upon which Formatter.Of throws. Each call creates a new formatter;
    /// records and lists keep the one they got.
    /// </summary>
    public static ScalarFormatter? Find(Type type) => known.Contains(type) ? new ScalarFormatter(type) : null;

    /// <summary>
    /// Also reads the tags of unions and the numbers of enums, so the 64-bit forms are refused
    /// there, too.
    /// </summary>
    public static int ReadInt(ref MessagePackReader reader) =>
        reader.NextCode is MessagePackCode.Int64 or MessagePackCode.UInt64
            ? throw Unexpected(reader.NextCode, "a 32-bit integer") : reader.ReadInt32();

    public override void Serialize(ref MessagePackWriter writer, object? value)
    {
        // Goes by the value's own type, not by the declared one. A null string matches no case and
        // reaches the default, which writes nil.
        switch (value)
        {
            case int number: writer.Write(number); break;
            case long number: writer.Write(number); break;
            case bool flag: writer.Write(flag); break;
            case float number: writer.Write(number); break;
            case DateTime time: writer.Write(time); break;
            default: writer.Write((string?)value); break;
        }
    }

    public override object? Deserialize(ref MessagePackReader reader) => code switch
    {
        TypeCode.Int32 => ReadInt(ref reader),
        TypeCode.Int64 => reader.ReadInt64(),
        TypeCode.Boolean => reader.ReadBoolean(),
        TypeCode.Single when reader.NextCode == MessagePackCode.Float64 =>
            throw Unexpected(reader.NextCode, "a 32-bit float"),
        TypeCode.Single => reader.ReadSingle(),
        TypeCode.DateTime => reader.ReadDateTime(),
        _ => reader.ReadString(),
    };
}

/// <summary>Writes a member of an enumeration as its number. A number without a member is accepted, too.</summary>
sealed class EnumFormatter<T>() : Formatter(typeof(T)) where T : Enum
{
    /// <summary>
    /// A value beyond the range of int throws an OverflowException instead of being cut off.
    /// </summary>
    public override void Serialize(ref MessagePackWriter writer, object? value) => writer.Write(Convert.ToInt32(value));

    /// <summary>
    /// Returns a boxed T, not a boxed int, so that ChipIdentityFormatter, for instance, can unbox
    /// it as ChipType?.
    /// </summary>
    public override object Deserialize(ref MessagePackReader reader) =>
        Enum.ToObject(Type, ScalarFormatter.ReadInt(ref reader));
}

sealed class ListFormatter<T>() : Formatter(typeof(List<T>))
{
    /// <summary>
    /// Looked up at first use, because the table of formatters contains this formatter and isn't
    /// ready while it is being created.
    /// </summary>
    Formatter Element => field ??= Of(typeof(T));

    public override void Serialize(ref MessagePackWriter writer, object? value)
    {
        // Only null becomes nil; an empty list is written as an array of length 0 and comes back
        // empty.
        if (value is not IList list)
        {
            writer.WriteNil();
            return;
        }
        writer.WriteArrayHeader(list.Count);
        foreach (object? element in list) Element.Serialize(ref writer, element);
    }

    public override object? Deserialize(ref MessagePackReader reader)
    {
        if (reader.TryReadNil()) return null;
        // It grows with what is really there, not with what the header claims.
        IList list = new List<T>();
        // Null elements are added as well, so the others keep their positions. The list itself
        // doesn't count towards the nesting depth here; records and unions count it in ReadNested.
        for (int left = reader.ReadArrayHeader(); left > 0; left--) list.Add(Element.Deserialize(ref reader));
        return list;
    }
}

sealed class TextMapFormatter() : Formatter(typeof(Dictionary<string, string>))
{
    public override void Serialize(ref MessagePackWriter writer, object? value)
    {
        if (value is not Dictionary<string, string> map)
        {
            writer.WriteNil();
            return;
        }
        writer.WriteMapHeader(map.Count);
        foreach (var (key, text) in map)
        {
            writer.Write(key);
            writer.Write(text);
        }
    }

    public override object? Deserialize(ref MessagePackReader reader)
    {
        if (reader.TryReadNil()) return null;
        var map = new Dictionary<string, string?>();
        // If a key occurs twice, the last text wins. A nil key is refused, while a nil text is
        // kept as null.
        for (int left = reader.ReadMapHeader(); left > 0; left--)
            map[reader.ReadString() ?? throw Unexpected(MessagePackCode.Nil, "a key")] = reader.ReadString();
        return map;
    }
}
