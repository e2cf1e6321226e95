using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Runtime.CompilerServices;

namespace Purlpaws.Tests;

/// <summary>
/// Tells the files that code was written in, such as "src/Game/Core/Core.cs", as its assembly's symbols know them. What
/// the compiler adds has none.
/// </summary>
public sealed class SourceFiles(Assembly assembly)
{
    // The compiler's mark for the files of types without code, such as an enumeration.
    static readonly Guid typesFiles = new("932E74BC-DBA9-4478-8D46-0F32A7BAB3D3");

    readonly MetadataReader symbols = MetadataReaderProvider
        .FromPortablePdbStream(File.OpenRead(Path.ChangeExtension(assembly.Location, ".pdb"))).GetMetadataReader();

    public IEnumerable<string> Of(Type type) =>
        Paths(References.MembersOf(type).OfType<MethodBase>().SelectMany(FilesWithCode).Concat(FilesWithoutCode(type)));

    /// <summary>Mostly one, but a constructor also sets the fields that the other files of its type declare.</summary>
    public IEnumerable<string> Of(MethodBase method) => Paths(FilesWithCode(method));

    IEnumerable<string> Paths(IEnumerable<DocumentHandle> files) =>
        from file in files.Distinct()
        let path = symbols.GetString(symbols.GetDocument(file).Name).Replace('\\', '/')
        where !path.Contains("/obj/")
        select path[(path.LastIndexOf("/src/") + 1)..];

    IEnumerable<DocumentHandle> FilesWithCode(MethodBase method)
    {
        var handle = (MethodDefinitionHandle)MetadataTokens.EntityHandle(method.MetadataToken);
        var code = symbols.GetMethodDebugInformation(handle);
        if (!code.Document.IsNil) return [code.Document];
        // The lines of a routine are in a type of its own.
        if (method.GetCustomAttribute<StateMachineAttribute>() is { StateMachineType: var routine })
            return FilesWithCode(routine.GetMethod("MoveNext", BindingFlags.Instance | BindingFlags.NonPublic)!);
        return code.SequencePointsBlob.IsNil ? [] : code.GetSequencePoints().Select(static point => point.Document);
    }

    IEnumerable<DocumentHandle> FilesWithoutCode(Type type) =>
        from handle in symbols.GetCustomDebugInformation(MetadataTokens.EntityHandle(type.MetadataToken))
        let note = symbols.GetCustomDebugInformation(handle)
        where symbols.GetGuid(note.Kind) == typesFiles
        from file in Files(symbols.GetBlobReader(note.Value))
        select file;

    static List<DocumentHandle> Files(BlobReader list)
    {
        var files = new List<DocumentHandle>();
        while (list.RemainingBytes > 0) files.Add(MetadataTokens.DocumentHandle(list.ReadCompressedInteger()));
        return files;
    }
}
