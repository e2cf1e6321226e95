namespace Purlpaws;

/// <summary>
/// The artwork of the places that the pet can live in: for each the figure homes/NAME, whose origin is the pet's seat,
/// and the thumbnail items/NAME.
/// </summary>
static class Homes
{
    /// <summary>The room that everybody has, as saves call it.</summary>
    public const string Default = "0_Home";

    const string DefaultArt = "home_sewing_room";

    /// <summary>The names of all others. Their faults are logged where they are read as items.</summary>
    public static List<string> Read() => new Tables(report: static _ => { })
        .Read("items/homes.csv", static row => Path.GetFileName(row.Declare("item").Name));

    public static List<PartyContainer> Offer(List<string> names) =>
        [Offer(Default, DefaultArt), .. names.Select(static name => Offer(name, name))];

    /// <summary>Where the pet's paws stand. Scenery that hangs here covers the screen in every shape.</summary>
    public static UIRect AddSeat(this IHasNode screen, string name) =>
        screen.AddRect(name).At(new Vector2(0.5f, 0.158f), 0, 466);

    static PartyContainer Offer(string name, string art)
    {
        var scenery = OfferTemplate($"homes/{art}/scenery", static (node, art) =>
            node.Add(new Skeleton { Data = SkeletonData.Get($"homes/{art}"), StartClip = "idle" }));
        var icon = OfferTemplate($"homes/{art}/icon", static (node, art) =>
            node.Add(new SpriteRenderer { Sprite = Art.Get($"items/{art}") }));
        return new PartyContainer("", name, "", new($"items/{art}"), icon, [scenery, scenery], []);

        AssetReference OfferTemplate(string key, Func<Node, string, Drawable> fill)
        {
            Assets.Offer(key, () => new Template(key, () => fill(new Node(name), art).Node));
            return new AssetReference(key);
        }
    }
}
