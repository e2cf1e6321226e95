namespace Purlpaws;

/// <summary>The first picture: the game's name over the sewing room, and a cat asleep in it.</summary>
static class SplashScene
{
    public static void Build()
    {
        new Node("Main Camera").Add(new Camera { FitsScreen = true });
        new Node("Room").Add(new SpriteRenderer { Sprite = Art.Get("scenes/splash_room") });
    }
}
