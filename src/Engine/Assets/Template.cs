namespace Purlpaws.Engine;

/// <summary>An object template as an asset: something to make copies of.</summary>
public sealed record Template(string Path)
{
    /// <summary>Its components can be read, but it never wakes and is never drawn.</summary>
    public Node Original => field ??= Templates.CreateInert(Path)!;

    public Node Create(Node? parent = null) => Templates.Create(Path, parent)!;
}
