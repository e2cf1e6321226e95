using System.Runtime.CompilerServices;

namespace Purlpaws.Engine;

/// <summary>An object template as an asset: something to make copies of.</summary>
/// <param name="build">Builds the object; null uses the method that <see cref="Templates"/> has for the path.</param>
public sealed class Template(string path, Func<Node>? build = null)
{
    static readonly ConditionalWeakTable<Node, Template> byOriginal = new();

    public string Path => path;

    /// <summary>An object to read the template's components from. It never wakes and is never drawn.</summary>
    // Built anew if it has gone with its scene.
    public Node Original => field = field.Alive() ?? BuildOriginal();

    /// <summary>The template with that <see cref="Original"/>.</summary>
    public static Template Of(Node original) => byOriginal.TryGetValue(original, out var template)
        ? template : throw new ArgumentException($"'{original.Name}' is no template's original");

    public Node Create(Node? parent = null) =>
        build == null ? Templates.Create(path, parent)! : Templates.Build(build, parent);

    public override string ToString() => path;

    Node BuildOriginal()
    {
        var original = build == null ? Templates.CreateInert(path)! : Templates.BuildInert(build);
        byOriginal.Add(original, this);
        return original;
    }
}
