using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Purlpaws.Tests;

/// <summary>Tells the files that a type was written in, as its assembly's symbols know them.</summary>
public sealed class SourceFiles(Assembly assembly)
{
    // The compiler's mark for the files of types without code, such as an enumeration.
    static readonly Guid typesFiles = new("932E74BC-DBA9-4478-8D46-0F32A7BAB3D3");

    readonly MetadataReader symbols = MetadataReaderProvider
        .FromPortablePdbStream(File.OpenRead(Path.ChangeExtension(assembly.Location, ".pdb"))).GetMetadataReader();

    public IEnumerable<string> Of(Type type) => type
        .GetMembers(BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance | BindingFlags.DeclaredOnly)
        .OfType<MethodBase>()
        .Select(method => symbols.GetMethodDebugInformation((MethodDefinitionHandle)MetadataTokens.EntityHandle(method.MetadataToken)).Document)
        .Concat(FilesWithoutCode(type)).Where(static file => !file.IsNil).Distinct()
        .Select(file => symbols.GetString(symbols.GetDocument(file).Name).Replace('\\', '/'));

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
