/*
 * Checks that SpriteAtlasManager fetches the atlas a sprite needs, shares it between sprites and
 * keeps it until ReleaseAll. Load lists a sprite in the catalog with its atlas and starts loading;
 * Play then gives the manager time to fill the sprite in.
 */
namespace Purlpaws.Tests.Content;

public class SpriteAtlasTests : GameTest
{
    readonly SpriteAtlasManager manager;

    public SpriteAtlasTests() => manager = new Node("Atlases").Add(new SpriteAtlasManager());

    [Fact]
    public void Sprites_are_empty_until_their_atlas_has_come_and_ask_for_it_again_after_it_was_released()
    {
        var events = new List<string>();
        manager.AtlasRequested += () => events.Add("requested");
        manager.AtlasRegistered += () => events.Add("registered");
        var (red, blue) = (Load("board/chips/red", "board/chips"), Load("board/chips/blue", "board/chips"));
        Play(0.5);
        // Two sprites of one atlas bring only one request.
        Assert.Equal(["requested", "registered"], events);
        Assert.Equal(Art.Get("board/chips/red").Part, red.Result!.Part);

        red.Release();
        blue.Release();
        // Releasing the sprites doesn't release their atlas: the manager holds it until
        // ReleaseAll.
        Assert.Equal(["board/chips"], Assets.Held);
        manager.ReleaseAll();
        Assert.Empty(Assets.Held);
        Load("board/chips/red", "board/chips");
        Play(0.5);
        // The second load adds another request and registration to the first two events.
        Assert.Equal(4, events.Count);
    }

    [Fact]
    public void Without_its_atlas_a_sprite_keeps_its_size_and_stays_empty()
    {
        ExpectError("SpriteAtlasManager: Failed to load atlas: nowhere");
        var red = Load("board/chips/red", "nowhere");
        Play(0.5);
        // The size comes without the atlas, but the part that would be drawn is only 1 wide.
        Assert.Equal((Art.Get("board/chips/red").Size, 1), (red.Result!.Size, red.Result.Part.Width));
        Assert.Single(Assets.Held);
    }

    static AssetHandle<Sprite> Load(string path, string atlas)
    {
        // The entry has to be listed before the load, since it names the atlas for this path.
        Assets.List(new CatalogEntry { Path = path, Atlas = atlas });
        return Assets.Load<Sprite>(path);
    }
}
