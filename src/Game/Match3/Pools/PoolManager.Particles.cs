namespace Purlpaws.Pooling;

public static partial class PoolManager
{
    /// <summary>The effect of that name, playing; it gives itself back when it is over.</summary>
    public static PooledParticles? GetParticles(string key, Node? parent = null) =>
        HasParticles(key) ? Get<PooledParticles>(key, parent) : null;

    /// <summary>The effect at a place of the world, in other colours if asked.</summary>
    public static PooledParticles? GetParticles(
        string key, Vector2 position, Color? colorA = null, Color? colorB = null)
    {
        var effect = HasParticles(key) ? Get<PooledParticles>(key, position) : null;
        if (colorA is { } color) effect?.Colorize(color, colorB);
        return effect;
    }

    static bool HasParticles(string key)
    {
        if (Templates.Exists(key)) return true;
        GameLogger.Info("Can't find Particles Pool with key {0}", key);
        return false;
    }
}
