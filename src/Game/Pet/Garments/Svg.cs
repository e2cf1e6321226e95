using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Purlpaws;

/// <summary>Reads and writes the little SVG that garments and patterns are put together with.</summary>
static class Svg
{
    public static readonly XNamespace Space = "http://www.w3.org/2000/svg";
    public static readonly XName Defs = Space + "defs";

    public static bool Exists(string art) => ContentFiles.Exists(PathOf(art));

    /// <summary>Reads a file in content/art. If the reader throws, an older copy serves where there is one.</summary>
    public static T Read<T>(string art, Func<string, T> read) => ContentFiles.Read(PathOf(art), read);

    /// <exception cref="FormatException">It is faulty, or would harm.</exception>
    public static XElement Parse(string text)
    {
        try
        {
            return ArtRules.Parse(text);
        }
        catch (XmlException error)
        {
            throw new FormatException(error.Message);
        }
    }

    static string PathOf(string art) => $"art/{art}.svg";

    public static Area ViewBox(XElement root) =>
        Numbers(root, "viewBox") is [var x, var y, > 0 and var w, > 0 and var h]
        ? new Area(x, y, w, h) : throw new FormatException("it has no viewBox");

    public static float[] Numbers(XElement element, string attribute) => Array.ConvertAll(
        ((string?)element.Attribute(attribute) ?? "").Split([' ', ','], StringSplitOptions.RemoveEmptyEntries),
        static number => float.Parse(number, CultureInfo.InvariantCulture));

    /// <summary>A member of an enumeration, written like "hide-left".</summary>
    public static T Choice<T>(XElement element, string attribute, T usual) where T : struct, Enum
    {
        if ((string?)element.Attribute(attribute) is not { } text) return usual;
        return Enum.TryParse(text.Replace("-", ""), ignoreCase: true, out T choice) ? choice
            : throw new FormatException($"{attribute} is '{text}', none of {string.Join(", ", Enum.GetNames<T>())}");
    }

    /// <summary>A whole file that shows a part of the field, each unit of it that large.</summary>
    public static string Document(Area field, float scale, string content) => Text($"""
        <svg xmlns="{Space}" viewBox="0 0 {field.Width * scale} {field.Height * scale}">
        <g transform="scale({scale}) translate({-field.X} {-field.Y})">{content}</g></svg>
        """);

    public static string Rect(Area area, string attributes) =>
        Text($"""<rect x="{area.X}" y="{area.Y}" width="{area.Width}" height="{area.Height}" {attributes}/>""");

    /// <summary>A colour that is seen where the mask is white.</summary>
    public static string Through(string id, Area area, string color, string mask) =>
        Text($"""
            <mask id="{id}" maskUnits="userSpaceOnUse" x="{area.X}" y="{area.Y}" width="{area.Width}"
            height="{area.Height}">{mask}</mask>
            """) + Rect(area, $"""fill="{color}" mask="url(#{id})" """);

    public static string Hex(Color color) => $"#{(uint)color.ToBytes() & 0xFFFFFF:x6}";

    public static string Text(FormattableString text) => FormattableString.Invariant(text);
}
