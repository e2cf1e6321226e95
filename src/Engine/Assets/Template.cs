namespace Purlpaws.Engine;

/// <summary>An object template as an asset: something to make copies of.</summary>
/// <param name="build">Its method; null for the one that <see cref="Templates"/> has under the path.</param>
public sealed class Template(string path, Func<Node>? build = null)
{
    public string Path => path;

    /// <summary>Its components can be read, but it never wakes and is never drawn.</summary>
    public Node Original => field ??= build == null ? Templates.CreateInert(path)! : Templates.BuildInert(build);

    public Node Create(Node? parent = null) =>
        build == null ? Templates.Create(path, parent)! : Templates.Build(build, parent);

    public override string ToString() => path;
}
