/*
 * Converts the voice configuration to and from NRBF records. Read lets NrbfDecoder parse the bytes
 * and picks the values out by member name, while Write has a Writer put out the records by hand.
 * Both take type and member names from the code, so renaming one changes the format. Nothing in
 * the stream can be skipped or swapped: the order of the writes is the format.
 */
using System.Formats.Nrbf;

namespace Purlpaws;

/// <summary>
/// The voices in the published binary format MS-NRBF. .NET reads its records and loads no types that a file names.
/// </summary>
static class VoiceConfigFormat
{
    /// <summary>Reads the configuration; null if the data holds another type. Throws what the reader throws.</summary>
    public static LanguageVoiceConfig? Read(byte[] bytes)
    {
        var root = NrbfDecoder.Decode(new MemoryStream(bytes)) as ClassRecord;
        // A top record that is no class leaves root null, and null differs from true, so that ends
        // here too.
        if (root?.TypeNameMatches(typeof(LanguageVoiceConfig)) != true) return null;
        var table = root.GetArrayRecord(nameof(LanguageVoiceConfig.data)) as SZArrayRecord<SerializationRecord>;
        return new LanguageVoiceConfig
        {
            apiKey = root.GetString(nameof(LanguageVoiceConfig.apiKey)),
            data = table == null ? null
                : Array.ConvertAll(table.GetArray(), static entry => ReadEntry((ClassRecord)entry!)),
        };
    }

    static LanguageVoiceData ReadEntry(ClassRecord entry)
    {
        var voice = entry.GetClassRecord(nameof(LanguageVoiceData.voiceData));
        return new LanguageVoiceData(entry.GetString(nameof(LanguageVoiceData.languageTranslationKey))!, new VoiceData(
            voice?.GetString(nameof(VoiceData.languageCode)), voice?.GetString(nameof(VoiceData.name))));
    }

    public static byte[] Write(LanguageVoiceConfig config)
    {
        var writer = new Writer();
        writer.Write(config);
        return writer.Bytes;
    }

    /// <summary>Numbers each object, and describes each type the first time that it comes.</summary>
    sealed class Writer
    {
        /// <summary>
        /// Fixed ids, which records use to point at each other. All other objects count on from the
        /// last of them.
        /// </summary>
        const int RootId = 1, LibraryId = 2, TableId = 3;

        readonly MemoryStream stream = new();
        readonly BinaryWriter output;
        /// <summary>
        /// For each type, the id of the object that carried its description.
        /// </summary>
        readonly Dictionary<Type, int> described = new();
        int lastId = TableId;

        public Writer() => output = new BinaryWriter(stream);

        public byte[] Bytes => stream.ToArray();

        /// <summary>
        /// The values are the format's record bytes. Unnumbered ones count on from the one before,
        /// so Text is 6 and Library 12, and a new name in between would shift them.
        /// </summary>
        enum Record : byte { Header, Again, Class = 5, Text, Array, Reference = 9, Null, End, Library }

        enum Kind : byte { Text = 1, Class = 4 }

        public void Write(LanguageVoiceConfig config)
        {
            Begin(Record.Header, RootId, -1, 1, 0);
            Begin(Record.Library, LibraryId);
            output.Write(typeof(LanguageVoiceConfig).Assembly.GetName().Name!);

            BeginObject(typeof(LanguageVoiceConfig), RootId, (nameof(config.apiKey), typeof(string)),
                (nameof(config.data), typeof(LanguageVoiceData[])));
            Write(config.apiKey);
            if (config.data == null) Begin(Record.Null);
            else
            {
                // The root holds only a reference to the array, which follows as a record of its
                // own under the same id.
                Begin(Record.Reference, TableId);
                Begin(Record.Array, TableId);
                // The shape of the array: 0 for a plain one, then its single dimension, then its
                // length.
                output.Write((byte)0);
                output.Write(1);
                output.Write(config.data.Length);
                output.Write((byte)Kind.Class);
                WriteType(typeof(LanguageVoiceData));
                foreach (var entry in config.data) Write(entry);
            }
            Begin(Record.End);
        }

        void Write(LanguageVoiceData entry)
        {
            // With no null texts, the API key has id 4, the first entry 5, its key 6, its voice 7
            // and the voice's texts 8 and 9, so the second entry gets 10.
            BeginObject(typeof(LanguageVoiceData), ++lastId, (nameof(entry.languageTranslationKey), typeof(string)),
                (nameof(entry.voiceData), typeof(VoiceData)));
            Write(entry.languageTranslationKey);
            BeginObject(typeof(VoiceData), ++lastId, (nameof(VoiceData.languageCode), typeof(string)),
                (nameof(VoiceData.name), typeof(string)));
            Write(entry.voiceData.languageCode);
            Write(entry.voiceData.name);
        }

        void Write(string? text)
        {
            if (text == null)
            {
                Begin(Record.Null);
                return;
            }
            Begin(Record.Text, ++lastId);
            output.Write(text);
        }

        void BeginObject(Type type, int id, params ReadOnlySpan<(string Name, Type Type)> members)
        {
            // Only the first object of a type describes it. A later one gives its own id and that
            // of the first: entry 10 points to entry 5 for its member names and kinds.
            if (!described.TryAdd(type, id))
            {
                Begin(Record.Again, id, described[type]);
                return;
            }
            Begin(Record.Class, id);
            output.Write(type.FullName!);
            output.Write(members.Length);
            // The format wants all names, then all kinds, then the details of the kinds that need
            // them, hence three passes. Texts need no details.
            foreach (var (name, _) in members) output.Write(name);
            foreach (var (_, kind) in members) output.Write((byte)(kind == typeof(string) ? Kind.Text : Kind.Class));
            foreach (var (_, kind) in members)
                if (kind != typeof(string)) WriteType(kind);
            output.Write(LibraryId);
        }

        void WriteType(Type type)
        {
            output.Write(type.FullName!);
            output.Write(LibraryId);
        }

        void Begin(Record record, params ReadOnlySpan<int> numbers)
        {
            output.Write((byte)record);
            foreach (int number in numbers) output.Write(number);
        }
    }
}
