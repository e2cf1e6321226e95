using Purlpaws.Report;

namespace Purlpaws;

/// <summary>The first picture: the game's name over the sewing room, and a cat asleep in its basket.</summary>
static class SplashScene
{
    /// <summary>Places in the room, from the middle of the picture.</summary>
    static readonly Vector2 title = new(0, 745), basket = new(0, -497);

    public static void Build()
    {
        // In the first scene, so that it comes back when the game starts afresh.
        new Node("Crash Reports").Add(new CrashHandler()).Node.KeepAcrossScenes();
        ConfigurationServices.Build();
        UIServices.Build();
        ProfileServices.Build();

        new Node("Main Camera").Add(new Camera { FitsScreen = true });

        var room = new Node("Room");
        room.Add(new SpriteRenderer { Sprite = Art.Get("scenes/splash_room") });
        Figure(room, "Cat", "pets/sleeping_cat", basket).LocalScale = new Vector2(0.93f);
        Figure(room, "Title", "pets/title", title);
    }

    static Node Figure(Node parent, string name, string data, Vector2 at)
    {
        var node = new Node(name, parent) { LocalPosition = at };
        node.Add(new Skeleton { Data = SkeletonData.Get(data), StartClip = "idle" });
        return node;
    }
}
