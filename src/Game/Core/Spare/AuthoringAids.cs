namespace Purlpaws;

// For those who build templates.

/// <summary>Logs the colour of the picture beside it, as code.</summary>
public sealed class PrintColor : Component
{
    public void Print()
    {
        if (Node.Get<SpriteRenderer>() is { Color: var color })
            GameLogger.Info("new Color({0}f, {1}f, {2}f, {3}f)", color.R, color.G, color.B, color.A);
    }
}

/// <summary>Marks an object whose place in the drawing order is set by hand.</summary>
public sealed class SortingLayerExposed : Component;

/// <summary>How often something was found, by where.</summary>
public sealed record SearchResult(string name, Dictionary<string, int> counts);
