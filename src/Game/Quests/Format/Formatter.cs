using MessagePack;
using MessagePack.Formatters;

namespace Purlpaws.QuestFormat;

/// <summary>Writes values of one type, and reads them back. It keeps nothing between two calls.</summary>
abstract class Formatter(Type type)
{
    /// <summary>The deepest nesting of values; a quest needs about six. More would be an attack on the stack.</summary>
    const int MaxDepth = 64;

    public Type Type => type;

    /// <summary>The formatter of a member's declared type.</summary>
    public static Formatter Of(Type type) => GeneratedResolverGetFormatterHelper.GetFormatter(type)
        ?? ScalarFormatter.Find(type) ?? throw new MessagePackSerializationException($"No formatter for {type}");

    public abstract void Serialize(ref MessagePackWriter writer, object? value);
    public abstract object? Deserialize(ref MessagePackReader reader);

    /// <summary>This formatter in the form in which a resolver returns it.</summary>
    public IMessagePackFormatter<T> As<T>() => new Typed<T>(this);

    protected static object? ReadNested(Formatter formatter, ref MessagePackReader reader)
    {
        if (++reader.Depth > MaxDepth) throw new MessagePackSerializationException("Records are nested too deeply");
        object? value = formatter.Deserialize(ref reader);
        reader.Depth--;
        return value;
    }

    /// <summary>Passes over one value. Without recursion, so it may be nested however deeply.</summary>
    protected static void Skip(ref MessagePackReader reader)
    {
        for (long left = 1; left > 0; left--)
        {
            if (reader.NextMessagePackType == MessagePackType.Array) left += reader.ReadArrayHeader();
            else if (reader.NextMessagePackType == MessagePackType.Map) left += 2L * reader.ReadMapHeader();
            else reader.Skip();
        }
    }

    protected static MessagePackSerializationException Unexpected(byte code, string expected) =>
        new($"Expected {expected}, but found {MessagePackCode.ToFormatName(code)}");

    sealed class Typed<T>(Formatter formatter) : IMessagePackFormatter<T>
    {
        public void Serialize(ref MessagePackWriter writer, T value, MessagePackSerializerOptions options) =>
            formatter.Serialize(ref writer, value);

        // Null only where T is a class.
        public T Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options) =>
            (T)formatter.Deserialize(ref reader)!;
    }
}
