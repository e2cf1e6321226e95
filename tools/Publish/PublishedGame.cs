using System.Buffers.Binary;
using System.Reflection.PortableExecutable;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Purlpaws.Tools;

/// <summary>A folder that goes to players of one system.</summary>
sealed partial class PublishedGame(string system, string folder)
{
    public static readonly string[] Systems = ["linux-x64", "win-x64", "osx-arm64", "osx-x64"];

    /// <summary>The folder of the libraries, and on a Mac of the program, too.</summary>
    readonly string home = Path.Combine(folder, IsMac(system) ? "Purlpaws.app/Contents/MacOS" : "game");

    public long Megabytes => Files(folder).Sum(static file => new FileInfo(file).Length) >> 20;

    public IEnumerable<string> FindFaults() =>
    [
        .. FindMissingLibraries(), .. FindForeignCode(), .. FindDebugFiles(), .. FindBuildersFolder(),
        .. CompareContent(),
        .. CheckMacInfo(),
    ];

    /// <summary>Symbols may be missing: the game starts without them.</summary>
    IEnumerable<string> FindMissingLibraries() =>
        from file in NeededFiles().Select(static needed => needed.File)
            .Append(IsMac(system) ? "Purlpaws" : system.StartsWith("win") ? "../Purlpaws.exe" : "../Purlpaws")
        where !file.EndsWith(".pdb") && !File.Exists(Path.Combine(home, file))
        select $"{file} is missing";

    /// <summary>The libraries that the program needs, and the package of each, as .NET has written them down.</summary>
    List<(string Package, string File)> NeededFiles()
    {
        using var needs = JsonDocument.Parse(File.ReadAllBytes(Path.Combine(home, "Purlpaws.deps.json")));
        return [.. from target in needs.RootElement.GetProperty("targets").EnumerateObject()
                   from package in target.Value.EnumerateObject()
                   from kind in package.Value.EnumerateObject()
                   where kind.Name is "runtime" or "native"
                   from file in kind.Value.EnumerateObject()
                   select (package.Name, Path.GetFileName(file.Name))];
    }

    IEnumerable<string> FindForeignCode() =>
        from file in Files(folder)
        let systems = SystemsOf(file)
        where systems != null && !systems.Contains(system)
        let others = systems.Length == 0 ? "another system" : string.Join(", ", systems)
        select $"{Path.GetFileName(file)} is for {others}";

    IEnumerable<string> FindDebugFiles() =>
        from file in Files(folder)
        where DebugFile().IsMatch(Path.GetFileName(file))
        select $"{Path.GetFileName(file)} is of no use to a player";

    /// <summary>The folder's path may have its owner's name in it.</summary>
    IEnumerable<string> FindBuildersFolder()
    {
        byte[] builder = Encoding.UTF8.GetBytes(Directory.GetCurrentDirectory());
        return from file in Directory.GetFiles(folder, "Purlpaws*", SearchOption.AllDirectories)
               where File.ReadAllBytes(file).AsSpan().IndexOf(builder) >= 0
               select $"{Path.GetFileName(file)} names the folder in which it was built";
    }

    IEnumerable<string> CompareContent()
    {
        var wanted = Read("content").Where(static file => !MakersFile().IsMatch(file.Key)).ToDictionary();
        var found = Read(Path.Combine(home, "content"));
        return wanted.Except(found).Select(static file => $"content/{file.Key} is missing or another one")
            .Concat(found.Keys.Except(wanted.Keys).Select(static file => $"content/{file} doesn't belong to the game"));

        static Dictionary<string, long> Read(string folder) => Files(folder).ToDictionary(
            file => Path.GetRelativePath(folder, file).Replace('\\', '/'), static file => new FileInfo(file).Length);
    }

    /// <summary>A Mac tells the game only of languages that Info.plist lists.</summary>
    IEnumerable<string> CheckMacInfo()
    {
        if (!IsMac(system)) return [];
        var info = XDocument.Load(Path.Combine(folder, "Purlpaws.app", "Contents", "Info.plist"));
        var offered = info.Descendants("array").Elements("string")
            .Select(static code => LocaleConverter.GetLocaleMapping(code.Value, languages: null)?.Language);
        return new LocalizationAssistant().languages.Except(offered).Select(static name => $"Info.plist lacks {name}");
    }

    /// <summary>Whose machines run a file, by its first bytes. Null if it is no program, or one for all.</summary>
    static string[]? SystemsOf(string path)
    {
        using var file = File.OpenRead(path);
        Span<byte> head = stackalloc byte[256];
        if (file.ReadAtLeast(head, head.Length, throwOnEndOfStream: false) < head.Length) return null;
        switch (BinaryPrimitives.ReadUInt32BigEndian(head))
        {
            case 0x7F454C46:
                return BinaryPrimitives.ReadUInt16LittleEndian(head[18..]) == 62 ? ["linux-x64"] : [];
            case 0xCFFAEDFE:
                return MacOf(BinaryPrimitives.ReadUInt32LittleEndian(head[4..]));
            // Several in one file.
            case 0xCAFEBABE:
                var systems = new List<string>();
                for (int i = 0; i < BinaryPrimitives.ReadInt32BigEndian(head[4..]); i++)
                    systems.AddRange(MacOf(BinaryPrimitives.ReadUInt32BigEndian(head[(8 + 20 * i)..])));
                return [.. systems];
            case var start when start >> 16 != 0x4D5A:
                return null;
        }

        file.Position = 0;
        using var library = new PEReader(file);
        // Compiled only when it runs.
        if (library.PEHeaders.CorHeader is { ManagedNativeHeaderDirectory.Size: 0 }) return null;
        return (int)library.PEHeaders.CoffHeader.Machine switch
        {
            0x8664 => ["win-x64"],
            // .NET's own libraries for other systems have that system's sign mixed into the machine's.
            0x8664 ^ 0x7B79 => ["linux-x64"],
            0x8664 ^ 0x4644 => ["osx-x64"],
            0xAA64 ^ 0x4644 => ["osx-arm64"],
            _ => [],
        };

        static string[] MacOf(uint processor) => processor switch
        {
            0x0100000C => ["osx-arm64"],
            0x01000007 => ["osx-x64"],
            _ => [],
        };
    }

    static bool IsMac(string system) => system.StartsWith("osx");

    static string[] Files(string folder) => Directory.GetFiles(folder, "*", SearchOption.AllDirectories);

    [GeneratedRegex(@"\.(pdb|dbg|dwarf|md)$|^(lib)?mscord|^createdump|DiaSymReader")]
    private static partial Regex DebugFile();

    /// <summary>Notes, the recipes of sounds, boards for tests, and what bots play.</summary>
    [GeneratedRegex(@"\.(md|abc|sox)$|^levels/test/|^settings/debug/")]
    private static partial Regex MakersFile();
}
