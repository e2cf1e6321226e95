using System.Text.Json;
using System.Text.RegularExpressions;
using System.Xml;

namespace Purlpaws.Tools;

/// <summary>
/// Reads all drawings and figures. The game reads each only when it shows it; if one is faulty, it logs that and shows
/// something magenta.
/// </summary>
public static partial class DrawingCheck
{
    /// <summary>Each fault as "file:line: what"; none if the content is sound.</summary>
    public static List<string> FindFaults()
    {
        var garments = ItemTables.Read(new Tables(report: static _ => { })).Select(static made => made.Item)
            .Where(static item => item.itemTag is ItemTag.KnittingItem or ItemTag.ShopItem or ItemTag.Accessory);
        (string Path, Action Read)[] all =
        [
            .. NamesIn("art", ".svg").Select(static name => ($"art/{name}.svg", (Action)(() => ReadArt(name)))),
            .. NamesIn("skeletons", ".json")
                .Select(static name => ($"skeletons/{name}.json", (Action)(() => ReadFigure(name)))),
            .. garments.Select(static item =>
                ($"art/{ItemLooks.DrawingOf(item)}.svg", (Action)(() => GarmentDrawing.Of(item)))),
        ];
        return [.. all.AsParallel().AsOrdered().Select(static one => FaultOf(one.Path, one.Read)).OfType<string>()];
    }

    static IEnumerable<string> NamesIn(string folder, string kind) => ContentFiles.List($"{folder}/**")
        .Where(path => path.EndsWith(kind)).Select(path => path[(folder.Length + 1)..^kind.Length]);

    static void ReadArt(string name)
    {
        string text = ContentFiles.ReadText($"art/{name}.svg");
        ArtRules.Parse(text);
        foreach (Match used in References.Matches(text))
            if (used.Groups[1].Value is var id && id != PatternView.Yarn && !text.Contains($"id=\"{id}\""))
                throw new FormatException($"nothing in it is called '{id}', so what refers to that isn't drawn");
    }

    static void ReadFigure(string name)
    {
        var figure = SkeletonData.Read(name);
        // A skin may show something else in place of the art that is named like it.
        foreach (string art in figure.ArtNames.Where(art => !figure.Skins.Any(art.EndsWith)))
            if (!ContentFiles.Exists($"art/{art.Split('@')[0]}.svg"))
                throw new FormatException($"there is no art '{art}'");
    }

    static string? FaultOf(string path, Action read)
    {
        try
        {
            read();
            return null;
        }
        catch (Exception fault)
        {
            long line = fault switch
            {
                XmlException { LineNumber: > 0 and var number } => number,
                JsonException { LineNumber: { } before } => before + 1,
                _ => 1,
            };
            return $"{new Place(path, (int)line)}: {fault.Message.Replace($"{path}: ", "")}";
        }
    }

    [GeneratedRegex("""(?:url\(|href=")#([^)"]+)""")]
    private static partial Regex References { get; }
}
