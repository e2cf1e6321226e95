namespace Shell;

/// <summary>What a view is to show, by key.</summary>
public sealed class BindParams
{
    public Dictionary<string, object?> values { get; } = new();

    public BindParams Add(string key, object? value)
    {
        values.Add(key, value);
        return this;
    }

    /// <summary>Adds the action of a click.</summary>
    public BindParams Add(string key, Action action) => Add(key, (object)action);
}
