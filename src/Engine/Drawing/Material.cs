namespace Purlpaws.Engine;

/// <summary>How something is painted: an effect's name and its values. Shared, or one drawable's own.</summary>
public sealed class Material
{
    public Material(string effect) => Effect = effect;

    public string Effect { get; }
}
