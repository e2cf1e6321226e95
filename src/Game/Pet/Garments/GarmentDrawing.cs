using System.Globalization;
using System.Xml.Linq;

namespace Purlpaws;

/// <summary>The pictures that are made of one drawing.</summary>
public enum GarmentPiece
{
    /// <summary>The garment as it lies on a table: with its inner side, and its sleeves spread.</summary>
    Flat,

    /// <summary>The part of the garment that is seen on the pet, without the sleeves.</summary>
    Worn,

    /// <summary>The left sleeve on a paw that hangs down, where it grows out of the chest.</summary>
    Sleeve,

    /// <summary>The left sleeve on a raised paw, whose elbow is seen.</summary>
    RaisedSleeve,
}

/// <summary>
/// A file of content/art/garments, whose README tells how it is drawn: plain shapes on the pet's own field, in groups
/// that are the garment's layers. It is only read here; <see cref="GarmentPictures"/> makes sprites of it.
/// </summary>
sealed class GarmentDrawing
{
    readonly XElement root;

    /// <exception cref="FormatException">Says what the artist has to mend.</exception>
    public GarmentDrawing(string name, string svg)
    {
        Name = name;
        root = Svg.Parse(svg);
        Field = Svg.ViewBox(root);
        Groups = [.. root.Elements().Where(static group => IdOf(group).StartsWith(PartNames.Layer))];
        Layers = [.. Groups.Select(IdOf).Where(static id => !id.EndsWith(PartNames.Back)).Order()];
        Ears = Choice("data-ears", HideEar.ShowAll);
        On = Choice("data-on", AccessorySortType.Head);
        Check();
    }

    /// <exception cref="FormatException">It is missing or faulty, or has other layers than the item.</exception>
    public static GarmentDrawing Of(Item item)
    {
        string art = ItemLooks.DrawingOf(item);
        try
        {
            return Svg.Exists(art) ? Svg.Read(art, Draw) : throw new FormatException("there is no such file");
        }
        catch (FormatException fault)
        {
            throw new FormatException($"art/{art}.svg: {fault.Message}");
        }

        GarmentDrawing Draw(string svg)
        {
            var drawing = new GarmentDrawing(art, svg);
            int knitted = item.itemTag == ItemTag.KnittingItem ? item.knittingSettings.values.Count : 0;
            return drawing.Layers.Length == knitted ? drawing
                : throw new FormatException($"it has {drawing.Layers.Length} layers, and the item {knitted}");
        }
    }

    public string Name { get; }

    /// <summary>The view box, in the units of the file: y points down.</summary>
    public Area Field { get; }

    /// <summary>Layers and their backs, from back to front.</summary>
    public XElement[] Groups { get; }

    /// <summary>The names of the layers, by number; none for a garment that is not knitted.</summary>
    public string[] Layers { get; }

    public HideEar Ears { get; }

    /// <summary>The part of the pet that an accessory moves with.</summary>
    public AccessorySortType On { get; }

    public bool HasSleeves => root.Descendants().Any(IsSleeve);

    public IEnumerable<XElement> Everything => root.Elements().Where(static element => element.Name != Svg.Defs);
    public IEnumerable<XElement> Trimmings => Everything.Except(Groups);
    public IEnumerable<XElement> Definitions => root.Elements(Svg.Defs);

    public static string IdOf(XElement group) => (string?)group.Attribute("id") ?? "";
    public static bool IsBack(XElement group) => IdOf(group) == "back" || IdOf(group).EndsWith(PartNames.Back);
    public static bool IsSleeve(XElement element) => (string?)element.Attribute("class") == "sleeve";

    void Check()
    {
        var expected = Enumerable.Range(0, ItemPartParams.MostLayers)
            .Select(static number => PartNames.Layer + number.ToString(CultureInfo.InvariantCulture));
        if (!Layers.SequenceEqual(expected.Take(Layers.Length)))
            throw new FormatException("its layers are not layer_0, layer_1 and layer_2, each once and without a gap");
        foreach (var group in Groups)
        {
            if (!Layers.Contains(IdOf(group).Replace(PartNames.Back, "")))
                throw new FormatException($"'{IdOf(group)}' is the back of no layer");
            if (!group.Descendants().Any(shape => Knit.IsShape(shape) && !shape.AncestorsAndSelf().Any(IsSleeve)))
                throw new FormatException($"'{IdOf(group)}' has no shape with data-knit outside of a sleeve");
        }
        foreach (var shape in root.Descendants().Where(Knit.IsShape)) _ = new Knit(shape);
    }

    T Choice<T>(string attribute, T usual) where T : struct, Enum => Svg.Choice(root, attribute, usual);
}
