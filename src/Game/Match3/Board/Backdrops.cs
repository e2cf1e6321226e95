namespace Purlpaws;

/// <summary>The windows behind the board: for each world the drawing backdrops/NAME.</summary>
public static class Backdrops
{
    /// <summary>The first world's, which is also the room behind screens that have none of their own.</summary>
    public const string Home = "backdrops/buttonhole_lane";

    /// <param name="world">A world's name, such as "world/woolly_downs".</param>
    public static string ArtOf(string world) => $"backdrops/{Path.GetFileName(world)}";

    /// <summary>Boards that lie in no world are played at home.</summary>
    public static string ArtOf(int level) =>
        Core.GetOrDefault<WorldDB>()?.GetWorldWithLevel(level) is { } world ? ArtOf(world.name) : Home;
}
