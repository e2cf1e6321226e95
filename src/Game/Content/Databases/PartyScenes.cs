namespace Purlpaws;

/// <summary>The scenery of the parties: for each world the drawing map/party/NAME.</summary>
static partial class PartyScenes
{
    /// <summary>The name in the <see cref="PartiesDB"/> for a world's name, such as "world/woolly_downs".</summary>
    public static string NameOf(string world) => Path.GetFileName(world);

    public static string ArtOf(string name) => $"map/party/{name}";

    public static PartyContainer Offer(string name)
    {
        string key = $"{ArtOf(name)}/scenery";
        Assets.Offer(key, () => new Template(key, () =>
            new Node(name).Add(new SpriteRenderer { Sprite = Art.Get(ArtOf(name)) }).Node));
        var scenery = new AssetReference(key);
        return new PartyContainer("", name, name, null, null, [], [scenery, scenery]);
    }
}
